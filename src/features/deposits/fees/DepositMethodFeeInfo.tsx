import { useCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { DepositFee } from '@/core/schemas/depositMethods';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { depositFeeRemainingFreeAmountFlyout } from './depositFeeFlyouts';

/** When paying with a method costs something, and how much. */
export function DepositMethodFeeInfo({ depositFee, currency }: { depositFee: DepositFee; currency: string }) {
  const t = useTranslate();
  const { used, threshold, fee } = depositFee;
  const percent = usePercentFormatter('max-precision', 2)(fee);
  const format = useCurrencyFormatter('monetary-precision', currency);
  const explain = depositFeeRemainingFreeAmountFlyout.useOpen(() => ({ depositFee, currency }));
  const isCharged = used >= threshold;
  return (
    <CoreView marginTop={10} hitSlop={10} onPress={isCharged ? undefined : explain}>
      <CoreText.DescriptionLight textAlign="center" lineHeight="compact" underline={!isCharged} testID="deposit-fee-description">
        {isCharged
          ? t('Deposit.fee.feeAppliedInfo', { percent })
          : t('Deposit.fee.appliedAfterLimit', { percent, currencyAmount: format(threshold) })}
      </CoreText.DescriptionLight>
    </CoreView>
  );
}
