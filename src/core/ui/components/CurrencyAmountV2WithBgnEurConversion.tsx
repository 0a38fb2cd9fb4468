import { useAmountWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { CurrencyAmount, type CurrencyAmountProps } from '../CurrencyAmount';

type Props = CurrencyAmountProps & { type: keyof typeof CurrencyAmount };

/** A large amount in the currency in which the customer wants to see the account. */
export function CurrencyAmountV2WithBgnEurConversion({ type, ...props }: Props) {
  const Amount = CurrencyAmount[type];
  return <Amount {...props} {...useAmountWithBgnEurConversion({ value: props.value ?? undefined, currency: props.currency })} />;
}
