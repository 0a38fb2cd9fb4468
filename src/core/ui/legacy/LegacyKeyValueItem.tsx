/*
 * Draws one labelled row: a key and a value side by side or stacked, with an optional separator
 * line below. LegacyKeyValueItem chooses the skeleton or one of the two layouts and wraps it in
 * whichever view handles the row's press. The whole props object is handed down, and each inner
 * component takes what it needs from it. Both layouts build on KeyText and ValueText, which each
 * wrap their text in PressableTextContainer, so the key and the value can have presses of their
 * own inside the row. getLeftPadding is shared by the horizontal layout and the separator, so that
 * line and text can start at the same place.
 */
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { CoreRow, CoreView } from '../CoreView';
import { useIsTextLarge } from '../fontScale';
import { Icon } from '../Icon';
import type { ColorName } from '../palettes';
import type { PressAction } from '../pressAction';
import { HorizontalSeparator } from '../separators';
import { LegacyPressable } from './LegacyPressable';
import { LegacyText, type LegacyTextProps } from './LegacyText';
import { StaticSkeletonRectangle } from './StaticSkeletonRectangle';

/**
 * Many fields matter in one layout only and are silently ignored in the other, so check which
 * layout reads a field before relying on it.
 */
type Props = {
  /** The key beside its value, or above it. */
  layout: 'horizontal' | 'vertical';
  /** Both may hold markup. */
  keyText: string;
  valueText: string;
  /** Of the horizontal layout. */
  keyStyleVariant?: 'caption' | 'light' | 'medium';
  /** Of the vertical layout. */
  valueStyleVariant?: 'light' | 'medium';
  /**
   * Wins over the colour that the layout or keyStyleVariant gives.
   */
  keyColor?: ColorName;
  valueColor?: ColorName;
  /** Which side of the horizontal layout may grow. */
  widthPriorityFor?: 'key' | 'value';
  /**
   * Read by the vertical layout and by its skeleton.
   */
  alignment?: 'left' | 'center';
  /** Dims the value. */
  faded?: boolean;
  /**
   * Of the vertical layout, for key and value alike. In the horizontal one the key is fitted by a
   * rule of its own and the value never is.
   */
  adjustFontSizesToFitOnOneLine?: boolean;
  /**
   * Of the horizontal layout: put before the key in a slot 40 wide, which takes the place of the
   * usual left padding of 20.
   */
  renderLeftContent?: () => ReactNode;
  /** Before the value. */
  renderRightContent?: () => ReactNode;
  /**
   * Of the horizontal layout, in steps of 20.
   */
  indentationLevel?: number;
  /**
   * Of the horizontal layout; 15 when omitted.
   */
  verticalPadding?: number;
  /**
   * Of the vertical layout; 20 when omitted.
   */
  paddingHorizontal?: number;
  verticalItemStyle?: StyleProp<ViewStyle>;
  verticalKeyStyle?: StyleProp<ViewStyle>;
  marginBetweenKeyAndValue?: number;
  /** The wider line crosses the whole row. */
  bottomSeparator?: 'default' | 'wider' | 'hidden';
  shouldShowSkeleton?: boolean;
  onPress?: PressAction;
  onValuePress?: PressAction;
  /** Explains the key, which then has an icon. */
  onInfoButtonPress?: PressAction;
  onKeyInternalLinkPress?: LegacyTextProps['onInternalLinkPress'];
  /**
   * Applies to the row, the key and the value at once. With "core-view" a CoreView takes the
   * press; otherwise whatever has a handler becomes a LegacyPressable.
   */
  pressableType?: 'core-view' | 'pressable';
  style?: StyleProp<ViewStyle>;
  testID?: string;
  valueTestID?: string;
};

const horizontalKeys = {
  caption: { type: 'caption', color: 'text2', weight: 500 },
  light: { type: 'content-medium', color: 'text2', weight: 350 },
  medium: { type: 'content-medium', color: 'text1', weight: 500 },
} as const;
const verticalKey = { type: 'caption', color: 'text2', weight: 500 } as const;
const valueWeights = { light: 350, medium: 500 } as const;

/**
 * The side with priority takes the free width, but at most three quarters of the row, so the other
 * side keeps at least one quarter.
 */
const growing: ViewStyle = { flexGrow: 1, maxWidth: '75%' };
const yielding: ViewStyle = { flexShrink: 1 };
const INDENTATION = 20;

/** A labelled value in a list of details. */
export function LegacyKeyValueItem(props: Props) {
  const { layout, bottomSeparator = 'default', shouldShowSkeleton, onPress, pressableType, style, testID } = props;
  const leftPadding = getLeftPadding(props);
  // Separators and the row's press stay outside the choice of layout, so they are there under the
  // skeleton too.
  const content = (
    <>
      {shouldShowSkeleton ? (
        <KeyValueSkeleton {...props} />
      ) : layout === 'horizontal' ? (
        <HorizontalLayout {...props} />
      ) : (
        <VerticalLayout {...props} />
      )}
      {bottomSeparator === 'default' && (
        <HorizontalSeparator marginRight={20} marginLeft={layout === 'horizontal' && props.renderLeftContent ? 40 : leftPadding} />
      )}
      {bottomSeparator === 'wider' && <HorizontalSeparator />}
    </>
  );
  return onPress && pressableType !== 'core-view' ? (
    <LegacyPressable onPress={onPress} style={style} testID={testID}>
      {content}
    </LegacyPressable>
  ) : (
    <CoreView onPress={onPress} style={style} testID={testID}>
      {content}
    </CoreView>
  );
}

function getLeftPadding({ layout, renderLeftContent, indentationLevel = 0 }: Props): number {
  // Horizontal at level 2 gives 20 + 2 * 20 = 60, or 0 + 40 = 40 with left content, whose slot
  // then adds its own 40. The vertical layout has 20 at any level.
  return layout === 'vertical' ? 20 : (renderLeftContent ? 0 : 20) + indentationLevel * INDENTATION;
}

function HorizontalLayout(props: Props) {
  const { renderLeftContent, renderRightContent, widthPriorityFor, verticalPadding = 15 } = props;
  // Called once as a plain function, not mounted as a component. The result is used twice: for the
  // slot, and to indent a value that stands below the key.
  const left = renderLeftContent?.();
  // With large text the value moves under the key. Its left margin repeats the key's offset: at
  // level 1 with left content, 20 + 40 = 60. The negative top margin takes back one of the two
  // paddings that meet there, so 15 rather than 30 lies between the texts. Beside the key, the
  // "auto" margin pushes the value to the right edge instead.
  const isValueBelow = useIsTextLarge();
  const leftPadding = getLeftPadding(props);
  return (
    <CoreView flexDirection={isValueBelow ? 'column' : 'row'}>
      <CoreView flexDirection="row" paddingLeft={leftPadding} style={widthPriorityFor === 'key' ? growing : yielding}>
        {left && (
          <CoreView width={40} alignItems="center" justifyContent="center">
            {left}
          </CoreView>
        )}
        <CoreView paddingVertical={verticalPadding} justifyContent="center" style={widthPriorityFor !== 'key' && yielding}>
          <KeyText {...props} />
        </CoreView>
      </CoreView>
      <CoreRow
        justifyContent={isValueBelow ? 'flex-start' : 'flex-end'}
        marginLeft={isValueBelow ? leftPadding + (left ? 40 : 0) : 'auto'}
        marginTop={isValueBelow ? -verticalPadding : 0}
        paddingVertical={verticalPadding}
        paddingLeft={isValueBelow ? 0 : 20}
        paddingRight={20}
        style={widthPriorityFor === 'value' && !isValueBelow ? growing : yielding}
      >
        {renderRightContent?.()}
        <ValueText {...props} textAlign={isValueBelow ? 'left' : 'right'} />
      </CoreRow>
    </CoreView>
  );
}

function VerticalLayout(props: Props) {
  const { alignment, paddingHorizontal = 20, marginBetweenKeyAndValue, verticalItemStyle, verticalKeyStyle } = props;
  // Serves the key as justifyContent, since it sits in a row, and the value as alignSelf, since it
  // sits in a column.
  const side = alignment === 'center' ? 'center' : 'flex-start';
  return (
    <CoreView flex={1} paddingTop={10} paddingHorizontal={paddingHorizontal} justifyContent="flex-end" style={verticalItemStyle}>
      <CoreView flexDirection="row" justifyContent={side} marginBottom={marginBetweenKeyAndValue} style={verticalKeyStyle}>
        <KeyText {...props} />
      </CoreView>
      <CoreView alignSelf={side} maxWidth="100%" marginBottom={10}>
        <ValueText {...props} textAlign={alignment === 'center' ? 'center' : 'left'} />
      </CoreView>
    </CoreView>
  );
}

const oneLine = { numberOfLines: 1, adjustsFontSizeToFit: true } as const;

function KeyText({ layout, keyText, keyColor, keyStyleVariant, alignment, widthPriorityFor, ...props }: Props) {
  const isVertical = layout === 'vertical';
  // Undefined for a horizontal key without a variant; LegacyText's own defaults then apply. The
  // look is spread first, so that keyColor and lineHeight can replace its parts.
  const look = isVertical ? verticalKey : keyStyleVariant && horizontalKeys[keyStyleVariant];
  // Beside a value the key takes the value's line height of 25, whatever its font size, so that
  // their lines match. The info icon's box has this height too, which centres the icon on the
  // key's first line.
  const lineHeight = isVertical ? 19 : 25;
  // A single word is made smaller rather than broken.
  const isFitted = isVertical ? props.adjustFontSizesToFitOnOneLine : widthPriorityFor === 'value' && !keyText.includes(' ');
  return (
    <PressableTextContainer type={props.pressableType} onPress={props.onInfoButtonPress}>
      <LegacyText
        {...look}
        {...(keyColor && { color: keyColor })}
        {...(isFitted && oneLine)}
        lineHeight={lineHeight}
        textAlign={isVertical && alignment === 'center' ? 'center' : 'left'}
        postProcessing="localization"
        onInternalLinkPress={props.onKeyInternalLinkPress}
        flexShrink={1}
      >
        {keyText}
      </LegacyText>
      {props.onInfoButtonPress && (
        <CoreView height={lineHeight} marginLeft={4} justifyContent="center">
          <Icon name="info-small" size={16} color="text1" />
        </CoreView>
      )}
    </PressableTextContainer>
  );
}

/**
 * The layout decides textAlign. An undefined weight or colour falls back to LegacyText's defaults,
 * 350 and "text1", so valueStyleVariant changes nothing in a horizontal row.
 */
function ValueText({ layout, valueText, valueStyleVariant, valueColor, textAlign, ...props }: Props & Pick<LegacyTextProps, 'textAlign'>) {
  const isVertical = layout === 'vertical';
  return (
    <PressableTextContainer type={props.pressableType} onPress={props.onValuePress}>
      <LegacyText
        type="content-default"
        weight={isVertical && valueStyleVariant ? valueWeights[valueStyleVariant] : undefined}
        color={valueColor}
        lineHeight={25}
        selectable
        monospacedDigits
        textAlign={textAlign}
        postProcessing="localization"
        opacity={props.faded ? 0.5 : undefined}
        flexShrink={1}
        testID={props.valueTestID ?? 'value'}
        {...(isVertical && props.adjustFontSizesToFitOnOneLine && oneLine)}
      >
        {valueText}
      </LegacyText>
    </PressableTextContainer>
  );
}

type ContainerProps = { type: Props['pressableType']; onPress?: PressAction; children: ReactNode };

/**
 * Both branches lay out their children as a shrinking row, so long texts wrap the same way whether
 * or not they can be pressed.
 */
const PressableTextContainer = ({ type, onPress, children }: ContainerProps) =>
  onPress && type !== 'core-view' ? (
    <LegacyPressable behavior="opacity" onPress={onPress} style={{ flexDirection: 'row', flexShrink: 1 }}>
      {children}
    </LegacyPressable>
  ) : (
    <CoreView flexDirection="row" flexShrink={1} onPress={onPress}>
      {children}
    </CoreView>
  );

/**
 * Fixed heights hold the row's place while it loads. In the vertical case the bars take 15 + 10 +
 * 20 = 45 of the 70, centred.
 */
const KeyValueSkeleton = ({ layout, alignment }: Props) =>
  layout === 'horizontal' ? (
    <CoreRow height={50} justifyContent="space-between" paddingHorizontal={20}>
      <StaticSkeletonRectangle width={75} height={15} borderRadius={10} />
      <StaticSkeletonRectangle width={145} height={15} borderRadius={10} />
    </CoreRow>
  ) : (
    <CoreView height={70} justifyContent="center" paddingHorizontal={20} alignItems={alignment === 'left' ? 'flex-start' : 'center'}>
      <StaticSkeletonRectangle width={75} height={15} borderRadius={10} marginBottom={10} />
      <StaticSkeletonRectangle width={125} height={20} borderRadius={10} />
    </CoreView>
  );
