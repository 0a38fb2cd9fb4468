/*
 * Registers the search screen with two layouts, and the component for the right column of the
 * widest one. The plain layout is a single column that also tells how the screen looks as a modal.
 * The search tab's layout copies it and swaps in a structure that goes from three columns to two
 * to the tab preset as the window gets narrower. Screen and column contents are loaded lazily, so
 * importing this registers them without loading their code. The registrations run on import.
 */
import { ShowTabsInAppHeaderWidthThreshold } from '@/core/layout/appHeader';
import { type ColumnCell, type LayoutStructure, DefaultModalPresentationOptions, LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { SearchScreenSearchTabLayoutId } from '@/core/layout/mainTabIds';
import { registerScreen } from '@/core/layout/registerScreen';
import { registerComponent } from '@/core/layout/registry';
import { SocialScreenIds } from '@/core/layout/socialScreenIds';
import { getWindowDimensions } from '@/core/layout/windowMetrics';
import { InstrumentScreenIds } from '@/features/instruments/instrumentScreenIds';
import { DefaultSearchScreenParams, type SearchScreenParams } from './searchParams';
import { SearchScreenThirdColumnMinWidth } from './start-page/searchConstants';
import { SearchScreenIds } from './start-page/searchScreenIds';

/**
 * Equal min and max fix this column at 270. It holds the search screen itself, while what is
 * opened from it goes to the screen stack of the next column.
 */
const lists: ColumnCell = {
  type: 'column',
  id: 'searchListsColumn',
  width: { min: 270, max: 270 },
  separators: { right: 1 },
  content: { type: 'detached-screen', id: 'search' },
};
/**
 * The only column without a max, so it is the one that can take spare width. At their minimum the
 * three need 270 + 340 + 300 = 910, and the first two 610; keep the thresholds below in step when
 * changing a width.
 */
const chosen: ColumnCell = { type: 'column', width: { min: 340 }, content: { type: 'screen-stack' } };
/**
 * The content id has to equal the id given to `registerComponent` at the end, since that string is
 * all that connects the two.
 */
const further: ColumnCell = {
  type: 'column',
  id: 'searchRightColumn',
  width: { min: 300, max: 320 },
  content: { type: 'component', id: 'searchRightColumn' },
};

// The second screen is what the middle column begins with.
const linked = [...new Set(['search', 'instrumentsList', ...SearchScreenIds, ...InstrumentScreenIds, ...SocialScreenIds])];
/**
 * Both layouts are built from this one: the search tab spreads it and replaces only `id` and
 * `structure`. A change to the linked screens or to the modal therefore reaches both.
 */
const { default: single } = LayoutPresets.SingleColumn(linked, [], {
  type: 'condition',
  // Results come as a table there.
  if: { minWidth: 700, minHeight: 500 },
  then: { type: 'modal', staticHeight: true, maxWidth: 900 },
  else: DefaultModalPresentationOptions,
});

/** Where the app's header has the search field, lists stand beside what they hold. */
const structure: LayoutStructure = {
  type: 'condition',
  if: { minWidth: SearchScreenThirdColumnMinWidth },
  then: { type: 'columns', columns: [lists, chosen, further] },
  else: {
    type: 'condition',
    if: { minWidth: ShowTabsInAppHeaderWidthThreshold },
    then: { type: 'columns', columns: [lists, chosen] },
    else: LayoutPresets.TabColumn().default.structure,
  },
};

/** To let the customer pick an instrument for something else, use `selectInstrumentFromSearch`. */
export const searchScreen = registerScreen<SearchScreenParams>({
  id: 'search',
  header: {
    // A function and not a text, because this object is built once on import, while the language
    // is known only when the label is asked for.
    getLabel: (translate) => translate('main-tabs.search'),
    // As a column of lists it has none.
    headerVisibility: ({ sourceUI }) =>
      sourceUI === DefaultSearchScreenParams.sourceUI && getWindowDimensions().width >= ShowTabsInAppHeaderWidthThreshold
        ? 'never'
        : 'always',
    TitleComponent: lazy(() => import('./SearchScreenHeaderTitle').then((module) => module.SearchScreenTitleComponent)),
    textAlignment: 'left',
  },
  defaultParams: DefaultSearchScreenParams,
  layouts: { default: single, [SearchScreenSearchTabLayoutId]: { ...single, id: SearchScreenSearchTabLayoutId, structure } },
  content: lazy(() => import('./start-page/SearchScreenContent').then((module) => module.SearchScreenContent)),
});

// `searchScreen` names this component only through the column's id, so the registration has to run
// before a three-column layout is drawn.
registerComponent({
  id: 'searchRightColumn',
  component: lazy<object>(() => import('./start-page/SearchRightColumnContent').then((module) => module.SearchRightColumnContent)),
});
