import type { RefObject } from 'react';
import { Platform } from 'react-native';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { BigPhoneWidthThreshold, SmallPhoneWidthThreshold } from '@/core/layout/windowThresholds';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { Icon } from '@/core/ui/Icon';
import type { AmountInputHandle, AmountInputProps } from '@/core/ui/inputs/AmountInput';
import { AmountNumpad } from '@/core/ui/numpad/AmountNumpad';
import type { NumpadSuggestionListProps } from '@/core/ui/numpad/NumpadSuggestionList';
import type { PressAction } from '@/core/ui/pressAction';
import type { ScalingThresholds } from '@/core/ui/scaleFontSize';
import { isTablet } from '@/platform/device';

// What both screens on which something is typed for a coin share.

/** A tablet and a browser have keyboards of their own. */
export const CryptoTradeHasCustomKeyboard = Platform.OS !== 'web' && !isTablet();

export const CryptoTradeAmountInputProps = {
  fontWeight: 450,
  color: 'text1',
  selectionColor: 'brand',
  minimumFractionDigits: 0,
  editable: !CryptoTradeHasCustomKeyboard,
  controlledWhileFocused: true,
  takesKeys: true,
  placeholder: '0',
  prefixGap: 5,
  suffixGap: 5,
} as const satisfies Partial<AmountInputProps>;

/** By width: the letters of a long amount get smaller, on a small phone sooner. */
type ScalingSteps = Record<'small' | 'usual' | 'big', ScalingThresholds>;

const getSteps = (steps: ScalingSteps, width: number): ScalingThresholds =>
  steps[width <= SmallPhoneWidthThreshold ? 'small' : width >= BigPhoneWidthThreshold ? 'big' : 'usual'];

/** Pairs each length from the first on, in steps of two, with its size. */
const toThresholds = (first: number, sizes: readonly number[]): ScalingThresholds => sizes.map((size, index) => [first + 2 * index, size]);

const amountSteps: ScalingSteps = {
  small: toThresholds(6, [0.72, 0.58, 0.46, 0.38, 0.34, 0.29, 0.26, 0.24, 0.22, 0.2, 0.18]),
  usual: toThresholds(6, [0.8, 0.58, 0.52, 0.45, 0.4, 0.36, 0.32, 0.3, 0.27, 0.24, 0.22]),
  big: toThresholds(8, [0.9, 0.73, 0.61, 0.52, 0.48, 0.43, 0.4, 0.36, 0.33, 0.29]),
};
const priceSteps: ScalingSteps = {
  small: toThresholds(6, [0.95, 0.8, 0.65, 0.6, 0.55, 0.45, 0.4, 0.35, 0.3, 0.25, 0.22]),
  usual: toThresholds(8, [0.95, 0.8, 0.65, 0.6, 0.55, 0.5, 0.45, 0.4, 0.35, 0.3]),
  big: toThresholds(10, [0.9, 0.75, 0.7, 0.65, 0.6, 0.55, 0.5, 0.45, 0.4]),
};
export const getAmountScalingThresholds = (width: number): ScalingThresholds => getSteps(amountSteps, width);
export const getPriceScalingThresholds = (width: number): ScalingThresholds => getSteps(priceSteps, width);

export type SuggestionProps<Value> = Pick<NumpadSuggestionListProps<Value>, 'suggestions' | 'onSuggestionPress' | 'suggestionsLoading'>;

/** Types into the field on phones; elsewhere there is nothing to draw. It ends the screen, and makes room for what is above. */
export function CryptoTradeCustomKeyboard<Value>({
  inputRef,
  ...suggestions
}: Partial<SuggestionProps<Value>> & { inputRef: RefObject<AmountInputHandle | null> }) {
  const insets = useContainerSafeAreaInsets();
  if (!CryptoTradeHasCustomKeyboard) return null;
  return (
    <>
      <AmountNumpad yieldsFirst inputRef={inputRef} {...suggestions} />
      <CoreView height={getFooterBottomOffset(insets)} />
    </>
  );
}

/** A term of the order in one line, which leads to its choice. */
export function CryptoTradeFooterSelector({
  leftText,
  rightText,
  onPress,
  testID,
}: {
  leftText: string;
  rightText: string;
  onPress: PressAction;
  testID?: string;
}) {
  const text = { lineHeight: 'compact', numberOfLines: 1, monospacedDigits: true } as const;
  return (
    <CoreRow justifyContent="center" alignSelf="center" gap={6} minHeight={44} onPress={onPress} testID={testID}>
      <CoreText.DescriptionStrong {...text} color="text2">
        {leftText}
      </CoreText.DescriptionStrong>
      <CoreText.DescriptionStrong {...text}>{rightText}</CoreText.DescriptionStrong>
      <Icon name="direction-direction-down-thickness-thick-size-medium" size={12} color="altIcon" />
    </CoreRow>
  );
}
