import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { prefsSlice, selectPref } from '@/core/flags/prefsSlice';
import { settings as buildSettings } from '@/core/util/buildSettings';
import { rateAppSlice } from '@/core/util/rateAppSlice';
import { ServerTime } from '@/core/util/serverTime';
import { Time, delay } from '@/core/util/time';
import { renderInApp, setUpSession } from '@/store/testing';
import { rateAppWorkflows } from './registerRateApp';

setUpSession({ features: [{ workflows: rateAppWorkflows }] });

const getNextDays = () => {
  const date = getReduxState(selectPref('customer', 'nextEnjoyingTheAppDate'));
  return date && Math.round((date - ServerTime.now()) / Time.DAY);
};
const leaveInstrument = () => act(() => void dispatch(rateAppSlice.actions.showEnjoyingTheApp({ source: 'instrument-screen' })));
const makeDue = () => dispatch(prefsSlice.actions.set({ type: 'customer', key: 'nextEnjoyingTheAppDate', value: ServerTime.now() - 1 }));

test('customers are asked now and then, and less often each time that they close it', async () => {
  renderInApp(<></>);
  await waitFor(() =>
    expect(
      getReduxState(({ prefs }: { prefs: ReturnType<typeof prefsSlice.getInitialState> }) => prefs.downloadStateByPrefType.customer),
    ).toBe('succeeded'),
  );
  leaveInstrument();
  await waitFor(() => expect(getNextDays()).toBe(2));
  expect(screen.queryByText('😍')).toBeNull();

  for (const days of [3, 30]) {
    makeDue();
    leaveInstrument();
    await screen.findByText('😍');
    await act(() => delay(450));
    // A choice without its button is none.
    fireEvent.click(screen.getByText('😍'));
    fireEvent.click(await screen.findByTestId('screen-header-close-button'));
    await waitFor(() => expect(getNextDays()).toBe(days));
  }
  expect(getReduxState(selectPref('customer', 'enjoyAppDismissCount'))).toBe(2);

  makeDue();
  leaveInstrument();
  await screen.findByText('😍');
  await act(() => delay(450));
  fireEvent.click(screen.getByText('😍'));
  const open = jest.spyOn(window, 'open').mockReturnValue(window);
  fireEvent.click(await screen.findByText('Leave a review'));
  // No store has brought the page that could ask.
  await waitFor(() => expect(open.mock.calls[0]?.[0]).toBe(buildSettings.reviewPageUrl));
  await waitFor(() => expect(getNextDays()).toBe(365));
  expect(getReduxState(selectPref('customer', 'enjoyAppDismissCount'))).toBe(2);
});
