/*
 * Shows the fee of a deposit and the total of amount and fee, worked out anew at each render. An
 * invalid amount gives dashes in both rows, so no figures appear for a sum that can't be paid in.
 */
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { DepositFee } from '@/core/schemas/depositMethods';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { HorizontalSeparator } from '@/core/ui/separators';
import { round } from '@/core/util/rounding';
import { Dash } from '@/core/util/symbols';
import { calculateDepositFee } from './depositFees';

type Props = Pick<CoreViewProps, 'style'> & { amount: number; currency: string; depositFee: DepositFee; isAmountValid: boolean };

/** What a deposit costs on top, and what is paid in all. */
export function DepositFundsFees({ style, amount, currency, depositFee, isAmountValid }: Props) {
  const translate = useTranslate();
  const format = useCurrencyFormatter('precision-2', currency);
  // No fee from the calculation counts as 0, and the total equals the amount. The total is rounded
  // since adding floats can leave a tail: 0.1 + 0.2 gives 0.30000000000000004, which rounds to
  // 0.3.
  const fee = calculateDepositFee(amount, depositFee) ?? 0;
  return (
    <CoreView style={style}>
      <KeyValueItem.HorizontalV2 keyText={translate('Deposit.fee.depositFee')} valueText={isAmountValid ? format(fee) : Dash} />
      <HorizontalSeparator />
      <KeyValueItem.HorizontalV2 keyText={translate('Deposit.total')} valueText={isAmountValid ? format(round(amount + fee, 2)) : Dash} />
    </CoreView>
  );
}
