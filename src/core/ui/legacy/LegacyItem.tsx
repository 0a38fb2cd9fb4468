import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { appArch } from '@/core/util/appArch';
import { CoreSwitch } from '../CoreSwitch';
import { CoreRow, CoreView } from '../CoreView';
import { Icon, type IconProps } from '../Icon';
import { SelectedIcon } from '../ListItem';
import type { PressAction } from '../pressAction';
import { HorizontalSeparator } from '../separators';
import { useColors } from '../theme';
import { LegacyPressable, type LegacyPressableProps } from './LegacyPressable';
import { LegacyText, type LegacyTextProps } from './LegacyText';
import { LoaderOrChildren } from './LoaderOrChildren';

type ItemIcon = Pick<IconProps, 'name' | 'size' | 'containerSize' | 'color'>;

type Props = {
  /** A toggle ends in a switch. */
  type: 'standard' | 'picker' | 'toggle';
  id?: string;
  title: string;
  titlePostProcessing?: LegacyTextProps['postProcessing'];
  description?: string;
  height?: 'fixed' | 'auto';
  isSelected?: boolean;
  isLoading?: boolean;
  leftContent?: 'none' | 'icon';
  leftIconProps?: ItemIcon;
  rightContent?: 'none' | 'icon';
  rightIconProps?: ItemIcon;
  rightText?: string;
  topSeparator?: 'default' | 'hidden';
  bottomSeparator?: 'default' | 'hidden';
  onPress?: PressAction;
  /** Whether it is one of a list's rows, which show a press together. */
  isListItem?: boolean;
  listId?: string;
  index?: number;
  testID?: string;
};

export const FixedHeight = 70;
export const FixedHeightWithDescription = 100;

const noHitSlop = { top: 0, right: 0, bottom: 0, left: 0 };

/** The pressed row of the list while it is this one or the one below, whose line in between goes. */
function usePressedIndex({ isListItem, listId, index }: Props): number | undefined {
  const [pressedIndex, setPressedIndex] = useState<number>();
  useEffect(() => {
    if (!isListItem) return;
    const isMeant = (press: { listId: string; index: number }) =>
      press.listId === listId && (press.index === index || press.index - 1 === index);
    const removers = [
      appArch.on('itemPressedIn', (press) => isMeant(press) && setPressedIndex(press.index)),
      appArch.on('itemPressedOut', (press) => isMeant(press) && setPressedIndex(undefined)),
    ];
    return () => removers.forEach((remove) => remove());
  }, [isListItem, listId, index]);
  return pressedIndex;
}

function getBehavior({ type, onPress }: Props): LegacyPressableProps['behavior'] {
  if (!onPress || type === 'toggle') return 'none';
  return type === 'standard' ? 'androidRipple' : 'opacity';
}

export function LegacyItem(props: Props) {
  const { type, id, title, description, height = 'fixed', isSelected = false, isListItem, listId, index, onPress } = props;
  const { hover } = useColors();
  const pressedIndex = usePressedIndex(props);
  const tell = (event: 'itemPressedIn' | 'itemPressedOut') => () => {
    if (isListItem && listId !== undefined && index !== undefined) appArch.emit(event, { listId, index });
  };
  const isFixed = height === 'fixed';
  const numberOfLines = isFixed ? 1 : undefined;
  return (
    <LegacyPressable
      behavior={getBehavior(props)}
      disabled={type === 'standard' && !onPress}
      hitSlop={noHitSlop}
      onPress={onPress}
      onPressIn={tell('itemPressedIn')}
      onPressOut={tell('itemPressedOut')}
      aria-label={title}
      testID={props.testID ?? (isListItem ? id : undefined)}
      style={{
        minHeight: 32,
        height: isFixed ? (description ? FixedHeightWithDescription : FixedHeight) + 2 * StyleSheet.hairlineWidth : undefined,
        justifyContent: 'center',
        backgroundColor: isListItem && pressedIndex === index ? hover : undefined,
      }}
    >
      {props.topSeparator !== 'hidden' && <HorizontalSeparator position="absolute" top={0} left={20} right={0} />}
      <CoreRow gap={12} paddingHorizontal={20} paddingVertical={isFixed ? 0 : 14}>
        {props.leftContent === 'icon' && props.leftIconProps && <Icon {...props.leftIconProps} />}
        <CoreView flex={1}>
          <LegacyText lineHeight={24} postProcessing={props.titlePostProcessing} numberOfLines={numberOfLines}>
            {title}
          </LegacyText>
          {description ? (
            <LegacyText type="content-medium" lineHeight={20} color="text2" numberOfLines={numberOfLines}>
              {description}
            </LegacyText>
          ) : null}
        </CoreView>
        {props.rightText ? (
          <LegacyText type="content-medium" color="text2" numberOfLines={numberOfLines}>
            {props.rightText}
          </LegacyText>
        ) : null}
        <LoaderOrChildren isLoading={props.isLoading ?? false} size="small">
          {props.rightContent === 'icon' && props.rightIconProps && <Icon {...props.rightIconProps} />}
          {type === 'toggle' && <CoreSwitch active={isSelected} />}
          {type !== 'toggle' && isSelected && <SelectedIcon />}
        </LoaderOrChildren>
      </CoreRow>
      {props.bottomSeparator !== 'hidden' && pressedIndex === undefined && (
        <HorizontalSeparator position="absolute" bottom={0} left={20} right={0} />
      )}
    </LegacyPressable>
  );
}
