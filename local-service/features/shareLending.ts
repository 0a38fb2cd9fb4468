import type { ShareLendingDemand } from '@/core/schemas/shareLending';
import { round } from '@/core/util/rounding';
import {
  type ShareLendingStatus,
  useGetInstrumentShareLendingInfo,
  useGetShareLendingStatus,
  useSetShareLendingStatus,
} from '@/features/share-lending/shareLendingEndpoints';
import { getInstrumentCurrency } from '../accountSummaries';
import { convert } from '../currencies';
import type { Service } from '../service';

/** What borrowers pay in a year, and in percent how much of a holding they take. */
const demands: Record<Exclude<ShareLendingDemand, 'UNKNOWN'>, { interestRate: number; lentPercent: number }> = {
  HIGH: { interestRate: 0.142, lentPercent: 100 },
  MEDIUM: { interestRate: 0.0365, lentPercent: 60 },
  LOW: { interestRate: 0.0075, lentPercent: 20 },
  NONE: { interestRate: 0, lentPercent: 0 },
};
const wanted: Partial<Record<string, keyof typeof demands>> = { HLCN_EQ: 'HIGH', CDNC_EQ: 'MEDIUM', FLNT_EQ: 'HIGH', DUNE_EQ: 'NONE' };
/** Held for what is lent. */
const COLLATERAL = 1.02;

/** Shares that others borrow. One customer lends his, and has for some time. */
export function answerShareLending(service: Service): void {
  const { ledger, market, customers } = service;
  const statuses = new Map<number, ShareLendingStatus>();
  const edgar = customers.find(({ firstName }) => firstName === 'Edgar');
  for (const { id } of edgar?.accounts ?? []) statuses.set(id, 'ACCEPTED');

  const getStatus = (accountId: number) => statuses.get(accountId) ?? 'EMPTY';
  service.answer(useGetShareLendingStatus, ({ account }) => ({
    status: account.tradingType === 'EQUITY' ? getStatus(account.id) : 'NOT_ELIGIBLE',
  }));
  service.answer(useSetShareLendingStatus, ({ account, body }) => void statuses.set(account.id, body.status));

  service.answer(useGetInstrumentShareLendingInfo, ({ account, query }) => {
    const ticker = query.get('ticker') ?? '';
    const demand = wanted[ticker] ?? 'LOW';
    const { interestRate, lentPercent: lentOutSharesPercent } = demands[demand];
    const holding = ledger.holdings(account.id).find((each) => each.ticker === ticker);
    if (getStatus(account.id) !== 'ACCEPTED' || !holding) return { demand, interestRate };
    const lentOutShares = round((holding.quantity * lentOutSharesPercent) / 100, 4);
    const price = convert(market.getPrice(ticker)?.bid ?? 0, getInstrumentCurrency(ticker), account.currencyCode);
    const lentOutValue = round(lentOutShares * price, 2);
    const dailyInterest = round((lentOutValue * interestRate) / 365, 4);
    return {
      demand,
      interestRate,
      lentOutShares,
      lentOutSharesPercent,
      lentOutValue,
      collateral: round(lentOutValue * COLLATERAL, 2),
      dailyInterest,
    };
  });
}
