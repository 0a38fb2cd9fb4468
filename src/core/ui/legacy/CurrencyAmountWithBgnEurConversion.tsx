import { type ComponentProps, memo } from 'react';
import { useAmountWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { LegacyCurrencyAmount } from './LegacyCurrencyAmount';

/** For amounts of the current account, in the currency that the customer chose to see. */
export const CurrencyAmountWithBgnEurConversion = memo(function CurrencyAmountWithBgnEurConversion(
  props: ComponentProps<typeof LegacyCurrencyAmount>,
) {
  const { value, currency = props.currency } = useAmountWithBgnEurConversion({ value: props.value ?? undefined, currency: props.currency });
  return <LegacyCurrencyAmount {...props} value={value} currency={currency} />;
});
