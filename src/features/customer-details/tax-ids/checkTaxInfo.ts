import type { AccountSetupTaxInfo } from '@/core/schemas/tax';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { withSecondFactor } from '@/features/payments/secondFactor';
import { getCustomerDealer } from '@/store/customer/customer';
import { confirmTaxFileNumberSkip } from '../confirmTaxFileNumberSkip';
import { useGetSettingsPersonalDetailsEndpoint } from '../settingsDetails';
import { buildTaxInfo } from '../taxIdentifiers';
import { validateTaxId } from '../validateTaxId';

/**
 * What may be sent of the customer's answer, by the date of birth that the service has on record. If nothing, they know why.
 * `warnsOfSkip`: of what it costs to leave out an Australian tax file number.
 */
export async function checkTaxInfo(
  answer: AccountSetupTaxInfo & { type: string },
  { warnsOfSkip }: { warnsOfSkip: boolean },
): Promise<AccountSetupTaxInfo | undefined> {
  const info = buildTaxInfo(answer);
  const { countryCode, taxId } = info;
  if (taxId === undefined) return !warnsOfSkip || (await confirmTaxFileNumberSkip(info)) ? info : undefined;

  const details = await withSecondFactor(() => useGetSettingsPersonalDetailsEndpoint.execute({}));
  if (!details.ok) {
    details.error.handle();
    return undefined;
  }
  const dealer = getCustomerDealer();
  const birthday = details.data.properties.find(({ key }) => key === 'birthday')?.value;
  if (!dealer || !birthday) {
    showSomethingWentWrongAlert();
    return undefined;
  }
  const body = { category: 'TAX_COUNTRY', birthday, countryCode, taxId, type: answer.type } as const;
  return (await validateTaxId({ query: { dealer }, body })) ? info : undefined;
}
