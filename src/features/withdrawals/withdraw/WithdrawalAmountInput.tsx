import type { ComponentProps } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { Skeleton } from '@/core/ui/Skeleton';
import { PaymentsSliderWithInput } from '@/features/payments/PaymentsSliderWithInput';
import { withdrawalFundsBreakdownFlyout } from '../locked-funds/lockedFundsFlyouts';
import { useGetWithdrawalTotalCash } from '../withdrawalEndpoints';

type InputProps = ComponentProps<typeof PaymentsSliderWithInput>;
type Props = Pick<InputProps, 'currency' | 'value' | 'onChange' | 'valueMin' | 'valueMax'> & Partial<InputProps>;

export const WithdrawalAmountInput = (props: Props) => (
  <>
    <PaymentsSliderWithInput maximumFractionDigits={2} sliderMin={0} testID="withdrawal-amount" {...props} />
    <TotalCash currency={props.currency} />
  </>
);

/** What can be withdrawn; a press tells why it isn't all. */
function TotalCash({ currency }: { currency: string }) {
  const t = useTranslate();
  const { data: total, error } = useGetWithdrawalTotalCash({ query: { currency } });
  const format = useCurrencyFormatter('precision-2', currency);
  const breakdown = withdrawalFundsBreakdownFlyout.useOpen(() => ({ currency }));
  if (!total) return error ? null : <Skeleton.Bone height={16} marginHorizontal={20} marginVertical={2} />;
  const isHeldBack = !!total.lockedCash?.total || !!total.blockedForOrders;
  return (
    <CoreRow
      gap={5}
      minHeight={20}
      marginHorizontal={20}
      hitSlop={12}
      onPress={isHeldBack ? breakdown : undefined}
      testID="withdrawal-total"
    >
      <CoreView flex={1}>
        <CoreText.Caption color="text2">{t('withdrawal.can-withdraw')}</CoreText.Caption>
      </CoreView>
      <CoreText.Caption plain monospacedDigits color={total.amount < 0 ? 'negative' : 'text2'}>
        {format(total.amount)}
      </CoreText.Caption>
      {isHeldBack && <Icon name="info" size={16} color="text2" />}
    </CoreRow>
  );
}
