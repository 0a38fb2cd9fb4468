/*
 * Renders two bars, the second with and without focus, and checks what the last call to the mocked
 * `setSystemBars` received after each change.
 */
import { render } from '@testing-library/react';
import { StatusNavBar } from './StatusNavBar';

/**
 * Jest lifts `jest.mock` above this line and accepts an outer variable there only if its name
 * starts with `mock`.
 */
const mockBars = jest.fn();
jest.mock('@/platform/systemBars', () => ({ setSystemBars: (bars: object) => mockBars(bars) }));

test('what got the focus last styles the bars, also when the theme beneath changes', () => {
  const draw = (theme: 'light' | 'dark', isFocused: boolean) => (
    <>
      <StatusNavBar
        isFocused
        debugID="root"
        statusBarStyle={theme === 'light' ? 'dark-content' : 'light-content'}
        androidNavBarUnderlayColor={theme}
      />
      <StatusNavBar isFocused={isFocused} debugID="brand" statusBarStyle="light-content" />
    </>
  );
  const view = render(draw('light', false));
  const seen = [[true, 'light'] as const, [true, 'dark'] as const, [false, 'light'] as const].map(([isFocused, theme]) => {
    view.rerender(draw(theme, isFocused));
    return mockBars.mock.lastCall[0];
  });
  // The second bar sets no underlay, so that value comes from the first even while the second has
  // the focus.
  expect(seen).toMatchObject([
    { statusBarStyle: 'light-content', androidNavBarUnderlayColor: 'light' },
    { statusBarStyle: 'light-content', androidNavBarUnderlayColor: 'dark' },
    { statusBarStyle: 'dark-content', androidNavBarUnderlayColor: 'light' },
  ]);
});
