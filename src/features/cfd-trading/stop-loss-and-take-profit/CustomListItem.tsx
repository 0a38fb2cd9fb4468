/*
 * Lays out a row with a title, optional content and an optional switch; it holds no state, so the
 * switch shows what the caller passes as selected.
 */
import type { ReactNode } from 'react';
import { CoreSwitch } from '@/core/ui/CoreSwitch';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import type { PressAction } from '@/core/ui/pressAction';

type Props = {
  title: string;
  /** Whether there is one. */
  switch?: boolean;
  selected?: boolean;
  onPress?: PressAction;
  testID?: string;
  /** Before the switch. */
  children?: ReactNode;
};

/**
 * The test id of the switch contains its state: "take-profit" becomes "take-profit-switch-false"
 * and, once on, "take-profit-switch-true". Tests that look it up need the id for the present
 * state.
 */
export const CustomListItem = ({ title, switch: hasSwitch, selected = false, onPress, testID, children }: Props) => (
  <CoreRow gap={12} minHeight={46}>
    {/* The switch has its name. */}
    <CoreText.ContentLight aria-hidden={hasSwitch} numberOfLines={1} adjustsFontSizeToFit lineHeight="compact" flexGrow={1} flexShrink={1}>
      {title}
    </CoreText.ContentLight>
    {children}
    {hasSwitch && (
      <CoreSwitch
        size="small"
        active={selected}
        aria-label={title}
        hitSlop={12}
        onPress={onPress}
        testID={testID && `${testID}-switch-${selected}`}
      />
    )}
  </CoreRow>
);
