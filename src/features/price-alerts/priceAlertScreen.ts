import { DefaultModalPresentationOptions, LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { continuePress } from '@/core/util/unansweredPresses';
import { getIsInstrumentDisabledByTicker } from '@/features/instruments/instrumentsStore';
import { getAccountTradingType } from '@/store/customer/customer';
import { ensureCanCreatePriceAlerts } from './ensureCanCreatePriceAlerts';
import { getPriceAlert } from './priceAlertsStore';

export type PriceAlertScreenParams = { mode: 'create'; ticker: string; sourceUI: string } | { mode: 'edit'; id: string };
/** What the header and the content share. The note is the alert's until it is changed. */
export type PriceAlertScreenContext = { direction: TradingDirection; note?: string };

const PriceAlertInstrumentMarketStatus = lazy(() =>
  import('./edit-alert/PriceAlertHeader').then((module) => module.PriceAlertInstrumentMarketStatus),
);
const PriceAlertNoteButton = lazy(() => import('./edit-alert/PriceAlertHeader').then((module) => module.PriceAlertNoteButton));
const PriceAlertDeleteButton = lazy(() => import('./edit-alert/PriceAlertHeader').then((module) => module.PriceAlertDeleteButton));

export const priceAlertScreen = registerScreen<PriceAlertScreenParams, PriceAlertScreenContext>({
  id: 'priceAlert',
  header: {
    TitleComponent: PriceAlertInstrumentMarketStatus,
    getLabel: (translate, { mode }) => translate(mode === 'edit' ? 'price-alert.edit' : 'PriceAlert.create'),
    buttons: { use: ({ mode }) => (mode === 'edit' ? [PriceAlertNoteButton, PriceAlertDeleteButton] : [PriceAlertNoteButton]) },
  },
  defaultContext(params) {
    const alert = params.mode === 'edit' ? getPriceAlert(params.id) : undefined;
    return { direction: alert?.direction ?? (getAccountTradingType() === 'CFD' ? 'buy' : 'sell') };
  },
  layouts: LayoutPresets.SingleColumn([], [], {
    ...DefaultModalPresentationOptions,
    then: { type: 'modal', staticHeight: true, maxWidth: 375, maxHeight: 561 },
  }),
  async onWillOpen(params) {
    if (params.mode === 'create') return { continue: ensureCanCreatePriceAlerts({ showAccountProgressIfNecessary: true }) };
    const { id } = params;
    const ticker = getPriceAlert(id)?.instrumentCode;
    if (!getIsInstrumentDisabledByTicker(ticker)) return { continue: true };
    // Where the instrument is listed no more, the alert can only be removed.
    void (await continuePress(import('./alert-list/removePriceAlerts'))).showCancelPriceAlertConfirmation(id, ticker ?? '');
    return { continue: false };
  },
  content: lazy(async () => {
    // The header comes with it, not after it.
    const header = [PriceAlertInstrumentMarketStatus, PriceAlertNoteButton, PriceAlertDeleteButton];
    const [{ PriceAlertScreenContent }] = await Promise.all([
      import('./edit-alert/PriceAlertScreenContent'),
      ...header.map((component) => component.preload()),
    ]);
    return PriceAlertScreenContent;
  }),
});
