/*
 * Answers three endpoints about the cash of one customer: what is free in each account, exchange
 * rates, and the move itself. Listing and moving go through the same helpers, so an account that
 * isn't live and ready to trade is neither shown nor found. A move passes its checks before the
 * first ledger entry is written, so one that a check refuses changes nothing.
 */
import { round } from '@/core/util/rounding';
import { useGetAccountsFunds, useGetFxRates, useMoveFunds } from '@/features/deposits/moveFundsEndpoints';
import { isTradingTypeIsa } from '@/store/customer/customer';
import { getCfdSummary, getWallets } from '../accountSummaries';
import { getRate } from '../currencies';
import type { Account, Customer } from '../customers';
import { getIsaAllowance } from '../isaAllowance';
import { Refusal, type Service } from '../service';
import { getIsaRefusal } from './isaDeclarations';

/** These are moved, and the answer is lost on its way. */
const AMOUNT_WITHOUT_ANSWER = 13.13;
/** The client rounds, and its rate may be some seconds old. */
const TOLERANCE = 0.01;

/** Cash between the accounts of one customer. */
export function answerMoveFunds(service: Service): void {
  // A missing wallet counts as 0 and a negative figure is raised to 0, so an overdrawn account
  // offers nothing.
  const getFree = (account: Account): number => {
    const { currencyCode, tradingType } = account;
    const free = tradingType === 'CFD' ? getCfdSummary(service, account).cash.free : getWallets(service, account)[currencyCode]?.investPot;
    return Math.max(0, free ?? 0);
  };
  const getAccounts = ({ accounts }: Customer) => accounts.filter(({ type, readyToTrade }) => type === 'LIVE' && readyToTrade);
  const supportsMoveFunds = ({ tradingType }: Account) => tradingType !== 'CRYPTO';

  service.answer(useGetAccountsFunds, ({ customer }) =>
    Object.fromEntries(
      getAccounts(customer).map((account) => [
        account.id,
        {
          accountId: account.id,
          currency: account.currencyCode,
          freeForWithdraw: getFree(account),
          tradingType: account.tradingType,
          supportsMoveFunds: supportsMoveFunds(account),
        },
      ]),
    ),
  );

  service.answer(useGetFxRates, ({ query }) => {
    const rates: Record<string, Record<string, number>> = {};
    for (const pair of query.getAll('pairs')) {
      // Both codes stand in one string of six letters: "GBPUSD" is answered as rates.GBP.USD.
      const [from, to] = [pair.slice(0, 3), pair.slice(3)];
      (rates[from] ??= {})[to] = getRate(from, to);
    }
    return rates;
  });

  service.answer(useMoveFunds, ({ customer, body: { accountIdFrom, accountIdTo, amountFrom, amountTo } }) => {
    const refuse = (status: number, code: string) => new Refusal(status, { code });
    const [from, to] = [accountIdFrom, accountIdTo].map((id) => getAccounts(customer).find((account) => account.id === id));
    // Naming one account twice finds the same object twice, and ends here as well.
    if (!from || !to || from === to) throw refuse(404, 'AccountNotFound');
    if (from.tradingType === 'SIPP' || !supportsMoveFunds(from) || !supportsMoveFunds(to)) throw refuse(403, 'MoveFundsNotAllowed');
    const expected = from.currencyCode === to.currencyCode ? amountFrom : amountFrom * getRate(from.currencyCode, to.currencyCode);
    // Within one currency the amounts must be equal. Otherwise 100 at a rate of 1.25 expects 125
    // and may be off by 1.25; for small sums 0.02 is let through, as a hundredth of them is less
    // than rounding can cost.
    const isFair = Math.abs(expected - amountTo) <= (from.currencyCode === to.currencyCode ? 0 : Math.max(0.02, expected * TOLERANCE));
    if (!(amountFrom > 0 && amountTo > 0) || !isFair) throw refuse(400, 'InvalidAmount');
    if (amountFrom > getFree(from)) throw refuse(400, 'InsufficientFunds');
    const { totalAccountRemaining: remaining } = getIsaAllowance(service, customer);
    const { tradingType } = to;
    // Moving from one ISA to another skips the allowance: it is checked for money that comes in
    // from other kinds of account.
    if (isTradingTypeIsa(tradingType) && !isTradingTypeIsa(from.tradingType)) {
      const type = getIsaRefusal(customer, amountTo) ?? (amountTo > remaining[tradingType as 'ISA'] ? 'IsaLimitExceeded' : undefined);
      if (type) throw new Refusal(409, { code: 'BusinessException', context: { type, remaining, tradingType } });
    }
    const entry = { at: service.now(), kind: 'transfer' } as const;
    const write = ({ id, currencyCode: currency }: Account, amount: number, { id: otherAccountId }: Account) =>
      service.ledger.write({ ...entry, accountId: id, currency, cents: round(amount * 100), otherAccountId });
    // Two entries with the same time, opposite signs and each other's account id make up one move.
    write(from, -amountFrom, to);
    write(to, amountTo, from);
    if (amountFrom === AMOUNT_WITHOUT_ANSWER) throw new Refusal(504, undefined);
  });
}
