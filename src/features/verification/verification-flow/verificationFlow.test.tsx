/*
 * Walks customers through the whole verification in the rendered app, from the first notice to the
 * wait and its end. The session's service is steered by `control`, which sets the answer of a path
 * or sends an event, while files, images and the pointer are mocked. An empty flow state is the
 * sign that the flow has closed. Answers that a log-in or an upload depends on are set before it,
 * so the order of lines in a test matters.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { socketLayerEvents } from '@/core/socket/connection';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { getFlow } from '@/features/flows/flowsSlice';
import { flows } from '@/features/flows/registerFlows';
import { pickFile } from '@/platform/filePickers';
import { hasFinePointer } from '@/platform/finePointer';
import { permissionsSlice } from '@/store/customer/permissionsSlice';
import { accountProgress, isStepPending } from '@/store/onboarding/accountProgress';
import { openIdentityVerification } from '@/store/onboarding/readyToTrade';
import { pressButton, renderInApp, setUpSession } from '@/store/testing';
import { DocumentSelector } from '../documents/DocumentSelector';
import { verification } from '../registerVerification';
import { useUploadRegistrationDocuments } from '../registrationDocuments';

// The pickers give nothing by themselves: a test queues a file, as `choose` does, before it
// presses the button.
jest.mock('@/platform/filePickers', () => ({ pickFile: jest.fn(), pickPhoto: jest.fn() }));
jest.mock('@/platform/finePointer', () => ({ hasFinePointer: jest.fn(() => true) }));
jest.mock('@/platform/images', () => ({ getImageDimensions: async () => ({ width: 1200, height: 800 }) }));
/** The files on the device. */
const mockFiles = new Set<string>();
// Jest hoists this factory above the declarations and accepts `mockFiles` for its prefix; the set
// is touched only once a function runs, when it exists. A copy keeps the address of its source, so
// an uploaded document can be compared with the content that was chosen.
jest.mock('@/platform/privateFiles', () => ({
  async copyPrivateFile(_owner: string, _name: string, from: string) {
    mockFiles.add(from);
    return from;
  },
  // `void` drops the boolean that `Set.delete` gives, so the promise resolves to undefined.
  deletePrivateFile: async (uri: string) => void mockFiles.delete(uri),
  deletePrivateFiles: async () => mockFiles.clear(),
  getPrivateFileName() {},
}));

const session = setUpSession({ features: [flows, verification], email: 'yann@example.com' });

/**
 * Picks one file and goes on with Next. The content becomes part of the address, as base64, which
 * tells the front from the back in a later check. The file is queued for a single call and has to
 * be there before the button is pressed.
 */
const choose = async (content: string, button: string) => {
  const uri = `data:image/jpeg;base64,${btoa(content)}`;
  jest.mocked(pickFile).mockResolvedValueOnce({ uri, name: '', mimeType: 'image/jpeg' });
  await pressButton(button);
  await pressButton('Next');
};

test('a refused letter is sent again, and the customer hears what became of it while they wait', async () => {
  renderInApp(<></>);
  await openIdentityVerification('account-progress');
  expect(await screen.findByText(/too old. Please send one from the past three months.\s*\(Gas, water or electricity bill\)/)).toBeTruthy();
  expect(screen.getByText(/^12 Harbour Lane, /)).toBeTruthy();
  await pressButton('Next');
  fireEvent.click(await screen.findByTestId('utility_bill'));
  await choose('letter', 'Upload');
  expect(await screen.findByText('Checking your documents')).toBeTruthy();
  // The checklist offers nobody what they have just done.
  const isVerificationPending = () =>
    accountProgress.getCachedValue()?.steps.some((step) => step.name === 'VERIFY_IDENTITY' && isStepPending(step));
  // While no progress is cached the function gives undefined, so this waits for the value true,
  // not just for something truthy.
  await waitFor(() => expect(isVerificationPending()).toBe(true));

  const verified = { status: 'VERIFIED', expiresSoon: false };
  const customerActivationState = { status: 'ACTIVE', documents: { id: verified, poa: verified }, idProvider: null };
  // The event alone ends the wait: the customer is active and nothing is left to send, so the flow
  // closes without a press.
  await session.service.control('event', { customerId: 54, event: 'customer-activation-state', payload: { customerActivationState } });
  await waitFor(() => expect(getReduxState(getFlow)).toEqual({}));
});

test('both sides of a licence are sent once, though the answer is lost, and are gone when the customer leaves', async () => {
  await session.logIn('zoe@example.com');
  // The spy only records, and the real upload still runs. It is set before the app renders, so no
  // call is missed.
  const execute = jest.spyOn(useUploadRegistrationDocuments, 'execute');
  renderInApp(<></>);
  await openIdentityVerification('account-progress');
  await screen.findByText('Show us that it’s you');
  await pressButton('Next');
  fireEvent.click(await screen.findByTestId('driving_licence'));
  await choose('front', 'Upload a photo');
  await screen.findByText(/photo of the back/);
  // The front stays on the device while the back is chosen, since both go out in one request.
  expect(mockFiles.size).toBe(1);
  // Nor can the service be asked.
  await session.service.control('answer', { path: '/rest/v1/activation-state', status: 504 });
  await choose('back', 'Upload a photo');
  // The next press looks for it first: there is nothing that the customer could check.
  await screen.findByText(/went wrong/, undefined, { timeout: 60_000 });
  closeAllAlerts();
  await session.service.control('answer', { path: '/rest/v1/activation-state' });
  // This press reaches the wait without another upload, as the single recorded call below shows.
  await pressButton('Next');
  expect(await screen.findByText('Checking your documents')).toBeTruthy();
  // The outer list holds one entry for each request and the inner one a row for each side. One
  // entry after two presses proves that nothing was sent twice, and the rows prove that front and
  // back weren't mixed up.
  expect(
    execute.mock.calls.map(([{ multipartFormData }]) =>
      multipartFormData.documents.map(({ type, subtype, side, document }) => [type.value, subtype.value, side.value, document.value]),
    ),
  ).toEqual([
    [
      ['ID', 'DRIVING_LICENCE', 'FRONT', `data:image/jpeg;base64,${btoa('front')}`],
      ['ID', 'DRIVING_LICENCE', 'BACK', `data:image/jpeg;base64,${btoa('back')}`],
    ],
  ]);
  await pressButton('OK');
  // Both are awaited together because closing the flow starts the deletion without waiting for it;
  // the set may empty a little later than the state.
  await waitFor(() => expect([getReduxState(getFlow), mockFiles.size]).toEqual([{}, 0]));

  // Who waits while the connection is broken hears of it once it is back.
  await openIdentityVerification('account-progress');
  await screen.findByText('Checking your documents');
  const verified = { status: 'VERIFIED', expiresSoon: false };
  const body = { status: 'ACTIVE', documents: { id: verified, poa: verified }, idProvider: null };
  // No event carries this state, so the screen learns of it only by asking once the connection has
  // settled.
  await session.service.control('answer', { path: '/rest/v1/activation-state', status: 200, body });
  socketLayerEvents.emit('settled');
  await waitFor(() => expect(getReduxState(getFlow)).toEqual({}));
});

test('a customer who has an account hears that their new letter is fine', async () => {
  // `expiresSoon` stands before the spread, so a case gives a status and may still override the
  // flag.
  const state = (poa: object) => ({
    status: 'ACTIVE',
    documents: { id: { status: 'VERIFIED', expiresSoon: false }, poa: { expiresSoon: false, ...poa } },
    idProvider: null,
  });
  const answer = (poa: object) => session.service.control('answer', { path: '/rest/v1/activation-state', status: 200, body: state(poa) });
  // The identity is verified and only the address is wanted, so the flow that opens after the
  // log-in starts with the letter.
  await answer({ status: 'REQUIRED' });
  await session.service.control('answer', { path: '/rest/customer-documents/v1/registration', status: 200 });
  await session.logIn('ada@example.com');
  renderInApp(<></>);
  await screen.findByText('Show us where you live');
  await pressButton('Next');
  fireEvent.click(await screen.findByTestId('utility_bill'));
  // Changed before the upload, so that whoever asks after it finds the letter received and no
  // longer wanted.
  await answer({ status: 'PROVIDED' });
  await choose('new letter', 'Upload');
  // The account is active and wants no other document, so `poa-submit` leads to
  // `update-address-pending` and not to `pending-verification`.
  await screen.findByText('Update address');
  await pressButton('OK');
  await waitFor(() => expect(getReduxState(getFlow)).toEqual({}));

  const payload = { customerActivationState: state({ status: 'VERIFIED' }) };
  // The flow has closed by now, so this news has to be shown outside it. Only the letter differs
  // from the last answer: PROVIDED has become VERIFIED.
  await session.service.control('event', { customerId: 1, event: 'customer-activation-state', payload });
  expect(await screen.findByText('Your address is confirmed')).toBeTruthy();
});

test('who practises is offered the way to their real money', async () => {
  await session.logIn('finn@example.com');
  renderInApp(<></>);
  // What opens here is an alert about the kind of account, which is why the test ends by closing
  // alerts and doesn't wait for a flow.
  await openIdentityVerification('cards');
  expect(await screen.findByText('Switch to real money')).toBeTruthy();
  closeAllAlerts();
});

test('who can’t take a photo hears which side to choose one of', async () => {
  // This replaces the default of true for every later call, so a second render sees the same
  // device.
  jest.mocked(hasFinePointer).mockReturnValue(false);
  dispatch(permissionsSlice.actions.setPermission({ type: 'camera', status: 'denied', sourceUI: 'dialog' }));
  // Rendered outside a flow, with the side given directly, so the text can't depend on an earlier
  // front photo.
  renderInApp(<DocumentSelector owner="identity-verification" format="card" specificSideRequired="BACK" onDone={() => {}} />);
  expect(await screen.findByText(/photo of the back/)).toBeTruthy();
});
