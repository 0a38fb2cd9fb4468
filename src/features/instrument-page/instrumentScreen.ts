import { DefaultModalPresentationOptions, LayoutPresets, type ModalPresentationOptions } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { InstrumentScreenIds } from '@/features/instruments/instrumentScreenIds';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { useInstrumentScreenHeaderButtons } from './page/instrumentHeaderButtons';
import { InstrumentScreenHeaderTitle } from './page/InstrumentScreenHeaderTitle';

export type InstrumentScreenParams = {
  ticker: string;
  /** "view-in-pie" while it may become a part of a pie: then it isn't traded. */
  mode: 'trading' | 'view-in-pie';
  sourceUI: string;
  /** The customer may be asked, when it closes, how they like the app. */
  shouldShowEnjoyingTheApp?: boolean;
  /** Tells the search what came of its result. */
  searchTrackingEvents?: { instrumentAddedToPie?: (ticker: string) => void; instrumentAddedToWatchlist?: (ticker: string) => void };
};

/** Room for the chart and the facts side by side. */
const modalPresentation: ModalPresentationOptions = {
  type: 'condition',
  if: { minWidth: 900, minHeight: 500 },
  then: { type: 'modal', staticHeight: true, maxWidth: 900 },
  else: DefaultModalPresentationOptions,
};

export const instrumentScreen = registerScreen<InstrumentScreenParams>({
  id: 'instrument',
  header: {
    TitleComponent: InstrumentScreenHeaderTitle,
    getLabel: (_translate, { ticker }) => getInstrument(ticker)?.fullName,
    buttons: { use: useInstrumentScreenHeaderButtons },
  },
  layouts: LayoutPresets.SingleColumn(InstrumentScreenIds, [], modalPresentation),
  // In a column of its own it stands empty until somebody says what to show.
  defaultParams: { ticker: '', mode: 'trading', sourceUI: 'home-default' },
  persistableParams: ['ticker', 'mode', 'sourceUI'],
  content: lazy(() => import('./page/InstrumentScreenContainer').then((module) => module.InstrumentScreenContainer)),
});
