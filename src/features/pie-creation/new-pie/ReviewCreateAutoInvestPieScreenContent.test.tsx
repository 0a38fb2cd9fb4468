/*
 * Opens the review of an automatically funded pie before its average return is known, then checks
 * that the goal grows once the return arrives and that the pie is saved with the goal on display.
 */
import { screen, waitFor } from '@testing-library/react';
import { instruments } from '@/features/instruments/registerInstruments';
import { generateCreatePieInitialAutoInvestmentPlan } from '@/features/pies/initialPlan';
import { getAllPies } from '@/features/pies/pieStore';
import { pies } from '@/features/pies/registerPies';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { CreatePieActions } from './createPieStore';
import { ReviewCreateAutoInvestPieScreenContent } from './ReviewCreateAutoInvestPieScreenContent';

setUpSession({ features: [instruments, pies] });

test('a pie’s goal counts on its return, also when that wasn’t known before the review', async () => {
  CreatePieActions.setSlices([{ ticker: 'WRLD_EQ', expectedShare: 1, issues: [] }]);
  CreatePieActions.setName('Later');
  CreatePieActions.setInvestingPlanType('AUTOINVEST');
  const limits = { initialMin: 1, initialMax: 10_000, recurringMin: 1, minInvestment: 1 };
  CreatePieActions.setAutoInvestmentPlan(generateCreatePieInitialAutoInvestmentPlan(limits));
  renderInApp(<ReviewCreateAutoInvestPieScreenContent useScreenContext={() => [{ id: '' }, () => {}]} />);
  // Keeps only the digits, so "£1,234" is read as 1234. This suits a goal shown in whole units;
  // decimals would run into the number.
  const getGoal = () => Number(screen.getByTestId('create-pie.review.goal').textContent?.replace(/\D/g, ''));
  // Read right after the first render, before the return has come in, as the figure that the goal
  // has to exceed.
  const paidIn = getGoal();
  await waitFor(() => expect(getGoal()).toBeGreaterThan(paidIn));
  await press('submit-button');
  // The goal is read from the screen again at each try, so the saved value is compared with what
  // is shown, not with the first figure.
  await waitFor(() => expect(getAllPies().find(({ settings }) => settings.name === 'Later')?.settings.goal).toBe(getGoal()));
});
