/*
 * Drives the device list and the page of one device against a service whose answers are set
 * beforehand. What useGetDevices has read outlives a render, so the tests reset it, choose the
 * next answer for the path and only then render or read. An answer has to be in place before the
 * click or call that asks for it.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { useGetDevices } from '@/features/authentication/trustedDevices';
import { pressButton, renderInApp, setUpSession } from '@/store/testing';
import { DeviceDetailsScreenContent } from './DeviceDetailsScreenContent';
import { DevicesScreenContent } from './DevicesScreenContent';

const session = setUpSession();
const path = '/rest/v3/customer-login-trail/devices';

/**
 * Puts the calls that scrolling or the app would make behind buttons, on the same data as the
 * screen beside it. They appear only once there is data, so finding one also tells that a first
 * page has come in.
 */
function More() {
  const { data, fetchNextPage, refresh } = useGetDevices({});
  return (
    data && (
      <>
        <button onClick={() => void fetchNextPage()}>More</button>
        <button onClick={() => void refresh()}>Refresh</button>
      </>
    )
  );
}

test('a list of devices that broke off says so', async () => {
  const { unmount } = renderInApp(<More />);
  await screen.findByText('More');
  // Kept from the first read and served again below with hasMore true, so that there is a next
  // page that can fail.
  const devices = useGetDevices.getEntities({});
  unmount();
  useGetDevices.reset();
  await session.service.control('answer', { path, status: 200, body: { devices, hasMore: true } });
  renderInApp(
    <>
      <DevicesScreenContent />
      <More />
    </>,
  );
  const more = await screen.findByText('More');
  await session.service.control('answer', { path, status: 500, body: {} });
  fireEvent.click(more);
  await waitFor(() => expect(screen.getByText('Try again')).toBeTruthy(), { timeout: 60_000 });
});

test('a whole list that couldn’t be refreshed can be read again', async () => {
  useGetDevices.reset();
  await session.service.control('answer', { path, status: 200, body: { devices: [], hasMore: false } });
  renderInApp(
    <>
      <DevicesScreenContent />
      <More />
    </>,
  );
  const refresh = await screen.findByText('Refresh');
  await session.service.control('answer', { path, status: 500, body: {} });
  fireEvent.click(refresh);
  await screen.findByText('Try again', {}, { timeout: 60_000 });
  await session.service.control('answer', { path, status: 200, body: { devices: [], hasMore: false } });
  await pressButton('Try again');
  await waitFor(() => expect(screen.queryByText('Try again')).toBeNull());
});

test('the page of a device that turns out to be logged out closes, and not that of one on a later page of the list', async () => {
  const lastLoginEvent = { date: 0, ip: '192.0.2.1', location: null };
  const device = { id: 'sold', model: null, type: 'ios', lastLoginEvent, trusted: true } as const;
  useGetDevices.reset();
  const goBack = jest.fn();
  // The first page is empty and promises more: the device can only be found on a later one.
  await session.service.control('answer', { path, status: 200, body: { devices: [], hasMore: true } });
  await useGetDevices.prefetchFirstPage({});
  await session.service.control('answer', { path, status: 200, body: { devices: [device], hasMore: false } });
  renderInApp(<DeviceDetailsScreenContent device={device} navigation={{ goBack } as never} useScreenContext={undefined as never} />);
  await screen.findByText('192.0.2.1');
  await act(() => useGetDevices.readAgain());
  // One entity means that the second read has come through. Only then does it count that the page
  // stayed open.
  await waitFor(() => expect(useGetDevices.getEntities({})).toHaveLength(1));
  expect(goBack).not.toHaveBeenCalled();
  useGetDevices.deleteEntity('sold');
  await waitFor(() => expect(goBack).toHaveBeenCalledTimes(1));
});
