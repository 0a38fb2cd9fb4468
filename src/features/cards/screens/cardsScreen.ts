import { type LayoutDescriptor, DefaultScreenLayoutId, LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { TabletLayoutDimensionsConstraint } from '@/core/layout/windowThresholds';
import { getCardsScreenIds } from './cardsScreenIds';
import './emptyScreen';

const CardsTabHeader = lazy(() => import('../dashboard/CardsTabHeader').then((module) => module.CardsTabHeader));
const CardsDashboard = lazy(() => import('../dashboard/CardsDashboard').then((module) => module.CardsDashboard));

/** The tab stays beside what is opened from it, where there is room for both. */
const beside: LayoutDescriptor = {
  id: DefaultScreenLayoutId,
  links: { screens: ['cards', 'empty', ...getCardsScreenIds()], layouts: [] },
  structure: {
    type: 'condition',
    if: TabletLayoutDimensionsConstraint,
    then: {
      type: 'columns',
      columns: [
        {
          type: 'column',
          width: { min: 320, max: 450 },
          separators: { left: 1, right: 1 },
          content: { type: 'detached-screen', id: 'cards' },
        },
        { type: 'column', width: { min: 320, max: 800 }, separators: { right: 1 }, content: { type: 'screen-stack' } },
      ],
    },
    else: LayoutPresets.TabColumn().default.structure,
  },
};

/** The card's main tab. */
registerScreen({
  id: 'cards',
  header: { HeaderComponent: CardsTabHeader },
  defaultParams: {},
  layouts: { default: beside },
  content: CardsDashboard,
});

/** The same anywhere else. */
registerScreen({
  id: 'cardsDashboard',
  header: { HeaderComponent: CardsTabHeader },
  defaultParams: {},
  layouts: LayoutPresets.SingleColumn(getCardsScreenIds({ withLeading: 'cardsDashboard' })),
  content: CardsDashboard,
});
