import { listenToKeyboard } from './keyboard';

test("a phone's browser shrinks the view for the keyboard", () => {
  const viewport = Object.assign(new EventTarget(), { height: window.innerHeight, scale: 1 });
  Object.defineProperty(window, 'visualViewport', { configurable: true, value: viewport });
  const seen: string[] = [];
  const removers = (['keyboardDidShow', 'keyboardDidHide'] as const).map((event) => listenToKeyboard(event, () => seen.push(event)));
  const resize = (height: number, scale = 1) => {
    Object.assign(viewport, { height, scale });
    viewport.dispatchEvent(new Event('resize'));
  };
  resize(window.innerHeight - 60);
  resize(window.innerHeight / 2, 2);
  expect(seen).toEqual([]);
  resize(window.innerHeight - 300);
  resize(window.innerHeight - 340);
  resize(window.innerHeight);
  removers.forEach((remove) => remove());
  resize(window.innerHeight - 300);
  expect(seen).toEqual(['keyboardDidShow', 'keyboardDidHide']);
});
