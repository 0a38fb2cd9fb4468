import { TextInput, type ViewInstance } from 'react-native';

/** The field that is being typed in. */
export const getFocusedField = (): Pick<ViewInstance, 'measureInWindow'> | null => TextInput.State.currentlyFocusedInput() ?? null;

/** What has the keyboard's focus now. */
export const getFocusedElement = (): unknown => null;

/** Whether what has it reaches below the lower edge of `view`. */
export const isFocusBelow = (_view: ViewInstance): boolean => false;

/** To what had it before, unless something outside of `from` has it now. */
export const giveFocusBack = (_element: unknown, _from?: unknown): void => {};

/** Leads on from the beginning of `view`. */
export const focusOn = (_view: ViewInstance): void => {};

/** Gives `screen` the focus that something in the screen beneath it has. */
export const takeFocusFromBeneath = (_screen: ViewInstance): void => {};

/**
 * In a browser, keeps the focus of the keyboard within the layer until the returned function is called, which gives it back
 * to `opener`. Phones have no such focus; their screen readers go by the roles of what is drawn.
 */
export const holdFocusWithin =
  (_layer: ViewInstance, _opener: unknown): (() => void) =>
  () => {};
