import type { Journey } from './browser';

/** Ada sees what inviting friends has brought her, finds Jonah among her contacts, invites him and copies her link for the others. */
export async function inviteFriend({ page, logIn, press, takePicture }: Journey): Promise<void> {
  await logIn('ada@example.com');
  await page.getByRole('tab', { name: 'Portfolio' }).click();
  await page.getByTestId('get-free-shares-tile').click();
  await page
    .getByTestId('invite-3')
    .getByText(/^A friend from /)
    .waitFor();
  await takePicture('friends');
  await press('Invite friends');
  await press('Allow access');
  await page.getByText('Friends of friends').waitFor();
  await page.getByTestId('contacts-search').fill('jonah');
  await page.getByText('Amara Adeyemi').waitFor({ state: 'detached' });
  await press('Invite Jonah Bright');
  await page.getByRole('button', { name: 'Invite Jonah Bright again' }).waitFor();
  await takePicture('invited');
  await press('Copy link');
  await page.getByText('Copied').waitFor();
  // Their names are there by now.
  await press('Back');
  await page.getByText('Priya Nair').click();
  await page.getByText('8 days left for Priya').waitFor();
  await page.getByText('First deposit').waitFor();
  await takePicture('on-the-way');
}
