import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useFlyoutPresentationStyle } from '@/core/layout/flyouts/useFlyoutPresentationStyle';
import { ScreenHeaderBar, ScreenHeaderCloseButton } from '@/core/layout/ScreenHeader';
import { CoreButtonPresetConfigs } from '../CoreButton';
import { CoreText } from '../CoreText';
import { CoreRow, CoreView } from '../CoreView';
import { MostFontScaleInBars, useHeightWithText } from '../fontScale';
import { Icon, type IconProps } from '../Icon';

const heights = { section: 60, flyout: 60, small: 50, group: 50 };

export type TavoHeaderProps = {
  variant: keyof typeof heights;
  title?: string;
  style?: StyleProp<ViewStyle>;
  /** Of a flyout's header. */
  onClose?: () => void;
  renderLeftContent?: () => ReactNode;
  renderRightContent?: () => ReactNode;
  titleTestID?: string;
  /** Draws the icon of `iconProps` at the right end of a section's or group's header. */
  rightIcon?: boolean;
  iconProps?: Pick<IconProps, 'name' | 'size' | 'color' | 'onPress'>;
};

function TavoHeaderFlyoutVariant({ title, onClose, renderLeftContent, renderRightContent, titleTestID, style }: TavoHeaderProps) {
  const isModal = useFlyoutPresentationStyle() === 'modal';
  const left = renderLeftContent?.();
  const right = renderRightContent?.();
  const buttonSize = CoreButtonPresetConfigs.Icon().height;
  // Equally wide, so that the title stays in the middle.
  const sideWidth = left && isModal ? 2 * buttonSize : left || right || isModal ? buttonSize : 0;
  if (sideWidth === 0 && !title) return null;
  return (
    <ScreenHeaderBar justifyContent="space-between" style={style}>
      <CoreView width={sideWidth} flexDirection="row">
        {isModal && <ScreenHeaderCloseButton onPress={onClose} />}
        {left}
      </CoreView>
      <CoreText.ContentTitle
        flex={1}
        textAlign="center"
        numberOfLines={1}
        maxFontSizeMultiplier={MostFontScaleInBars}
        role="heading"
        testID={titleTestID}
      >
        {title}
      </CoreText.ContentTitle>
      <CoreView width={sideWidth} flexDirection="row" justifyContent="flex-end">
        {right}
      </CoreView>
    </ScreenHeaderBar>
  );
}

export function TavoHeader(props: TavoHeaderProps) {
  const { variant, title, rightIcon, iconProps, style } = props;
  const height = useHeightWithText(heights[variant]);
  if (variant === 'flyout') return <TavoHeaderFlyoutVariant {...props} />;
  const Title = variant === 'section' ? CoreText.ContentTitle : variant === 'group' ? CoreText.ContentStrong : CoreText.DescriptionStrong;
  return (
    <CoreRow justifyContent="space-between" gap={12} height={height} paddingHorizontal={20} style={style}>
      <Title flexShrink={1} numberOfLines={1} lineHeight="compact" role="heading">
        {title}
      </Title>
      {rightIcon && iconProps && <Icon {...iconProps} />}
    </CoreRow>
  );
}
TavoHeader.Height = heights;
