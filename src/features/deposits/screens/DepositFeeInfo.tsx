import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { NoDepositFee } from '@/core/schemas/depositMethods';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { uniq } from '@/core/util/collections';
import { useGetAvailableDepositMethods, useGetDepositFee } from '@/features/payments/depositEndpoints';
import { calculateDepositFee } from '@/features/payments/depositFees';
import { getHasDepositFee } from '@/features/payments/depositMethodChoice';
import { depositFeeMethodsFlyout, depositFeeRemainingFreeAmountFlyout } from '../depositFeeFlyouts';
import { useDepositMethod } from '../depositFlowStore';

const FeeText = (props: CoreTextProps) => (
  <CoreText.DescriptionStrong
    textAlign="center"
    lineHeight="compact"
    color={useColors().text2}
    monospacedDigits
    testID="deposit-fee-info"
    {...props}
  />
);

export const NoDepositFees = () => <FeeText>{useTranslate()('label.no-fees')}</FeeText>;

/** The rule for what the running deposit is paid with. */
export function useDepositFeeRule(currency: string) {
  const { data } = useGetDepositFee({ query: { currency } });
  const method = useDepositMethod();
  return data && method && getHasDepositFee(method) ? data : NoDepositFee;
}

/** What the amount costs on top, and why. */
export function DepositFeeInfo({ currency, amount }: { currency: string; amount: number }) {
  const translate = useTranslate();
  const { underlineNeutral } = useColors();
  const format = useCurrencyFormatter('const-precision', currency, 2);
  const depositFee = useDepositFeeRule(currency);
  const remaining = depositFeeRemainingFreeAmountFlyout.useOpen(() => ({ currency, depositFee }));
  const methods = depositFeeMethodsFlyout.useOpen(() => {
    const available = useGetAvailableDepositMethods.getData({ path: { category: 'deposit' } }) ?? [];
    const charged = available.filter(({ hasFee, supportedCurrencies }) => hasFee && supportedCurrencies.includes(currency));
    return { fee: depositFee.fee, paymentMethods: uniq(charged.map(({ name }) => name)) };
  });
  if (depositFee.fee === 0) return <NoDepositFees />;
  return (
    <CoreView hitSlop={10} onPress={depositFee.threshold > depositFee.used ? remaining : methods}>
      <FeeText underline textDecorationColor={underlineNeutral}>
        {translate('payments.fee-column', { feeValue: format(calculateDepositFee(amount, depositFee) ?? 0) })}
      </FeeText>
    </CoreView>
  );
}
