/*
 * Tests how messages travel from the service to what the customer sees: the store, banners, lists,
 * the bell, settings and the screens that a push opens. Messages come in as mock socket events or
 * as answers set on the test service, and the tests wait for the store or the page to follow. All
 * tests share one session, and two arrays that collect presented banners and logged events. An
 * answer set for a path outlasts the step that needed it, so a test that sets one lifts it again.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { amplitudeArch } from '@/core/analytics/amplitude';
import { getNotifications } from '@/core/api/notificationCalls';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { getOpenScreens } from '@/core/layout/places';
import type { ScreenProps } from '@/core/layout/screenProps';
import { openServiceTarget } from '@/core/layout/serviceTargets';
import { getCurrentTabId } from '@/core/layout/tabs';
import type { PushNotification } from '@/core/schemas/notifications';
import { emitMockWebSocketEvent } from '@/core/socket/connection';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { delay } from '@/core/util/time';
import { abandonPresses, asPress, onPressAbandoned } from '@/core/util/unansweredPresses';
import { instruments } from '@/features/instruments/registerInstruments';
import { NotificationBellButton } from '@/features/social/NotificationBellButton';
import { social } from '@/features/social/registerSocial';
import { SocialNotificationSchema } from '@/features/social/socialNotifications';
import { useAcceptSocialTerms } from '@/features/social/socialTerms';
import { refreshSocialUnseenCount } from '@/features/social/socialUnseenCount';
import * as permissions from '@/platform/permissions';
import { appSlice } from '@/store/customer/appSlice';
import { bannersArch } from '@/store/customer/bannersArch';
import { getAccountId, getAccountTradingType } from '@/store/customer/customer';
import { setCustomerCallbacks } from '@/store/customer/customerCallbacks';
import { getUnseenNotificationsCount, getUnseenNotificationsIds, notificationsSlice } from '@/store/customer/notificationsSlice';
import { getPermissionStatus, permissionsSlice } from '@/store/customer/permissionsSlice';
import { switchAccount } from '@/store/session/switchAccount';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { GeneralNotificationsList } from './centre/GeneralNotificationsList';
import { SocialNotificationsList } from './centre/SocialNotificationsList';
import { executePushNotificationNavigation } from './executePushNotificationNavigation';
import { openSocialNotification } from './navigation/openSocialNotification';
import { notifications } from './registerNotifications';
import { PushNotificationPermissionsScreenContent } from './settings/PushNotificationPermissionsScreenContent';
import { SettingsNotificationCategoryChannelsScreenContent } from './settings/SettingsNotificationCategoryChannelsScreenContent';

const session = setUpSession({ features: [instruments, social, notifications] });
const { actions, selectors } = notificationsSlice;

/**
 * Ids of the banners in the order in which they were asked for; several tests compare this order
 * exactly.
 */
const presented: string[] = [];
const logged: [name: string, params: object][] = [];
// Listeners are added once for the whole run. Adding them before each test would record every
// banner and event several times.
beforeAll(() => {
  bannersArch.on('showNotificationBanner', ({ id }) => presented.push(id));
  amplitudeArch.on('logEvent', ({ name, params }) => logged.push([name, params]));
  dispatch(appSlice.actions.initialized());
});
// Emptied in place, because the listeners above keep pushing to these same arrays.
beforeEach(() => {
  presented.length = 0;
  logged.length = 0;
});

/**
 * The text equals the id unless `more` replaces it, so a test can look for a message on the page
 * by its id.
 */
const message = (id: string, more: object = {}) => ({ id, timestamp: new Date().toISOString(), text: id, ...more });
const send = (id: string, type = 'ADDED') => emitMockWebSocketEvent('platform-message', { type, message: message(id) });
/**
 * With a status, the path answers with that status and an empty body; the tests call it again
 * without one to return to the usual answers.
 */
const refuse = (path: string, status?: number) => session.service.control('answer', { path, status, body: {} });
const pause = () => new Promise((resolve) => setTimeout(resolve, 450));

// The session starts with one unseen message. Showing the list marks it, and the second half makes
// the service refuse the same step for a message that arrives while the list is open.
test('who looks at the messages has seen them, and what couldn’t be marked is new again', async () => {
  renderInApp(<NotificationBellButton />);
  const bell = screen.getByTestId('notification-bell-button');
  await waitFor(() => expect(bell.getAttribute('aria-label')).toBe('Notifications, new ones'));
  expect(getReduxState(getUnseenNotificationsCount)).toBe(1);

  const { unmount } = renderInApp(<GeneralNotificationsList />);
  await waitFor(() => expect(getReduxState(getUnseenNotificationsCount)).toBe(0));
  // A count of 0 in the store doesn't prove that the service knows, so the service's own list is
  // read back until each message in it is received.
  await waitFor(async () => {
    const served = await getNotifications.execute({});
    expect(served.ok && served.data.every(({ isReceived }) => isReceived)).toBe(true);
  });

  await refuse('/rest/notifications/', 500);
  send('late');
  // It comes back, and nobody asks again and again.
  await waitFor(() => expect(logged.map(([name]) => name)).toContain('notification-acknowledge'));
  // The refused message must be unseen again, and it alone: the one marked earlier stays seen.
  await waitFor(() => expect(getReduxState(getUnseenNotificationsIds)).toEqual(['late']));
  await delay(300);
  // The two attempts are the one for the first message and the one for `late`. A list that reacted
  // to the returned message by marking it again would push the count past 2 within the 300 ms.
  expect(logged.filter(([name]) => name === 'notification-acknowledge')).toHaveLength(2);
  unmount();
  await refuse('/rest/notifications/');
  // Marked once more with the service willing again, which also leaves nothing unseen behind.
  dispatch(actions.markAllAsAcknowledged());
  await waitFor(() => expect(getReduxState(getUnseenNotificationsCount)).toBe(0));
});

// First the fetch fails while a message arrives by socket, then the fetch recovers. The second
// half sends messages without text, whose words must come from elsewhere.
test('messages that couldn’t be read come by themselves, and each has words', async () => {
  await refuse('/rest/notifications', 500);
  dispatch(actions.reset());
  // Sent after the reset, so it is in the store although the fetch brings nothing.
  send('just now');
  const { unmount } = renderInApp(<GeneralNotificationsList />);
  await waitFor(() => expect(getReduxState(selectors.selectHasFetchFailed)).toBe(true));
  // It isn't all that there is.
  expect(await screen.findByText('just now')).toBeTruthy();
  // The retry button stands beside the message: a failed fetch doesn't hide what came by socket,
  // nor does that message hide the failure.
  expect(screen.getByTestId('retry-button')).toBeTruthy();
  // With the list gone nobody can press retry, so the flag can fall only through a fetch that the
  // app repeats by itself.
  unmount();
  await refuse('/rest/notifications');
  await waitFor(() => expect(getReduxState(selectors.selectHasFetchFailed)).toBe(false));

  // Null replaces the text that `message` would fill in, which leaves the key, its context or the
  // subject to supply the words.
  const text = null;
  const keyContext = { amount: { amount: 100, currency: 'GBP' } };
  for (const unknown of [
    message('wordless', { text, key: 'tomorrow' }),
    message('new', { text, key: 'tomorrow', subject: 'Of tomorrow' }),
    message('refused', { text, key: 'truelayer-payment.failed.insufficient_funds', keyContext }),
  ])
    emitMockWebSocketEvent('platform-message', { type: 'ADDED', message: unknown });
  renderInApp(<GeneralNotificationsList />);
  await screen.findByText('Of tomorrow');
  // The amount of 100 in GBP from the key's context appears formatted within the translated
  // sentence.
  expect(screen.getByText(/^Your deposit of £100.00 hasn’t arrived/)).toBeTruthy();
  // Covers `wordless` too, which has an unknown key and no subject. The query throws when it finds
  // no rows, so an empty list can't pass.
  expect(screen.getAllByTestId('notification-text').every(({ textContent }) => textContent)).toBe(true);
});

// `gone` is sent as `DELETED`, a type that the socket's schema doesn't accept, so it never becomes
// a banner.
test('new messages are presented, each one of several at once, unless somebody asks for quiet', async () => {
  send('one');
  send('two');
  send('gone', 'DELETED');
  await waitFor(() => expect(presented).toEqual(['one', 'two']));

  // `call` is added twice on purpose. Reasons are kept as a set and not counted: one removal of
  // `call` must be enough, or the messages would still wait after `form` is removed.
  for (const reason of ['call', 'call', 'form']) dispatch(actions.addSuspendReason(reason));
  for (const id of ['three', 'four', 'five']) send(id);
  await waitFor(() => expect(getReduxState(selectors.selectDelayedNotificationIds)).toEqual(['three', 'four', 'five']));
  // Acknowledged while it waits, so `four` is left out when the rest are presented: of `three`,
  // `four` and `five`, only the first and last follow.
  dispatch(actions.markAsAcknowledged('four'));
  dispatch(actions.removeSuspendReason('call'));
  await delay(100);
  // `form` still holds the messages back. The short wait before this gives a banner shown too
  // early the time to appear.
  expect(presented).toEqual(['one', 'two']);
  dispatch(actions.removeSuspendReason('form'));
  await waitFor(() => expect(presented).toEqual(['one', 'two', 'three', 'five']));
});

// A synchronised batch is treated more strictly than a single message: an unimportant one is
// stored as unseen but gets no banner. Of the six entries here, only `important` ends up
// presented.
test('after an absence only what matters is presented, and not what the customer has tapped or seen elsewhere', async () => {
  // The id in `i` ties the push to the message of the same id in the batch below, so that message
  // counts as seen.
  dispatch(appSlice.actions.setLaunchPushNotification({ i: 'tapped', name: 'push', navigation: null }));
  send('seen elsewhere');
  await waitFor(() => expect(presented).toEqual(['seen elsewhere']));
  // The entry `broken` has nothing but an id. It must not cost the others their place in the
  // store.
  emitMockWebSocketEvent('platform-message-sync', [
    message('tapped', { important: true }),
    message('seen elsewhere', { isReceived: true }),
    { id: 'broken' },
    message('by the way'),
    message('tapped soon', { important: true }),
    message('important', { important: true }),
  ]);
  await waitFor(() => expect(getReduxState(getUnseenNotificationsIds)).toEqual(expect.arrayContaining(['important', 'by the way'])));
  await waitFor(() => expect(getReduxState(getUnseenNotificationsIds)).not.toEqual(expect.arrayContaining(['tapped'])));
  // It was presented as new a moment ago, but the batch says that it has been received, and that
  // wins over the stored state.
  expect(getReduxState(getUnseenNotificationsIds)).not.toContain('seen elsewhere');
  // Dispatched only after the batch is stored, and still in time to keep `tapped soon` from being
  // presented. Important messages of a batch therefore can't be presented the moment they arrive.
  dispatch(appSlice.actions.setLaunchPushNotification({ i: 'tapped soon', name: 'push', navigation: null }));
  await waitFor(() => expect(presented).toEqual(['seen elsewhere', 'important']));
  // The next connection tells of it again, and the customer may be in another account by then.
  dispatch(actions.reset());
  // The reset has emptied the store, so only a memory outside it can tell that `important` was
  // presented already. The wait is long enough for the delayed presentation to have come.
  emitMockWebSocketEvent('platform-message-sync', [message('important', { important: true })]);
  await delay(1100);
  expect(presented).toHaveLength(2);
});

test('the community’s messages are seen once they are shown', async () => {
  renderInApp(<SocialNotificationsList />);
  const rows = await screen.findAllByTestId('social-notification');
  expect(rows[0]?.textContent).toMatch(/^tidewatcher replied to you in Dividend growers: I’d keep the fund .* single shares\. Seven/);
  expect(rows[2]?.textContent).toMatch(/^pennybypenny has posted: /);
  // Just one row is announced as new for this author; the name of an unseen row starts with `New`.
  expect(screen.getAllByRole('button', { name: /^New tidewatcher replied to you/ })).toHaveLength(1);
  // The author's name is a button of its own and must not lie within the button of its row. The
  // search starts at the parent because `closest` would otherwise find the element itself.
  expect(screen.getAllByRole('button', { name: 'tidewatcher' })[0]?.parentElement?.closest('[role="button"]')).toBeNull();
  // Clears the general messages, so the bell's label depends only on whether the community's
  // messages were seen.
  dispatch(actions.markAllAsAcknowledged());
  renderInApp(<NotificationBellButton />);
  await waitFor(() => expect(screen.getByTestId('notification-bell-button').getAttribute('aria-label')).toBe('Notifications'));
});

// The list is mounted once and never remounted, so the newcomer can appear only if the refreshed
// count makes the open list read again.
test('what has come from the community while the customer was away is read by the list that they left open', async () => {
  renderInApp(<SocialNotificationsList />);
  await screen.findAllByTestId('social-notification');
  const path = '/rest/social-notification-manager/v2/notifications';
  const data = { followerId: 'new', followerUsername: 'newcomer', followerAvatarUrl: null };
  const list = { data: [{ id: 'new', type: 'new-profile-follower', timestamp: Date.now(), data }], pagination: { hasNext: false } };
  // The list's answer is set before the count's: once the count of 1 is noticed, the list reads
  // again and must find the new entry there.
  await session.service.control('answer', { path: `${path}/get-paginated`, status: 200, body: list });
  await session.service.control('answer', { path: `${path}/get-unseen-count`, status: 200, body: { data: 1 } });
  await refreshSocialUnseenCount();
  expect(await screen.findByText(/^newcomer/)).toBeTruthy();
  await refuse(`${path}/get-paginated`);
  await refuse(`${path}/get-unseen-count`);
});

// Three kinds of channel: `email` can be switched, `in-app` is always on, and the one of
// `price-alerts` is paused by the service.
test('a way by which messages come is switched once the service agrees, unless it is fixed', async () => {
  renderInApp(<SettingsNotificationCategoryChannelsScreenContent categoryName="orders" />);
  const find = (type: string) => screen.findByTestId(`notification-settings-categories-orders-${type}-toggle`);
  const email = await find('email');
  const fixed = await find('in-app');
  expect([email.getAttribute('aria-checked'), fixed.textContent]).toEqual(['false', 'In the app (always on)']);
  // The fixed channel is pressed first. By the time that `email` has changed, an effect of this
  // press would show as well.
  fireEvent.click(fixed);
  fireEvent.click(email);
  await waitFor(() => expect(email.getAttribute('aria-checked')).toBe('true'));
  expect(fixed.getAttribute('aria-checked')).toBe('true');

  await refuse('/rest/notifications/categories/orders', 500);
  await pause();
  fireEvent.click(email);
  // A refused switch is told in a notice with an OK button, and the channel stays on as it was.
  await screen.findByText('OK');
  expect(email.getAttribute('aria-checked')).toBe('true');
  await refuse('/rest/notifications/categories/orders');

  renderInApp(<SettingsNotificationCategoryChannelsScreenContent categoryName="price-alerts" />);
  const paused = await screen.findByTestId('notification-settings-categories-price-alerts-email-toggle');
  expect(paused.textContent).toBe('E-mail (paused by us for now)');
});

// Five reports lead to a single event. First answers are stored silently, the second `granted` for
// pushes changes nothing, and only the step from `granted` to `denied` is logged.
test('what the customer allows is remembered, and told when it changes', async () => {
  const report = (type: 'pushNotifications' | 'contacts' | 'camera', status: 'granted' | 'denied') =>
    dispatch(permissionsSlice.actions.setPermission({ type, status, sourceUI: 'test' }));
  report('pushNotifications', 'granted');
  report('contacts', 'granted');
  report('camera', 'denied');
  report('pushNotifications', 'granted');
  report('pushNotifications', 'denied');
  await waitFor(() => expect(appLocalStorage.get('pushNotificationsPermissionStatus')).toBe('denied'));
  expect(appLocalStorage.get('contactsPermissionStatus')).toBe('granted');
  expect(logged.filter(([name]) => name.endsWith('permissions-changed'))).toEqual([
    ['push-notifications-permissions-changed', { notificationsPermissionStatus: 'denied', sourceUI: 'test' }],
  ]);
});

// The mounted screen holds messages back, and its removal lets them through. `goBack` is a mock
// here, so the screen stays until `unmount`.
test('whoever is asked for pushes reads no messages meanwhile; their answer counts, and leads back', async () => {
  jest.spyOn(permissions, 'askForNotifications').mockResolvedValue('granted');
  const goBack = jest.fn();
  // Only `goBack` is supplied, and the cast hides the rest: content that used another member of
  // `navigation` would fail here.
  const navigation = { goBack } as Partial<ScreenProps['navigation']> as ScreenProps['navigation'];
  const { unmount } = renderInApp(<PushNotificationPermissionsScreenContent {...({ navigation } as ScreenProps)} />);
  send('while-asked');
  await waitFor(() => expect(getReduxState(selectors.selectDelayedNotificationIds)).toEqual(['while-asked']));
  fireEvent.click(await screen.findByTestId('allow-notifications'));
  await waitFor(() => expect(goBack).toHaveBeenCalledTimes(1));
  expect(getReduxState((state) => getPermissionStatus(state, 'pushNotifications'))).toBe('granted');
  // Answering isn't enough to release the message: the screen is still mounted, so nothing has
  // been presented.
  expect(presented).toEqual([]);
  unmount();
  await waitFor(() => expect(presented).toEqual(['while-asked']));
});

// Each row gives a push, then the account, the top screen and the notice expected after it.
// Account 999 isn't among the customer's, so that push stays in 102 and opens the messages with a
// notice, not the instrument. The last row has no target but still moves to account 101.
test.each([
  [
    'in its account',
    { acc: 102, navigation: { screen: 'settingsNotificationCategories' } },
    102,
    'settingsNotificationCategories',
    undefined,
  ],
  [
    'of an account that is gone',
    { acc: 999, navigation: { screen: 'instrument', payload: { ticker: 'WRLD_EQ' } } },
    102,
    'notifications',
    /another account/,
  ],
  ['that this version doesn’t know', { navigation: { screen: 'tomorrow' } }, 102, 'notifications', /This version/],
  ['without a target', { acc: 101, navigation: null }, 101, 'notifications', undefined],
])('a push %s', async (_name, push, accountId, screenId, notice) => {
  renderInApp(<></>);
  const giveUpEarlierPress = jest.fn();
  // Stands for a press that still waits for its result. Following a push must abandon it, or the
  // earlier press could open its own screen on top later.
  asPress(() => onPressAbandoned(giveUpEarlierPress));
  await executePushNotificationNavigation({ i: 'push', name: 'test', ...push } as PushNotification);
  expect(giveUpEarlierPress).toHaveBeenCalledTimes(1);
  await waitFor(() => expect(getOpenScreens().at(-1)?.screenId).toBe(screenId));
  // The messages may be open already from an earlier step, and a push that falls back to them must
  // not stack a second copy.
  expect(getOpenScreens().filter((route) => route.screenId === 'notifications').length).toBeLessThan(2);
  expect(getAccountId()).toBe(accountId);
  if (notice) await screen.findByText(notice);
});

// The push asks for a CFD account. The intro takes the place of the push's target, so the number
// of open screens has to stay the same.
test('a push for a kind of account that the customer lacks introduces it, and opens no messages over that', async () => {
  const openTradingTypeIntro = jest.fn();
  setCustomerCallbacks({ openTradingTypeIntro });
  await session.logIn('kira@example.com');
  renderInApp(<></>);
  const before = getOpenScreens().length;
  await executePushNotificationNavigation({ i: 'push', name: 'test', acctt: 'CFD', acct: 'LIVE', navigation: { screen: 'history' } });
  expect(openTradingTypeIntro).toHaveBeenCalledTimes(1);
  expect(getOpenScreens()).toHaveLength(before);
});

// Run for both kinds of account, since each must give the same notice and leave the customer where
// they were.
test.each(['EQUITY', 'CFD'] as const)('a pie of another account is not opened in one of kind %s, nor called gone', async (tradingType) => {
  await session.logIn('lena@example.com');
  await switchAccount({ type: 'by-trading-type', tradingType, subSystem: 'LIVE', sourceUI: 'more' });
  renderInApp(<></>);
  // Taken before the notification is opened, so that a change of tab would be noticed.
  const tab = getCurrentTabId();
  const data = { pieId: 4040, pieName: 'Mine', originalPieOwnerUsername: 'ines', originalPieOwnerId: 'ines' };
  await openSocialNotification({ id: 'update', type: 'pie-update', timestamp: 0, data });
  expect(await screen.findByText(/isn’t in this account/)).toBeTruthy();
  expect([getAccountTradingType(), getCurrentTabId()]).toEqual([tradingType, tab]);
});

// The data names the community and the post but lacks the community's id, which has to be found
// before the post can open. That search leaves time for the customer to go back.
test('a message that doesn’t say where its post stands opens it all the same, unless the customer has gone back', async () => {
  renderInApp(<></>);
  const author = { commentAuthorId: 'ines', commentAuthorUsername: 'ines', text: 'Well said' };
  const data = { communityName: 'Dividend growers', postId: 'post-1', ...author };
  const open = () => openSocialNotification(SocialNotificationSchema.parse({ id: 'bare', type: 'community-comment', timestamp: 0, data }));
  const left = asPress(open);
  // A second press gives up the first while it is still searching, so its result must be dropped
  // and no screen opened.
  asPress(() => abandonPresses());
  await left;
  await pause();
  expect(getOpenScreens()).toEqual([]);

  // Called outside a press, the same message does open, with `dividends` found as the id of its
  // community.
  await open();
  expect(getOpenScreens().at(-1)?.params).toMatchObject({
    commentsDomain: { type: 'community', communityId: 'dividends', postId: 'post-1' },
  });
  // Here only the comment and the reply are given. The community and the post must be found from
  // them, and both ids are passed on as what to show.
  const payload = { parentCommentId: 'comment-1', replyId: 'reply-1' };
  await openServiceTarget({ screen: 'community_reply', payload }, { sourceUI: 'push-notification' });
  expect(getOpenScreens().at(-1)?.params).toMatchObject({
    commentsDomain: { type: 'community', communityId: 'dividends', postId: 'post-1' },
    ...{ targetCommentId: 'comment-1', targetReplyId: 'reply-1' },
  });
});

// The terms are accepted before anything else. The service then adds a reply and returns the
// target that its push would carry, which is opened as it stands.
test('a reply beneath a pie is what its notification leads to', async () => {
  await useAcceptSocialTerms.execute({});
  renderInApp(<></>);
  const told = (await session.service.control('comment', { on: 'comment-gilts', text: 'They sleep, too.' })) as Response;
  await openServiceTarget(await told.json(), { sourceUI: 'push-notification' });
  expect(await screen.findByText('They sleep, too.')).toBeTruthy();
  // Only the thread of the reply is shown at first. Another comment of the same pie appears after
  // `See all`, which proves that it existed and was held back.
  expect(screen.queryByText(/swapped the homes/)).toBeNull();
  await press(within(screen.getByTestId('pie-comments')).getByText('See all'));
  expect(await screen.findByText(/swapped the homes/)).toBeTruthy();
});
