import { useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { getShouldAskForHigherInterestConsent } from '../interestRules';

export const BottomBounceDistance = 0;

/** What is free beneath content that is shorter than its view; nothing where a consent stands there. */
export function useSpacerViewHeight() {
  const [parentHeight, setParentHeight] = useState(0);
  const [contentHeight, setContentHeight] = useState(0);
  if (getShouldAskForHigherInterestConsent()) return { spacerViewHeight: 0 };
  return {
    spacerViewHeight: parentHeight - (contentHeight - BottomBounceDistance) - 20,
    onScrollViewParentLayout: ({ nativeEvent }: LayoutChangeEvent) => setParentHeight(nativeEvent.layout.height),
    onScrollViewContentLayout: ({ nativeEvent }: LayoutChangeEvent) => setContentHeight(nativeEvent.layout.height),
  };
}
