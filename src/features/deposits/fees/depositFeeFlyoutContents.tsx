import { useCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import type { DepositFee, DepositMethodType } from '@/core/schemas/depositMethods';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { uniq } from '@/core/util/collections';
import { round } from '@/core/util/rounding';
import { getPaymentMethodTypeName } from '@/features/payments/paymentMethodNames';

function Explanation({ text, close }: FlyoutContentProps<{ text: string }>) {
  const translate = useTranslate();
  return (
    <CoreView paddingHorizontal={20} paddingVertical={10}>
      <CoreText.ContentLight testID="deposit-fee-description">{text}</CoreText.ContentLight>
      <FlyoutActions primaryButton={{ text: translate('UIControls.OK'), onPress: () => close() }} />
    </CoreView>
  );
}

export function DepositFeeMethodsFlyoutContent({
  fee,
  paymentMethods,
  close,
}: FlyoutContentProps<{ fee: number; paymentMethods: readonly DepositMethodType[] }>) {
  const translate = useTranslate();
  const formatPercent = usePercentFormatter('max-precision', 2);
  const names = uniq(paymentMethods.map((type) => getPaymentMethodTypeName(type, translate)));
  const lines = [
    translate('Deposit.fee.feeAppliedInfo.colon', { percent: formatPercent(fee) }),
    ...names.map((name) => `<li>${name}</li>`),
  ];
  return <Explanation text={lines.join('\n')} close={close} />;
}

export function DepositFeeRemainingFreeAmountFlyoutContent({
  currency,
  depositFee: { threshold, used, fee },
  close,
}: FlyoutContentProps<{ currency: string; depositFee: DepositFee }>) {
  const translate = useTranslate();
  const format = useCurrencyFormatter('monetary-precision', currency);
  const formatPercent = usePercentFormatter('max-precision', 2);
  const values = { amount: format(round(threshold - used, 2)), percent: formatPercent(fee) };
  return <Explanation text={translate('Deposit.fee.remaining-free', values)} close={close} />;
}
