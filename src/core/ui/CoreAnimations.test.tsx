/*
 * Runs the fading and collapsing components on a fake clock, so that the moment at which each one
 * ends can be checked to the millisecond. Callbacks and mocked scroll helpers write into an
 * `events` list or count their calls, and the tests compare the order of what was told. Each state
 * is drawn by a helper that is given the condition anew, and the clock is then moved by hand.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { useEffect, useRef } from 'react';
import { CoreAnimations } from './CoreAnimations';
import { CoreView } from './CoreView';
import { scrollIntoSight, scrollToElementInScrollView } from './scrollToElementInScrollView';

jest.mock('./scrollToElementInScrollView', () => ({ scrollIntoSight: jest.fn(), scrollToElementInScrollView: jest.fn() }));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());
/**
 * Timers that fire set state in the components, so the clock moves inside `act`: what follows sees
 * the finished drawing.
 */
const wait = (time: number) => act(() => jest.advanceTimersByTime(time));

test('fades between two components; the first stays mounted and keeps what it holds', () => {
  const events: string[] = [];
  function Map() {
    useEffect(() => {
      events.push('mounted');
      return () => void events.push('unmounted');
    }, []);
    // React doesn't hold the value of this field. It lives in the element alone and would be gone
    // if `Map` were mounted again.
    return <input aria-label="Address" />;
  }
  const Waiting = ({ text }: { text: string }) => <p>{text}</p>;
  const draw = (condition: boolean) => (
    <CoreAnimations.FadeInOut
      condition={condition}
      FalseComponent={Waiting}
      f_text="One moment"
      fadeInDuration={300}
      fadeOutDuration={100}
      onFadeDidComplete={(isShown) => void events.push(`faded ${isShown ? 'in' : 'out'}`)}
    >
      <Map />
    </CoreAnimations.FadeInOut>
  );
  const { rerender } = render(draw(false));
  wait(1000);
  expect(screen.getByText('One moment')).toBeTruthy();
  expect(screen.queryByRole('textbox')).toBeNull();

  rerender(draw(true));
  fireEvent.change(screen.getByRole('textbox'), { target: { value: '1 Made-up Street' } });
  // One millisecond short of `fadeInDuration`, both components are there; at 300 the waiting one
  // goes.
  wait(299);
  expect(screen.getByText('One moment')).toBeTruthy();
  wait(1);
  expect(screen.queryByText('One moment')).toBeNull();

  rerender(draw(false));
  wait(100);
  rerender(draw(true));
  expect(screen.getByRole<HTMLInputElement>('textbox').value).toBe('1 Made-up Street');
  // The first drawing tells nothing, as no fade took place, and the last fade in has had no time
  // to end. There is one 'mounted' and no 'unmounted', though the condition went from true to
  // false and back.
  expect(events).toEqual(['mounted', 'faded in', 'faded out']);
});

test.each([true, false])('takes no presses where the page around it takes none: %s', (condition) => {
  const Choice = () => <button>Married</button>;
  render(
    <CoreView pointerEvents="none">
      <CoreAnimations.FadeInOut condition={condition} {...{ [condition ? 'TrueComponent' : 'FalseComponent']: Choice }} />
    </CoreView>,
  );
  // The button has no style of its own, so 'none' has to come down to it through every wrapper
  // that the fade puts around it.
  expect(getComputedStyle(screen.getByRole('button')).pointerEvents).toBe('none');
});

test.each([
  ['', 250],
  [' at once without motion', 0],
])('a collapsible comes into view after it has opened or closed%s', (_, duration) => {
  // The flag is what makes the second case run without motion, hence its duration of 0.
  Object.defineProperty(navigator, 'webdriver', { value: duration === 0, configurable: true });
  const events: string[] = [];
  jest.mocked(scrollToElementInScrollView).mockImplementation(async () => void events.push('scrolled'));
  function Screen({ collapsed }: { collapsed: boolean }) {
    return (
      <CoreAnimations.Collapsible
        collapsed={collapsed}
        parentScrollViewRef={useRef(null)}
        onAnimationDidFinish={() => events.push('finished')}
      >
        <button>Fees</button>
      </CoreAnimations.Collapsible>
    );
  }
  const { rerender } = render(<Screen collapsed />);
  wait(1000);
  expect(events).toEqual([]);
  expect(screen.queryByRole('button')).toBeNull();

  rerender(<Screen collapsed={false} />);
  // Also without motion nothing is told during the drawing itself, only once the timers have run;
  // `wait(0)` runs those that are already due.
  expect(events).toEqual([]);
  wait(duration);
  expect(events).toEqual(['finished', 'scrolled']);
  expect(screen.getByRole('button')).toBeTruthy();

  rerender(<Screen collapsed />);
  wait(duration);
  // Two events for the opening and two for the closing: with a parent scroll view, closing scrolls
  // too.
  expect(events).toHaveLength(4);
  expect(screen.queryByRole('button')).toBeNull();
});

test('what opens in a row of any list comes into sight there, and nothing moves when it closes', () => {
  const draw = (collapsed: boolean) => <CoreAnimations.Collapsible collapsed={collapsed} comesIntoSight />;
  const { rerender } = render(draw(true));
  rerender(draw(false));
  wait(250);
  rerender(draw(true));
  wait(250);
  expect(scrollIntoSight).toHaveBeenCalledTimes(1);
});
