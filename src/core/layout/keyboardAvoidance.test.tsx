/*
 * Checks the padding a form gets above the keyboard, the shift of rectangles into their area, and
 * the lift of centred content. The test DOM does no layout, so positions come from a mocked
 * getBoundingClientRect and a fake ResizeObserver. The expected numbers build on a window 800 high
 * with a bottom inset of 34.
 */
import { act, render, renderHook, screen } from '@testing-library/react';
import { keyboardHeight } from '@/platform/keyboardHeight';
import {
  CoreKeyboardAvoidingView,
  CoreKeyboardAvoidingViewProvider,
  calculatePaddingBottomWhenCentered,
  useContainerScreenRectCorrector,
  useKeyboardScreenRectCorrector,
} from './keyboardAvoidance';
import { FocusExtensionProvider } from './screenFocus';
import { useWindowMetricsStore } from './windowMetrics';

/** Tells every view of its size, as a browser does after the first layout. */
class SizeObserver {
  constructor(private readonly callback: (entries: object[]) => void) {}
  observe(target: Element) {
    // Deferred, since a real observer reports after observe has returned; here the report comes
    // while the timers are advanced.
    setTimeout(() => this.callback([{ target }]));
  }
  unobserve() {}
  disconnect() {}
}

beforeEach(() => {
  jest.useFakeTimers();
  keyboardHeight.value = 0;
  useWindowMetricsStore.setState({ dimensions: { width: 390, height: 800 }, safeAreaInsets: { top: 0, right: 0, bottom: 34, left: 0 } });
});
/**
 * The async form lets promises resolve between timers, as the chain of frames and waits after a
 * return to focus needs.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(500));

test('a form ends above the keyboard, unless it is switched off or its screen is out of sight', async () => {
  window.ResizeObserver = SizeObserver as unknown as typeof ResizeObserver;
  const viewport = Object.assign(new EventTarget(), { height: window.innerHeight, scale: 1 });
  Object.defineProperty(window, 'visualViewport', { configurable: true, value: viewport });
  const rectangle = jest.spyOn(HTMLElement.prototype, 'getBoundingClientRect');
  // On a slow phone its screen is still on its way when it is first measured.
  rectangle.mockReturnValue({ left: 0, top: 350, width: 390, height: 600 } as DOMRect);
  const draw = (isFocused: boolean) => (
    <FocusExtensionProvider isFocused={isFocused}>
      <CoreKeyboardAvoidingView testID="form" />
      <CoreKeyboardAvoidingView testID="off" disabled />
    </FocusExtensionProvider>
  );
  const view = render(draw(true));
  const paddings = () => ['form', 'off'].map((id) => screen.getByTestId(id).style.paddingBottom);
  // The form ends at 350 + 600 = 950, below the window's 800, so the space beneath it counts as 0,
  // not -150.
  await settle();
  expect(paddings()).toEqual(['0px', '0px']);
  // Now it ends at 700, which leaves 100 beneath. Of the keyboard's 300 that takes off 100, and
  // the footer's spare offset another 24: 176. With the first measurement it would be 276.
  rectangle.mockReturnValue({ left: 0, top: 100, width: 390, height: 600 } as DOMRect);
  keyboardHeight.value = 300;
  viewport.height -= 300;
  viewport.dispatchEvent(new Event('resize'));
  await settle();
  // It needs no distance from the system's bar there.
  expect(paddings()).toEqual(['176px', '0px']);
  // Losing the focus freezes the padding at once; it drops to 0 only when interactions are over.
  view.rerender(draw(false));
  expect(paddings()).toEqual(['176px', '0px']);
  await settle();
  expect(paddings()).toEqual(['0px', '0px']);
  // The keyboard's height hasn't changed meanwhile, so the end of the suspension alone must bring
  // the padding back.
  view.rerender(draw(true));
  await settle();
  expect(paddings()).toEqual(['176px', '0px']);
  Reflect.deleteProperty(window, 'visualViewport');
});

test('rectangles are corrected to the area that they are in', async () => {
  window.ResizeObserver = SizeObserver as unknown as typeof ResizeObserver;
  jest.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockReturnValue({ left: 0, top: 80, width: 390, height: 600 } as DOMRect);
  const useCorrected = () => [
    useContainerScreenRectCorrector()({ screenY: 500, height: 40 }),
    useKeyboardScreenRectCorrector()({ screenY: 500, height: 300 }),
  ];
  // The area starts at 80, so 500 becomes 420. The keyboard's height gains the bottom inset: 300 +
  // 34 = 334.
  const { result } = renderHook(useCorrected, { wrapper: CoreKeyboardAvoidingViewProvider });
  await settle();
  expect(result.current).toEqual([
    { screenY: 420, height: 40 },
    { screenY: 500, height: 334 },
  ]);
});

// The extra lift is half the free room, at most the covered height: (800 - 700) / 2 = 50 gives
// 150, while 200 is cut to 100.
test.each([
  [100, 400, 800, 200],
  [100, 700, 800, 150],
  [100, 800, 800, 100],
])('%d covered, content of %d in %d: lifted by a padding of %d', (padding, content, container, lifted) => {
  expect(calculatePaddingBottomWhenCentered(padding, content, container)).toBe(lifted);
});
