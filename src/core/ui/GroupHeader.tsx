import type { ComponentType } from 'react';
import { CoreButton, CoreButtonPresetConfigs } from './CoreButton';
import { CoreText, type CoreTextProps, getLineHeight } from './CoreText';
import { CoreRow, CoreView, type CoreViewProps } from './CoreView';
import { useHeightWithText, useIsTextLarge } from './fontScale';
import { Icon, useIconLabel } from './Icon';
import type { ColorCode, Palette } from './palettes';
import type { PressAction } from './pressAction';
import { DefaultScrollViewPadding } from './scrollInsets';
import { HorizontalSeparator } from './separators';
import { useColors } from './theme';

type Spacing = {
  paddingVertical: number;
  paddingHorizontal: number;
  titleContainerVerticalMargin?: number;
  descriptionMarginTop: number;
  minHeight?: number;
};
type SizeConfig = {
  TitleTextPreset: 'CaptionStrong' | 'ContentTitle' | 'Subheading' | 'Heading';
  titleLineHeight: number;
  titleColor?: ColorCode;
  compact: Spacing;
  regular: Spacing;
};
export type GroupHeaderSize = 'small' | 'normal' | 'large' | 'xl';

const compact = { paddingVertical: 0, paddingHorizontal: 10, descriptionMarginTop: 5 };
const regular = { paddingVertical: 13, paddingHorizontal: DefaultScrollViewPadding, descriptionMarginTop: 5 };
const small = { titleContainerVerticalMargin: 4, descriptionMarginTop: 0 };

export const GroupHeaderConfigBySize = (colors?: Palette): Record<GroupHeaderSize, SizeConfig> => ({
  small: {
    TitleTextPreset: 'CaptionStrong',
    titleLineHeight: getLineHeight('Caption', 'compact'),
    titleColor: colors?.text2,
    compact: { ...compact, ...small },
    regular: { ...regular, ...small },
  },
  normal: {
    TitleTextPreset: 'ContentTitle',
    titleLineHeight: getLineHeight('ContentTitle', 'compact'),
    titleColor: colors?.text1,
    compact,
    regular,
  },
  large: {
    TitleTextPreset: 'Subheading',
    titleLineHeight: getLineHeight('Subheading', 'compact'),
    titleColor: colors?.text1,
    compact,
    regular,
  },
  xl: {
    TitleTextPreset: 'Heading',
    titleLineHeight: getLineHeight('Heading', 'compact'),
    titleColor: colors?.text1,
    compact,
    regular: { ...regular, paddingVertical: 14, minHeight: 60 },
  },
});

/** Of a header with a title of one line. */
export function getGroupHeaderMinHeight(size: GroupHeaderSize, isCompact = false): number {
  const { titleLineHeight, ...config } = GroupHeaderConfigBySize()[size];
  const { paddingVertical, titleContainerVerticalMargin = 0 } = config[isCompact ? 'compact' : 'regular'];
  return titleLineHeight + 2 * paddingVertical + 2 * titleContainerVerticalMargin;
}

export type GroupHeaderProps = Omit<CoreViewProps, 'children'> & {
  title: string;
  size?: GroupHeaderSize;
  compact?: boolean;
  description?: string;
  multilineTitle?: boolean;
  adjustsTitleFontSizeToFit?: boolean;
  disableLeftTitleSpacing?: boolean;
  disableRightTitleSpacing?: boolean;
  titleIcon?: string;
  titleIconSize?: number;
  onTitlePress?: PressAction;
  onTitleIconPress?: PressAction;
  rightText?: string;
  RightTextComponent?: ComponentType<CoreTextProps>;
  rightIcon?: string;
  rightIconSize?: number;
  onRightAreaPress?: PressAction;
  RightButtonComponent?: ComponentType<{ text?: string; onPress?: PressAction; testID?: string }>;
  rightButtonText?: string;
  onRightButtonPress?: PressAction;
  rightButtonTestID?: string;
  bottomSeparator?: boolean;
  titleTestID?: string;
};

/** Without a surface, a button's text ends where the rows below do. */
const TextButtonPadding = CoreButtonPresetConfigs.TextMedium().paddingHorizontal;

/** Titles a section of a screen or list. */
export function GroupHeader({
  title,
  size = 'normal',
  compact: isCompact = false,
  description,
  multilineTitle = false,
  adjustsTitleFontSizeToFit,
  disableLeftTitleSpacing,
  disableRightTitleSpacing,
  titleIcon,
  titleIconSize = 20,
  onTitlePress,
  onTitleIconPress,
  rightText,
  RightTextComponent: RightText = size === 'small' ? CoreText.FinePrint : CoreText.DescriptionRegular,
  rightIcon,
  rightIconSize = 20,
  onRightAreaPress,
  RightButtonComponent: RightButton,
  rightButtonText,
  onRightButtonPress,
  rightButtonTestID,
  bottomSeparator,
  titleTestID,
  ...props
}: GroupHeaderProps) {
  const colors = useColors();
  const { TitleTextPreset, titleLineHeight, titleColor, ...config } = GroupHeaderConfigBySize(colors)[size];
  const { paddingVertical, paddingHorizontal, titleContainerVerticalMargin, descriptionMarginTop, minHeight } =
    config[isCompact ? 'compact' : 'regular'];
  const Title = CoreText[TitleTextPreset];
  const rightIconLabel = useIconLabel(rightIcon);
  const isTextLarge = useIsTextLarge();
  const isValueBelow = isTextLarge && (rightText !== undefined || RightButton !== undefined);
  const icon = titleIcon && <Icon name={titleIcon} size={titleIconSize} color="altIcon" onPress={onTitleIconPress} />;
  return (
    <CoreView minHeight={minHeight} {...props}>
      <CoreView
        {...(isValueBelow
          ? ({ alignItems: 'flex-start', gap: 4 } as const)
          : ({ flexDirection: 'row', alignItems: 'center', gap: 12 } as const))}
        paddingVertical={paddingVertical}
        paddingLeft={disableLeftTitleSpacing ? 0 : paddingHorizontal}
        paddingRight={disableRightTitleSpacing ? 0 : paddingHorizontal}
      >
        <CoreView flex={isValueBelow ? 'unset' : 1} maxWidth="100%" marginVertical={titleContainerVerticalMargin}>
          <CoreRow gap={6}>
            <CoreRow gap={6} flexShrink={1} onPress={onTitlePress}>
              <Title
                role="heading"
                color={titleColor}
                lineHeight={titleLineHeight}
                numberOfLines={multilineTitle ? undefined : isTextLarge ? 2 : 1}
                adjustsFontSizeToFit={adjustsTitleFontSizeToFit}
                flexShrink={1}
                testID={titleTestID}
              >
                {title}
              </Title>
              {!onTitleIconPress && icon}
            </CoreRow>
            {onTitleIconPress && icon}
          </CoreRow>
          {description && (
            <CoreText.DescriptionLight lineHeight="compact" color="text2" marginTop={descriptionMarginTop}>
              {description}
            </CoreText.DescriptionLight>
          )}
        </CoreView>
        {(rightText !== undefined || rightIcon) && (
          <CoreRow
            gap={6}
            hitSlop={12}
            aria-label={onRightAreaPress && rightText === undefined ? rightIconLabel : undefined}
            onPress={onRightAreaPress}
          >
            {rightText !== undefined && (
              <RightText lineHeight={titleLineHeight} numberOfLines={1} adjustsFontSizeToFit monospacedDigits>
                {rightText}
              </RightText>
            )}
            {rightIcon && <Icon name={rightIcon} size={rightIconSize} color="altIcon" />}
          </CoreRow>
        )}
        {RightButton && (
          <CoreView flexDirection="row" marginRight={RightButton === CoreButton.TextMedium ? -TextButtonPadding : 0}>
            <RightButton text={rightButtonText} onPress={onRightButtonPress} testID={rightButtonTestID} />
          </CoreView>
        )}
      </CoreView>
      {bottomSeparator && <HorizontalSeparator />}
    </CoreView>
  );
}

/** Opens the rest of a block. */
export function ExpanderHeader({
  title,
  topSeparator,
  bottomSeparator,
  ...props
}: Omit<CoreViewProps, 'children'> & { title: string; topSeparator?: boolean; bottomSeparator?: boolean }) {
  const height = useHeightWithText(50, 20);
  return (
    <CoreView width="100%" {...props} height={height} justifyContent="center">
      {topSeparator && <HorizontalSeparator position="absolute" top={0} left={20} right={20} />}
      <CoreText.Caption marginHorizontal={60} textAlign="center" numberOfLines={1} adjustsFontSizeToFit>
        {title}
      </CoreText.Caption>
      <CoreView position="absolute" top={0} bottom={0} right={14} justifyContent="center">
        <Icon name="direction-direction-down-thickness-default" size={14} containerSize={32} color="icon" />
      </CoreView>
      {bottomSeparator && <HorizontalSeparator position="absolute" bottom={0} left={20} right={20} />}
    </CoreView>
  );
}
