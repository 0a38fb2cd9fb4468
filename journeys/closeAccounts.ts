import { type Journey, pressLogIn } from './browser';

/**
 * Ines closes her accounts: the interest of a cash ISA stands in the way, then the network fails before her request gets out, and at last it is closed,
 * for good.
 */
export async function closeAccounts({ page, logIn, press, network, takePicture }: Journey): Promise<void> {
  const close = async () => {
    await press('Close accounts');
    await page.getByText('Close for good?').waitFor();
    await press('Close accounts');
  };
  await logIn('ines@example.com');
  await page
    .getByTestId(/^tab-button-more/)
    .first()
    .click();
  await page.getByTestId('settings').click();
  await page.getByTestId('close-account').click();
  await page.getByText('This can’t be undone').waitFor();
  await close();
  await page.getByText('Your Cash ISA still earns interest').waitFor();
  await takePicture('interest');
  await press('Switch interest off');
  await page.getByText('Your Cash ISA still earns interest').waitFor({ state: 'detached' });

  network.decide = ({ path }) => (path.endsWith('/customers/deactivate') ? { fault: 'unheard' } : {});
  await close();
  await page.getByText('Zelvio didn’t answer').waitFor();
  await takePicture('no-answer');
  await press('OK');
  network.decide = () => ({});
  await close();
  await page.getByText('Your account is closed').waitFor();
  await press('OK');

  // There is nobody to let in any more.
  await page.getByLabel('E-mail').fill('ines@example.com');
  await page.getByLabel('Password').fill('Practice-1');
  await pressLogIn(page);
  await page.getByText('That e-mail and password don’t match.').waitFor();
}
