/** Phones press with fingers. Where there is a keyboard: tells of each key that goes down, and whether it presses what has the focus. */
export function followPressKeys(_onKey: (isPress: boolean) => void): void {}
