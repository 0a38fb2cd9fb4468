import type { StyleProp, ViewStyle } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import type { ColorCode, ColorName } from '@/core/ui/palettes';
import { useColors } from '@/core/ui/theme';
import { openCreatePriceAlert } from '../editing/openCreatePriceAlert';

type IconProps = { size: number; clockColor: ColorName; plusBackgroundColor: ColorName; plusColor: ColorName };

/** An alarm clock, open where the badge with the plus sits. */
export function NewPriceAlertIcon({ size, clockColor, plusBackgroundColor, plusColor }: IconProps) {
  const colors = useColors();
  return (
    <Svg aria-hidden width={size} height={size} viewBox="0 0 28 28" fill="none">
      <Path
        d="M5.4 14.5A9.5 9.5 0 1 1 14.5 24.5M15 9.5V15l3.5 2M4.5 7.5l4-3.5M25.5 7.5l-4-3.5"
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
