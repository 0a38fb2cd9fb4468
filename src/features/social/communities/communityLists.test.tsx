import { fireEvent, screen, waitFor } from '@testing-library/react';
import { amplitudeArch } from '@/core/analytics/amplitude';
import type { Community } from '@/core/schemas/socialCommunities';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { useGetDefaultCommunities, useGetJoinedAndSuggestedCommunities, useReplaceJoinedCommunities } from '../communityMemberships';
import { social } from '../registerSocial';
import { CommunitiesListPaginated } from './CommunitiesListPaginated';
import { getCommunityColumns } from './CommunitiesListSection';
import { logCustomiseFeed } from './logCustomiseFeed';
import { SelectCommunitiesScreenContent } from './SelectCommunitiesScreenContent';

const session = setUpSession({ features: [social] });

const make = (id: string): Community => ({
  ...{ id, name: id, avatarUrl: '', members: 1, posts: 1, joinedAt: 0, isNew: false, readOnly: false, cashtag: null },
});

async function getJoined(): Promise<string[]> {
  const lists = await useGetJoinedAndSuggestedCommunities.endpoint.execute({});
  return lists.ok ? lists.data.data.joined.map(({ id }) => id) : [];
}

function logChoice(selected: string[]): string[] {
  const logged: string[] = [];
  const stop = amplitudeArch.on('logEvent', ({ name, params: { communityId, defaultCommunities } }) => {
    logged.push([name, communityId, defaultCommunities && `of ${String(defaultCommunities)}`].filter(Boolean).join(' '));
  });
  logCustomiseFeed({ sourceUI: 'test', selected });
  stop();
  return logged;
}

test('nothing is said to have changed while it isn’t known what was read before', () => expect(logChoice(['a'])).toEqual([]));

test('a search finds a community; the one that a customer is about to join belongs to their choice', async () => {
  const list = renderInApp(<CommunitiesListPaginated type="all" searchQuery="wind" />);
  expect(await screen.findByText('Wind and water')).toBeTruthy();
  expect(screen.queryByText('First steps')).toBeNull();
  list.unmount();

  const { unmount } = renderInApp(<SelectCommunitiesScreenContent sourceUI="test" mandatoryCommunityId="wind" />);
  fireEvent.click(await screen.findByTestId('choose-dividends'));
  expect(screen.getByTestId('choose-wind').getAttribute('role')).not.toBe('button');
  // Joined on another device meanwhile.
  await useReplaceJoinedCommunities.endpoint.execute({ body: { ids: ['memes'] } });
  fireEvent.click(screen.getByTestId('save-communities'));
  await waitFor(async () => expect(await getJoined()).toEqual(expect.arrayContaining(['memes', 'wind'])));
  unmount();
});

test('who changes a choice whose answer was lost isn’t left with the first one', async () => {
  await useReplaceJoinedCommunities.endpoint.execute({ body: { ids: [] } });
  useGetJoinedAndSuggestedCommunities.reset();
  const { unmount } = renderInApp(<SelectCommunitiesScreenContent sourceUI="test" />);
  fireEvent.click(await screen.findByTestId('choose-memes'));
  const path = '/rest/social/v2/profile/communities';
  await session.service.control('lose-answer', { path, status: 500 });
  fireEvent.click(screen.getByTestId('save-communities'));
  await waitFor(async () => expect(await getJoined()).toContain('memes'));
  await waitFor(() => expect(screen.getByTestId('save-communities').getAttribute('aria-busy')).not.toBe('true'));
  await session.service.control('lose-answer', { path });
  closeAllAlerts();
  await press('choose-memes');
  await press('save-communities');
  await waitFor(async () => expect(await getJoined()).not.toContain('memes'));
  unmount();
});

test('communities stand in columns of two', () => {
  expect(getCommunityColumns(['a', 'b', 'c'].map(make)).map((column) => column.map(({ id }) => id))).toEqual([['a', 'b'], ['c']]);
});

test.each<[joined: string[], selected: string[], events: string[]]>([
  [['a', 'b'], ['a', 'b'], ['social-customise-feed']],
  [
    ['a', 'b'],
    ['b', 'c'],
    ['social-community-join c', 'social-community-leave a', 'social-customise-feed'],
  ],
  [[], ['c'], ['social-community-join c', 'social-community-leave default', 'social-customise-feed of default']],
])('joined %j, now reads %j', (joined, selected, events) => {
  useGetJoinedAndSuggestedCommunities.setData({}, { data: { joined: joined.map(make), suggested: [] } });
  useGetDefaultCommunities.setData({}, { data: [make('default')] });
  expect(logChoice(selected)).toEqual(events);
});
