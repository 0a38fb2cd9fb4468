import type { ComponentType } from 'react';
import { copyToClipboard } from './components/copyToClipboard';
import { CoreText, type CoreTextProps } from './CoreText';
import { CoreRow, CoreView, type CoreViewProps } from './CoreView';
import { useFontScale, useHeightWithText, useIsTextLarge } from './fontScale';
import { Icon } from './Icon';
import type { Paint } from './palettes';
import { PressableCard, PressableCardTitle } from './PressableCard';
import type { PressAction } from './pressAction';
import { HorizontalSeparator } from './separators';
import { Skeleton } from './Skeleton';
import { useColors } from './theme';
import { ValueText } from './ValueText';

export const HorizontalKeyValueItemV2LineHeight = 20;
/** For a component that draws the value itself. */
const valueFont = { fontSize: 15, weight: 420 } as const;

type ItemProps = Omit<CoreViewProps, 'children'> & {
  keyText?: string;
  /** Shown as it is written: a value is a figure, or somebody's own words. */
  valueText?: string;
  loading?: boolean;
};

type KeyProps = CoreTextProps & {
  Text: ComponentType<CoreTextProps>;
  icon?: string;
  onAreaPress?: PressAction;
  Left?: ComponentType;
  Right?: ComponentType;
};

/** The key with what stands beside it, pressable as a whole. */
function Key({ Text, icon, onAreaPress, Left, Right, color, ...props }: KeyProps) {
  const { text2 } = useColors();
  return (
    <CoreRow gap={4} flexShrink={1} maxWidth="100%" alignSelf="flex-start" hitSlop={12} onPress={onAreaPress}>
      {Left && <Left />}
      <Text color={color ?? text2} flexShrink={1} {...props} />
      {icon && <Icon name={icon} size={16} color="altIcon" />}
      {Right && <Right />}
    </CoreRow>
  );
}

/** Where the key is a button as well, the value is the one that stands for the whole item. */
function getParts({
  keyText,
  valueText,
  onPress,
  onKeyAreaPress,
}: { keyText?: string; valueText?: string } & Record<'onPress' | 'onKeyAreaPress', unknown>) {
  return onPress && onKeyAreaPress
    ? { Item: PressableCard, Value: PressableCardTitle, label: { 'aria-label': [keyText, valueText].filter(Boolean).join(', ') } }
    : { Item: CoreView, Value: CoreView };
}

/** Stands for a text on its line, so that nothing moves when the text comes. */
function TextBone({
  lineHeight,
  height: usualHeight,
  maxWidth = 140,
}: Record<'lineHeight' | 'height', number> & Pick<CoreViewProps, 'maxWidth'>) {
  const scale = useFontScale();
  const height = usualHeight * scale;
  return (
    <CoreView flex={1} maxWidth={maxWidth} height={lineHeight * scale} justifyContent="center">
      <Skeleton.Bone width="100%" height={height} borderRadius={height / 2} />
    </CoreView>
  );
}

function Horizontal({
  keyText,
  valueText,
  loading,
  keyVariant,
  valueColor,
  rightKeyIcon,
  onKeyAreaPress,
  topSeparator,
  bottomSeparator,
  ...props
}: ItemProps & {
  keyVariant?: 'light';
  valueColor?: Paint;
  rightKeyIcon?: string;
  onKeyAreaPress?: PressAction;
  topSeparator?: boolean;
  bottomSeparator?: boolean;
}) {
  const isValueBelow = useIsTextLarge();
  return (
    <CoreView paddingVertical={12} {...props}>
      {topSeparator && <HorizontalSeparator position="absolute" top={0} left={0} right={0} />}
      {loading ? (
        <CoreView flexDirection="row" width="100%" paddingVertical={2.5}>
          <Skeleton.Bone height={15} flex={2} marginRight={20} />
          <CoreView flex={3} />
          <Skeleton.Bone height={15} flex={4.5} />
        </CoreView>
      ) : (
        <CoreView {...(isValueBelow ? { gap: 4 } : ({ flexDirection: 'row', justifyContent: 'space-between', gap: 16 } as const))}>
          <Key
            Text={keyVariant === 'light' ? CoreText.DescriptionLight : CoreText.Caption}
            lineHeight={20}
            icon={rightKeyIcon}
            onAreaPress={onKeyAreaPress}
          >
            {keyText}
          </Key>
          <ValueText
            monospacedDigits
            Text={CoreText.DescriptionRegular}
            lineHeight={20}
            color={valueColor}
            textAlign={isValueBelow ? undefined : 'right'}
            flexShrink={1}
          >
            {valueText}
          </ValueText>
        </CoreView>
      )}
      {bottomSeparator && <HorizontalSeparator position="absolute" bottom={0} left={0} right={0} />}
    </CoreView>
  );
}

const alignments = { top: 'flex-start', middle: 'center', bottom: 'flex-end' } as const;

type HorizontalV2Props = ItemProps & {
  variant?: 'compact';
  /** The side that takes the width it needs. */
  widthPriority?: 'key' | 'value';
  verticalAlignment?: keyof typeof alignments;
  loadingValue?: boolean;
  valueColor?: Paint;
  keyNumberOfLines?: number;
  valueNumberOfLines?: number;
  keyUnderline?: boolean;
  valueUnderline?: boolean;
  onKeyAreaPress?: PressAction;
  onValueAreaPress?: PressAction;
  KeyLeftComponent?: ComponentType;
  KeyRightComponent?: ComponentType;
  /** Stands in the value's place; gets the properties of its text. */
  ValueComponent?: ComponentType<CoreTextProps>;
  valueTestID?: string;
};

function HorizontalV2({
  keyText,
  valueText,
  loading = false,
  loadingValue: isValueLoading = false,
  variant,
  widthPriority = 'value',
  verticalAlignment = 'middle',
  valueColor,
  keyNumberOfLines,
  valueNumberOfLines,
  keyUnderline,
  valueUnderline,
  onKeyAreaPress,
  onValueAreaPress,
  KeyLeftComponent,
  KeyRightComponent,
  ValueComponent = CoreText.DescriptionRegular,
  valueTestID,
  ...props
}: HorizontalV2Props) {
  const { underlineNeutral } = useColors();
  const isValueBelow = useIsTextLarge();
  const getSide = (side: 'key' | 'value') =>
    isValueBelow
      ? ({ flexDirection: 'row', alignSelf: 'stretch' } as const)
      : ({ flexGrow: 1, flexShrink: side === widthPriority ? 0 : 1, maxWidth: '75%', flexDirection: 'row' } as const);
  const { Item, Value, label } = getParts({ keyText, valueText, onPress: props.onPress, onKeyAreaPress });
  const loadingValue = isValueLoading || loading;
  // Until there is a value, a button would have no name.
  const pressValue = loadingValue ? undefined : onValueAreaPress;
  return (
    <Item
      {...(isValueBelow
        ? { gap: 4 }
        : ({ flexDirection: 'row', justifyContent: 'space-between', alignItems: alignments[verticalAlignment], gap: 10 } as const))}
      paddingVertical={variant === 'compact' ? 5 : 10}
      {...props}
    >
      <CoreView {...getSide('key')}>
        {loading ? (
          <TextBone lineHeight={HorizontalKeyValueItemV2LineHeight} height={14} />
        ) : (
          <Key
            Text={CoreText.DescriptionLight}
            lineHeight={HorizontalKeyValueItemV2LineHeight}
            numberOfLines={keyNumberOfLines}
            underline={keyUnderline}
            textDecorationColor={underlineNeutral}
            onAreaPress={onKeyAreaPress}
            Left={KeyLeftComponent}
            Right={KeyRightComponent}
          >
            {keyText}
          </Key>
        )}
      </CoreView>
      <Value
        {...getSide('value')}
        justifyContent={isValueBelow ? undefined : 'flex-end'}
        {...(pressValue ? { onPress: pressValue, hitSlop: 12 } : label)}
      >
        {loadingValue ? (
          <TextBone lineHeight={HorizontalKeyValueItemV2LineHeight} height={16} />
        ) : (
          <ValueText
            monospacedDigits
            Text={ValueComponent}
            {...valueFont}
            lineHeight={HorizontalKeyValueItemV2LineHeight}
            color={valueColor}
            numberOfLines={valueNumberOfLines}
            underline={valueUnderline}
            textDecorationColor="underlineNeutral"
            textAlign={isValueBelow ? 'left' : 'right'}
            flexShrink={1}
            testID={valueTestID}
          >
            {valueText}
          </ValueText>
        )}
      </Value>
    </Item>
  );
}

const verticalVariants = {
  default: { KeyPreset: CoreText.DescriptionLight, ValuePreset: CoreText.ContentRegular, lineHeights: [20, 24], paddingVertical: 10 },
  compact: { KeyPreset: CoreText.Caption, ValuePreset: CoreText.DescriptionRegular, lineHeights: [16, 20], paddingVertical: 0 },
  /** In the tiles of the home screen. */
  tiny: { KeyPreset: CoreText.Caption, ValuePreset: CoreText.ContentStrong, lineHeights: [16, 24], paddingVertical: 0 },
} as const;

type VerticalProps = ItemProps & {
  variant?: 'compact' | 'tiny';
  loadingValue?: boolean;
  keyColor?: Paint;
  valueColor?: Paint;
  boldValue?: boolean;
  keyNumberOfLines?: number;
  valueNumberOfLines?: number;
  keySelectable?: boolean;
  valueSelectable?: boolean;
  valueUnderline?: boolean;
  keyTestID?: string;
  valueTestID?: string;
  /** After the key. */
  icon?: string;
  onKeyAreaPress?: PressAction;
  onValueAreaPress?: PressAction;
  /** After the value, or at the end of the whole item. */
  rightIcon?: string;
  rightIconAlignment?: 'right';
  bottomSeparator?: boolean;
};

function Vertical({
  keyText,
  valueText,
  loading = false,
  loadingValue: isValueLoading = false,
  variant,
  keyColor,
  valueColor,
  boldValue,
  keyNumberOfLines,
  valueNumberOfLines,
  keySelectable = true,
  valueSelectable = true,
  valueUnderline,
  keyTestID,
  valueTestID,
  icon,
  onKeyAreaPress,
  onValueAreaPress,
  rightIcon,
  rightIconAlignment,
  bottomSeparator,
  ...props
}: VerticalProps) {
  const isTextLarge = useIsTextLarge();
  const { KeyPreset, ValuePreset, lineHeights, paddingVertical } = verticalVariants[variant ?? 'default'];
  const [keyLineHeight, valueLineHeight] = lineHeights;
  const endIcon = rightIcon && <Icon name={rightIcon} size={20} color="altIcon" />;
  const { Item, Value, label } = getParts({ keyText, valueText, onPress: props.onPress, onKeyAreaPress });
  const loadingValue = isValueLoading || loading;
  // Until there is a value, a button would have no name.
  const pressValue = loadingValue ? undefined : onValueAreaPress;
  return (
    <Item flexDirection="row" alignItems="center" gap={12} paddingVertical={paddingVertical} {...props}>
      <CoreView flexGrow={1} flexShrink={1} gap={2}>
        {loading ? (
          <CoreView flexDirection="row">
            <TextBone lineHeight={keyLineHeight} height={10} maxWidth={90} />
          </CoreView>
        ) : (
          <Key
            Text={KeyPreset}
            lineHeight={keyLineHeight}
            color={keyColor}
            numberOfLines={isTextLarge && keyNumberOfLines === 1 ? 2 : keyNumberOfLines}
            selectable={keySelectable}
            testID={keyTestID}
            icon={icon}
            onAreaPress={onKeyAreaPress}
          >
            {keyText}
          </Key>
        )}
        <Value
          flexDirection="row"
          alignItems="center"
          gap={6}
          {...(pressValue ? { alignSelf: 'flex-start', onPress: pressValue, hitSlop: 12 } : label)}
        >
          {loadingValue ? (
            <TextBone lineHeight={valueLineHeight} height={14} />
          ) : (
            <ValueText
              monospacedDigits
              Text={ValuePreset}
              lineHeight={valueLineHeight}
              weight={boldValue ? 500 : undefined}
              color={valueColor}
              numberOfLines={valueNumberOfLines}
              selectable={valueSelectable && !onValueAreaPress}
              underline={valueUnderline}
              textDecorationColor="underlineNeutral"
              flexShrink={1}
              testID={valueTestID}
            >
              {valueText}
            </ValueText>
          )}
          {rightIconAlignment !== 'right' && endIcon}
        </Value>
      </CoreView>
      {rightIconAlignment === 'right' && endIcon}
      {bottomSeparator && <HorizontalSeparator position="absolute" bottom={0} left={0} right={0} />}
    </Item>
  );
}

const TagText = (props: CoreTextProps) => <CoreText.Master fontSize={14} lineHeight={20} numberOfLines={1} monospacedDigits {...props} />;

/** A press copies the value. */
function Tag({
  keyText,
  valueText = '',
  keyColor,
  valueColor,
  keyTestID,
  valueTestID,
  ...props
}: Omit<ItemProps, 'loading'> & Partial<Record<'keyColor' | 'valueColor', Paint> & Record<'keyTestID' | 'valueTestID', string>>) {
  const height = useHeightWithText(30, 20);
  return (
    <CoreRow
      height={height}
      borderRadius={Math.max(20, height / 2)}
      paddingHorizontal={12}
      backgroundColor="mainBackground"
      noPressFeedback
      onPress={() => copyToClipboard(valueText)}
      {...props}
    >
      <TagText color={keyColor ?? 'text2'} testID={keyTestID}>
        {keyText}
      </TagText>
      <TagText color="text2" marginHorizontal={6}>
        ·
      </TagText>
      <TagText plain adjustsFontSizeToFit color={valueColor} flexShrink={1} testID={valueTestID}>
        {valueText}
      </TagText>
    </CoreRow>
  );
}

/** A value under its name: side by side, stacked, or as a small pill. */
export const KeyValueItem = { Horizontal, HorizontalV2, Vertical, Tag };
