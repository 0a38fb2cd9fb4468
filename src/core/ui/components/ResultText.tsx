import type { ComponentType } from 'react';
import { useCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { CoreText, type CoreTextProps } from '../CoreText';
import { getThemeColorNameForNumber, useColors } from '../theme';

type Props = {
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
}: Props) {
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
