import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { BankTransfer } from '@/features/payments/BankTransfer';
import { useGetIsaAllowance } from '@/features/payments/isaAllowance';
import { isTradingTypeIsa, useAccountCurrencyCode, useAccountTradingType } from '@/store/customer/customer';

type Props = { currency: string; amount?: number };

/** Where to send the running deposit. Nobody is asked to send what their ISA can't take this year. */
export function DepositBankTransfer({ currency, amount }: Props) {
  const translate = useTranslate();
  const format = useCurrencyFormatter('monetary-precision', currency);
  const tradingType = useAccountTradingType();
  const isOwnCurrency = useAccountCurrencyCode() === currency;
  const { data: allowance } = useGetIsaAllowance(isTradingTypeIsa(tradingType) && isOwnCurrency ? {} : null);
  // It comes this year, also where the deposit was to repeat from the next one on.
  const isaMax = allowance?.totalAccountRemaining[tradingType as 'ISA'] ?? Infinity;
  const isTooMuch = isaMax === 0 || (amount ?? 0) > isaMax;
  return (
    <>
      {isTooMuch && (
        <CoreText.DescriptionLight role="alert" color="warning" textAlign="center" marginHorizontal={20} marginBottom={15}>
          {translate(`Deposit.problem.${isaMax > 0 ? 'isa-exceeded' : 'isa-used'}`, { limit: format(isaMax) })}
        </CoreText.DescriptionLight>
      )}
      <BankTransfer currency={currency} transferAmount={isTooMuch ? undefined : amount} />
    </>
  );
}
