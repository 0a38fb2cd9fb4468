import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { awaitBriefly } from '@/core/util/time';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { useGetEstimatedEarnings, useGetRoundUpsSettings, useGetRoundUpsTerms } from '../../roundUpsEndpoints';

export const getRoundUpsCurrency = (): string => getAccountCurrencyCode() ?? 'GBP';

/** All that the page shows is there before it opens. It also opens without the estimate, or nobody could switch anything off. */
export async function loadRoundUpsTerms(): Promise<{ continue: boolean }> {
  const query = { currencyCode: getRoundUpsCurrency() };
  const [terms, settings] = await coverWhileSlow(
    Promise.all([
      useGetRoundUpsTerms.execute({ query }),
      useGetRoundUpsSettings.execute({}),
      awaitBriefly(useGetEstimatedEarnings.execute({ query })),
    ]),
  );
  for (const result of [terms, settings]) {
    if (result.ok) continue;
    result.error.handle();
    return { continue: false };
  }
  return { continue: true };
}
