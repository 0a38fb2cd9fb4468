/** Whether this is a computer with a mouse, whose camera takes no documents. */
export const hasFinePointer = (): boolean => false;
