import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { createCentralStore } from '@/core/centralStore/createCentralStore';
import { LayerHost } from '@/core/layout/LayerHost';
import { addRootLayer } from '@/core/layout/layers';
import { hintsSlice } from '../hints';
import { Hint } from './Hint';

const settle = () => act(() => jest.advanceTimersByTimeAsync(1000));
const isHidden = (text: RegExp) => screen.getByText(text).closest('[aria-hidden=true]') !== null;

test('a hint is hidden alone, or with all of its kind', async () => {
  jest.useFakeTimers();
  const store = createCentralStore({ slices: [hintsSlice] });
  addRootLayer(() => (
    <>
      <Hint category="trade" id="equity-market-order" />
      <Hint category="trade" id="equity-stop-order-buy" />
      <Hint category="pie" id="rebalance" />
    </>
  ));
  render(
    <Provider store={store}>
      <LayerHost />
    </Provider>,
  );
  const choose = async (hint: RegExp, option: string) => {
    fireEvent.click(screen.getByText(hint));
    await settle();
    const options = screen.getAllByTestId(/^action-sheet-option/).map(({ textContent }) => textContent);
    fireEvent.click(screen.getByText(option));
    await settle();
    return options;
  };
  expect(await choose(/Rebalancing/, 'Hide this hint')).toEqual(['Hide this hint', 'Cancel']);
  expect(isHidden(/Rebalancing/)).toBe(true);
  expect(await choose(/best price there is at/, 'Cancel')).toEqual(['Hide this hint', 'Hide all hints', 'Cancel']);
  expect(isHidden(/best price there is at/)).toBe(false);
  await choose(/best price there is at/, 'Hide all hints');
  expect([isHidden(/best price there is at/), isHidden(/rises to your stop price/)]).toEqual([true, true]);
  jest.useRealTimers();
});
