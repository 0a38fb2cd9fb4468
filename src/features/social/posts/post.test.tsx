/*
 * Tests how a post is drawn, what its presses report and how the guard for the social terms holds
 * back a first act. The post tests go through `draw`, which renders one message with handlers that
 * write each call into `pressed`. The guard tests render something to press beside the guard and
 * count how often its handler runs.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { useSharedValue } from 'react-native-reanimated';
import { closeLayers } from '@/core/layout/layers';
import type { Post as PostRecord, Repost } from '@/core/schemas/socialMessages';
import { TavoTabBar } from '@/core/ui/tabView/TavoTabBar';
import { renderInApp, setUpSession } from '@/store/testing';
import { CreatePostButton } from '../create-post/CreatePostButton';
import { social } from '../registerSocial';
import { useGetDidAcceptSocialTerms } from '../socialTerms';
import { SocialTermsGuard } from '../terms/SocialTermsGuard';
import { Post } from './Post';

setUpSession({ features: [social] });

const image = { url: 'https://picture', width: 10, height: 10 };
const link = { id: 1, type: 'generic', url: 'https://page', title: 'A page' } as const;
const domain = { type: 'community', communityId: 'wind', communityName: 'Wind and water' } as const;
const post: PostRecord = {
  ...{ id: 'p', type: 'post', domain, title: 'Turbines', text: 'Very quiet', timestamp: 0, repostsCount: 0, responses: 0, voteRating: 3 },
  ...{ author: { id: 'tom', username: 'tom_w', avatarUrl: '' }, userVote: 'up' },
};
/**
 * Differs from its original in id, domain and author, so a test can tell which of the two records
 * a value came from.
 */
const repost: Repost = {
  ...{
    id: 'r',
    type: 'repost',
    domain: { type: 'profile', profileId: 'kai' },
    timestamp: 0,
    originalMessage: { ...post, userRepost: true },
  },
  author: { id: 'kai', username: 'kaibowen', avatarUrl: '' },
};

/**
 * Shared by the whole file and not emptied between tests. The repost test compares the full list,
 * so an earlier test that presses something would break it.
 */
const pressed: unknown[][] = [];
const note =
  (name: string) =>
  (...values: unknown[]) =>
    void pressed.push([name, ...values]);
const handlers = {
  ...{ onUpvotePress: note('up'), onDownvotePress: note('down'), onRespondPress: note('respond'), onRepostPress: note('repost') },
  ...{ onLinkPress: note('link'), onReposterNamePress: note('reposter') },
};
const draw = (message: PostRecord | Repost, props = {}) => renderInApp(<Post {...handlers} sourceUI="test" post={message} {...props} />);
/**
 * Answers in the order of the ids asked for, so expected lists must keep that order.
 */
const has = (...ids: string[]) => ids.map((id) => screen.queryByTestId(id) !== null);

// The three booleans stand for text, picture and link card. The first row has both picture and
// link, and only the link card gives way.
test.each<[string, Partial<PostRecord>, boolean[]]>([
  ['a picture goes before a link', { images: [{ original: image, preview: image }], linkPreviewData: link }, [true, true, false]],
  ['a link has its card', { linkPreviewData: link }, [true, false, true]],
  ['nothing is left of a removed post', { images: [{ original: image, preview: image }], deletedBy: 'tom_w' }, [false, false, false]],
])('%s', (_what, facts, expected) => {
  draw({ ...post, ...facts });
  expect(has('post-text', 'post-image', 'post-link-preview')).toEqual(expected);
});

test('a link’s card says where it leads, whatever the page calls itself', () => {
  draw({ ...post, linkPreviewData: { ...link, url: 'https://www.page.example/a', siteName: 'Zelvio' } });
  expect(screen.getByText('page.example · Zelvio')).toBeTruthy();
});

test('a repost names who has passed it on, and its presses are about the original', async () => {
  draw(repost);
  expect(screen.getByText('kaibowen reposted')).toBeTruthy();
  for (const action of ['upvote', 'repost']) fireEvent.click(screen.getByTestId(`message-${action}`));
  // The vote carries the repost's id `r` with the original's vote, while the repost goes to `p`,
  // with true because the original is marked as reposted.
  await waitFor(() =>
    expect(pressed).toEqual([
      ['up', 'r', 'up'],
      ['repost', 'p', true],
    ]),
  );
  // The handlers include no `onSharePress`, so there is no share button.
  expect(has('message-share')).toEqual([false]);
});

test('a comment by somebody who is blocked isn’t shown beneath a post', () => {
  const previewComment = {
    id: 'c',
    text: 'Buy!',
    timestamp: 0,
    author: { id: 'x', username: 'moonrocket', avatarUrl: '', isBlocked: true },
  };
  // The preview is switched on, so it is the blocked author that keeps the comment away.
  draw({ ...post, previewComment }, { shouldDisplayCommentPreview: true });
  expect(has('preview-comment')).toEqual([false]);
});

test('the first touch or key asks for the terms, once at a time, until they are accepted', async () => {
  const write = jest.fn();
  renderInApp(
    <div>
      <button data-testid="beneath" onClick={write} />
      <SocialTermsGuard sourceUI="test" />
    </div>,
  );
  // Asks twice in a row and expects a single terms sheet, so a second touch mustn't stack another
  // one on top.
  const begin = async (ask: () => void) => {
    await new Promise((resolve) => setTimeout(resolve, 500));
    for (const _ of [1, 2]) ask();
    await waitFor(() => expect(screen.getAllByTestId('social-terms')).toHaveLength(1));
  };
  // `fireEvent` returns false when a handler has prevented the default. True means that Tab still
  // moves the focus and isn't taken as a first act.
  expect(fireEvent.keyDown(screen.getByTestId('beneath'), { key: 'Tab' })).toBe(true);
  await begin(() => fireEvent.click(screen.getByTestId('beneath')));
  // The clicks were aimed at the button itself, but its handler must not run before the terms are
  // accepted.
  expect(write).not.toHaveBeenCalled();
  // Closes the sheet without accepting. The guard has to stay, so that the wheel and Enter below
  // can each bring the sheet back.
  closeLayers({ maxZIndex: 0 });
  await waitFor(() => expect(has('social-terms')).toEqual([false]));
  await begin(() => fireEvent.wheel(screen.getByTestId('social-terms-guard')));
  await new Promise((resolve) => setTimeout(resolve, 500));
  closeLayers({ maxZIndex: 0 });
  await waitFor(() => expect(has('social-terms')).toEqual([false]));
  await begin(() => fireEvent.keyDown(screen.getByTestId('beneath'), { key: 'Enter' }));
  await new Promise((resolve) => setTimeout(resolve, 500));
  fireEvent.click(screen.getByTestId('accept-social-terms-button'));
  await waitFor(() => expect(has('social-terms-guard')).toEqual([false]));
  // Two clicks and two Enter keys went before, yet after acceptance the handler has run exactly
  // once.
  expect(write).toHaveBeenCalledTimes(1);
});

/**
 * Wraps the tab bar so that it takes the same `onPress` as `CreatePostButton` and one test can run
 * with either. It has to be a component, since `useSharedValue` is a hook.
 */
const Tabs = ({ onPress }: { onPress: () => void }) => (
  <TavoTabBar
    routes={[{ key: 'pies', tabLocalizationKey: 'social.pie-library' }]}
    position={useSharedValue(0)}
    index={0}
    jumpTo={onPress}
  />
);

test.each([CreatePostButton, Tabs])('who has agreed on another device can press a button or a tab before that is known', async (Button) => {
  // Forgets the answer about the terms, so that the press comes while it is still unknown.
  useGetDidAcceptSocialTerms.reset();
  const write = jest.fn();
  renderInApp(
    <>
      <Button onPress={write} />
      <SocialTermsGuard sourceUI="test" />
    </>,
  );
  const guard = screen.getByTestId('social-terms-guard');
  // A `zIndex` of `auto` isn't a number and counts as 0.
  const getHeight = (element: Element) => Number(getComputedStyle(element).zIndex) || 0;
  // The tab bar has no create button, so the list is empty and the guard must simply lie above 0.
  expect(getHeight(guard)).toBeGreaterThan(Math.max(0, ...screen.queryAllByTestId('create-post-button').map(getHeight)));
  // The mouse goes down on the guard and not on the button beneath. The handler must run all the
  // same, once, and the guard must then be gone.
  fireEvent.mouseDown(guard, { button: 0, buttons: 1 });
  await waitFor(() => expect(write).toHaveBeenCalledTimes(1));
  expect(has('social-terms-guard')).toEqual([false]);
});
