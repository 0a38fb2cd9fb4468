import { useGetInterestRates } from '@/features/wallets/interestRates';
import { useGetWalletsEndpoint } from '@/features/wallets/walletsEndpoint';
import { getWallets } from '../accountSummaries';
import type { Service } from '../service';

/** Cash in several currencies, and what it earns. */
export function answerWallets(service: Service): void {
  service.answer(useGetWalletsEndpoint, ({ account, query }) => {
    const wanted = query.getAll('currencyCodes');
    const wallets = Object.entries(getWallets(service, account));
    return Object.fromEntries(wallets.filter(([code]) => wanted.length === 0 || wanted.includes(code)));
  });
  service.answer(useGetInterestRates, () => ({ GBP: 0.0385, USD: 0.0371, EUR: 0.0172 }));
}
