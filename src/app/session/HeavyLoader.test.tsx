import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { createCentralStore } from '@/core/centralStore/createCentralStore';
import { LayerHost } from '@/core/layout/LayerHost';
import { closeLayers } from '@/core/layout/layers';
import { heavyLoaderSlice, selectHeavyLoader, withHeavyLoaderRetry } from '@/store/session/heavyLoader';
import { HeavyLoader } from './HeavyLoader';

const { show, hide } = heavyLoaderSlice.actions;

test('the loader stays until its work is done, and lets the customer try again', async () => {
  render(
    <Provider store={createCentralStore({ slices: [heavyLoaderSlice] })}>
      <HeavyLoader />
      <LayerHost />
    </Provider>,
  );
  act(() => dispatch(show({ config: { mode: 'account', tradingType: 'ISA' } })));
  expect((await screen.findByRole('alert')).textContent).toBe('Opening your Stocks ISA');

  // A link that opened meanwhile cleared the layers.
  act(() => closeLayers());
  await waitFor(() => expect(screen.getAllByTestId('heavy-loader')).toHaveLength(1));
  act(() => dispatch(hide()));
  await waitFor(() => expect([screen.queryByTestId('heavy-loader'), getReduxState(selectHeavyLoader)]).toEqual([null, {}]));

  const connect = () => {
    let result = Promise.resolve('');
    act(() => void (result = withHeavyLoaderRetry('test', async () => 'in', { startInErrorState: true })));
    return result;
  };
  const result = connect();
  fireEvent.click(await screen.findByText('Try again'));
  expect(await result).toBe('in');

  // It is still on display.
  const abandoned = connect();
  fireEvent.click(await screen.findByText('Log in as someone else'));
  await expect(abandoned).rejects.toThrow('heavy loader closed');
});
