/**
 * Draws nothing in a browser and takes no notice of props.
 */
export const DateWheel = () => null;
