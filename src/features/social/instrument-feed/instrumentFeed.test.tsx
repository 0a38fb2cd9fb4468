/*
 * Tests the instrument feed from its pure helpers up to the rendered section. Cashtags, the
 * loading state, the count of placeholders and the choice of media are checked with small tables
 * of cases. The last two tests render the whole section in the app's test session. They share the
 * cashtag config, the social visibility and the stored feed settings, so each sets what it relies
 * on.
 */
import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react';
import type { Post } from '@/core/schemas/socialMessages';
import type { Instrument } from '@/features/instruments/instrument';
import { updateCashtagsConfig } from '@/features/instruments/instrumentsStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { useIsSocialVisibleStore } from '@/store/customer/useIsSocialVisibleStore';
import { renderInApp, setUpSession } from '@/store/testing';
import { social } from '../registerSocial';
import { CompactSocialPostMedia } from './CompactSocialPostMedia';
import { useLoadingOnce } from './instrumentCommunityPosts';
import { changeInstrumentFeedSettings } from './instrumentFeedSettings';
import { InstrumentSocialFeedSection } from './InstrumentSocialFeedSection';
import { countNewsSkeletonRows } from './NewsPostsListSkeleton';
import { getPostCashtags } from './postCashtags';

// Both features are registered for the session, since the section needs instruments as well as
// social.
setUpSession({ features: [instruments, social] });

/**
 * One picture serves as original and as preview.
 */
const image = { url: 'https://x.example/a.png', width: 10, height: 10 };
const post: Post = {
  ...{ id: 'p', type: 'post', domain: { type: 'community', communityId: 'A', communityName: 'A' }, timestamp: 0, title: '', text: '' },
  ...{ author: { id: 'kai', username: 'kaibowen', avatarUrl: '' }, voteRating: 0, responses: 0, repostsCount: 0 },
};
/**
 * The known cashtags, A to E; one that isn't here, such as NONE, must not become a chip.
 */
const tickers = Object.fromEntries(['A', 'B', 'C', 'D', 'E'].map((cashtag) => [cashtag, `${cashtag}_EQ`]));

// In turn: a repeated and an unknown cashtag are dropped; of five known ones three are shown and
// two counted; the subject of a news profile comes before what the text names; general news has no
// subject of its own.
test.each([
  ['kai', '$A, $B and $A again, $NONE', ['A', 'B'], 0],
  ['kai', '$A $B $C $D $E', ['A', 'B', 'C'], 2],
  ['news_B', 'about $A', ['B', 'A'], 0],
  ['news_general', 'about $A', ['A'], 0],
])('a post of %s with %j is about %j and %i more', (id, text, cashtagsToRender, restCount) => {
  expect(getPostCashtags({ ...post, text, author: { ...post.author, id } }, tickers)).toEqual({ cashtagsToRender, restCount });
});

// The callback makes a new `{ id }` at each render, so this also proves that reset values are
// compared by content and not by identity.
test('only the first load of something shows as one', () => {
  const { result, rerender } = renderHook(({ isLoading, id }) => useLoadingOnce(isLoading, { id }), {
    initialProps: { isLoading: false, id: 1 },
  });
  // Each step is loading, id and expected result. The third loads the same id again and must stay
  // quiet; the fourth has a new id and counts as a first load.
  const steps = [
    [true, 1, true],
    [false, 1, false],
    [true, 1, false],
    [true, 2, true],
  ] as const;
  for (const [isLoading, id, expected] of steps) {
    rerender({ isLoading, id });
    expect(result.current).toBe(expected);
  }
});

// On both sides of a full multiple: 700 is exactly 5 rows of 140, and one point more needs a
// sixth.
test.each([
  [700, 5],
  [701, 6],
])('%i points hold %i placeholders of news', (height, rows) => expect(countNewsSkeletonRows(height)).toBe(rows));

test.each([
  [
    'a link before a picture',
    { images: [{ original: image, preview: image }], linkPreviewData: { id: 1, url: 'https://a.example', type: 'image', image } },
    'Open the page',
  ],
  ['a picture', { images: [{ original: image, preview: image }] }, 'Open the picture'],
  ['nothing of a removed post', { images: [{ original: image, preview: image }], deletedBy: 'Zelvio' }, undefined],
] as [string, Partial<Post>, string | undefined][])('in short a post shows %s', (_name, changes, label) => {
  // Where nothing is rendered the query gives null and the optional call undefined. An element
  // without a label would give null and fail the last case.
  const { unmount } = renderInApp(<CompactSocialPostMedia post={{ ...post, ...changes }} sourceUI="test" />);
  expect(screen.queryByTestId('compact-post-media')?.getAttribute('aria-label')).toBe(label);
  unmount();
});

test('an instrument’s page shows what customers say about it, and leads there once they agree to the terms', async () => {
  updateCashtagsConfig({ tickersByCashtag: { FLNT: 'FLNT_EQ' }, cashtagsByTicker: { FLNT_EQ: 'FLNT' } });
  const { unmount } = renderInApp(<InstrumentSocialFeedSection instrument={{ ticker: 'FLNT_EQ' } as Instrument} />);
  fireEvent.click(await screen.findByText('The wind farm is on the grid'));
  await screen.findByTestId('social-terms');
  // Visibility is switched off by hand here, and the post has to leave the section.
  useIsSocialVisibleStore.setState(false, true);
  await waitFor(() => expect(screen.queryByText('The wind farm is on the grid')).toBeNull());
  unmount();
});

test('an instrument of which there is only news has no empty box for who wants none, but the way to it', async () => {
  updateCashtagsConfig({ tickersByCashtag: { CDNC: 'CDNC_EQ' }, cashtagsByTicker: { CDNC_EQ: 'CDNC' } });
  // The test before left this store at false, which would hide the posts.
  useIsSocialVisibleStore.setState(true, true);
  renderInApp(<InstrumentSocialFeedSection instrument={{ ticker: 'CDNC_EQ' } as Instrument} />);
  await screen.findByText('Robots learn to knead');
  // Outside an event of the testing library, so the change needs `act` for React to render it
  // before the checks.
  act(() => changeInstrumentFeedSettings({ showNewsInSection: false }));
  await waitFor(() => expect(screen.queryByText('Robots learn to knead')).toBeNull());
  expect(screen.queryByText('Posts are customers’ opinions, not advice.')).toBeNull();
  expect(screen.getByText('See all')).toBeTruthy();
  // The settings outlive the rendered section, so the default is put back.
  act(() => changeInstrumentFeedSettings({ showNewsInSection: true }));
});
