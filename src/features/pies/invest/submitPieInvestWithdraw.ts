/*
 * Takes an order from the customer's press to the service: consents first, then the request, then
 * closing the screen and logging. A loader in the store spans the whole of it and doubles as the
 * lock against a second submission.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { pieInvestWithdrawSubmitLoader, selectIsLoading, withLoader } from '@/core/centralStore/loaders';
import type { PieDistributionType, PieId } from '@/core/schemas/pies';
import { confirmPieActionConsents } from '../confirmPieActionConsents';
import { pieInvestWithdrawScreen } from '../pieInvestWithdrawScreen';
import { type PieInvestWithdrawMode, type PieOrderData, getPieInvestWithdrawPieId } from '../pieInvestWithdrawSlice';
import { useExecutePieInvest, useExecutePieWithdraw } from '../pieOrderEndpoints';
import type { PieOrderRequest } from '../pieSchemas';
import { piesSlice } from '../piesSlice';
import { getPieInstitutionalPieId } from '../pieStore';
import { sendPieAction } from '../sendPieAction';

export type PieInvestWithdrawSubmission = {
  mode: PieInvestWithdrawMode;
  pieId: PieId;
  amount: number;
  distributionType: PieDistributionType;
  withdrawAll: boolean;
  orders: readonly PieOrderRequest[];
  tickers: readonly string[];
  dataByTicker: Readonly<Record<string, PieOrderData>>;
  /** What the pie's own cash pays. */
  freePieCash: number;
  shouldSkipTheCheckForClosedMarkets?: boolean;
};

/** Sends it once the customer has agreed to what it takes. Further presses do nothing from the first question on. */
export async function maybeSubmitPieInvestWithdraw(submission: PieInvestWithdrawSubmission): Promise<void> {
  // Tested before anything is awaited, and the loader covers the consent questions too, so a
  // second press can't raise them twice.
  if (getReduxState(selectIsLoading(pieInvestWithdrawSubmitLoader))) return;
  await withLoader(pieInvestWithdrawSubmitLoader, () => submit(submission));
}

async function submit({ mode, pieId, tickers, dataByTicker, ...submission }: PieInvestWithdrawSubmission): Promise<void> {
  // Consents are asked only for tickers with money in their order. Each ticker must have an entry
  // in `dataByTicker`.
  const traded = tickers.filter((ticker) => dataByTicker[ticker]!.change > 0);
  const isConfirmed =
    submission.shouldSkipTheCheckForClosedMarkets || (await confirmPieActionConsents({ tickers: traded, actionType: mode }));
  // Declining leaves the screen open with what was entered, and nothing below runs.
  if (!isConfirmed) return;
  const { amount, distributionType, withdrawAll, freePieCash } = submission;
  const orders = [...submission.orders];
  const request = { path: { pieId }, query: { distributionType } };
  // A withdrawal is always sent. An investment of 0 is sent only if the pie's cash pays for
  // something: 0 + 12.5 goes out, 0 + 0 doesn't, though the screen still closes.
  const isNeeded = mode === 'withdraw' || amount + freePieCash > 0;
  // True only for a request that was needed and reported as 'sent'. When everything is withdrawn
  // the amount goes as null, and investment orders go without `allShares`.
  const isSent =
    isNeeded &&
    (await sendPieAction(pieId, mode === 'withdraw' ? 'WITHDRAW' : 'INVEST', () =>
      mode === 'withdraw'
        ? useExecutePieWithdraw.execute({ ...request, body: { all: withdrawAll, amount: withdrawAll ? null : amount, orders } })
        : useExecutePieInvest.execute({ ...request, body: { amount, orders: orders.map(({ ticker, change }) => ({ ticker, change })) } }),
    )) === 'sent';
  // Who has left it may be busy with another pie by now.
  if (getReduxState(getPieInvestWithdrawPieId) === pieId) pieInvestWithdrawScreen.closeAllModals();
  if (isSent) AmplitudeLogger.logEvent(`pie-${mode}-success`, { pieId, institutionalPieId: getPieInstitutionalPieId(pieId) });
  // Reached whether or not anything was sent, once consent has been given and `sendPieAction`
  // hasn't thrown.
  dispatch(piesSlice.actions.setIsBecomingReadyToTradeThroughPie(false));
}
