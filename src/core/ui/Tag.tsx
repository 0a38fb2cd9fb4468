/*
 * Draws a rounded, optionally pressable label with content on either side of its text, and builds
 * the named presets from that one component. A preset merges its defaults with the caller's props
 * and hands the result to TagBase, which settles height, colours and the busy state before it lays
 * out the row. Selection is held by the caller: the tag only turns it into colours and, where it
 * can be pressed, into an aria state.
 */
import type { ComponentType, ReactNode } from 'react';
import { Platform, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { useDebouncedLoader } from '@/core/util/hooks';
import { CoreText, type CoreTextProps } from './CoreText';
import { CoreRow, CoreView, type CoreViewProps, type FlexKey, type MarginKey } from './CoreView';
import { useHeightWithText, useIsTextLarge } from './fontScale';
import { Icon } from './Icon';
import { overPreset } from './overPreset';
import type { ColorCode } from './palettes';
import { usePressAction } from './pressAction';
import { Spinner } from './Spinner';
import { useColors } from './theme';

/**
 * Width and height of the box around the left content, unless the caller gives
 * leftContentContainerSize.
 */
export const TagLeftContentSize = 24;

/**
 * The spread comes first, so a weight, size or line height given by the caller does not get
 * through.
 */
export const TagLargeText = (props: CoreTextProps) => <CoreText.Master {...props} weight={400} fontSize={15} lineHeight={24} />;

export const TagSmallText = (props: CoreTextProps) => (
  <CoreText.Master {...props} weight={500} fontSize={12} lineHeight={24} textTransform="uppercase" />
);

export type TagProps = Pick<
  CoreViewProps,
  | MarginKey
  | FlexKey
  | 'alignSelf'
  | 'aria-label'
  | 'backgroundColor'
  | 'borderRadius'
  | 'disabled'
  | 'noPressFeedback'
  | 'onPress'
  | 'paddingHorizontal'
  | 'paddingLeft'
  | 'paddingRight'
  | 'paddingVertical'
  | 'style'
  | 'testID'
> & {
  /**
   * Left undefined, no text component is drawn; an empty string still draws one, with its margins.
   */
  text?: string;
  TextComponent?: (props: CoreTextProps) => ReactNode;
  textColor?: ColorCode;
  textStyle?: StyleProp<TextStyle>;
  /**
   * The height before it is fitted to the text size, 40 if not given.
   */
  height?: number;
  selected?: boolean;
  /**
   * Falls back to the brand colour, not to textColor, so a tag with its own textColor still
   * changes when selected.
   */
  selectedTextColor?: ColorCode;
  selectedBackgroundColor?: ColorCode;
  /** An outline instead of a surface. */
  stroke?: boolean;
  /** What the press opens is on its way. */
  loading?: boolean;
  /**
   * Wins over leftIcon when both are given.
   */
  LeftContentComponent?: ComponentType;
  leftContentContainerSize?: number;
  leftIcon?: string;
  leftIconSize?: number;
  leftIconColor?: ColorCode;
  /**
   * Narrows the text's right margin from spaceBetweenTextAndBorder to 6 and keeps 10 free after
   * itself, or 4 when rightIcon2 follows.
   */
  rightIcon?: string;
  rightIconSize?: number;
  rightIconColor?: ColorCode;
  /**
   * Colours both right icons of a selected tag; without it they take the colour of the text.
   */
  selectedRightIconColor?: ColorCode;
  rightIconContainerSize?: number;
  rightIcon2?: string;
  rightIcon2Size?: number;
  rightContent?: ReactNode;
  /** Where nothing else stands between them. */
  spaceBetweenTextAndBorder?: number;
  contentContainerStyle?: StyleProp<ViewStyle>;
};

/** A browser's buttons can be pressed in, those of phones be selected. */
export const getChosen = (selected: boolean) => (Platform.OS === 'web' ? { 'aria-pressed': selected } : { 'aria-selected': selected });

/**
 * While busy, the row stays in place with opacity 0 and the spinner lies over it, so the tag keeps
 * its width. The remaining props are spread before height, radius, border and colours, which
 * therefore hold the values worked out here.
 */
function TagBase({
  text,
  TextComponent = TagLargeText,
  textColor,
  textStyle,
  height: usualHeight = 40,
  borderRadius,
  backgroundColor,
  selected = false,
  selectedTextColor,
  selectedBackgroundColor,
  stroke = false,
  loading = false,
  LeftContentComponent: LeftContent,
  leftContentContainerSize = TagLeftContentSize,
  leftIcon,
  leftIconSize = 20,
  leftIconColor,
  rightIcon,
  rightIconSize = 14,
  rightIconColor,
  selectedRightIconColor,
  rightIconContainerSize = rightIconSize,
  rightIcon2,
  rightIcon2Size = 14,
  rightContent,
  spaceBetweenTextAndBorder = 12,
  contentContainerStyle,
  onPress,
  ...props
}: TagProps) {
  const colors = useColors();
  const isTextLarge = useIsTextLarge();
  // The default radius is half of this result and not of the given height, so the ends stay round
  // when large text makes the tag taller: 40 gives 20, 52 gives 26.
  const height = useHeightWithText(usualHeight);
  // Either source makes the tag busy: the action started by the press or the caller's loading. The
  // debounced value drives spinner, opacity and aria-busy alike, so they change together.
  const isBusy = useDebouncedLoader(usePressAction(onPress).isLoading || loading);
  // Used only while the tag is not selected; a selected one takes selectedBackgroundColor or the
  // highlight, even with stroke.
  const surface = backgroundColor ?? (stroke ? colors.transparent : colors.altBackground);
  const color = selected ? (selectedTextColor ?? colors.brand) : (textColor ?? colors.text1);
  // Unselected right icons fall back to their own muted colour, whereas the left icon follows the
  // text colour in both states.
  const iconColor = selected ? (selectedRightIconColor ?? color) : (rightIconColor ?? colors.altIcon);
  // Also guards the non-null assertion on leftIcon below: with hasLeft true and no LeftContent,
  // leftIcon must be defined.
  const hasLeft = LeftContent !== undefined || leftIcon !== undefined;
  return (
    <CoreView
      {...(onPress && getChosen(selected))}
      aria-busy={isBusy || undefined}
      maxWidth="100%"
      {...props}
      onPress={onPress}
      height={height}
      borderRadius={borderRadius ?? height / 2}
      borderWidth={stroke ? 1 : 0}
      borderColor={selected ? color : 'underlineNeutral'}
      backgroundColor={selected ? (selectedBackgroundColor ?? 'highlightBrand') : surface}
      justifyContent="center"
    >
      <CoreRow justifyContent="center" opacity={isBusy ? 0 : undefined} style={contentContainerStyle}>
        {hasLeft && (
          <CoreView
            width={leftContentContainerSize}
            height={leftContentContainerSize}
            alignItems="center"
            justifyContent="center"
            marginLeft={4}
          >
            {LeftContent ? <LeftContent /> : <Icon name={leftIcon!} size={leftIconSize} colorStr={leftIconColor ?? color} />}
          </CoreView>
        )}
        {text !== undefined && (
          <TextComponent
            plain
            color={color}
            numberOfLines={1}
            adjustsFontSizeToFit={isTextLarge}
            minimumFontScale={0.7}
            flexShrink={1}
            selectable={false}
            marginLeft={hasLeft ? 8 : spaceBetweenTextAndBorder}
            marginRight={rightIcon || rightContent ? 6 : spaceBetweenTextAndBorder}
            style={textStyle}
          >
            {text}
          </TextComponent>
        )}
        {rightIcon && (
          <Icon
            name={rightIcon}
            size={rightIconSize}
            containerSize={rightIconContainerSize}
            colorStr={iconColor}
            marginRight={rightIcon2 ? 4 : 10}
          />
        )}
        {rightIcon2 && <Icon name={rightIcon2} size={rightIcon2Size} colorStr={iconColor} marginRight={10} />}
        {rightContent}
      </CoreRow>
      {isBusy && <Spinner aria-hidden size="small" color={color} style={{ position: 'absolute', alignSelf: 'center' }} />}
    </CoreView>
  );
}

/** A tag of its own look; what the caller gives wins over it. */
const createPreset = (preset: TagProps) => (props: TagProps) => <TagBase {...overPreset(preset, props)} />;

/**
 * Read once as the module loads, so each preset stays the same component between renders and React
 * does not remount it.
 */
const small = { height: 32, paddingHorizontal: 1, TextComponent: TagSmallText };
const large = { height: 40, paddingHorizontal: 4, TextComponent: TagLargeText };
/**
 * Shares no key with small or large, so the order of the spreads below does not matter.
 */
const arrow = { rightIcon: 'direction-direction-down-thickness-default', rightIconSize: 14 };

/** The service names them by their key. */
export const Tag = {
  Master: TagBase,
  Small: createPreset(small),
  SmallArrow: createPreset({ ...small, ...arrow }),
  Large: createPreset(large),
  LargeArrow: createPreset({ ...large, ...arrow }),
};
