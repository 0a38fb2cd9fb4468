import { fireEvent, screen, waitFor } from '@testing-library/react';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { getAccountId, getCustomerUuid } from '@/store/customer/customer';
import { retrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { switchAccount } from '@/store/session/switchAccount';
import { holdAnswer, press, pressAnyway, renderInApp, setUpSession } from '@/store/testing';
import { getMessagesCall } from '../messageEndpoints';
import { getCommunityPostsGroupName } from '../messageGroups';
import { useGetOwnSocialProfile } from '../ownSocialProfile';
import { social } from '../registerSocial';
import { createPostScreen } from './createPostScreen';

const session = setUpSession({ features: [social] });

const communityId = 'dividends';
const open = () =>
  createPostScreen.open(
    { groupId: getCommunityPostsGroupName(communityId, 'new'), domain: { type: 'community', communityId }, canChangePostTarget: false },
    { strategy: 'modal' },
  );
const getTitle = () => screen.findByTestId<HTMLTextAreaElement>('create-post-title-input');
const getText = () => screen.findByTestId<HTMLTextAreaElement>('create-post-text-input');
const write = async (title: string, text: string) => {
  fireEvent.change(await getTitle(), { target: { value: title } });
  fireEvent.change(await getText(), { target: { value: text } });
};
const read = async () => [(await getTitle()).value, (await getText()).value];
/** What has just appeared takes no touches, and no button two presses at once. */
const leave = async (choice?: string) => {
  await press(screen.getByTestId('screen-header-close-button'));
  if (choice) await press(await screen.findByText(choice));
};
const expectClosed = () => waitFor(() => expect(screen.queryByTestId('screen-createPost')).toBeNull());
const countPosts = async (title: string) => {
  const body = { streamType: 'community-posts-new', sortOrder: 'desc', limit: 20, communityId } as const;
  const result = await getMessagesCall.execute({ body });
  return result.ok && result.data.data.filter((message) => message.type === 'post' && message.title === title).length;
};

const words = 'I hold seven of them, and I can’t tell them apart.';

test('what was written is kept while it is written, asked about on leaving, and offered to nobody else', async () => {
  renderInApp(<></>);
  await open();
  await write('Seven bakeries', words);
  // As if the app ended here.
  await waitFor(() => expect(appLocalStorage.get('postDraft')[getCustomerUuid()!]).toMatchObject({ title: 'Seven bakeries', text: words }));
  await leave('Cancel');
  expect(await read()).toEqual(['Seven bakeries', words]);
  await leave('Keep it for later');
  await expectClosed();

  await open();
  const author = getCustomerUuid()!;
  fireEvent.change(await getText(), { target: { value: `${words} Really.` } });
  // Somebody else takes the phone at once.
  await session.logIn('bruno@example.com');
  await expectClosed();
  expect(appLocalStorage.get('postDraft')[author]?.text).toBe(`${words} Really.`);
  await useGetOwnSocialProfile.execute({});
  await open();
  expect(await read()).toEqual(['', '']);
  await leave();
  await expectClosed();

  await session.logIn('ada@example.com');
  await useGetOwnSocialProfile.execute({});
  await open();
  expect(await read()).toEqual(['Seven bakeries', `${words} Really.`]);
  await leave('Throw it away');
  await expectClosed();
  await open();
  expect(await read()).toEqual(['', '']);
  await leave();
  await expectClosed();
});

test('a post is sent once, however often the button is pressed; a refusal leaves all as it was', async () => {
  renderInApp(<></>);
  await open();
  const getButton = () => screen.getByTestId('submit-post-button');
  await write('  ', words);
  await pressAnyway(getButton());
  expect(await read()).toEqual(['', words]);
  await write('Once', 'Too short');
  await press(getButton());
  expect(await screen.findByText(/at least 20 characters/)).toBeTruthy();
  closeAllAlerts();

  await write('Once', words);
  const path = '/rest/social/v7/messages/posts';
  await session.service.control('answer', { path, status: 500, body: {} });
  await press(getButton());
  await waitFor(() => expect(screen.queryByText('OK')).toBeTruthy());
  closeAllAlerts();
  expect(await read()).toEqual(['Once', words]);

  await session.service.control('answer', { path });
  const sending = holdAnswer(path);
  await press(getButton());
  await pressAnyway(getButton());
  // It can't be left with words that are on their way.
  await leave();
  expect(screen.queryByText('Keep it for later')).toBeNull();
  await sending.isHeld();
  sending.letThrough();
  expect(await screen.findByText('Your post is published')).toBeTruthy();
  await expectClosed();
  expect(await countPosts('Once')).toBe(1);
  expect(appLocalStorage.get('postDraft')).toEqual({});
});

test('a post that is on its way when the account changes is sent once, and not offered again', async () => {
  renderInApp(<></>);
  await open();
  await write('Two accounts', words);
  const path = '/rest/social/v7/messages/posts';
  await session.service.control('delay', { path, ms: 4000 });
  await press(screen.getByTestId('submit-post-button'));
  const accounts = await retrieveCustomerAccounts();
  const other = accounts.ok && accounts.data?.LIVE?.find(({ id }) => id !== getAccountId());
  await switchAccount({ type: 'by-account-id', accountId: other ? other.id : 0, subSystem: 'LIVE', sourceUI: 'account-menu' as never });
  expect(getAccountId()).toBe(other && other.id);
  await expectClosed();
  await waitFor(() => expect(appLocalStorage.get('postDraft')).toEqual({}));
  await session.service.control('delay', { path, ms: 0 });
  await open();
  expect(await read()).toEqual(['', '']);
  await leave();
  await expectClosed();
  expect(await countPosts('Two accounts')).toBe(1);
});
