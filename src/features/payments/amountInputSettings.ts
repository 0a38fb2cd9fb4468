import { useMemo } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import { useWindowDimensions, useWindowSupportsTabletLayout } from '@/core/layout/windowMetrics';
import type { AmountInputProps } from '@/core/ui/inputs/AmountInput';
import type { ScalingThresholds } from '@/core/ui/scaleFontSize';
import { floor } from '@/core/util/rounding';
import { isTablet } from '@/platform/device';

export const AmountInputFontSize = 70;
export const AmountInputMaximumIntegerDigits = 8;

/** In a lower window, as on a phone on its side in a browser, the keys would push the main button out of it. */
const LEAST_HEIGHT_FOR_KEYS = 568;

/** Phones type on the screen's own keys. A tablet, and a browser's wide window, have a keyboard. */
export function useShouldUseCustomKeyboard(): boolean {
  const isWide = useWindowSupportsTabletLayout();
  const isLow = useWindowDimensions().height < LEAST_HEIGHT_FOR_KEYS;
  return !isWide && !isLow && !isTablet();
}

export const AmountInputStaticProps = {
  fontSize: AmountInputFontSize,
  fontWeight: 450,
  height: AmountInputFontSize,
  color: 'text1',
  selectionColor: 'text1',
  placeholderTextColor: 'text1',
  controlledWhileFocused: true,
  prefixGap: 5,
  suffixGap: 5,
  sign: 'never',
  maximumIntegerDigits: AmountInputMaximumIntegerDigits,
  placeholder: '0',
  valueWhenEmptyOnBlur: 'zero',
} as const satisfies Partial<AmountInputProps>;

const CHARACTER_WIDTH = 43;
const LEAST_SCALE = 0.3;
const PADDING = 40;

/** How much smaller the letters of a longer amount are, so that it fits. */
export function getAmountInputScalingThresholds(containerWidth: number): ScalingThresholds | undefined {
  const width = containerWidth - PADDING;
  const full = floor(width / CHARACTER_WIDTH);
  const smallest = floor(width / (CHARACTER_WIDTH * LEAST_SCALE));
  const lengths = Array.from({ length: Math.max(0, smallest - full) }, (_, index) => full + 1 + index);
  return lengths.length > 0 ? lengths.map((length) => [length, Math.max(LEAST_SCALE, width / (length * CHARACTER_WIDTH))]) : undefined;
}

export function useAmountInputScalingThresholds(): ScalingThresholds | undefined {
  const { width } = useContainerDimensions();
  return useMemo(() => getAmountInputScalingThresholds(width), [width]);
}
