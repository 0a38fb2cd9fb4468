/*
 * Holds what the CFD ticket and its orders share around placing: alerts for customers who aren't
 * ready or lack funds, the question whether to offer the share instead, and the steps after
 * success or an unexpected state. The functions keep no state of their own and read account,
 * instrument and ticket when they are called. Only the insufficient funds alert leads on to
 * something, as its deposit button starts a flow that drives the global loader.
 */
import { logException } from '@/core/analytics/crashReporter';
import { dispatch } from '@/core/centralStore/centralStore';
import { getGlobalLoader, loadersSlice } from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { showAlert, showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { appArch } from '@/core/util/appArch';
import { startDepositFlow } from '@/features/deposits/startDepositFlow';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { getTradeSuggestedDepositAmount } from '@/features/trading/equityTradeSelectors';
import { getTradingCurrency } from '@/features/trading/tradingCurrency';
import { getCfdFreeFunds } from '@/store/account/cash';
import { getAccountType } from '@/store/customer/customer';
import { useGetEligibleTradingTypesEndpoint } from '@/store/customer/eligibleTradingTypes';
import { ensureIsCustomerReadyToTrade } from '@/store/onboarding/readyToTrade';
import type { CfdTicket, CfdTradeMode } from '../ticket/cfdTicket';
import { cfdTradeScreen } from '../ticket/cfdTradeScreen';
import { getCfdTradeMargin } from '../ticket/cfdTradeStore';

const { startLoading, stopLoading } = loadersSlice.actions;

export const showCfdNotReadyAlert = (): void =>
  showAlert({ title: translate('cfd.not-ready.title'), message: translate('cfd.not-ready.description') });

/** Who has a step to go yet is told so. */
export function ensureCanTradeCfds(): boolean {
  const isReady = ensureIsCustomerReadyToTrade('trade', null);
  if (!isReady) showCfdNotReadyAlert();
  return isReady;
}

/** Real money can be paid in from here. */
export function showCfdInsufficientFundsAlert(message?: string): void {
  const freeFunds = getCfdFreeFunds();
  const loader = getGlobalLoader('with-mask');
  // Runs only when the button is pressed. The margin is read then, while the free funds are those
  // from when the alert was made. Without a margin the order's cost counts as 0.
  const deposit = () =>
    startDepositFlow({
      sourceUI: 'trade',
      currency: getTradingCurrency(),
      amount: getTradeSuggestedDepositAmount(undefined, { orderCost: getCfdTradeMargin() ?? 0, freeFunds }),
      // The flow reports its loading here, and the same loader must be started and stopped or the
      // mask would stay.
      onIsLoadingChange: (isLoading) => void dispatch((isLoading ? startLoading : stopLoading)(loader)),
    });
  // Only a live account gets the deposit button; the close button is there for all accounts.
  showAlert({
    title: message ?? translate('InstrumentViewController.insufficientFunds'),
    buttons: [
      ...(getAccountType() === 'LIVE' ? [{ text: translate('UIControls.refund'), onPress: deposit }] : []),
      { text: translate('UIControls.close'), style: 'cancel' },
    ],
    forceVerticalButtons: true,
  });
}

/** Whether who may hold no more of it as a CFD could buy the share itself. */
export function shouldShowCfdToInvestPromptOnLimitExceeded(ticker: string, direction: TradingDirection): boolean {
  if (getInstrument(ticker)?.type !== 'STOCK' || direction !== 'buy' || getAccountType() !== 'LIVE') return false;
  // One eligible type isn't enough: a list of one gives false and a list of two gives true. A list
  // that isn't known counts as empty, so no prompt is offered.
  return (useGetEligibleTradingTypesEndpoint.getData({})?.LIVE?.length ?? 0) > 1;
}

export const getOpenedCfdTradeSourceUI = ({ sourceUI }: Pick<CfdTicket, 'sourceUI'>): string => sourceUI;

/** The service has taken what the ticket was for: nothing is left to do in it. */
export function onCfdTradeSuccess(_mode: CfdTradeMode): void {
  // Listeners hear of the result before the modals are closed.
  appArch.emit('onTradeResult', { success: true });
  cfdTradeScreen.closeAllModals();
}

/** Of a ticket that can't be what its buttons say it is. */
export function handleCfdUnexpectedError(message: string, data?: Record<string, unknown>): void {
  // The message goes to the crash report only; the customer sees a general alert.
  logException(new Error(message), { team: 'trading', data });
  showSomethingWentWrongAlert();
}
