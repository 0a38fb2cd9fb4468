import { createContext, useContext } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { CoreView, type CoreViewProps, pressWithSpace } from './CoreView';
import { usePressAction } from './pressAction';

type Press = Pick<CoreViewProps, 'onPress' | 'disabled'>;
const PressContext = createContext<Press>({});
const doNothing = () => {};

/**
 * A row or card that is pressed as a whole and holds buttons of its own. No button may lie within another: a finger or a mouse presses
 * the card, and a keyboard or a screen reader its `PressableCardTitle`.
 */
export const PressableCard = ({ disabled, ...props }: CoreViewProps) => (
  <PressContext.Provider value={{ onPress: props.onPress, disabled }}>
    <CoreView
      {...props}
      {...(props.onPress && ({ accessible: false, role: 'none', tabIndex: -1 } as const))}
      // A card that is called disabled disables what it holds for screen readers.
      {...(props.onPress && disabled && { onPress: doNothing, noPressFeedback: true, style: [props.style, { cursor: 'auto' }] })}
    />
  </PressContext.Provider>
);

/** Its text names the press. */
export function PressableCardTitle({ role = 'button', ...props }: Omit<CoreViewProps, 'onPress'>) {
  const { onPress, disabled } = useContext(PressContext);
  const { press } = usePressAction(disabled ? undefined : onPress);
  // Only what has a role may have a label.
  if (!onPress) return <CoreView role={props['aria-label'] ? 'group' : undefined} {...props} />;
  return (
    <CoreView
      accessible
      role={role}
      tabIndex={disabled ? -1 : 0}
      aria-disabled={disabled}
      // Phones; in a browser its click is the card's.
      accessibilityActions={activate}
      onAccessibilityAction={(event) => press(event as unknown as GestureResponderEvent)}
      {...(role !== 'button' && pressWithSpace)}
      {...props}
    />
  );
}

const activate = [{ name: 'activate' }];
