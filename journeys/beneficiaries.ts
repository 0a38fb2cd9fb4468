/*
 * Runs the same round twice, first for a person and then for a charity: add them, share out, save.
 * `fillAddress` and `save` hold what both rounds have in common. The texts between them follow the
 * shares, from 100% unassigned to 50% for each of the two.
 */
import type { Journey } from './browser';

/** Ansel names his daughter, then a charity, and has his pension shared out between them. */
export async function addBeneficiary({ page, logIn, press }: Journey): Promise<void> {
  await logIn('ansel@example.com');
  await press('tab-button-more');
  await press('beneficiaries');
  await press('add-beneficiary');
  await page.getByTestId('input-first-name').fill('Maximiliane');
  await page.getByTestId('input-last-name').fill('Moor');
  await press('input-birthday');
  // She is a child.
  await page.getByTestId('birthday-input').pressSequentially('02092014');
  await press('Confirm');
  await press('input-relationship');
  await page.getByText('Son or daughter').click();
  await press('Confirm');
  await press('input-address');
  // Expects the list of countries to be open already, and returns once the address is confirmed,
  // with the beneficiary's form still to be submitted.
  const fillAddress = async () => {
    await page.getByText('Austria').click();
    await press('Continue');
    await page.getByLabel('Street and number').fill('Salzgasse 12');
    await page.getByLabel('Town').fill('Salzburg');
    await page.getByLabel('Postcode').fill('5020');
    await press('Confirm address');
  };
  await fillAddress();
  // The digits 02092014 are read day first, so they must show as 2 September and not 9 February.
  await page.getByRole('button', { name: 'Date of birth, 2 Sept 2014' }).waitFor();
  await press('submit-beneficiary');

  await page.getByText('100% left to give').waitFor();
  await press('share-out');
  // Saving waits until the shares add up to the whole, then agrees to the question that follows.
  const save = async () => {
    await page.getByText('All of it is given').waitFor();
    await press('save-shares');
    await press('agree-button');
  };
  await save();
  await page.getByText('1 beneficiary').waitFor();

  await press('manage-beneficiaries');
  await press('add-beneficiary');
  await page.getByText('Charity', { exact: true }).click();
  await page.getByTestId('input-charity-name').fill('Lantern Street Hospice');
  await page.getByTestId('input-registration-number').fill('1045872');
  await press('input-address');
  await fillAddress();
  await press('submit-beneficiary');
  // The first beneficiary still holds everything, so the new one starts with no share until it is
  // shared out again.
  await page.getByText('Someone gets nothing yet').waitFor();
  await press('share-out');
  await save();
  await page.getByText('2 beneficiaries').waitFor();
  // `nth` counts from zero, so this waits for a second 50%: 100% split between two.
  await page.getByTestId('beneficiaries-dashboard').getByText('50%').nth(1).waitFor();
}
