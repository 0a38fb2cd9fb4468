/*
 * Tests the communities against a session with a test service: how they are described and sorted,
 * and what joining, leaving and choosing do to everything that shows them. Most checks read the
 * stored data and not the screen, because one join has to reach the community itself, the lists
 * and the home feed. The service can be told to refuse an answer or to hold it back, which makes
 * failures and races repeatable.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { getReduxState } from '@/core/centralStore/centralStore';
import { holdGroup } from '@/core/centralStore/useGroup';
import { setCurrentLanguageCode } from '@/core/l10n/localisationStore';
import type { Community } from '@/core/schemas/socialCommunities';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { holdAnswer, renderInApp, setUpSession } from '@/store/testing';
import { useGetCommunity } from '../communityEndpoints';
import {
  CommunitiesSectionEndpointPayloadByType,
  sortCommunitiesByMembers,
  useGetCommunities,
  useGetJoinedAndSuggestedCommunities,
  useGetProfileCommunities,
  useJoinCommunity,
  useLeaveCommunity,
  useReplaceJoinedCommunities,
} from '../communityMemberships';
import { HomeFeedMessagesGroupId } from '../messageGroups';
import { type WithMessages, messagesSlice } from '../messages/messagesSlice';
import { useGetOwnSocialProfile } from '../ownSocialProfile';
import { social } from '../registerSocial';
import { adjustSocialTabs, useSocialTabsStore } from '../social-tab/socialTabsStore';
import { JoinCommunityButton } from './JoinCommunityButton';
import { useCommunityInfoText } from './useCommunityInfoText';

const session = setUpSession({ features: [social] });

/**
 * Looks at what is stored and asks for nothing, so it gives undefined until the community has been
 * read.
 */
const read = (communityId: string) => useGetCommunity.getData({ path: { communityId } })?.data;
const path = { communityId: 'wind' };

const community: Community = {
  id: 'c',
  name: 'C',
  avatarUrl: '',
  members: 2,
  posts: 1,
  joinedAt: 0,
  isNew: false,
  readOnly: false,
  cashtag: null,
};

// The expected texts below are English.
beforeAll(() => setCurrentLanguageCode('en'));

// The rows cover singular and plural, a rounded count (12,050 is 12.05 thousand, shown as 12.1k),
// posts left out or added, and a name that changes the word for its members.
test.each<[Partial<Community>, boolean, string]>([
  [{}, false, '2 members'],
  [{ members: 1, posts: 0 }, true, '1 member · 0 posts'],
  [{ members: 12_050 }, true, '12.1k members · 1 post'],
  [{ name: 'Memes', members: 1 }, false, '1 memer'],
  [{ name: 'Memes', members: 0 }, false, '0 memers'],
])('%j is described', (facts, withPosts, expected) => {
  // The text comes from a hook, so it needs a component around it.
  const Info = () => <p>{useCommunityInfoText({ ...community, ...facts }, { withPosts })}</p>;
  render(<Info />);
  expect(screen.getByText(expected)).toBeTruthy();
});

test('the largest come first, on demand after the new ones', () => {
  // Ids follow the position: the old one is 0, the small one 1, the large one 2.
  const [old, small, large] = [{ members: 1_000_000 }, { members: 3, isNew: true }, { members: 40, isNew: true }].map((facts, id) => ({
    ...{ ...community, ...facts },
    id: String(id),
  }));
  // Given as 1, 0, 2, which is neither of the expected orders, so a sort that does nothing fails.
  // By members it is 1,000,000, then 40, then 3; with the new ones first, 40 and 3 go before the
  // old one.
  const getIds = (options?: { newFirst: boolean }) => sortCommunitiesByMembers([small!, old!, large!], options).map(({ id }) => id);
  expect([getIds(), getIds({ newFirst: true })]).toEqual([
    ['0', '2', '1'],
    ['2', '1', '0'],
  ]);
});

test('joining shows at once; a refusal takes it back and says so; leaving and choosing anew count everywhere', async () => {
  // Read first, so that there is a count to compare with and a joinedAt of 0 for the button to act
  // on.
  await useGetCommunity.execute({ path });
  const { members: count } = read('wind')!;
  renderInApp(<JoinCommunityButton communityId="wind" sourceUI="test" />);
  const press = async () => {
    await new Promise((resolve) => setTimeout(resolve, 450));
    fireEvent.click(screen.getByTestId('join-community-button'));
  };
  const members = '/rest/social/v1/communities/wind/members';
  await session.service.control('answer', { path: members, status: 400, body: {} });
  const seen: boolean[] = [];
  // Collects the joined state at each update of this community, since the brief moment before the
  // refusal would be over by the time the alert is found.
  const stop = useGetCommunity.onDataUpdated(({ data }) => void (data.id === 'wind' && seen.push(data.joinedAt > 0)));
  await press();
  expect(await screen.findByText('OK')).toBeTruthy();
  closeAllAlerts();
  // The first update already says joined although the request was refused: the change was shown
  // before the answer came.
  expect(seen[0]).toBe(true);
  // Taken back in full, the count as well as the date.
  expect(read('wind')).toMatchObject({ joinedAt: 0, members: count });
  stop();
  // Without a status the same call ends the refusal, and the next press goes through.
  await session.service.control('answer', { path: members });

  await press();
  await waitFor(() => expect(read('wind')).toMatchObject({ joinedAt: expect.any(Number), members: count + 1 }));
  // Any number would match 0 too, so that it is above 0 is checked apart.
  expect(read('wind')!.joinedAt).toBeGreaterThan(0);
  await useLeaveCommunity.execute({ path });
  expect(read('wind')).toMatchObject({ joinedAt: 0, members: count });

  // This one is joined from the start. The new set doesn't name it, so it has to be left, though
  // nobody called leave for it.
  await useGetCommunity.execute({ path: { communityId: 'dividends' } });
  expect(read('dividends')!.joinedAt).toBeGreaterThan(0);
  await useReplaceJoinedCommunities.execute({ body: { ids: ['wind'] } });
  expect([read('wind')!.joinedAt > 0, read('dividends')!.joinedAt]).toEqual([true, 0]);
});

test('the customer’s own communities, and the posts in their feed, are of those that they are in now', async () => {
  // Keeps the home feed's messages in the store with no screen showing them; released at the end.
  const release = holdGroup(messagesSlice, HomeFeedMessagesGroupId, { state: { streamType: 'home-feed', offset: 0 } });
  const isInFeed = () =>
    getReduxState(({ messages }: WithMessages) => messagesSlice.selectors.selectEntities(messages, HomeFeedMessagesGroupId))?.some(
      ({ domain }) => domain.type === 'community' && domain.communityId === 'memes',
    );
  const own = { body: CommunitiesSectionEndpointPayloadByType.my };
  await useGetOwnSocialProfile.execute({});
  const onProfile = { path: { profileId: useGetOwnSocialProfile.getData({})!.data.id } };
  // Gives undefined when the two lists disagree or neither is loaded, so an expected true or false
  // holds just when both say the same.
  const isListed = () => {
    const lists = [useGetCommunities.getEntities(own), useGetProfileCommunities.getEntities(onProfile)];
    const [one, other] = lists.map((list) => list?.some(({ id }) => id === 'memes'));
    return one === other ? one : undefined;
  };
  // Both lists are loaded before the join, so what is tested is that lists already in hand follow
  // it.
  await useGetCommunities.prefetchFirstPage(own);
  await useGetProfileCommunities.prefetchFirstPage(onProfile);
  await useGetJoinedAndSuggestedCommunities.execute({});
  expect(isListed()).toBe(false);
  await useJoinCommunity.execute({ path: { communityId: 'memes' } });
  // Waited for, since the lists and the feed may catch up after the join itself has resolved.
  await waitFor(() => expect([isListed(), isInFeed()]).toEqual([true, true]));
  const lists = await useGetJoinedAndSuggestedCommunities.execute({});
  // A failed read gives false here, which can't contain anything, so the test fails then too.
  expect(lists.ok && lists.data.data.joined.map(({ id }) => id)).toContain('memes');
  await useLeaveCommunity.execute({ path: { communityId: 'memes' } });
  await waitFor(() => expect([isListed(), isInFeed()]).toEqual([false, false]));
  release();
});

test('who has joined while a list was read isn’t offered to join again', async () => {
  // The order matters: the list is asked for and held, the join finishes, and then the list's
  // answer comes in. It must not put the community back to not joined.
  const list = holdAnswer('/rest/social/v1/communities/get');
  const reading = useGetCommunities.prefetchFirstPage({ body: { type: 'trending' } });
  await list.isHeld();
  await useJoinCommunity.execute({ path: { communityId: 'memes' } });
  list.letThrough();
  await reading;
  expect(read('memes')!.joinedAt).toBeGreaterThan(0);
  await useLeaveCommunity.execute({ path: { communityId: 'memes' } });
});

test('a long list goes on after its first page', async () => {
  const List = () => {
    const { data, hasNextPage, fetchNextPage } = useGetCommunities({ body: { type: 'all' } });
    // The count and the flag are in the button's text, so one search checks both.
    return <button onClick={() => void fetchNextPage()}>{`${data?.length} ${hasNextPage}`}</button>;
  };
  renderInApp(<List />);
  fireEvent.click(await screen.findByText('20 true'));
  // 40 and not 20: the second page is added to the first, and more are still to come.
  expect(await screen.findByText('40 true')).toBeTruthy();
});

test('where pies can’t be copied there is no library, and nobody is left on its page', () => {
  const getState = () => {
    const { routes, index } = useSocialTabsStore.getState();
    return [routes.map(({ key }) => key).join(' '), index];
  };
  // The third tab, which is the library. Without it two tabs remain and index 2 would point at
  // nothing, so it goes back to 0.
  useSocialTabsStore.getState().setTabNavigationIndex(2);
  adjustSocialTabs('CFD');
  expect(getState()).toEqual(['home-feed communities', 0]);
  adjustSocialTabs('EQUITY');
  // The library returns, but the customer isn't moved back to it.
  expect(getState()).toEqual(['home-feed communities pie-library', 0]);
});

// Logs in as a customer without a choice made. The first join has to pass through the choice
// screen, the second must not.
test('who is new here chooses whose posts to read before they join a community, and isn’t asked again at the next one', async () => {
  await session.logIn('hana@example.com');
  const join = async (communityId: string) => {
    await useGetCommunity.execute({ path: { communityId } });
    const { unmount } = renderInApp(<JoinCommunityButton communityId={communityId} sourceUI="test" />);
    fireEvent.click(screen.getByTestId('join-community-button'));
    // Saves just for the first community. If the choice came up for the second one too, nobody
    // would press save and the wait below would run out.
    if (communityId === 'wind') fireEvent.click(await screen.findByTestId('save-communities'));
    await waitFor(() => expect(read(communityId)!.joinedAt).toBeGreaterThan(0));
    // Two mounted buttons would share a test ID, and getByTestId throws when it finds more than
    // one.
    unmount();
  };
  await join('wind');
  await join('memes');
});
