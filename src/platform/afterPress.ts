/** A press leaves the focus of a phone's field where it is. */
export const runAfterPress = (callback: () => void): void => callback();
