/*
 * Checks that a class component using the app context renders again when the context changes, and
 * that its keyed memo calls the factory only for changed dependencies. Probe joins the memoized
 * names into text, and the mock counts how often they are made.
 */
import { render, screen } from '@testing-library/react';
import { ThemesByName } from '../palettes';
import { AppContext, type AppContextValue } from './AppContext';
import { PureComponentWithAppContext } from './PureComponentWithAppContext';

const create = jest.fn((name: string) => ({ name }));

class Probe extends PureComponentWithAppContext<{ ids: string[] }> {
  override render() {
    const { theme } = this.context;
    return this.props.ids.map((id) => this.useKeyedMemo('made', () => create(`${theme.name} ${id}`), [theme, id]).name).join();
  }
}

test('draws anew for a new context, and makes anew only what depends on it', () => {
  const ids = ['a'];
  const draw = (name: 'light' | 'dark', next = ids) => (
    <AppContext.Provider value={{ theme: ThemesByName[name] } as AppContextValue}>
      <Probe ids={next} />
    </AppContext.Provider>
  );
  const { rerender } = render(draw('light'));
  // An equal list in a new array gets past the shallow comparison of props, yet the memo still
  // holds.
  rerender(draw('light', ['a']));
  expect(create).toHaveBeenCalledTimes(1);
  rerender(draw('dark'));
  expect(screen.getByText('dark a')).toBeTruthy();
  // One key, one value: the last list of dependencies counts.
  rerender(draw('dark', ['b', 'a']));
  // One call for "light a", one for "dark a", then "b" and "a" in turn, since "b" had replaced the
  // entry: 1 + 1 + 2 = 4.
  expect(create).toHaveBeenCalledTimes(4);
});
