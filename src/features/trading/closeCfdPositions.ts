import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { translate } from '@/core/l10n/translate';
import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import type { OpenPosition } from '@/core/schemas/openPosition';
import { showAlert } from '@/core/ui/components/alerts';
import { showToast } from '@/core/ui/components/showToast';
import { useOneAtATime } from '@/core/util/hooks';
import { createExchangeBaseLoggingPropsForInstrument } from '@/features/instruments/exchangeLoggingProps';
import { getInstrument, getInstrumentBaseLoggingPropsForTicker, listInstrumentNames } from '@/features/instruments/instrumentsStore';
import { getCfdTotal } from '@/store/account/accountFigures';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { watchForLeaving } from '@/store/account/leftAccount';
import { getPosition, getPositionTicker, usePositionsStore } from '@/store/account/positions';
import { useCloseAllCfdOpenPositions, useCloseCfdPosition } from './cfdOrderEndpoints';
import { aboutPosition } from './endedMeanwhile';
import { trackTrade } from './trackTrade';
import { useResultLabel } from './useResultLabel';
import { watchCfdResult } from './watchCfdResult';

type Failure = { handle: () => void };

/** What is refused may be gone already: what is true is read again. */
export function handleCfdFailure(error: Failure): void {
  void fetchAccountTradingData();
  error.handle();
}

/** Without an answer the account tells whether they were closed. */
async function areClosedAllTheSame(error: Parameters<typeof isOutcomeUnknown>[0], positions: readonly OpenPosition[]): Promise<boolean> {
  if (positions.length === 0 || !isOutcomeUnknown(error)) return false;
  await fetchAccountTradingData();
  return !positions.some(({ positionId }) => getPosition(positionId));
}

const watchClosing = (positions: readonly OpenPosition[]) =>
  watchForLeaving(translate('PositionDetailsViewController.close'), listInstrumentNames(positions.map(({ code }) => code)));

function reportClosed({ code, humanId, quantity, ppl }: OpenPosition, sourceUI: string): void {
  const currency = getInstrument(code)?.currency ?? '';
  trackTrade({
    instrumentCode: code,
    direction: quantity > 0 ? 'sell' : 'buy',
    currency,
    instrumentCurrency: currency,
    quantity: Math.abs(quantity),
    value: 'undefined',
  });
  AmplitudeLogger.logEvent('closed-cfd-position', {
    ...getInstrumentBaseLoggingPropsForTicker(code),
    ...createExchangeBaseLoggingPropsForInstrument(code),
    positionId: humanId,
    quantity,
    price: ppl,
    sourceUI,
  });
}

/** Closes just these positions, in one request. One that opens meanwhile stays. */
export function useCloseChosenCfdPositions(sourceUI: string) {
  const { execute, isLoading } = useCloseAllCfdOpenPositions();
  const executeClose = useOneAtATime(async (positionIds: readonly string[]) => {
    if (positionIds.length === 0) return;
    const positions = positionIds.flatMap((id) => getPosition(id) ?? []);
    const hasLeft = watchClosing(positions);
    const getResult = watchCfdResult(positionIds);
    const result = await execute({ body: { positionIds: [...positionIds] } });
    const brought = result.ok ? getResult() : undefined;
    const isDone = result.ok || (await areClosedAllTheSame(result.error, positions));
    const failedClosures = result.ok ? result.data.failedClosures : [];
    if (await hasLeft(result, failedClosures)) return;
    if (!isDone) return handleCfdFailure(result.error);
    // Of those that were gone already the service says the same.
    if (failedClosures.some(getPosition)) showAlert(translate('cfd.open-positions.close-all.closure-unsuccessful') ?? '');
    // A browser may have sent it twice: the second time it fails for all that the first has closed.
    const closed = positions.filter(({ positionId }) => !failedClosures.includes(positionId) || !getPosition(positionId));
    closed.forEach((position) => reportClosed(position, sourceUI));
    if (closed.length === 0) return;
    const done = translate('cfd.open-positions.close-all.done', { count: String(closed.length) });
    showToast([done, brought && translate('cfd.result', { result: brought })].filter(Boolean).join('. '));
  });
  return { executeClose, isLoading };
}

/** Closes one position, and says whether that was done; a refusal has said why. */
export async function closeCfdPosition(positionId: string, sourceUI: string): Promise<boolean> {
  const position = getPosition(positionId);
  const positions = position ? [position] : [];
  const hasLeft = watchClosing(positions);
  const getResult = watchCfdResult([positionId]);
  const result = await useCloseCfdPosition.execute({ path: { id: positionId } });
  const brought = result.ok ? getResult() : undefined;
  const isDone = result.ok || (await areClosedAllTheSame(result.error, positions));
  if (await hasLeft(result)) return result.ok;
  if (!isDone) handleCfdFailure(result.error);
  else if (position) {
    const { code: ticker, quantity, ppl } = position;
    reportClosed(position, sourceUI);
    // oxlint-disable-next-line house/answers-keep-press -- what was closed is told anywhere
    const { openCfdOrderSuccessFlyout } = await import('./cfdOrderSuccess');
    // Another device may have changed it while nobody could tell.
    const { quantity: closed, executedPrice: price } = result.ok ? result.data : { quantity, executedPrice: undefined };
    void openCfdOrderSuccessFlyout({ ticker, quantity: -closed, price, ppl, result: brought, showRateOurAppBanner: true, action: 'close' });
  }
  return isDone;
}

/** Moves while a question is open. */
function useResultNow(positionIds: readonly string[]): string | undefined {
  const label = useResultLabel();
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2', 'exceptZero');
  const ppl = usePositionsStore(({ positionsById }) =>
    getCfdTotal(
      positionIds.flatMap((id) => positionsById.get(id) ?? []),
      'totalPpl',
    ),
  );
  return ppl === undefined ? undefined : `${label}: ${format(ppl)}`;
}

/** Of a question about closing them. */
function describePositions(positionIds: readonly string[]) {
  const listed = listInstrumentNames(positionIds.flatMap((id) => getPositionTicker(id) ?? []));
  return { useMessage: () => [listed, useResultNow(positionIds)].filter(Boolean).join('\n') };
}

/** The same, once the customer has confirmed it. */
export function useCloseCfdPositionWithAlertConfirmation(positionId: string, sourceUI: string) {
  const isClosingPosition = useCloseCfdPosition.useIsLoading({ path: { id: positionId } });
  const closePosition = () =>
    showAlert({
      title: translate('cfd.position.close.confirmation'),
      about: aboutPosition(positionId),
      ...describePositions([positionId]),
      buttons: [
        { text: translate('UIControls.cancel'), style: 'cancel' },
        { text: translate('UIControls.confirm'), style: 'destructive', onPress: () => closeCfdPosition(positionId, sourceUI) },
      ],
    });
  return { closePosition, isClosingPosition };
}

/** Names them, and hands over just these: what opens meanwhile isn't meant. */
export function confirmClosing(positionIds: readonly string[], close: (positionIds: readonly string[]) => unknown): void {
  showAlert({
    title: translate('cfd.open-positions.close-all.confirmation', { count: String(positionIds.length) }),
    ...describePositions(positionIds),
    buttons: [
      { text: translate('UIControls.cancel'), style: 'cancel' },
      { text: translate('UIControls.confirm'), style: 'destructive', onPress: () => close(positionIds) },
    ],
  });
}
