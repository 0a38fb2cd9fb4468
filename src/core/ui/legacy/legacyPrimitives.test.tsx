import { act, fireEvent, render, screen } from '@testing-library/react';
import { beginInteraction } from '@/core/layout/interactions';
import { CoreText } from '../CoreText';
import { withHooks } from '../withHooks';
import { LegacyPressable } from './LegacyPressable';
import { LegacyText } from './LegacyText';
import { LoaderOrChildren } from './LoaderOrChildren';
import { shiftBrightness } from './shiftBrightness';
import { TextConverters, UserGeneratedLink } from './TextConverters';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('markup is read only where a text asks for it', () => {
  const draw = (postProcessing: 'localization' | 'none') => <LegacyText postProcessing={postProcessing}>{'a <b>b</b>'}</LegacyText>;
  const { container, rerender } = render(draw('none'));
  expect(container.textContent).toContain('<b>');
  rerender(draw('localization'));
  expect(container.textContent).toBe('a b');
});

test('what people write has emphasis and search hits, and no tags', () => {
  const converters = [...TextConverters.generators.search(), ...TextConverters.generators.userGenerated()];
  const { container } = render(
    <CoreText.Master plain converters={converters}>
      {'<b>*Gold* <mark>rises</mark></b>'}
    </CoreText.Master>,
  );
  expect(container.textContent).toBe('<b>Gold rises</b>');
  expect([...container.querySelectorAll('span')].map((run) => run.textContent)).toEqual(['Gold', 'rises']);
});

test.each([
  [{}, `...${'a'.repeat(30)}`],
  [{ showFullText: true }, 'a'.repeat(40)],
  [{ disableShortening: true }, `https://${'a'.repeat(40)}`],
])('a link with %j shows %s', (settings, shown) => {
  const url = `https://${'a'.repeat(40)}`;
  render(<UserGeneratedLink url={url} text={url} {...settings} />);
  expect(screen.getByRole('link').textContent).toBe(shown);
});

test('a release is told once no transition is under way', () => {
  const onPressOut = jest.fn();
  render(<LegacyPressable testID="row" onPress={() => {}} onPressOut={onPressOut} />);
  const endTransition = beginInteraction();
  fireEvent.keyDown(screen.getByTestId('row'), { key: 'Enter' });
  fireEvent.keyUp(screen.getByTestId('row'), { key: 'Enter' });
  act(() => jest.advanceTimersByTime(500));
  expect(onPressOut).not.toHaveBeenCalled();
  endTransition();
  act(() => jest.advanceTimersByTime(10));
  expect(onPressOut).toHaveBeenCalledTimes(1);
});

test('children that are not loaded are not drawn', () => {
  const draw = (isLoading: boolean, props = {}) => (
    <LoaderOrChildren isLoading={isLoading} {...props}>
      <CoreText.Master>ready</CoreText.Master>
    </LoaderOrChildren>
  );
  const { rerender, unmount } = render(draw(true));
  expect([screen.queryByText('ready'), screen.queryByTestId('loader')]).toEqual([null, null]);
  act(() => jest.advanceTimersByTime(200));
  expect(screen.getByTestId('loader')).toBeTruthy();
  rerender(draw(false));
  expect(screen.getByText('ready')).toBeTruthy();
  unmount();
  render(draw(true, { ignoreDelayIfLoadingOnMount: true }));
  expect(screen.getByTestId('loader')).toBeTruthy();
});

test('brightness moves away from the nearer end', () => {
  expect([shiftBrightness('#FFFFFF', 'low'), shiftBrightness('#000000', 'low')]).toEqual(['rgb(242, 242, 242)', 'rgb(13, 13, 13)']);
});

test('a component gets the values of hooks with its own properties', () => {
  const Named = withHooks({ name: () => 'Ada' }, ({ name, greeting }: { name: string; greeting: string }) => `${greeting} ${name}`);
  const { container } = render(<Named greeting="Hello" />);
  expect(container.textContent).toBe('Hello Ada');
});
