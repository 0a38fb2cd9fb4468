/** Phones have no mouse to rest on an icon. */
export const nameIconsUnderMouse: () => void = () => {};
