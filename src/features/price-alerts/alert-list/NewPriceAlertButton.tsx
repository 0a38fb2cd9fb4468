/*
 * Draws a bell with a plus badge and wraps it in a button that starts the creation of a price
 * alert. The button runs the caller's onPress, then openCreatePriceAlert with the caller's
 * sourceUI. Size, corner radius and colours come from the caller, so the same button fits a screen
 * header and a table header.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import type { ColorCode, ColorName } from '@/core/ui/palettes';
import { useColors } from '@/core/ui/theme';
import { openCreatePriceAlert } from './openCreatePriceAlert';

/**
 * The colours are names which the icon looks up in the current theme, unlike the button's
 * backgroundColor, which is a finished colour code.
 */
type IconProps = { size: number; clockColor: ColorName; plusBackgroundColor: ColorName; plusColor: ColorName };

/** The bell of all price alerts, open where the badge with the plus sits. */
export function NewPriceAlertIcon({ size, clockColor, plusBackgroundColor, plusColor }: IconProps) {
  const colors = useColors();
  return (
    <Svg aria-hidden width={size} height={size} viewBox="0 0 28 28" fill="none">
      <Path
        d="M8.2 13.5V12a6.8 6.8 0 0 1 13.6 0c0 5.2 2.7 6.3 2.7 8.5h-10M15 5.2V3.5M18 23.5a3 3 0 0 1-3.5 1"
        stroke={colors[clockColor]}
        strokeWidth={1.3}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
      <Circle cx={6.5} cy={21.5} r={6.5} fill={colors[plusBackgroundColor]} />
      <Path d="M6.5 18v7M3 21.5h7" stroke={colors[plusColor]} strokeWidth={1} />
    </Svg>
  );
}

type Props = {
  sourceUI: string;
  /** Called first. */
  onPress?: () => void;
  containerSize: number;
  borderRadius?: number;
  backgroundColor: ColorCode;
  style?: StyleProp<ViewStyle>;
  iconProps: IconProps;
};

/**
 * Without a borderRadius the button is a circle: a container of 40 gets a radius of 20. A caller
 * that wants square corners passes 0, which the default leaves alone.
 */
export function NewPriceAlertButton({ sourceUI, onPress, containerSize, borderRadius = containerSize / 2, iconProps, ...look }: Props) {
  const translate = useTranslate();
  return (
    <CoreView
      {...look}
      width={containerSize}
      height={containerSize}
      borderRadius={borderRadius}
      alignItems="center"
      justifyContent="center"
      aria-label={translate('PriceAlert.create')}
      onPress={() => {
        onPress?.();
        return openCreatePriceAlert(sourceUI);
      }}
      testID="new-price-alert-button"
    >
      <NewPriceAlertIcon {...iconProps} />
    </CoreView>
  );
}
