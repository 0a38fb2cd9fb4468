import { fireEvent, screen, waitFor } from '@testing-library/react';
import { getOpenScreens } from '@/core/layout/places';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { social } from './registerSocial';
import { selectPostTargetScreen } from './selectPostTargetScreen';

setUpSession({ features: [social], email: 'kira@example.com' });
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
