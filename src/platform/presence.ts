/** Reports each key, touch and movement of a pointer. Absent on phones, whose screen goes off by itself. */
export const listenToInput: ((listener: () => void) => void) | undefined = undefined;

/** For what shows somebody's presence in a frame, whose input the page around it doesn't see. */
export const noteInput = (): void => {};

/** They have typed something, or read in a page of another site, which keeps to itself what is done there. */
export const isInTheMiddle = (): boolean => false;

/** Of all tabs of this browser. */
export const getLastInputAt = (): number => 0;
export const keepLastInputAt = (_time: number): void => {};
