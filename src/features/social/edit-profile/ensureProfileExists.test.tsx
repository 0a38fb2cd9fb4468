import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { getOpenScreens } from '@/core/layout/places';
import { delay } from '@/core/util/time';
import { abandonPresses, asPress } from '@/core/util/unansweredPresses';
import { holdAnswer, press, renderInApp, setUpSession } from '@/store/testing';
import { selectPostTargetScreen } from '../create-post/selectPostTargetScreen';
import { FollowProfileButton } from '../followers/FollowProfileButton';
import { useGetOwnSocialProfile } from '../ownSocialProfile';
import { useGetSocialProfile } from '../profileEndpoints';
import { social } from '../registerSocial';

const session = setUpSession({ features: [social], email: 'kira@example.com' });
const getScreens = () => getOpenScreens().map(({ screenId }) => screenId);

test('who has no name yet is asked for one, and goes on with the post that they began', async () => {
  renderInApp(<></>);
  void selectPostTargetScreen.open({}, { strategy: 'modal' });
  await screen.findByTestId('profile-username');
  await press(screen.getByTestId('screen-header-close-button'));
  await waitFor(() => expect(getScreens()).toEqual([]));

  void selectPostTargetScreen.open({}, { strategy: 'modal' });
  fireEvent.change(await screen.findByTestId('profile-username'), { target: { value: 'kira.grows' } });
  await press(screen.getByTestId('save-profile'));
  await waitFor(() => expect(getScreens()).toEqual(['selectPostTarget']));
});

test('who follows somebody makes a profile first, under which others see them; not over what they have gone on to', async () => {
  await session.logIn('nils@example.com');
  const marta = { id: 'marta', username: 'marta.l', avatarUrl: '' };
  renderInApp(<FollowProfileButton profileId="marta" sourceProfile={marta} isFollowing={false} sourceUI="test" />);
  await waitFor(() => expect(useGetOwnSocialProfile.getData({})).toBeDefined());
  for (const isHere of [false, true]) {
    useGetOwnSocialProfile.reset();
    const answer = holdAnswer('/rest/social/v2/profile', true);
    await press('follow-profile-button');
    await answer.isHeld();
    if (!isHere) asPress(abandonPresses);
    answer.letThrough();
    await act(() => delay(500));
    expect(getScreens().includes('socialEditProfile')).toBe(isHere);
  }
  fireEvent.change(await screen.findByTestId('profile-username'), { target: { value: 'nils.reads' } });
  await press(screen.getByTestId('save-profile'));
  await waitFor(() => expect(useGetSocialProfile.getData({ path: { customerId: 'marta' } })?.data.followedAt).toBeGreaterThan(0));
});
