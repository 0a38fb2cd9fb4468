import { type ReactNode, useEffect, useRef } from 'react';
import type { ViewInstance } from 'react-native';
import { useIsFocused } from '@/core/layout/screenFocus';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { listenToArrowKeys } from '@/platform/arrowKeys';

type Props = Omit<CoreViewProps, 'ref' | 'onPress' | 'children'> & {
  /** Of the test ids of what the arrow keys lead to. */
  rowTestIdPrefix: string;
  children: ReactNode;
};

/** Lets customers reach the rows inside from the search field without a mouse. */
export function ArrowKeyRows({ rowTestIdPrefix, children, ...props }: Props) {
  const view = useRef<ViewInstance>(null);
  const isFocused = useIsFocused();
  useEffect(
    () => (isFocused && view.current ? listenToArrowKeys(view.current, (testId) => testId.startsWith(rowTestIdPrefix)) : undefined),
    [isFocused, rowTestIdPrefix],
  );
  return (
    <CoreView ref={view} {...props}>
      {children}
    </CoreView>
  );
}
