/*
 * Collects the translated titles of details that are missing or need another look, from personal
 * details, tax countries and financial details. An empty list means that, as far as is known,
 * nothing is asked of the customer. Answers that haven't arrived count as nothing missing, so the
 * list can grow as they come in.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { writeOutCode } from '@/core/util/text';
import { useGetRequiredFinancialDetailsRefresh } from '@/features/customer-details/financialDetails';
import { useGetSettingsPersonalDetailsEndpoint } from '@/features/customer-details/settingsDetails';
import { useFinancialDetailsRows } from '@/features/customer-details/useFinancialDetailsRows';
import { useIsAddressLetterWanted } from '../address/useIsAddressLetterWanted';
import { useMyAccountAccess } from '../my-account/myAccountAccess';

/** What the customer has to add or go through again, as far as they may see it without showing who they are. */
export function useMissingDetails(): string[] {
  const translate = useTranslate();
  const isGranted = useMyAccountAccess((state) => state.isGranted);
  // Without access null goes in instead of parameters, and the lines below cope with details being
  // undefined.
  const details = useGetSettingsPersonalDetailsEndpoint(isGranted ? {} : null).data;
  const hasOpenQuestion = useFinancialDetailsRows({ isEnabled: isGranted }).rows.some(({ status }) => status === 'warning');
  // Doesn't wait for access, so this reason can show up on its own.
  const isRefreshRequired = useGetRequiredFinancialDetailsRefresh({}).data?.refreshRequired;
  const isLetterWanted = useIsAddressLetterWanted(details);
  // The address also counts when its own status is fine but a letter is wanted. With both reasons
  // it is still listed once.
  const missing = details?.properties.filter(({ key, status }) => status === 'warning' || (key === 'address' && isLetterWanted)) ?? [];
  const lacksTaxId = details?.taxCountries?.some(({ status }) => status === 'warning');
  // Either financial reason, or both, gives one title. A key without a translation is written out,
  // so that it isn't lost from the list.
  return [
    ...missing.map(({ key }) => translate(`personal-details.item.${key}`) ?? writeOutCode(key)),
    ...(lacksTaxId ? [translate('Taxes.id.name.tax-id')] : []),
    ...(isRefreshRequired || hasOpenQuestion ? [translate('ORMA.title.financialDetails')] : []),
  ];
}
