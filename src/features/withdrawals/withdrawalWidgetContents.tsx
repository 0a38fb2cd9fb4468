import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import type { ColorName } from '@/core/ui/palettes';
import { PressableCardTitle } from '@/core/ui/PressableCard';
import { bulletJoinStrings } from '@/features/payments/DepositMethodItems';
import { getFormattedPaymentMethodName } from '@/features/payments/paymentMethodNames';
import type { Withdrawal, WithdrawalStatus } from './activeWithdrawals';
import { type GapColor, WithdrawalAvatar } from './requests/withdrawalAvatars';

/** A status that its customer has to look at stands out. */
const colors: Partial<Record<WithdrawalStatus, ColorName>> = { ACTION_REQUIRED: 'warning', REJECTED: 'negative', FAILED: 'negative' };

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
        <CoreText.Caption plain numberOfLines={1} adjustsFontSizeToFit lineHeight="compact" color={colors[status] ?? 'text2'}>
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
  const statuses = [...new Set(withdrawals.map(({ status }) => status))];
  return (
    <CoreRow gap={12}>
      <WithdrawalAvatar.Multiple
        topLeftMethodType={first.methodType}
        topLeftLogoUrl={first.methodLogoUrl}
        bottomRightMethodType={second.methodType}
        bottomRightLogoUrl={second.methodLogoUrl}
        gapColor={avatarGapColor}
      />
      <PressableCardTitle flex={1} gap={2}>
        <CoreText.DescriptionStrong lineHeight="compact">
          {t('withdrawal.multiple-requests', { count: withdrawals.length > 2 ? '2+' : '2' })}
        </CoreText.DescriptionStrong>
        <CoreText.Caption
          plain
          numberOfLines={1}
          adjustsFontSizeToFit
          lineHeight="compact"
          color={statuses.map((status) => colors[status]).find(Boolean) ?? 'text2'}
        >
          {bulletJoinStrings(statuses.map((status) => t(`withdrawal.status.${status}`)))}
        </CoreText.Caption>
      </PressableCardTitle>
    </CoreRow>
  );
}
