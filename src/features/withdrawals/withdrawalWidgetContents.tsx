import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { PressableCardTitle } from '@/core/ui/PressableCard';
import { bulletJoinStrings } from '@/features/payments/DepositMethodItems';
import { getFormattedPaymentMethodName } from '@/features/payments/paymentMethodNames';
import type { Withdrawal } from './activeWithdrawals';
import { type GapColor, WithdrawalAvatar } from './requests/withdrawalAvatars';

/** For a `PressableCard`. */
export function SingleWithdrawalWidgetContent({
  withdrawal,
  avatarGapColor = 'transparent',
}: {
  withdrawal: Withdrawal;
  avatarGapColor?: GapColor;
}) {
  const t = useTranslate();
  const { methodType, methodLogoUrl, methodName, amount, currency, status } = withdrawal;
  const format = useCurrencyFormatter('precision-2', currency);
  return (
    <CoreRow gap={12}>
      <WithdrawalAvatar.Single {...{ methodType, methodLogoUrl, status }} size="compact" gapColor={avatarGapColor} />
      <PressableCardTitle flex={1} gap={2}>
        <CoreText.DescriptionStrong numberOfLines={1} lineHeight="compact" monospacedDigits>
          {t('withdrawal.single-request', { amount: format(amount) })}
        </CoreText.DescriptionStrong>
        <CoreText.Caption
          plain
          numberOfLines={1}
          adjustsFontSizeToFit
          lineHeight="compact"
          color={status === 'ACTION_REQUIRED' ? 'warning' : 'text2'}
        >
          {bulletJoinStrings([t(`withdrawal.status.${status}`), getFormattedPaymentMethodName(methodType, methodName, t)])}
        </CoreText.Caption>
      </PressableCardTitle>
    </CoreRow>
  );
}

/** Of two or more, for a `PressableCard`. */
export function MultipleWithdrawalsWidgetContent({
  withdrawals,
  avatarGapColor = 'transparent',
}: {
  withdrawals: readonly Withdrawal[];
  avatarGapColor?: GapColor;
}) {
  const t = useTranslate();
  const [first, second] = withdrawals;
  if (!first || !second) return null;
  return (
    <CoreRow gap={12}>
      <WithdrawalAvatar.Multiple
        topLeftMethodType={first.methodType}
        topLeftLogoUrl={first.methodLogoUrl}
        bottomRightMethodType={second.methodType}
        bottomRightLogoUrl={second.methodLogoUrl}
        gapColor={avatarGapColor}
      />
      <PressableCardTitle flex={1}>
        <CoreText.DescriptionStrong lineHeight="compact">
          {t('withdrawal.multiple-requests', { count: withdrawals.length > 2 ? '2+' : '2' })}
        </CoreText.DescriptionStrong>
      </PressableCardTitle>
    </CoreRow>
  );
}
