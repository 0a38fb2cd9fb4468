/*
 * Loads the terms, the estimated earnings and the settings in parallel and tells the caller
 * whether to go on. The requests use the account's currency, or a fixed fallback when none is
 * known.
 */
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { useGetEstimatedEarnings, useGetRoundUpsSettings, useGetRoundUpsTerms } from '../../roundUpsEndpoints';

export const getRoundUpsCurrency = (): string => getAccountCurrencyCode() ?? 'GBP';

/** All that the page shows is there before it opens. */
export async function loadRoundUpsTerms(): Promise<{ continue: boolean }> {
  const query = { currencyCode: getRoundUpsCurrency() };
  const results = await coverWhileSlow(
    Promise.all([useGetRoundUpsTerms.execute({ query }), useGetEstimatedEarnings.execute({ query }), useGetRoundUpsSettings.execute({})]),
  );
  // The first failure in the order of the requests is handled and ends the loop, so several
  // failures at once lead to one handled error.
  for (const result of results) {
    if (result.ok) continue;
    result.error.handle();
    return { continue: false };
  }
  return { continue: true };
}
