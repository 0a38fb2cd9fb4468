/**
 * What a phone's browser may do itself with a finger on a gesture: with "pan-y", scroll the page up and down. To be given to the gesture,
 * whose types leave it out: what its detector is told is lost with the gesture's next change, and then nothing scrolls.
 */
export const touchAction: string = 'touchAction';
