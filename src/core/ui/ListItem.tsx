import Color from 'color';
import { type ComponentType, type ReactNode, memo, useId } from 'react';
import { type GestureResponderEvent, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useDebouncedLoader } from '@/core/util/hooks';
import { CoreButton, type CoreButtonProps } from './CoreButton';
import { CoreCheckBox } from './CoreCheckBox';
import { CoreSwitch } from './CoreSwitch';
import { CoreText, CoreTextPresetConfigs, type CoreTextProps } from './CoreText';
import { CoreRow, CoreView, type CoreViewProps, fillParent } from './CoreView';
import type { FontWeight } from './fonts';
import { useIsTextLarge } from './fontScale';
import { Icon, type IconProps } from './Icon';
import { Loader } from './Loader';
import type { ColorCode, Paint } from './palettes';
import { PressableCard, PressableCardTitle } from './PressableCard';
import type { PressAction } from './pressAction';
import { DefaultScrollViewPadding } from './scrollInsets';
import { HorizontalSeparator } from './separators';
import { getChosen } from './Tag';
import { readColor, useColors } from './theme';
import { useAnswersPress } from './useAnswersPress';
import { ValueText } from './ValueText';

type ButtonComponent = ComponentType<CoreButtonProps>;

export type ListItemProps = {
  title: string;
  /**
   * Title and description are the app's own texts, and their tags are read, as they are where links in them can be pressed. Else they are
   * shown as they are: they may be people's words, as a title may above a description of the app's.
   */
  markup?: boolean | 'description';
  titleWeight?: FontWeight;
  titleColor?: Paint;
  titleNumberOfLines?: number;
  titleEllipsizeMode?: CoreTextProps['ellipsizeMode'];
  /** Of the links in a title with markup. */
  onTitleLinkPress?: CoreTextProps['onLinkPress'];
  description?: string;
  descriptionColor?: Paint;
  /** The compact row. */
  small?: boolean;
  /** Handed to `onPress`. */
  id?: string;
  onPress?: ((id: string) => unknown) | Exclude<PressAction, (event: GestureResponderEvent) => unknown>;
  onLongPress?: CoreViewProps['onLongPress'];
  selected?: boolean;
  /** Ends in a switch that shows `selected`. */
  switch?: boolean;
  /** Ends in a checkbox that shows `selected`. */
  checkbox?: boolean;
  /** Keeps room on the left; a choice among rows marks the selected one there. */
  leftColumn?: boolean;
  LeftColumnContentComponent?: ComponentType;
  leftIcon?: string;
  leftIconSize?: number;
  leftIconColor?: Paint;
  rightIcon?: string;
  rightIconSize?: number;
  rightIconColor?: Paint;
  rightText?: string;
  rightTextColor?: Paint;
  rightTextMonospacedDigits?: boolean;
  RightButtonComponent?: ButtonComponent;
  rightButtonIcon?: string;
  rightButtonIconSize?: number;
  rightButtonIconColor?: Paint;
  rightButtonText?: string;
  onRightButtonPress?: PressAction;
  onRightButtonPressIn?: CoreButtonProps['onPressIn'];
  BottomButtonComponent?: ButtonComponent;
  bottomButtonText?: string;
  onBottomButtonPress?: PressAction;
  loading?: boolean;
  disabled?: boolean;
  faded?: boolean;
  /** Hairlines that start at the text; the wider ones cross the whole row. */
  topSeparator?: boolean;
  topSeparatorWider?: boolean;
  bottomSeparator?: boolean;
  bottomSeparatorWider?: boolean;
  backgroundColor?: Paint;
  /** Marks the row among others, like the current step of several. */
  highlightColor?: Paint;
  borderRadius?: number;
  borderWidth?: number;
  borderColor?: Paint;
  contentContainerStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  testID?: string;
};

export function ListItemText({ small, weight, ...props }: CoreTextProps & { small?: boolean }) {
  const preset = CoreTextPresetConfigs[small ? 'DescriptionLight' : 'ContentLight'](useColors());
  return <CoreText.Master {...preset} lineHeight={small ? 20 : 24} {...props} weight={weight ?? preset.weight} />;
}

const SmallText = (props: CoreTextProps) => <ListItemText small {...props} />;

type DescriptionProps = { description: string; plain?: boolean; small?: boolean; color?: Paint; marginLeft?: number };

export function ListItemDescription({ description, plain, small, color, marginLeft }: DescriptionProps) {
  const Text = small ? CoreText.FinePrint : CoreText.DescriptionLight;
  return (
    <Text plain={plain} color={color ?? 'text2'} lineHeight="compact" marginTop={5} marginLeft={marginLeft}>
      {description}
    </Text>
  );
}

export function SelectedIcon(margins: Pick<IconProps, 'marginLeft' | 'marginRight'>) {
  useAnswersPress();
  return <Icon name="tick" size={30} containerSize={32} color="brand" {...margins} />;
}

const ListItemBase = memo(function ListItemBase({
  title,
  onTitleLinkPress,
  markup = onTitleLinkPress !== undefined,
  titleWeight,
  titleColor,
  titleNumberOfLines,
  titleEllipsizeMode,
  description,
  descriptionColor,
  small,
  id = '',
  onPress,
  onLongPress,
  selected: choice,
  switch: hasSwitch,
  checkbox: hasCheckbox,
  leftColumn,
  LeftColumnContentComponent: LeftContent,
  leftIcon,
  leftIconSize = 24,
  leftIconColor,
  rightIcon,
  rightIconSize = 20,
  rightIconColor,
  rightText,
  rightTextColor,
  rightTextMonospacedDigits,
  RightButtonComponent: RightButton = CoreButton.Icon,
  rightButtonIcon,
  rightButtonIconSize,
  rightButtonIconColor,
  rightButtonText,
  onRightButtonPress,
  onRightButtonPressIn,
  BottomButtonComponent: BottomButton = CoreButton.OutlinedTiny,
  bottomButtonText,
  onBottomButtonPress,
  loading = false,
  disabled,
  faded,
  topSeparator,
  topSeparatorWider,
  bottomSeparator,
  bottomSeparatorWider,
  backgroundColor,
  highlightColor,
  borderRadius,
  borderWidth,
  borderColor,
  contentContainerStyle,
  style,
  testID,
}: ListItemProps) {
  const colors = useColors();
  const titleId = useId();
  const action = typeof onPress === 'function' ? () => onPress(id) : onPress;
  const isLoading = useDebouncedLoader(loading || (typeof onPress === 'object' && onPress.isLoading));

  const background = readColor(highlightColor ?? backgroundColor);
  const opacity = faded ? 0.5 : undefined;
  const fadedColor = faded ? colors.text2 : undefined;
  const isValueBelow = useIsTextLarge();
  const isChoice = leftColumn && !LeftContent && !leftIcon;
  const selected = choice ?? false;
  const isMarked = selected && !hasSwitch && !hasCheckbox;
  // Figures stand below each other, whichever row is chosen.
  const hasRoomForTick = choice === false && rightText !== undefined && !isChoice && !hasSwitch && !hasCheckbox;
  const role = hasSwitch ? 'switch' : hasCheckbox ? 'checkbox' : isChoice ? 'radio' : undefined;
  const control = action && (role ? ({ role, 'aria-checked': selected } as const) : choice !== undefined && getChosen(selected));
  const hasRightButton = Boolean(rightButtonIcon || rightButtonText);
  const holdsButtons = hasRightButton || bottomButtonText || LeftContent || onTitleLinkPress;
  const Row = holdsButtons ? PressableCard : CoreView;

  let left: ReactNode = null;
  if (LeftContent) left = <LeftContent />;
  else if (leftIcon) left = <Icon name={leftIcon} size={leftIconSize} containerSize={24} colorStr={leftIconColor ?? 'icon'} />;
  else if (isChoice) left = isMarked ? <SelectedIcon /> : <CoreView width={32} />;

  const value = rightText ? (
    <ValueText
      Text={small ? SmallText : ListItemText}
      color={fadedColor ?? rightTextColor ?? 'text2'}
      monospacedDigits={rightTextMonospacedDigits}
      {...(isValueBelow ? { marginTop: 2 } : ({ maxWidth: '60%', textAlign: 'right' } as const))}
    >
      {rightText}
    </ValueText>
  ) : null;

  const texts = (
    <>
      <ListItemText
        id={titleId}
        plain={markup !== true}
        small={small}
        weight={titleWeight}
        color={fadedColor ?? titleColor ?? 'text1'}
        numberOfLines={titleNumberOfLines}
        ellipsizeMode={titleEllipsizeMode}
        onLinkPress={onTitleLinkPress}
      >
        {title}
      </ListItemText>
      {description ? (
        <ListItemDescription plain={!markup} description={description} small={small} color={fadedColor ?? descriptionColor} />
      ) : null}
      {isValueBelow && value}
    </>
  );

  return (
    <Row
      testID={testID}
      backgroundColor={background}
      borderRadius={borderRadius}
      borderWidth={borderWidth}
      borderColor={borderColor}
      hoverPressBaseColor={background ? (Color(background).mix(Color(colors.text1), 0.05).string() as ColorCode) : colors.hover}
      onPress={action}
      onLongPress={onLongPress}
      disabled={disabled || loading}
      aria-disabled={disabled}
      aria-busy={loading}
      style={[styles.row, style]}
      {...(!holdsButtons && control)}
    >
      <CoreRow paddingLeft={DefaultScrollViewPadding} style={contentContainerStyle}>
        {left && (
          <CoreView marginRight={small ? 10 : 14} opacity={opacity}>
            {left}
          </CoreView>
        )}
        <CoreView flex={1} alignSelf="stretch">
          <CoreRow flexGrow={1} gap={12} minHeight={small ? 44 : 56} paddingRight={DefaultScrollViewPadding}>
            <CoreView flex={1} alignItems="flex-start" paddingVertical={small ? 10 : 14}>
              {!holdsButtons ? (
                texts
              ) : onTitleLinkPress ? (
                // A link can't lie within a button either.
                <CoreView alignItems="flex-start">
                  {action && (
                    <PressableCardTitle {...fillParent} pointerEvents="none" aria-label={title.replace(/<[^>]*>/g, '')} {...control} />
                  )}
                  {texts}
                </CoreView>
              ) : (
                <PressableCardTitle alignItems="flex-start" maxWidth="100%" {...control}>
                  {texts}
                </PressableCardTitle>
              )}
              {bottomButtonText ? (
                <BottomButton text={bottomButtonText} onPress={onBottomButtonPress} marginTop={10} alignSelf="flex-start" />
              ) : null}
            </CoreView>
            {!isValueBelow && value}
            {hasRightButton && (
              <RightButton
                icon={rightButtonIcon}
                iconSize={rightButtonIconSize}
                iconColor={rightButtonIconColor}
                text={rightButtonText}
                onPress={onRightButtonPress}
                onPressIn={onRightButtonPressIn}
                // Every row has one of that name. One is for browsers, the other for phones.
                {...{ 'aria-describedby': titleId, accessibilityHint: title }}
                marginRight={rightButtonText ? 0 : -8}
              />
            )}
            {isLoading ? (
              <Loader flex="unset" indicatorSize="small" indicatorColor={colors.text2} />
            ) : (
              rightIcon && <Icon name={rightIcon} size={rightIconSize} colorStr={rightIconColor ?? 'altIcon'} />
            )}
            {isMarked && !isChoice && <SelectedIcon />}
            {hasRoomForTick && <CoreView width={32} />}
            {hasCheckbox && <CoreCheckBox state={selected ? 'checked' : 'unchecked'} faded={faded} centerCheckBoxVertically />}
            {hasSwitch && <CoreSwitch active={selected} size={small ? 'small' : 'default'} opacity={opacity} />}
          </CoreRow>
          {topSeparator && <HorizontalSeparator position="absolute" top={0} left={0} right={0} />}
          {bottomSeparator && <HorizontalSeparator position="absolute" bottom={0} left={0} right={0} />}
        </CoreView>
      </CoreRow>
      {topSeparatorWider && <HorizontalSeparator position="absolute" top={0} left={0} right={0} />}
      {bottomSeparatorWider && <HorizontalSeparator position="absolute" bottom={0} left={0} right={0} />}
    </Row>
  );
});

function Feature({ icon = 'check', ...props }: ListItemProps & { icon?: 'check' | 'info' }) {
  const { altBackground, text1 } = useColors();
  return (
    <ListItemBase
      backgroundColor={altBackground}
      borderRadius={10}
      titleWeight={400}
      descriptionColor={text1}
      {...(icon === 'check'
        ? { leftIcon: 'check-size-default-with-bg', leftIconColor: 'brand' }
        : { leftIcon: 'info-size-default-platform-mobile-line-thickness-default-fill-yes', leftIconColor: 'icon' })}
      {...props}
    />
  );
}

/** The next row would cover a ring around this one. */
const styles = StyleSheet.create({ row: { outlineOffset: -2 } });

/** The row of settings, pickers, documents and menus. */
export const ListItem = {
  Master: ListItemBase,
  RightArrow: (props: ListItemProps) => (
    <ListItemBase {...props} rightIcon="direction-direction-forward-thickness-default" rightIconSize={14} />
  ),
  DownArrow: (props: ListItemProps) => (
    <ListItemBase {...props} rightIcon="direction-direction-down-thickness-default" rightIconSize={16} />
  ),
  Feature,
};
