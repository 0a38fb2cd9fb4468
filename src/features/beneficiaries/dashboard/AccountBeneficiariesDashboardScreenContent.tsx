import { useAccountCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useCashTotal } from '@/store/account/cash';
import { useGetAccountBeneficiaries } from '../beneficiaryEndpoints';
import type { AccountBeneficiary } from '../beneficiarySchemas';
import { AccountBeneficiariesDashboardPieChart } from './AccountBeneficiariesDashboardPieChart';
import { AccountBeneficiariesHoldingItemAvatar } from './AccountBeneficiariesHoldingItemAvatar';
import { AccountBeneficiariesIntroScreenContent } from './AccountBeneficiariesIntroScreenContent';
import { BeneficiariesFallback } from './BeneficiariesFallback';
import { BeneficiariesListTitle } from './BeneficiariesListTitle';
import { accountBeneficiariesAdjustAllocationScreen, editBeneficiaryScreen } from './beneficiaryScreens';
import { getBeneficiaryKind, getBeneficiaryName } from './beneficiaryTexts';

export function AccountBeneficiariesDashboardScreenContent() {
  const translate = useTranslate();
  const list = useGetAccountBeneficiaries({});
  if (!list.data) return <BeneficiariesFallback {...list} />;
  // All of them have been removed.
  if (list.data.length === 0) return <AccountBeneficiariesIntroScreenContent />;
  const beneficiaries = list.data;
  return (
    <CoreScrollView
      testID="beneficiaries-dashboard"
      bottomActionsProps={{
        secondaryButton: {
          text: translate('label.manage'),
          onPress: () => accountBeneficiariesAdjustAllocationScreen.open({ initialSlices: beneficiaries }),
          testID: 'manage-beneficiaries',
        },
      }}
    >
      <AccountBeneficiariesDashboardPieChart slices={beneficiaries} marginVertical={20} />
      <BeneficiariesListTitle numOfBeneficiaries={beneficiaries.length} />
      {beneficiaries.map((beneficiary, index) => (
        <BeneficiaryRow key={beneficiary.id} beneficiary={beneficiary} index={index} />
      ))}
    </CoreScrollView>
  );
}

function BeneficiaryRow({ beneficiary, index }: { beneficiary: AccountBeneficiary; index: number }) {
  const { id, allocation, type } = beneficiary;
  const translate = useTranslate();
  const formatShare = usePercentFormatter('max-precision', 2);
  const formatMoney = useAccountCurrencyFormatter('precision-2');
  const total = useCashTotal();
  const isLeftOut = allocation === 0;
  const worth = total ? formatMoney(total * allocation) : undefined;
  return (
    <CoreRow
      paddingHorizontal={20}
      hoverPressBaseColor="hover"
      onPress={editBeneficiaryScreen.useOpen({ beneficiaryId: id })}
      testID={`beneficiary-${id}`}
    >
      <AccountBeneficiariesHoldingItemAvatar
        allocation={allocation}
        type={type}
        pieChartColorIndex={index}
        marginVertical={5}
        marginRight={10}
      />
      <CoreView flex={1} gap={1}>
        <CoreText.ContentRegular plain lineHeight="compact">
          {getBeneficiaryName(beneficiary)}
        </CoreText.ContentRegular>
        <CoreText.DescriptionLight plain monospacedDigits lineHeight="compact" color={isLeftOut ? 'warning' : 'text2'}>
          {isLeftOut
            ? translate('beneficiaries.dashboard.no-share')
            : [getBeneficiaryKind(translate, beneficiary), worth].filter(Boolean).join(' · ')}
        </CoreText.DescriptionLight>
      </CoreView>
      <CoreText.ContentTitle plain monospacedDigits lineHeight="compact" marginLeft={10}>
        {formatShare(allocation)}
      </CoreText.ContentTitle>
    </CoreRow>
  );
}
