import type { Hand } from './hand';

/** Somebody without pies comes to where a first one is chosen. */
export async function beginNewPie({ logIn, press, see }: Hand): Promise<void> {
  await logIn('juno@example.com');
  await press('tab-button-equity-portfolio');
  await press('portfolio-create-pie-cta');
  await press('I understand');
  await see('institutional-pie-whole-world');
}

/** From the page on which a plan is set to the one on which its first deposit is paid. */
export async function confirmPlan({ press, see }: Hand): Promise<void> {
  await press('plan-next');
  await press('submit-button');
  await see('pie-initial-deposit-amount');
}

/** Of a new plan: from the account's cash. */
export async function payFirstDeposit({ press, see }: Hand): Promise<void> {
  await press('deposit-method-ACCOUNT_CASH');
  await press('Invest £100.00');
  await see('pie-autoinvest-widget');
  await see('£100.00');
}
