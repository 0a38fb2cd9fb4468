/*
 * Goes through the whole sign-up in the order in which the app asks, so a step that is added,
 * dropped or moved there has to change here too. `step` finds a question by its test id, and
 * `choose` and `answer` build on it to pick a reply and go on. Steps without a question are
 * awaited by name before the shared Next button is pressed. A reload in the middle checks that
 * progress is kept, and the journey ends at the open trade form, without an order.
 */
import type { Journey } from './browser';
import { createPdf } from './createPdf';

const EMAIL = 'robin@example.com';

/**
 * Somebody signs up and follows the checklist to its end: they confirm their e-mail, answer what is asked, stop in the middle and go on,
 * show who they are and where they live, and pay in. Then they may trade.
 */
export async function becomeCustomer({ page, press, url, takePicture }: Journey): Promise<void> {
  const step = (name: string) => page.getByTestId(`account-setup-step-${name}`);
  // Searching within the step keeps an equal text elsewhere on the page from being clicked, and
  // the click itself waits until the step is there.
  const choose = async (name: string, answer: string) => {
    await step(name).getByText(answer, { exact: true }).first().click();
    await press('Next');
  };
  /** Any answer will do. */
  const answer = async (...names: string[]) => {
    // The names must come in the order of the questions: each pass waits for its own step, takes
    // the first radio button and presses Next, so three names mean three screens.
    for (const name of names) {
      await step(name).getByRole('radio').first().click();
      await press('Next');
    }
  };
  await press('Create an account');
  await page.getByText('United Kingdom').click();
  await press('Next');
  await page.getByTestId('trading-type-item-EQUITY').click();
  const credentials = page.getByTestId('screen-signUpCredentials');
  await credentials.getByLabel('E-mail').fill(EMAIL);
  await credentials.getByLabel('Password', { exact: true }).fill('Harbour-1');
  await page.getByTestId('sign-up-agreement').click();
  await press('Create account');

  await page.getByText('Start investing now').waitFor();
  await takePicture('checklist');
  await press('Start');
  // The e-mail comes first.
  await page.getByText(EMAIL).first().waitFor();
  // The address serves as the token, so no mail has to be read. Opening the link also loads the
  // app afresh.
  await page.goto(`${url}/verify-email?token=${EMAIL}`);
  await page.getByText('Your e-mail is verified').waitFor();
  await press('Done');
  // On a slow machine the invitation comes by itself, and lies above this button.
  await press('Start investing').catch(() => {});
  await press('Start');

  await choose('nationality', 'United Kingdom');
  await press('No, it’s my own decision');
  await page.getByTestId('input-firstName').fill('Robin');
  await page.getByTestId('input-lastName').fill('Hale');
  await press('Next');
  // Each part opens its own list. The exact match keeps "17" from hitting a longer text, and of
  // several matches the last in the document is taken.
  for (const [part, value] of [
    ['year', '1990'],
    ['month', 'May'],
    ['day', '17'],
  ]) {
    await press(`input-birthday-${part}`);
    await page.getByText(value!, { exact: true }).last().click();
  }
  await press('Next');
  // Next exists on one step after another, so without this wait the press could land on the step
  // before. The country is accepted as it is already filled in.
  await step('tax-country').waitFor();
  await press('Next');
  await page.getByTestId('input-nationality-tax-id').fill('AB123456C');
  await press('Next');
  await press('Enter it yourself');
  await page.getByTestId('input-address-street').fill('12 Harbour Lane');
  await page.getByTestId('input-address-city').fill('Northwick');
  await page.getByTestId('input-address-zipCode').fill('AB1 2CD');
  await press('Confirm address');
  await step('phone-number').waitFor();
  // The number is entered on the step's own keys, one click for each of its ten digits.
  for (const digit of '7400123456') await step('phone-number').getByText(digit, { exact: true }).click();
  await press('Next');
  await press('Don’t allow');
  await step('financial-details-intro').waitFor();
  await press('Next');
  await answer('annual-income', 'savings', 'yearly-turnover');
  await choose('source-of-deposits', 'My savings');
  await step('deposits-flow-country').waitFor();
  await takePicture('money');

  // The phone ends the app: what was answered is still there.
  await page.reload();
  await press('Start');
  // This step was on screen but unanswered at the reload. Finding it right after Start proves that
  // the earlier answers were kept, as otherwise the first question would come again.
  await choose('deposits-flow-country', 'United Kingdom');
  await choose('employment-status', 'No, I’m retired');
  await answer('losing-money-impact');
  await choose('currency', 'British pound');
  await step('product-relevance-intro').waitFor();
  await press('Next');
  await answer('purpose-of-account', 'risk-tolerance');
  await step('invest-suitability-assessment-intro').waitFor();
  await press('Next');
  await answer('financial-instruments');
  await step('terms-and-policies').waitFor();
  await press('I confirm');
  await page.getByText('Your account is set up').waitFor();
  await takePicture('set-up');
  await press('Next');

  await page.getByText('Show us that it’s you').waitFor();
  // The first photo is never good enough.
  for (const isLast of [false, true]) {
    await press('Next');
    await press('It was done');
    await page.getByText(isLast ? 'Show us where you live' : /couldn’t read your last photo/).waitFor();
  }
  await press('Next');
  await page.getByTestId('utility_bill').click();
  // Set up ahead of the press, or the chooser's event could pass unnoticed.
  const choosing = page.waitForEvent('filechooser');
  await press('Upload');
  await (await choosing).setFiles(createPdf('letter.pdf'));
  await press('Next');
  // `first` is looked up anew each time, so this ends only when no match is left at all.
  await page.getByText('Verify your identity').first().waitFor({ state: 'detached' });
  await takePicture('deposit');
  await page.getByText('Make your first deposit').last().click();
  await press('deposit-button');
  await press('card-checkout-4242');
  await press('deposit-done');
  await page.getByText('Your Invest account is ready').waitFor();
  await takePicture('ready');
  await press('Continue');

  await page.getByText('Alder & Finch Foods').first().click();
  await press('trade-button-buy');
  await page.getByTestId('screen-equityTrade').waitFor();
}
