import { useTranslate } from '@/core/l10n/useTranslate';
import { writeOutCode } from '@/core/util/text';
import { useGetRequiredFinancialDetailsRefresh } from '@/features/customer-details/financialDetails';
import { useGetSettingsPersonalDetailsEndpoint } from '@/features/customer-details/settingsDetails';
import { useFinancialDetailsRows } from '@/features/customer-details/useFinancialDetailsRows';
import { useMyAccountAccess } from './my-account/myAccountAccess';

/** What the customer has to add or go through again, as far as they may see it without showing who they are. */
export function useMissingDetails(): string[] {
  const translate = useTranslate();
  const isGranted = useMyAccountAccess((state) => state.isGranted);
  const details = useGetSettingsPersonalDetailsEndpoint(isGranted ? {} : null).data;
  const hasOpenQuestion = useFinancialDetailsRows({ isEnabled: isGranted }).rows.some(({ status }) => status === 'warning');
  const isRefreshRequired = useGetRequiredFinancialDetailsRefresh({}).data?.refreshRequired;
  const missing = details?.properties.filter(({ status }) => status === 'warning') ?? [];
  return [
    ...missing.map(({ key }) => translate(`personal-details.item.${key}`) ?? writeOutCode(key)),
    ...(isRefreshRequired || hasOpenQuestion ? [translate('ORMA.title.financialDetails')] : []),
  ];
}
