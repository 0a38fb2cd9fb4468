/*
 * Registers the social tab when the module is loaded; it exports nothing, so it has to be imported
 * for that effect. Where the tablet constraint holds, the tab's own lists fill a left column of
 * 320 to 450 and opened screens stack in a second one of 320 to 800. Elsewhere the usual single
 * column is used.
 */
import { type LayoutDescriptor, DefaultScreenLayoutId, LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { TabletLayoutDimensionsConstraint } from '@/core/layout/windowThresholds';
import { emptyScreen } from '@/features/cards/emptyScreen';
import { InstrumentScreenIds } from '@/features/instruments/instrumentScreenIds';
import { SocialScreenIds } from './socialScreenIds';

/**
 * Shared by the registration, the links and the detached left column: the column shows this very
 * screen because the ids agree.
 */
const id = 'social';

/** The lists stay beside what is opened from them, where there is room for both. */
const beside: LayoutDescriptor = {
  id: DefaultScreenLayoutId,
  links: { screens: [id, emptyScreen.id, ...SocialScreenIds, ...InstrumentScreenIds], layouts: [] },
  structure: {
    type: 'condition',
    if: TabletLayoutDimensionsConstraint,
    then: {
      type: 'columns',
      columns: [
        { type: 'column', width: { min: 320, max: 450 }, separators: { right: 1 }, content: { type: 'detached-screen', id } },
        { type: 'column', width: { min: 320, max: 800 }, separators: { right: 1 }, content: { type: 'screen-stack' } },
      ],
    },
    else: LayoutPresets.SingleColumn().default.structure,
  },
};

/** The social area's main tab. */
registerScreen({
  id,
  header: { HeaderComponent: lazy<object>(() => import('./tab/SocialTabHeader').then((module) => module.SocialTabHeader)) },
  defaultParams: {},
  layouts: { default: beside },
  content: lazy<object>(() => import('./tab/SocialScreenContent').then((module) => module.SocialScreenContent)),
});
