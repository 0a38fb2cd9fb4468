import type * as phone from './lostClicks';

const findControl = (target: EventTarget | null): Element | null =>
  target instanceof Element ? target.closest('a[href], button, [tabindex]') : null;

/**
 * A browser gives no click if what the mouse went down on has gone by the time it comes up: a price that moves, a picture that takes the
 * place of initials. The row or button around it is still there, and was pressed.
 */
export const makeUpForLostClicks: typeof phone.makeUpForLostClicks = () => {
  let pressed: { target: Node; control: Element } | undefined;
  const begin = ({ button, target }: MouseEvent) => {
    const control = findControl(target);
    pressed = button === 0 && control ? { target: target as Node, control } : undefined;
  };
  const end = (event: MouseEvent) => {
    const press = pressed;
    const { button, target } = event;
    if (button !== 0 || !press || press.target.isConnected || findControl(target) !== press.control) return;
    // Later, as some browsers do find the one to click.
    setTimeout(() => pressed === press && target?.dispatchEvent(new MouseEvent('click', event)));
  };
  window.addEventListener('mousedown', begin, true);
  window.addEventListener('mouseup', end, true);
  window.addEventListener('click', () => (pressed = undefined), true);
};
