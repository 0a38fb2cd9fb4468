import { dispatch } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import type { TradingType } from '@/core/schemas/accountKinds';
import type { OpenPosition } from '@/core/schemas/openPosition';
import { showAlert } from '@/core/ui/components/alerts';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { appArch } from '@/core/util/appArch';
import { getCustomerFacts } from '@/core/util/customerFacts';
import { ServerTime } from '@/core/util/serverTime';
import { getPositionAsShown, modifyCfdAssociatedOrders } from '@/features/cfd-trading/associatedOrders';
import { closeCfdPositionFromChart } from '@/features/cfd-trading/closeCfdPositionFromChart';
import { openCfdTradeScreen } from '@/features/cfd-trading/openCfdTradeScreen';
import { instrumentsSlice } from '@/features/instruments/instrumentsSlice';
import { getInstrument, getTickerForUppercaseTicker } from '@/features/instruments/instrumentsStore';
import { getIsInstrumentViewOnly } from '@/features/instruments/viewOnly';
import { cryptoTradeScreen } from '@/features/trading/cryptoTradeScreen';
import { openEquityTradeScreen } from '@/features/trading/openEquityTradeScreen';
import { getPosition } from '@/store/account/positions';
import { showNotificationBanner } from '@/store/customer/showNotificationBanner';
import type { AdvancedChartEvent, AdvancedChartMessage, AdvancedChartRef } from './chartProtocol';

const sourceUI = 'home-advanced-mode-chart-context-menu';
type Kind = 'equity' | 'cfd' | 'crypto' | undefined;

const kinds: Partial<Record<TradingType, Kind>> = { EQUITY: 'equity', ISA: 'equity', SIPP: 'equity', CFD: 'cfd', CRYPTO: 'crypto' };
const getKind = (): Kind => kinds[getCustomerFacts().tradingType ?? 'UNKNOWN'];

let stopWaiting: ((success: boolean) => void) | undefined;

/** Tells the page how the trade ended. One waits at a time: a ticket that never opened would answer for the next one. */
function answerOnTradeEnd(chart: AdvancedChartRef): void {
  stopWaiting?.(false);
  const end = (success: boolean) => {
    stop();
    stopWaiting = undefined;
    chart.current?.onOrderDialogClosed(success);
  };
  const stop = appArch.on('onTradeResult', ({ success }) => end(success));
  stopWaiting = end;
}

function showAssociatedOrderUpdatedNotificationBanner(ticker: string, kind: 'confirmed' | 'cancelled'): void {
  const timestamp = ServerTime.now();
  showNotificationBanner({
    avatar: { type: 'instrument', ticker },
    id: `associated-order-update-${ticker}-${timestamp}`,
    navigation: null,
    timestamp,
    badge: 'notification_badge_type_check',
    important: true,
    plainText: translate(kind === 'confirmed' ? 'PendingViewController.infoAlertTitle' : 'PushNotification.pending-order-cancelled', {
      instrument: getInstrument(ticker)?.fullName ?? ticker,
    }),
  });
}

/** The prices that stay, with the trailing stop unless a new stop-loss takes its place. */
async function changeAssociatedOrders(position: OpenPosition, takeProfit?: number, stopLoss?: number): Promise<boolean> {
  const keepsTrailingStop = stopLoss === undefined || position.stopPrice;
  const trailingStopDistance = (keepsTrailingStop && position.trailingStop) || undefined;
  return coverWhileSlow(modifyCfdAssociatedOrders(position.positionId, { takeProfit, stopLoss, trailingStopDistance }));
}

export async function onCancelOrder({ data }: AdvancedChartMessage<'cancelOrder'>, chart: AdvancedChartRef): Promise<void> {
  const position = getPositionAsShown(data.positionId);
  if (!position) return;
  const takeProfit = data.type === 'take-profit' ? undefined : (position.limitPrice ?? undefined);
  const stopLoss = data.type === 'stop-loss' ? undefined : (position.stopPrice ?? undefined);
  const isDone = await changeAssociatedOrders(position, takeProfit, stopLoss);
  chart.current?.onOrderDialogClosed(isDone);
  if (isDone) showAssociatedOrderUpdatedNotificationBanner(position.code, 'cancelled');
}

export async function onUpdateAssociatedOrders(
  { data }: AdvancedChartMessage<'updateAssociatedOrders'>,
  chart: AdvancedChartRef,
): Promise<void> {
  const position = getPositionAsShown(data.positionId);
  const takeProfit = data.takeProfitPrice ?? position?.limitPrice ?? undefined;
  const stopLoss = data.stopLossPrice ?? position?.stopPrice ?? undefined;
  const isDone = !!position && (await changeAssociatedOrders(position, takeProfit, stopLoss));
  chart.current?.onOrderDialogClosed(isDone);
  if (isDone) showAssociatedOrderUpdatedNotificationBanner(position.code, 'confirmed');
}

/** The customer always confirms, in a ticket or here: a page closes nothing by itself. */
export async function onClosePosition({ data }: AdvancedChartMessage<'closePosition'>, chart: AdvancedChartRef): Promise<void> {
  const position = getPosition(data.positionId);
  const kind = getKind();
  if (!position || !kind) return;
  const { code: ticker, positionId } = position;
  if (kind === 'cfd') {
    const instrument = getInstrument(ticker)?.fullName;
    if (!instrument) return;
    let isConfirmed = false;
    return showAlert({
      title: translate('PositionDetailsViewController.closeAlertMessage', { instrument }),
      buttons: [
        { text: translate('label.confirm'), style: 'destructive', onPress: () => (isConfirmed = true) },
        { text: translate('social.label.cancel'), style: 'cancel' },
      ],
      onWillClose() {
        if (!isConfirmed) return chart.current?.onOrderDialogClosed(false);
        answerOnTradeEnd(chart);
        void closeCfdPositionFromChart(positionId, sourceUI);
      },
    });
  }
  answerOnTradeEnd(chart);
  if (kind === 'equity') openEquityTradeScreen({ ticker, direction: 'sell', sourceUI });
  else cryptoTradeScreen.open({ ticker, direction: 'sell', sourceUI, shouldPrefillMaxSellQuantity: true });
}

export async function onShowTradeDialog({ data }: AdvancedChartMessage<'showTradeDialog'>, chart: AdvancedChartRef): Promise<void> {
  const ticker = getTickerForUppercaseTicker(data.ticker);
  const kind = getKind();
  if (!kind) return;
  answerOnTradeEnd(chart);
  if (kind === 'equity') openEquityTradeScreen({ ticker, direction: 'sell', initialTab: 'LIMIT', sourceUI });
  if (kind === 'crypto') cryptoTradeScreen.open({ ticker, direction: 'sell', initialOrderType: 'LIMIT', sourceUI });
  if (kind === 'cfd') {
    openCfdTradeScreen({
      mode: 'modify-open-position',
      tab: 'MODIFY-PROFIT-LOSS',
      openPositionId: data.positionId,
      takeProfitPrice: data.takeProfitPrice ?? undefined,
      stopLossPrice: data.stopLossPrice ?? undefined,
      sourceUI,
    });
  }
}

/** Opens the ticket that an order of the page stands for: only there it is placed. False for what isn't an order. */
export function openTicketFromChart(message: AdvancedChartEvent, chart: AdvancedChartRef): boolean {
  const [, kindName, orderType, side] = /^create(Cfd|Crypto|Equity)(LimitStop|Limit|Stop|Market)(Buy|Sell)?Order$/.exec(message.type) ?? [];
  if (!kindName || !('data' in message) || !('ticker' in message.data)) return false;
  // A message for another kind of account comes from a chart that was open before a switch.
  if (kindName.toLowerCase() !== getKind()) return true;
  const { data } = message;
  const ticker = getTickerForUppercaseTicker(String(data.ticker));
  const direction = side ? (side === 'Buy' ? 'buy' : 'sell') : 'direction' in data && data.direction === 'sell' ? 'sell' : 'buy';
  const initialPrice = 'initialPrice' in data ? Number(data.initialPrice) : undefined;

  if (kindName === 'Equity') {
    const price =
      orderType === 'Limit' ? { initialLimitPrice: initialPrice } : orderType === 'Stop' ? { initialStopPrice: initialPrice } : {};
    openEquityTradeScreen({ ticker, direction, initialTab: orderType?.toUpperCase() as 'MARKET', ...price, sourceUI });
    return true;
  }
  if (kindName === 'Crypto') {
    const initialOrderType = orderType === 'Limit' ? 'LIMIT' : 'MARKET';
    cryptoTradeScreen.open({ ticker, direction, initialOrderType, initialLimitPrice: initialPrice, sourceUI });
    return true;
  }
  if ((direction === 'buy' || orderType === 'Market') && getIsInstrumentViewOnly(ticker)) {
    dispatch(instrumentsSlice.actions.global.openViewOnlyInstrumentFlyout(ticker));
    chart.current?.onOrderDialogClosed(false);
    return true;
  }
  const isPending = message.type === 'createCfdLimitStopBuyOrder' || message.type === 'createCfdLimitStopSellOrder';
  openCfdTradeScreen({
    mode: 'create',
    tab: 'ORDER',
    ticker,
    direction,
    sourceUI,
    isPendingOrder: isPending,
    initialPrice,
    ...(isPending && {
      preselectedQuantity: message.data.preselectedQuantity ?? undefined,
      takeProfitPrice: message.data.takeProfitPrice ?? undefined,
      stopLossPrice: message.data.stopLossPrice ?? undefined,
    }),
  });
  return true;
}
