/*
 * Describes how home is arranged and registers everything those arrangements refer to. There are
 * three layouts of one screen: a single column, a list beside details, and a workplace of charts,
 * watchlists and a table. The structures name their parts by string id, and the registrations here
 * supply the components behind those ids, so an id must be changed in both places. Importing the
 * module is enough to register it all.
 */
import {
  type LayoutDescriptor,
  type LayoutStructure,
  LayoutPresets,
  buildLayoutId,
  createTabBesideDetails,
} from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { registerComponent } from '@/core/layout/registry';
import { SocialScreenIds } from '@/core/layout/socialScreenIds';
import { InstrumentScreenIds } from '@/features/instruments/instrumentScreenIds';
import { PieScreenIds } from '@/features/pies/pieScreenIds';
import {
  AdvancedHomeChartsMinHeight,
  AdvancedHomeTableFooterHeight,
  AdvancedHomeTableMinHeight,
  HomeScreenAdvancedLayoutId,
  HomeScreenId,
  HomeScreenStandardLayoutId,
} from '@/store/customer/homeLayouts';

/** Beside the list, or beside the charts, before an instrument is open there. */
registerScreen({
  id: 'homeInstrument',
  header: { headerVisibility: 'never' },
  defaultParams: {},
  content: lazy(() => import('./HomeInstrumentScreenContent').then((module) => module.HomeInstrumentScreenContent)),
});

/**
 * The list column can be dragged between 320 and 450 wide. Home itself is a detached screen inside
 * it, while the screen stack beside it takes whatever is opened from the list.
 */
const standard = createTabBesideDetails(
  {
    type: 'column',
    id: 'homeColumn',
    width: { min: 320, max: 450 },
    separators: { left: 1, right: 1 },
    resize: { right: true },
    content: { type: 'detached-screen', id: HomeScreenId },
  },
  { type: 'column', width: { min: 320, max: 800 }, separators: { right: 1 }, content: { type: 'screen-stack' } },
);

/** The table may have as much of the height as the customer likes. */
const TABLE_HEIGHT = 285;

/**
 * Charts on top, then the table, then a footer. The charts row has just a minimum height and the
 * footer's minimum and maximum are equal, so resizing the table trades height with the charts. In
 * the top row the middle column has no maximum and can take the width the side columns leave; the
 * three minimums add up to 260 + 340 + 320 = 920. The id homeAdvancedInstrumentColumn is also used
 * by the cell controller of that name, so the two must stay equal.
 */
const advanced: LayoutStructure = {
  type: 'rows',
  rows: [
    {
      type: 'row',
      height: { min: AdvancedHomeChartsMinHeight },
      content: {
        type: 'columns',
        columns: [
          {
            type: 'column',
            id: 'homeAdvancedWatchlistsColumn',
            width: { min: 260, max: 320 },
            separators: { right: 1 },
            resize: { right: true },
            content: { type: 'component', id: 'homeAdvancedWatchlists' },
          },
          { type: 'column', width: { min: 340 }, content: { type: 'detached-screen', id: HomeScreenId } },
          {
            type: 'column',
            id: 'homeAdvancedInstrumentColumn',
            width: { min: 320, max: 360 },
            separators: { left: 1 },
            resize: { left: true },
            content: { type: 'screen-stack' },
          },
        ],
      },
    },
    {
      type: 'row',
      id: 'homeAdvancedTableRow',
      height: { min: AdvancedHomeTableMinHeight, initial: TABLE_HEIGHT },
      separators: { top: 1 },
      resize: { top: true },
      content: { type: 'component', id: 'homeAdvancedTable' },
    },
    {
      type: 'row',
      height: { min: AdvancedHomeTableFooterHeight, max: AdvancedHomeTableFooterHeight },
      separators: { top: 1 },
      content: { type: 'component', id: 'homeAdvancedTableFooter' },
    },
  ],
};

/**
 * The as const keeps the literal names, which lets createLayout accept no other id.
 */
const names = ['default', HomeScreenStandardLayoutId, HomeScreenAdvancedLayoutId] as const;

/**
 * Adds to a structure the screens and sibling layouts it is linked with. A layout leaves itself
 * out: for 'default', layouts holds the built ids of the standard and the advanced one. Anything
 * passed as linked comes on top of the instrument screens that all three share.
 */
const createLayout = (id: (typeof names)[number], structure: LayoutStructure, linked: readonly string[] = []): LayoutDescriptor => ({
  id,
  links: {
    screens: [HomeScreenId, 'homeInstrument', ...InstrumentScreenIds, ...linked],
    layouts: names.filter((name) => name !== id).map((name) => buildLayoutId(HomeScreenId, name)),
  },
  structure,
});

/**
 * Each key must equal the id given to createLayout, as the links are built from those ids. The
 * default borrows the structure of the single-column preset but gets home's own links. Pies and
 * social screens are linked in the workplace alone. The content is the variant that includes the
 * router, so opening home in any layout leads to the chosen one.
 */
export const homeScreen = registerScreen({
  id: HomeScreenId,
  header: { headerVisibility: 'never' },
  defaultParams: {},
  layouts: {
    default: createLayout('default', LayoutPresets.SingleColumn().default.structure),
    [HomeScreenStandardLayoutId]: createLayout(HomeScreenStandardLayoutId, standard),
    [HomeScreenAdvancedLayoutId]: createLayout(HomeScreenAdvancedLayoutId, advanced, [...PieScreenIds, ...SocialScreenIds]),
  },
  content: lazy(() => import('./HomeScreenContent').then((module) => module.HomeLayoutScreenContent)),
});

// Fills the left column of the workplace. The object type argument declares a component without
// particular props.
registerComponent({
  id: 'homeAdvancedWatchlists',
  component: lazy<object>(() => import('../advanced/AdvancedHomeWatchlists').then((module) => module.AdvancedHomeWatchlists)),
});
// Fills the resizable row below the charts.
registerComponent({
  id: 'homeAdvancedTable',
  component: lazy<object>(() => import('../advanced/AdvancedHomeTable').then((module) => module.AdvancedHomeTable)),
});
// Fills the bottom row, whose height is fixed.
registerComponent({
  id: 'homeAdvancedTableFooter',
  component: lazy<object>(() => import('../advanced/HomeAdvancedModeTableFooter').then((module) => module.HomeAdvancedModeTableFooter)),
});
