import type { Dealer } from '@/core/schemas/accountKinds';
import type { Country } from '@/core/schemas/countries';

/** Whether the customer says why their money comes from there. */
export const shouldOpenFundsCountryOfOriginStep = ({
  country,
  countryCode,
  dealer,
}: {
  country: Pick<Country, 'eeaMember'>;
  countryCode: string;
  dealer: Dealer;
}): boolean => (dealer === 'ZELVCY' || dealer === 'ZELVDE') && !country.eeaMember && countryCode !== 'GB' && countryCode !== 'CH';
