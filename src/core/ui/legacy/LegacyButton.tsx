import type { ReactNode } from 'react';
import { CoreButton, CoreButtonPresetConfigs, type CoreButtonProps } from '../CoreButton';
import type { ColorName } from '../palettes';
import { useColors } from '../theme';

const presets = {
  primary: { big: CoreButton.Primary, small: CoreButton.PrimarySmall },
  secondary: { big: CoreButton.Secondary, small: CoreButton.SecondarySmall },
  outlined: { big: CoreButton.Outlined, small: CoreButton.OutlinedTiny },
};

/** For the room under what floats over it. @public */
export const ButtonBigSizeHeight = CoreButtonPresetConfigs.Primary().height;

export type LegacyButtonProps = Pick<CoreButtonProps, 'text' | 'disabled' | 'onPress' | 'style' | 'testID'> & {
  rank?: keyof typeof presets;
  size?: 'big' | 'small';
  /** As wide as its container. */
  stretch?: boolean;
  hasShadow?: boolean;
  /** Takes presses all the same. */
  shouldLookDisabled?: boolean;
  isLoading?: boolean;
  leftIconProps?: { name: string; size: number; color?: ColorName };
  /** In place of the text. */
  customContent?: ReactNode;
  borderColor?: ColorName;
};

export function LegacyButton({
  rank = 'primary',
  size = 'big',
  stretch = false,
  hasShadow,
  shouldLookDisabled,
  isLoading,
  leftIconProps: icon,
  customContent,
  borderColor,
  ...props
}: LegacyButtonProps) {
  const colors = useColors();
  const Preset = presets[rank][size];
  return (
    <Preset
      {...props}
      hug={!stretch}
      shadow={hasShadow}
      faded={shouldLookDisabled}
      loading={isLoading}
      icon={icon?.name}
      iconSize={icon?.size}
      iconColor={icon?.color && colors[icon.color]}
      borderColor={borderColor && colors[borderColor]}
    >
      {customContent}
    </Preset>
  );
}
