import { type LayoutDescriptor, DefaultScreenLayoutId, LayoutPresets, createTabBesideDetails } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { getCardsScreenIds } from './cardsScreenIds';
import './emptyScreen';

const CardsTabHeader = lazy(() => import('./CardsTabHeader').then((module) => module.CardsTabHeader));
const CardsDashboard = lazy(() => import('./CardsDashboard').then((module) => module.CardsDashboard));

const beside: LayoutDescriptor = {
  id: DefaultScreenLayoutId,
  links: { screens: ['cards', 'empty', ...getCardsScreenIds()], layouts: [] },
  structure: createTabBesideDetails(
    { type: 'column', width: { min: 320, max: 450 }, separators: { left: 1, right: 1 }, content: { type: 'detached-screen', id: 'cards' } },
    { type: 'column', width: { min: 320, max: 800 }, separators: { right: 1 }, content: { type: 'screen-stack' } },
  ),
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
