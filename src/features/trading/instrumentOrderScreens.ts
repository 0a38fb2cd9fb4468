import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { getInstrument } from '@/features/instruments/instrumentsStore';

export type InstrumentOrdersParams = {
  ticker: string;
  /** From where the instrument's page was opened. */
  instrumentSourceUI?: string;
};

const getName = ({ ticker }: InstrumentOrdersParams) => ({ instrument: getInstrument(ticker)?.shortName });

/** All orders that wait for their price. */
export const instrumentPendingOrdersScreen = registerScreen<InstrumentOrdersParams>({
  id: 'instrumentPendingOrders',
  header: { getTitle: (translate, params) => translate('pending-orders-details.title', getName(params)) },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./pending-orders/InstrumentOrderLists').then((module) => module.InstrumentPendingOrdersScreenContent)),
  onDidOpen: ({ ticker }) => AmplitudeLogger.logEvent('instrument-pending-orders-screen-open', { ticker }),
});

/** All open positions of a CFD account in one instrument. */
export const instrumentCfdPositionsScreen = registerScreen<InstrumentOrdersParams>({
  id: 'instrumentCfdPositions',
  header: { getTitle: (translate, params) => translate('positions-details.title', getName(params)) },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./pending-orders/InstrumentOrderLists').then((module) => module.InstrumentCfdPositionsScreenContent)),
  onDidOpen: ({ ticker }) => AmplitudeLogger.logEvent('instrument-positions-screen-open', { ticker }),
});
