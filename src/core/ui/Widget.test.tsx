/*
 * Checks when a key-value tile reacts to presses as it goes through loading, failure and success,
 * and the minimum heights of group headers.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { type GroupHeaderSize, getGroupHeaderMinHeight } from './GroupHeader';
import { Widget } from './Widget';

test('a tile is pressed only when it shows its value, and a failed one offers another try', () => {
  const onPress = jest.fn();
  const onRetry = jest.fn();
  // The state is spread last, so each call changes only what it names; an empty object gives the
  // tile at rest.
  const draw = (state: object) => <Widget.KeyValueTile title="Cash" description="£5" testID="tile" {...{ onPress, onRetry }} {...state} />;
  const { rerender } = render(draw({ loadingValue: true }));
  fireEvent.click(screen.getByTestId('tile'));
  expect(screen.queryByText('£5')).toBeNull();

  rerender(draw({ failed: true }));
  fireEvent.click(screen.getByTestId('tile'));
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  // The counts cover both clicks on the tile, while loading and when failed, so neither may have
  // reached onPress.
  expect([onPress, onRetry].map(({ mock }) => mock.calls.length)).toEqual([0, 1]);

  rerender(draw({}));
  fireEvent.click(screen.getByText('£5'));
  expect(onPress).toHaveBeenCalledTimes(1);
});

test.each<[GroupHeaderSize, number, number]>([
  ['small', 50, 24],
  ['normal', 50, 24],
  ['large', 50, 24],
  ['xl', 60, 32],
])('a %s group header is %s high, and %s when compact', (size, regular, compact) => {
  expect([getGroupHeaderMinHeight(size), getGroupHeaderMinHeight(size, true)]).toEqual([regular, compact]);
});
