import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { NoDepositFee } from '@/core/schemas/depositMethods';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { uniq } from '@/core/util/collections';
import { useValueBefore } from '@/core/util/hooks';
import { Dash } from '@/core/util/symbols';
import { useGetAvailableDepositMethods, useGetDepositFee } from '@/features/payments/depositEndpoints';
import { calculateDepositFee, describeDepositFee } from '@/features/payments/depositFees';
import { getHasDepositFee } from '@/features/payments/depositMethodChoice';
import { useDepositAmount, useDepositMethod, useIsDepositPaying } from '../paying/depositFlowStore';
import { depositFeeMethodsFlyout, depositFeeRemainingFreeAmountFlyout } from './depositFeeFlyouts';

const FeeText = (props: CoreTextProps) => (
  <CoreText.DescriptionStrong textAlign="center" lineHeight="compact" color="text2" monospacedDigits testID="deposit-fee-info" {...props} />
);

/** The rule for what the running deposit is paid with. Nothing while it isn't known whether there is a fee. */
export function useDepositFeeRule(currency: string) {
  const { data } = useGetDepositFee({ query: { currency } });
  const method = useDepositMethod();
  const rule = !method || getHasDepositFee(method) ? (data ?? undefined) : NoDepositFee;
  // What it uses up itself costs the next one.
  return useValueBefore(useIsDepositPaying(), rule);
}

/** What the running deposit costs on top. */
export function useDepositFeeText(currency: string): string | undefined {
  const translate = useTranslate();
  const format = useCurrencyFormatter('precision-2', currency);
  return describeDepositFee(useDepositAmount() ?? 0, useDepositFeeRule(currency), { translate, format });
}

/** What the amount costs on top, and why. */
export function DepositFeeInfo({ currency, amount }: { currency: string; amount: number }) {
  const translate = useTranslate();
  const { underlineNeutral } = useColors();
  const format = useCurrencyFormatter('const-precision', currency, 2);
  const depositFee = useDepositFeeRule(currency);
  const remaining = depositFeeRemainingFreeAmountFlyout.useOpen(() => ({ currency, depositFee: depositFee ?? NoDepositFee }));
  const methods = depositFeeMethodsFlyout.useOpen(() => {
    const available = useGetAvailableDepositMethods.getData({ path: { category: 'deposit' } }) ?? [];
    const charged = available.filter(({ hasFee, supportedCurrencies }) => hasFee && supportedCurrencies.includes(currency));
    return { fee: depositFee?.fee ?? 0, paymentMethods: uniq(charged.map(({ name }) => name)) };
  });
  if (!depositFee) return <FeeText>{translate('payments.fee-column', { feeValue: Dash })}</FeeText>;
  if (depositFee.fee === 0) return <FeeText>{translate('label.no-fees')}</FeeText>;
  return (
    <CoreView hitSlop={10} minHeight={24} justifyContent="center" onPress={depositFee.threshold > depositFee.used ? remaining : methods}>
      <FeeText underline textDecorationColor={underlineNeutral}>
        {translate('payments.fee-column', { feeValue: format(calculateDepositFee(amount, depositFee) ?? 0) })}
      </FeeText>
    </CoreView>
  );
}
