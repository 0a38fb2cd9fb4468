/*
 * Draws a box with a tick, a line or nothing, and optional content on either side of it. It holds
 * no state: the caller passes `state`, and a press only calls `onPress`. The role, the label and
 * the press are gathered in one set of props, which goes either to the whole row or to the box
 * alone.
 */
import { type ComponentType, useId } from 'react';
import { CoreView, type CoreViewProps, type FlexKey, type MarginKey } from './CoreView';
import { Icon } from './Icon';
import type { PressAction } from './pressAction';

export type CheckBoxState = 'unchecked' | 'checked' | 'indeterminate';

const sizes = {
  default: { side: 32, lineWidth: 16 },
  small: { side: 24, lineWidth: 12 },
};

export type CoreCheckBoxProps = Pick<CoreViewProps, MarginKey | FlexKey | 'aria-label' | 'style'> & {
  state: CheckBoxState;
  size?: keyof typeof sizes;
  /** The caller sets the new state. */
  onPress?: PressAction;
  disabled?: boolean;
  /** Drawn like a disabled one, and yet pressable. */
  faded?: boolean;
  /**
   * Set on the box itself, also when the whole row takes the press.
   */
  testID?: string;
  LeftContentComponent?: ComponentType<{ checkBoxState: CheckBoxState }>;
  RightContentComponent?: ComponentType<{ checkBoxState: CheckBoxState }>;
  /** Links in the content stay pressable: only the box itself takes the press. */
  additionalContentHasInnerPressables?: boolean;
  centerCheckBoxVertically?: boolean;
};

/**
 * ARIA has a third value for a box that is partly checked, which a boolean couldn't tell.
 */
const ariaChecked = { unchecked: false, checked: true, indeterminate: 'mixed' } as const;

export function CoreCheckBox({
  state,
  size = 'default',
  onPress,
  disabled,
  faded,
  testID,
  LeftContentComponent: LeftContent,
  RightContentComponent: RightContent,
  additionalContentHasInnerPressables = false,
  centerCheckBoxVertically,
  'aria-label': label,
  ...props
}: CoreCheckBoxProps) {
  // Names the row, so that a box which takes the press alone can point to it with
  // `aria-labelledby` and be read with the content beside it. A label of its own goes before that.
  const id = useId();
  const { side, lineWidth } = sizes[size];
  // Without a press of its own it only shows the state of what surrounds it.
  const control = onPress
    ? ({
        role: 'checkbox',
        'aria-checked': ariaChecked[state],
        'aria-label': label,
        'aria-disabled': disabled,
        disabled,
        onPress,
      } as const)
    : { 'aria-hidden': true };
  // Exactly one of the two views gets `control`. On both, there would be one checkbox inside
  // another, and links in the content would stand inside a control.
  const isBoxAlone = additionalContentHasInnerPressables;
  return (
    <CoreView {...props} id={id} flexDirection="row" opacity={faded ? 0.5 : 1} {...(!isBoxAlone && control)}>
      {LeftContent && <LeftContent checkBoxState={state} />}
      <CoreView
        testID={testID}
        width={side}
        height={side}
        borderRadius={7}
        alignItems="center"
        justifyContent="center"
        alignSelf={centerCheckBoxVertically ? 'center' : 'flex-start'}
        marginLeft={LeftContent && 10}
        marginRight={RightContent && 10}
        // Named by the text beside it.
        {...(isBoxAlone && { ...control, 'aria-labelledby': label ? undefined : id })}
      >
        <CoreView position="absolute" top={2} right={2} bottom={2} left={2} borderWidth={1} borderRadius={5} borderColor="strongStroke" />
        {state === 'checked' && <Icon name="tick" size={side} color="brand" />}
        {state === 'indeterminate' && <CoreView width={lineWidth} height={1} borderRadius={1} backgroundColor="brand" />}
      </CoreView>
      {RightContent && <RightContent checkBoxState={state} />}
    </CoreView>
  );
}
