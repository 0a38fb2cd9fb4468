import { fireEvent, screen, waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { getFlow, getOpenFlow, setStepStateCreator } from '@/features/flows/flowsSlice';
import { completeFlowStep } from '@/features/flows/flowSteps';
import { flows } from '@/features/flows/registerFlows';
import { openIdentityVerification } from '@/store/onboarding/readyToTrade';
import { renderInApp, setUpSession } from '@/store/testing';
import { verification } from './registerVerification';
import { type VerificationStepName, verificationSteps } from './verificationSteps';

const session = setUpSession({ features: [flows, verification], email: 'yann@example.com' });

const reach = (name: VerificationStepName) =>
  waitFor(() => expect(getReduxState(getOpenFlow)?.graphPath.at(-1)?.step).toBe(verificationSteps.toStepId(name)), { timeout: 5000 });

/** As its screen would. */
async function answer(name: VerificationStepName, state: object) {
  await reach(name);
  dispatch(setStepStateCreator(verificationSteps.toStepId(name))(state));
  completeFlowStep(verificationSteps.toStepId(name));
}

test('a refused letter is sent again, and the customer hears what became of it while they wait', async () => {
  renderInApp(<></>);
  await openIdentityVerification('account-progress');
  await screen.findByText('Show us where you live');
  fireEvent.click(screen.getByRole('button', { name: 'Next' }));
  await answer('poa-type-select', { uris: ['letter'] });
  await answer('poa-submit', { isSent: true });
  expect(await screen.findByText('Checking your documents')).toBeTruthy();

  const verified = { status: 'VERIFIED', expiresSoon: false };
  const customerActivationState = { status: 'ACTIVE', documents: { id: verified, poa: verified }, idProvider: null };
  await session.service.control('event', { customerId: 54, event: 'customer-activation-state', payload: { customerActivationState } });
  await waitFor(() => expect(getReduxState(getFlow)).toEqual({}), { timeout: 5000 });
}, 30000);
