import { AmplitudeLogger } from '@/core/analytics/amplitude';
import type { Translate } from '@/core/l10n/translate';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { getInstrument } from '@/features/instruments/instrumentsStore';

export type InstrumentOrdersParams = {
  ticker: string;
  /** From where the instrument's page was opened. */
  instrumentSourceUI?: string;
};

/** A message may name an instrument that the catalogue lacks. */
const createGetTitle =
  (key: 'pending-orders-details.title' | 'positions-details.title', generalKey: 'UIControls.orders' | 'label.open-positions') =>
  (translate: Translate, { ticker }: InstrumentOrdersParams) => {
    const instrument = getInstrument(ticker)?.shortName;
    return instrument ? translate(key, { instrument }) : translate(generalKey);
  };

/** All orders that wait for their price. */
export const instrumentPendingOrdersScreen = registerScreen<InstrumentOrdersParams>({
  id: 'instrumentPendingOrders',
  header: { getTitle: createGetTitle('pending-orders-details.title', 'UIControls.orders') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./InstrumentOrderLists').then((module) => module.InstrumentPendingOrdersScreenContent)),
  onDidOpen: ({ ticker }) => AmplitudeLogger.logEvent('instrument-pending-orders-screen-open', { ticker }),
});

/** All open positions of a CFD account in one instrument. */
export const instrumentCfdPositionsScreen = registerScreen<InstrumentOrdersParams>({
  id: 'instrumentCfdPositions',
  header: { getTitle: createGetTitle('positions-details.title', 'label.open-positions') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./InstrumentOrderLists').then((module) => module.InstrumentCfdPositionsScreenContent)),
  onDidOpen: ({ ticker }) => AmplitudeLogger.logEvent('instrument-positions-screen-open', { ticker }),
});
