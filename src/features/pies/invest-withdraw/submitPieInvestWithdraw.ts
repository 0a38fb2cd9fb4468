import { AmplitudeLogger } from '@/core/analytics/amplitude';
import type { PieDistributionType, PieId, PieSlice } from '@/core/schemas/pies';
import { round } from '@/core/util/rounding';
import { confirmPieActionConsents } from '../confirmPieActionConsents';
import { fetchPie } from '../fetchPies';
import { useExecutePieInvest, useExecutePieWithdraw } from '../pieOrderEndpoints';
import type { PieOrderRequest } from '../pieSchemas';
import { getPie, getPieHoldings, getPieInstitutionalPieId } from '../pieStore';
import { alertPieHasChanged, sendPieAction } from '../sendPieAction';
import { pieInvestWithdrawScreen } from './pieInvestWithdrawScreen';
import type { PieInvestWithdrawMode, PieOrderData } from './pieInvestWithdrawSlice';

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
  /** What the pie held when the orders were made. */
  holdings?: readonly PieSlice[];
  shouldSkipTheCheckForClosedMarkets?: boolean;
};

/** Sends it once the customer has agreed to what it takes. */
export async function maybeSubmitPieInvestWithdraw(submission: PieInvestWithdrawSubmission, isHere: () => boolean): Promise<void> {
  const { mode, pieId, amount, distributionType, withdrawAll, freePieCash, tickers, dataByTicker } = submission;
  const orders = [...submission.orders];
  const request = { path: { pieId }, query: { distributionType } };
  const traded = tickers.filter((ticker) => dataByTicker[ticker]!.change > 0);
  let isConfirmed = true;
  const isNeeded = mode === 'withdraw' || amount + freePieCash > 0;
  const result =
    isNeeded &&
    (await sendPieAction(
      { pieId, type: mode === 'withdraw' ? 'WITHDRAW' : 'INVEST', amount, pieCash: freePieCash },
      isHere,
      () =>
        mode === 'withdraw'
          ? useExecutePieWithdraw.execute({ ...request, body: { all: withdrawAll, amount: withdrawAll ? null : amount, orders } })
          : useExecutePieInvest.execute({ ...request, body: { amount, orders: orders.map(({ ticker, change }) => ({ ticker, change })) } }),
      async (isWanted) => {
        const isAgreed =
          submission.shouldSkipTheCheckForClosedMarkets ||
          (await confirmPieActionConsents({ tickers: traded, actionType: mode, isWanted }));
        const isAsReviewed = isAgreed ? await checkIsAsReviewed(submission) : undefined;
        isConfirmed = isAsReviewed !== undefined;
        return isAsReviewed === true;
      },
    ));
  // Who has left it may be busy with another pie by now.
  if (!isConfirmed || !isHere()) return;
  if (result && !result.ok) result.error.handle();
  // Also for who has just heard of an earlier one: it may be the one that they meant.
  pieInvestWithdrawScreen.closeAllModals();
  if (result && result.ok) AmplitudeLogger.logEvent(`pie-${mode}-success`, { pieId, institutionalPieId: getPieInstitutionalPieId(pieId) });
}

/**
 * What its plan or another device has invested meanwhile would be sold with all the rest, come from the account instead, or not be paid
 * out at all. Gives nothing when it can't be told: what was entered stays for another try.
 */
async function checkIsAsReviewed(submission: PieInvestWithdrawSubmission): Promise<boolean | undefined> {
  const { pieId, freePieCash, withdrawAll, orders, holdings } = submission;
  const sellsWhole = withdrawAll || orders.some(({ allShares }) => allShares);
  if (freePieCash === 0 && !sellsWhole) return true;
  const fetched = await fetchPie(pieId, true);
  if (!fetched.ok) return void fetched.error.handle();
  const hasCash = round(freePieCash - (getPie(pieId)?.result.cash ?? 0), 2) <= 0;
  const quantities = new Map(holdings?.map(({ ticker, ownedQuantity }) => [ticker, ownedQuantity]));
  const holdsTheSame = getPieHoldings(pieId)?.every(({ ticker, ownedQuantity }) => ownedQuantity === (quantities.get(ticker) ?? 0));
  if (hasCash && (!sellsWhole || holdsTheSame)) return true;
  alertPieHasChanged();
  return false;
}
