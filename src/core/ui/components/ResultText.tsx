import type { ComponentType } from 'react';
import { useCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useAmountWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useCustomerFact } from '@/core/util/customerFacts';
import { CoreText, type CoreTextProps } from '../CoreText';
import { getThemeColorNameForNumber, useColors } from '../theme';

export type ResultTextProps = {
  newValue: number | null | undefined;
  oldValue: number | null | undefined;
  currency: string | undefined;
  precision?: number;
  /** Leaves the percentage out where there is nothing to compare with. */
  allowOptionalPercent?: boolean;
  underline?: boolean;
  TextComponent?: ComponentType<CoreTextProps>;
  textProps?: CoreTextProps;
  onPress?: CoreTextProps['onPress'];
  /** For a value that isn't known. */
  fallbackText?: string;
};

/** What something has gained or lost: "+£98.12 (+9.31%)". */
export function ResultText({
  newValue,
  oldValue,
  currency,
  precision = 2,
  allowOptionalPercent = false,
  underline,
  TextComponent: Text = CoreText.DescriptionStrong,
  textProps,
  onPress,
  fallbackText = '-',
}: ResultTextProps) {
  const colors = useColors();
  const formatAmount = useCurrencyFormatter('const-precision', currency, precision, 'exceptZero');
  const formatPercent = usePercentFormatter('const-precision', 2, 'exceptZero');
  if (newValue == null || oldValue == null) return <Text {...textProps}>{fallbackText}</Text>;
  const change = newValue - oldValue;
  const percent = oldValue === 0 ? (allowOptionalPercent ? undefined : 0) : change / Math.abs(oldValue);
  return (
    <Text
      plain
      monospacedDigits
      color={colors[getThemeColorNameForNumber(change, precision, 'text1')]}
      underline={underline}
      onPress={onPress}
      {...textProps}
    >
      {formatAmount(change) + (percent === undefined ? '' : ` (${formatPercent(percent)})`)}
    </Text>
  );
}

/** In the currency in which the customer wants to see the account. */
export function DeviationTextWithBgnEurConversion(props: ResultTextProps) {
  const { newValue, oldValue, currency } = props;
  const next = useAmountWithBgnEurConversion({ value: newValue ?? undefined, currency });
  const { value } = useAmountWithBgnEurConversion({ value: oldValue ?? undefined, currency });
  return <ResultText {...props} newValue={next.value} oldValue={value} currency={next.currency} />;
}

/** A CFD result is compared with nothing; the line under it says that it opens its parts. */
export const useCfdResultCommonDeviationTextProps = () =>
  ({ currency: useCustomerFact('currencyCode'), precision: 2, oldValue: 0, allowOptionalPercent: true, underline: true }) as const;
