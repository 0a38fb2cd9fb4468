/*
 * Answers the request for wallets by laying those the account has over a set of empty pots, so
 * that the offered currencies appear even unused; without any currencyCodes in the query nothing
 * is filtered out.
 */
import { useGetWalletsEndpoint } from '@/features/wallets/walletsEndpoint';
import { getWallets } from '../accountSummaries';
import type { Service } from '../service';

const offered = ['GBP', 'EUR', 'USD'];
const empty = { investPot: 0, spendingPot: 0 };

/** Cash in several currencies: also those that an account could hold. */
export function answerWallets(service: Service): void {
  service.answer(useGetWalletsEndpoint, ({ account, query }) => {
    const wanted = query.getAll('currencyCodes');
    const wallets = { ...Object.fromEntries(offered.map((code) => [code, empty])), ...getWallets(service, account) };
    return Object.fromEntries(Object.entries(wallets).filter(([code]) => wanted.length === 0 || wanted.includes(code)));
  });
}
