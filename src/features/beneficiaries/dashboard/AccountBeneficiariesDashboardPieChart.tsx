import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useGetPortfolioTransfers } from '@/features/portfolio-transfers/transferEndpoints';
import { useCashTotal } from '@/store/account/cash';
import { AccountBeneficiariesPieChart, AccountBeneficiariesPieChartValue, type RingProps } from './AccountBeneficiariesPieChart';
import { accountBeneficiaryDepositOptionsFlyout } from './beneficiaryFlyouts';

export const AccountBeneficiariesDashboardPieChart = (props: RingProps) => (
  <AccountBeneficiariesPieChart {...props}>
    <AccountBeneficiaryDashboardValue />
  </AccountBeneficiariesPieChart>
);

const pending: readonly string[] = ['IN_QUEUE', 'PENDING', 'PENDING_CONSENT', 'IN_COMMUNICATION', 'IN_PROGRESS'];

/** Asked only for a pension that holds nothing. */
function useHasPendingPortfolioTransfer(isEmpty: boolean): boolean {
  const { data } = useGetPortfolioTransfers(isEmpty ? {} : null);
  return data?.some(({ direction, status }) => direction === 'IN' && pending.includes(status)) ?? false;
}

function AccountBeneficiaryDashboardValue() {
  const translate = useTranslate();
  const isEmpty = useCashTotal() === 0;
  const openDepositOptions = accountBeneficiaryDepositOptionsFlyout.useOpen();
  if (useHasPendingPortfolioTransfer(isEmpty)) {
    return (
      <CoreText.Subheading textAlign="center" lineHeight="compact" adjustsFontSizeToFit paddingHorizontal={20}>
        {translate('beneficiaries.dashboard.transfer-pending')}
      </CoreText.Subheading>
    );
  }
  return (
    <>
      <AccountBeneficiariesPieChartValue />
      {isEmpty && (
        <CoreView marginTop={10}>
          <CoreButton.TextMedium
            text={translate('beneficiaries.dashboard.add-funds')}
            onPress={openDepositOptions}
            testID="beneficiaries-add-funds"
          />
        </CoreView>
      )}
    </>
  );
}
