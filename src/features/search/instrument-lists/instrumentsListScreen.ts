import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { SocialScreenIds } from '@/core/layout/socialScreenIds';
import { InstrumentScreenIds } from '@/features/instruments/instrumentScreenIds';
import type { SearchMode } from '../searchParams';
import { SearchScreenIds } from '../start-page/searchScreenIds';
import { ListHeaderBackground } from './ListHeaderBackground';
import { getInitiallySelectedAutomatedListId } from './selectedAutomatedList';

export type InstrumentsListScreenParams = {
  sourceUI: string;
  /** Of an automated list. */
  id: number | undefined;
  /** Just the buttons lie over the list. */
  hideHeader: boolean;
  /** A hook that tells when the list may be drawn. */
  useIsReadyForPresentation?: () => boolean;
  /** Without it a press opens the instrument's page. */
  onInstrumentPress?: (ticker: string) => unknown;
  /** What the search that it was opened from is for. */
  searchContext?: { mode: SearchMode };
};

const lazyHeader = (name: 'Title' | 'PinListButton') =>
  lazy(() => import('./InstrumentsListScreenHeader').then((module) => module.InstrumentsListScreenHeader[name]));

export const instrumentsListScreen = registerScreen<InstrumentsListScreenParams>({
  id: 'instrumentsList',
  header: {
    getLabel: (translate) => translate('ViewController.title'),
    headerVisibility: ({ hideHeader }) => (hideHeader ? 'nav-only' : 'always'),
    // There at once: the buttons on it are white.
    BackgroundComponent: ListHeaderBackground,
    TitleComponent: lazyHeader('Title'),
    getNavigationButtonsColor: ({ white }) => white,
    buttons: [lazyHeader('PinListButton')],
  },
  // Taken when it opens: which list was looked at last changes.
  defaultParams: () => ({ sourceUI: 'search-left-column', id: getInitiallySelectedAutomatedListId(), hideHeader: true }),
  layouts: LayoutPresets.SingleColumn([...SearchScreenIds, ...InstrumentScreenIds, ...SocialScreenIds]),
  persistableParams: ['sourceUI', 'id', 'hideHeader'],
  content: lazy(() => import('./InstrumentsListScreenContent').then((module) => module.InstrumentsListScreenContent)),
});
