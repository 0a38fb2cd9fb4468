import { fireEvent, screen, waitFor } from '@testing-library/react';
import { dispatch } from '@/core/centralStore/centralStore';
import { getOpenScreens } from '@/core/layout/places';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { selectPostTargetScreen } from '../create-post/selectPostTargetScreen';
import { useGetSocialProfile } from '../profileEndpoints';
import { social } from '../registerSocial';
import { profilesSlice } from './profilesSlice';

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

test('who follows somebody makes a profile first, under which others see them', async () => {
  await session.logIn('nils@example.com');
  renderInApp(<></>);
  dispatch(profilesSlice.actions.entity.follow('marta'));
  fireEvent.change(await screen.findByTestId('profile-username'), { target: { value: 'nils.reads' } });
  await press(screen.getByTestId('save-profile'));
  await waitFor(() => expect(useGetSocialProfile.getData({ path: { customerId: 'marta' } })?.data.followedAt).toBeGreaterThan(0));
});
