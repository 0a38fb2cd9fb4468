import type { RoundUpsSettingsType } from '@/core/schemas/roundUps';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { awaitBriefly } from '@/core/util/time';
import { continuePress } from '@/core/util/unansweredPresses';
import { ensureAccountHasUnrestrictedTrading } from '@/features/account-setup/ensureAccountHasUnrestrictedTrading';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { useGetEstimatedEarnings, useGetRoundUpsSettings, useGetRoundUpsTerms } from '../../roundUpsEndpoints';

export const getRoundUpsCurrency = (): string => getAccountCurrencyCode() ?? 'GBP';

/** All that the page shows is there before it opens. It also opens without the estimate, or nobody could switch anything off. */
export async function loadRoundUpsTerms(): Promise<{ continue: boolean }> {
  const query = { currencyCode: getRoundUpsCurrency() };
  const [terms, settings] = await continuePress(
    coverWhileSlow(
      Promise.all([
        useGetRoundUpsTerms.execute({ query }),
        useGetRoundUpsSettings.execute({}),
        awaitBriefly(useGetEstimatedEarnings.execute({ query })),
      ]),
    ),
  );
  for (const result of [terms, settings]) {
    if (result.ok) continue;
    result.error.handle();
    return { continue: false };
  }
  return { continue: true };
}

/** Who may only sell is told before they choose where it goes. What is on can still be changed, and ended. */
export async function ensureCanBeInvested(type: RoundUpsSettingsType): Promise<{ continue: boolean }> {
  const settings = await continuePress(coverWhileSlow(useGetRoundUpsSettings.execute({})));
  // The page itself says that they can't be read.
  const mayBeOn = !settings.ok || settings.data.some((each) => each.type === type && each.enabled);
  return { continue: mayBeOn || (await ensureAccountHasUnrestrictedTrading()) };
}
