import type * as phone from './afterPress';

let isDown = false;
const follow = ({ type, button }: MouseEvent) => {
  if (button === 0) isDown = type === 'mousedown';
};
// The local service reads this file too.
globalThis.document?.addEventListener('mousedown', follow, true);
globalThis.document?.addEventListener('mouseup', follow, true);

/** The focus leaves a field as soon as the mouse goes down on a button; its click only follows when it comes up. */
export const runAfterPress: typeof phone.runAfterPress = (callback) => {
  if (isDown) document.addEventListener('mouseup', () => setTimeout(callback), { capture: true, once: true });
  else callback();
};
