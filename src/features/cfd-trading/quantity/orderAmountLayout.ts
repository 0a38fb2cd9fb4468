import { useContainerDimensions } from '@/core/layout/container';

export const TinyPhoneWidthThreshold = 320;

/** By the width of what the ticket is drawn in. `hasMaxHeight`: the ticket said how much room there is. */
export function getLayoutConfig(width: number, hasMaxHeight: boolean) {
  const [fontSize, inputMargin, maxHeight, space, suggestionsMargin] =
    width <= TinyPhoneWidthThreshold
      ? [50, 5, 224, hasMaxHeight ? 20 : 10, 60]
      : width <= 375
        ? [50, 15, 304, hasMaxHeight ? 20 : 50, 100]
        : [width <= 390 ? 60 : 70, 15, width <= 390 ? 304 : 364, hasMaxHeight ? 20 : 50, 110];
  return {
    fontSize,
    inputVerticalMargin: inputMargin - (fontSize - 50) / 2,
    maxHeight,
    verticalSpace: space,
    suggestionsMinWidth: width - suggestionsMargin,
  };
}

export const useLayoutConfig = (hasContainerMaxHeight: boolean) => getLayoutConfig(useContainerDimensions().width, hasContainerMaxHeight);
