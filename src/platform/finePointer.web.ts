/**
 * Asks the browser whether the main pointer is precise, unlike a finger.
 */
export const hasFinePointer = (): boolean => window.matchMedia('(pointer: fine)').matches;
