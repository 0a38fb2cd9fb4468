/**
 * Draws nothing in a browser, so no bar joins the keyboard.
 */
export const DoneToolbar = () => null;
