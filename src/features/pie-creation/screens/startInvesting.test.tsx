/*
 * Checks the order of screens for a customer whose remaining step is a deposit: the choice of
 * investments comes first, and declining it leads to the deposit.
 */
import { waitFor } from '@testing-library/react';
import { getOpenScreens } from '@/core/layout/places';
import { depositScreen } from '@/features/deposits/depositScreen';
import { deposits } from '@/features/deposits/registerDeposits';
import { flows } from '@/features/flows/registerFlows';
import { instruments } from '@/features/instruments/registerInstruments';
import { StartInvestingWithPiesScreenId } from '@/features/pies/createPieScreenIds';
import { pies } from '@/features/pies/registerPies';
import { accountProgress } from '@/store/onboarding/accountProgress';
import { startAccountProgressStep } from '@/store/onboarding/accountProgressSteps';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { pieCreation } from '../registerPieCreation';

setUpSession({ features: [flows, instruments, pies, pieCreation, deposits], email: 'kira@example.com' });

test('who has nothing left to do but pay in chooses what to invest in first, or pays in all the same', async () => {
  renderInApp(<></>);
  const step = await accountProgress.getCurrentStep();
  // Fails with a clear message if no step is left, and narrows the type for the call below.
  if (!step.ok || !step.data) throw new Error('Nothing is left to do');
  // The step needs a loader, but its display plays no part here, so both methods do nothing.
  const loader = { start() {}, stop() {} };
  await startAccountProgressStep(step.data, loader, { openChooseHowToInvestInsteadOfDeposit: true });
  // Comparing the whole list also proves that the deposit screen hasn't been opened underneath.
  expect(getOpenScreens().map(({ screenId }) => screenId)).toEqual([StartInvestingWithPiesScreenId]);
  await press('not-now');
  // The deposit screen opens some time after the press, hence the waiting. The list must hold it
  // alone, so the first screen has to be gone by then.
  await waitFor(() => expect(getOpenScreens().map(({ screenId }) => screenId)).toEqual([depositScreen.id]));
});
