/*
 * Walks through the ways out of the screen that offers pies to somebody new: paying in, making a
 * custom pie, or buying single instruments. Each case opens the flow in a rendered app, presses
 * what a customer would press, and then reads the open screens and whether a pie is still being
 * made. Opening and closing go on asynchronously, hence the many waitFor calls.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { closePlace, getFocusedPlaces, getOpenScreens } from '@/core/layout/places';
import { depositScreen } from '@/features/deposits/depositScreen';
import { deposits } from '@/features/deposits/registerDeposits';
import { flows } from '@/features/flows/registerFlows';
import { instruments } from '@/features/instruments/registerInstruments';
import { ChoosePieTypeToCreateScreenId, StartInvestingWithPiesScreenId } from '@/features/pies/createPieScreenIds';
import { pies } from '@/features/pies/registerPies';
import { search } from '@/features/search/registerSearch';
import { searchScreen } from '@/features/search/searchScreen';
import { accountProgress } from '@/store/onboarding/accountProgress';
import { startAccountProgressStep } from '@/store/onboarding/accountProgressSteps';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { getIsPieCreationInProgress } from '../getIsPieCreationInProgress';
import { openCreatePie } from '../new-pie/openCreatePie';
import { pieCreation } from '../registerPieCreation';
import { ChooseHowToInvestScreenContent } from './ChooseHowToInvestScreenContent';

setUpSession({ features: [flows, instruments, search, pies, pieCreation, deposits], email: 'kira@example.com' });

test('who has nothing left to do but pay in chooses what to invest in first, or pays in all the same', async () => {
  renderInApp(<></>);
  const step = await accountProgress.getCurrentStep();
  // Stops with a clear message when the session has no step left, and narrows the type so that
  // step.data can be passed on.
  if (!step.ok || !step.data) throw new Error('Nothing is left to do');
  // The step wants a loader to start and stop; nothing here looks at it, so both do nothing.
  const loader = { start() {}, stop() {} };
  await startAccountProgressStep(step.data, loader, { openChooseHowToInvestInsteadOfDeposit: true });
  expect(getOpenScreens().map(({ screenId }) => screenId)).toEqual([StartInvestingWithPiesScreenId]);
  await press('not-now');
  // The whole list is compared, not just the top: the pies screen must have closed, with the
  // deposit alone left open.
  await waitFor(() => expect(getOpenScreens().map(({ screenId }) => screenId)).toEqual([depositScreen.id]));
});

test('a pie that began there begins with the word that pies aren’t advice, and leaves nothing open once it is made', async () => {
  renderInApp(<></>);
  expect(await openCreatePie({ mode: 'start-investing-with-pies' })).toBe(true);
  await press(await screen.findByTestId('create-custom-pie'));
  // The disclaimer comes between the press and the next screen: choosePieTypeToCreateScreen opens
  // only after it has been accepted.
  await press(await screen.findByText('I understand'));
  await waitFor(() => expect(getOpenScreens().at(-1)?.screenId).toBe(ChoosePieTypeToCreateScreenId));
  closePlace(getFocusedPlaces()[0]!);
  await waitFor(() => expect(getIsPieCreationInProgress()).toBe(false));
});

test('who picks single instruments there leaves the pies, in whose making none can be bought', async () => {
  // The content is rendered by itself, beside the flow opened next, so getByText can find its
  // button without waiting.
  renderInApp(<ChooseHowToInvestScreenContent />);
  expect(await openCreatePie({ mode: 'start-investing-with-pies' })).toBe(true);
  fireEvent.click(screen.getByText('Pick single instruments'));
  await waitFor(() => expect(getOpenScreens().at(-1)?.screenId).toBe(searchScreen.id));
  // Checked without waiting: by the time search is on top, the making of a pie must already be
  // over.
  expect(getIsPieCreationInProgress()).toBe(false);
});
