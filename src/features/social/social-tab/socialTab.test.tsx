import { act, screen, waitFor } from '@testing-library/react';
import { dispatch } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import { useAppHeaderStore } from '@/core/layout/appHeader';
import { closeLayers } from '@/core/layout/layers';
import { getOpenScreens } from '@/core/layout/places';
import { instruments } from '@/features/instruments/registerInstruments';
import { press, pressButton, renderInApp, setUpSession } from '@/store/testing';
import { NewsSummaryCard } from '../news-summary/NewsSummaryCard';
import { profilesSlice } from '../profile/profilesSlice';
import { social } from '../registerSocial';
import { loadSocialFeatureFlags, useSocialFeatureFlagsStore } from '../socialFeatureFlags';
import { socialPostScreen } from '../socialPostScreen';
import { scheduleSocialPostScreen } from '../socialTab';
import { SocialScreenContent } from './SocialScreenContent';
import { UnseenIndicator } from './UnseenIndicator';

const session = setUpSession({ features: [instruments, social] });

test.each([
  [3, 9, '3'],
  [12, 9, '9+'],
  [0, 9, ''],
  [undefined, undefined, ''],
])('%s unseen of at most %s read "%s"', (unseenItemsCount, unseenItemsMaxCount, expected) => {
  renderInApp(<UnseenIndicator size={18} {...{ unseenItemsCount, unseenItemsMaxCount }} />);
  expect(screen.getByTestId('unseen-indicator').textContent).toBe(expected);
});

test('the customer’s own profile stays within reach where all tabs share a header', async () => {
  renderInApp(<SocialScreenContent />);
  const getOwn = () => screen.queryAllByTestId('own-profile');
  expect(getOwn()).toEqual([]);
  act(() => useAppHeaderStore.getState().setIsShown(true));
  expect(getOwn()).toHaveLength(1);
  act(() => useAppHeaderStore.getState().setIsShown(false));
});

test('the news say once what they are worth, and name the posts that are still there, but for those of blocked people', async () => {
  renderInApp(<NewsSummaryCard />);
  await press('ai-social-news-read-button');
  await press('ai-news-summary-disclaimer-ok-button');
  expect(await screen.findByTestId('news-source-post-16')).toBeTruthy();
  await waitFor(() => expect(screen.queryAllByTestId(/^news-source/)).toHaveLength(4));
  closeLayers({ maxZIndex: 0 });
  await waitFor(() => expect(screen.queryByTestId('news-source-post-16')).toBeNull());
  await press('ai-social-news-read-button');
  expect(await screen.findByTestId('news-source-post-16')).toBeTruthy();
  dispatch(profilesSlice.actions.entity.block('marta'));
  await pressButton('Block');
  await waitFor(() => expect(screen.queryByTestId('news-source-post-17')).toBeNull());
  closeLayers({ maxZIndex: 0 });
});

test('what the service shows changes with the next log-in', async () => {
  const isVisible = () => useSocialFeatureFlagsStore.getState().isGeneralNewsSummaryVisible;
  const path = '/rest/social/v1/feature-flags';
  await session.service.control('answer', { path, status: 200, body: { data: { isGeneralNewsSummaryVisible: false } } });
  await loadSocialFeatureFlags();
  expect(isVisible()).toBe(true);
  await loadSocialFeatureFlags();
  expect(isVisible()).toBe(false);
});

test('the post of a second link takes the place of the first one’s', async () => {
  renderInApp(<></>);
  const getPosts = () =>
    getOpenScreens().flatMap(({ params }) => (params['commentsDomain'] as { postId: string } | undefined)?.postId ?? []);
  for (const id of ['post-1', 'post-2']) {
    await scheduleSocialPostScreen(id);
    await waitFor(() => expect(getPosts()).toEqual([id]));
  }
  closeLayers();
});

test('a shared post of a profile opens as one, and one that is gone says so', async () => {
  renderInApp(<></>);
  const open = jest.spyOn(socialPostScreen, 'open').mockResolvedValue(undefined as never);
  await scheduleSocialPostScreen('post-2');
  await scheduleSocialPostScreen('gone');
  expect(await screen.findByText(translate('social.post.gone'))).toBeTruthy();
  expect(open.mock.calls.map(([{ commentsDomain }]) => commentsDomain)).toEqual([
    { type: 'profile', profileId: 'pennybypenny', postId: 'post-2' },
  ]);
});
