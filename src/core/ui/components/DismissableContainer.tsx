import { type ReactNode, createContext, useContext } from 'react';
import { useEventCallback, useOnce } from '@/core/util/hooks';
import { CoreAnimations } from '../CoreAnimations';
import { type DismissOptions, type DismissalsInfo, useDismissState } from './dismissals';

type Dismiss = () => DismissalsInfo | undefined;

const DismissContext = createContext<Dismiss>(() => undefined);

/** Dismisses what surrounds the component, and gives its record. Outside of anything that can be dismissed it does nothing. */
export const useDismissableContainerContext = (): Dismiss => useContext(DismissContext);

export type DismissableContainerProps = DismissOptions & {
  dismissible?: boolean;
  /** What was dismissed now stays until `onDidDismiss` takes it away. */
  disableAnimation?: boolean;
  onDidDismiss?: () => void;
  children?: ReactNode;
};

/** Content that the customer can send away for good. */
export function DismissableContainer({ dismissible, disableAnimation, onDidDismiss, children, ...options }: DismissableContainerProps) {
  const { isDismissed, dismiss } = useDismissState(options);
  const wasDismissed = useOnce(isDismissed);
  const dismissAtOnce = useEventCallback(() => {
    onDidDismiss?.();
    return dismiss();
  });
  if (!dismissible) return children;
  if (wasDismissed) return null;
  return (
    <DismissContext.Provider value={disableAnimation ? dismissAtOnce : dismiss}>
      {disableAnimation ? (
        children
      ) : (
        <CoreAnimations.Collapsible collapsed={isDismissed} onAnimationDidFinish={() => isDismissed && onDidDismiss?.()}>
          {children}
        </CoreAnimations.Collapsible>
      )}
    </DismissContext.Provider>
  );
}
