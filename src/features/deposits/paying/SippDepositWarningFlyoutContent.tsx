import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { refuseUnreadPress } from '@/core/ui/components/refuseUnreadPress';
import { CoreText } from '@/core/ui/CoreText';
import { RESTRICTED_SIPP_LIMIT, useGetSippContributions } from '@/features/payments/sippContributions';
import { useAccountTradingType } from '@/store/customer/customer';
import type { SippDepositWarningParams } from '../sippDepositWarning';

type Props = FlyoutContentProps<SippDepositWarningParams, boolean>;

export function SippDepositWarningFlyoutContent({ amount = 0, isForNextTaxYear, onConfirm, close }: Props) {
  const t = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  // Money that is moved here from another account can't be compared: the service tells of the current one.
  const { data, isLoadingWithNoData } = useGetSippContributions(useAccountTradingType() === 'SIPP' ? {} : null);
  const isRestricted = data?.contributionRestrictionReason === 'MPAA';
  const rest = Math.max(0, RESTRICTED_SIPP_LIMIT - (isForNextTaxYear ? 0 : (data?.depositedAmount ?? 0)));
  const confirm = () => {
    if (refuseUnreadPress()) return;
    close(true);
    onConfirm?.();
  };
  return (
    <>
      {isRestricted && (
        <CoreText.ContentLight
          marginHorizontal={20}
          marginTop={10}
          color={amount > rest ? 'warning' : undefined}
          testID="sipp-warning-rest"
        >
          {t('deposit.sipp-warning.rest', { limit: format(RESTRICTED_SIPP_LIMIT), rest: format(rest) })}
          {amount > rest && ` ${t('deposit.sipp-warning.beyond', { excess: format(amount - rest) })}`}
        </CoreText.ContentLight>
      )}
      <CoreText.ContentLight marginHorizontal={20} marginVertical={10}>
        {t('deposit.sipp-warning')}
      </CoreText.ContentLight>
      <FlyoutActions
        primaryButton={{
          text: t('UIControls.iConfirm'),
          loading: isLoadingWithNoData,
          onPress: confirm,
          testID: 'sipp-warning-confirm',
        }}
      />
    </>
  );
}
