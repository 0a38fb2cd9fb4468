/*
 * Checks that a press on the tab that is already open scrolls only the scroller in focus, while
 * the function that the hook returns scrolls its own view whether focused or not.
 */
import { renderHook } from '@testing-library/react';
import { FocusExtensionProvider } from './screenFocus';
import { registerTab } from './tabs';
import { useScrollToTop } from './useScrollToTop';

test('the open tab, pressed again, scrolls what is on display to the top', () => {
  const moves: string[] = [];
  const renderScroller = (name: string, isFocused: boolean) =>
    renderHook(() => useScrollToTop({ current: { scrollTo: ({ y }) => void moves.push(`${name} to ${y}`) } }), {
      wrapper: ({ children }) => <FocusExtensionProvider isFocused={isFocused}>{children}</FocusExtensionProvider>,
    });
  const tab = registerTab({ id: 'home', layoutId: 'home:default' });
  renderScroller('on display', true);
  const { result } = renderScroller('covered', false);
  // The first call makes the tab the open one, so nothing moves yet. Only the second counts as
  // pressing it again.
  tab.open();
  expect(moves).toEqual([]);
  tab.open();
  result.current();
  expect(moves).toEqual(['on display to 0', 'covered to 0']);
});
