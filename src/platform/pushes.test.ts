import type * as pushes from './pushes';

const push = { i: '1', name: 'deposit', navigation: '{"screen":"messages"}' };
const mockLibrary = {
  getLastNotificationResponse: jest.fn(),
  clearLastNotificationResponse() {},
  addNotificationResponseReceivedListener() {},
  addNotificationReceivedListener() {},
};
jest.mock('expo-notifications', () => mockLibrary);

test.each([
  ['an iPhone', { content: { data: null }, trigger: { type: 'push', payload: push } }],
  ['Android', { content: { data: push }, trigger: { type: 'push', remoteMessage: {} } }],
])('a tap that starts the app on %s brings what the service sent', async (_phone, request) => {
  // The browser's takes its place here.
  const { listenToPushes } = jest.requireActual<typeof pushes>('./pushes.ts');
  mockLibrary.getLastNotificationResponse.mockReturnValue({ notification: { request: { identifier: 'a', ...request } } });
  const onTapped = jest.fn();
  await listenToPushes({ onReceived() {}, onTapped });
  expect(onTapped).toHaveBeenCalledWith(push);
});
