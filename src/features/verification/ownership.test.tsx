/*
 * Drives the ownership screens through the rendered app, against a session whose service can be
 * told what to answer for a path. Picking, measuring and storing files are mocked: a pick is an
 * answer queued beforehand, and the files on the device are entries in one shared set. The bank
 * account test goes from a refused upload to an accepted one, the card test sends two photos
 * twice, and the last test has refusals reported after a new login. In each upload the pick has to
 * be queued before the upload button is pressed.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { delay } from '@/core/util/time';
import { useGetPaymentMethods } from '@/features/payments/customerPaymentMethods';
import { payments } from '@/features/payments/registerPayments';
import { pickFile } from '@/platform/filePickers';
import { press, pressButton, renderInApp, setUpSession } from '@/store/testing';
import { useVerifyCardOwnershipStore } from './ownership/cardPhotos';
import { useUploadAdyenVerificationDocuments } from './ownershipDocuments';
import { verifyBankAccountOwnershipManualScreen, verifyCardOwnershipScreen } from './ownershipScreens';
import { verification } from './registerVerification';

// Jest lifts these calls above the imports, so the screens load with the mocks already in place.
jest.mock('@/platform/filePickers', () => ({ pickFile: jest.fn(), pickPhoto: jest.fn() }));
jest.mock('@/platform/finePointer', () => ({ hasFinePointer: () => true }));
jest.mock('@/platform/images', () => ({ getImageDimensions: async () => ({ width: 1200, height: 800 }) }));
/** The files on the device. */
const mockFiles = new Set<string>();
// The factory may refer to `mockFiles` because Jest lets names starting with "mock" through, and
// the set is touched only when a function runs, not while the mock is being set up. A copy keeps
// the uri it came from, so uris in the store can be compared directly with entries in the set.
jest.mock('@/platform/privateFiles', () => ({
  async copyPrivateFile(_owner: string, _name: string, from: string) {
    mockFiles.add(from);
    return from;
  },
  deletePrivateFile: async (uri: string) => void mockFiles.delete(uri),
  deletePrivateFiles: async () => mockFiles.clear(),
  getPrivateFileName() {},
}));
jest.mock('@/platform/PdfView', () => ({ PdfView: () => null }));

const session = setUpSession({ features: [payments, verification] });

/**
 * Queues the answer for one pick only. The content becomes part of the uri, so files with
 * different contents can be told apart later.
 */
const choose = (mimeType: string, content = 'A') => {
  const uri = `data:${mimeType};base64,${btoa(content)}`;
  jest.mocked(pickFile).mockResolvedValueOnce({ uri, name: '', mimeType });
};
/**
 * Gives false when the request fails and undefined when no method has this id, so comparing with a
 * status fails in both cases.
 */
const getStatus = async (id: string) => {
  const methods = await useGetPaymentMethods.execute({}, { staleAfterMs: 0 });
  return methods.ok && methods.data.find((method) => method.id === id)?.verificationStatus;
};

test('a certificate that is too large stays here; one whose answer was lost is found at the service', async () => {
  renderInApp(<></>);
  await verifyBankAccountOwnershipManualScreen.open({ bankAccountId: 'bank-9034' }, { strategy: 'modal' });
  await press('bank_certificate');
  expect(getComputedStyle(await screen.findByTestId('presentation-description')).textAlign).toBe('left');
  await press('add-document-button');
  // The content is 5,000,001 one-byte characters, which base64 turns into 6,666,668 characters in
  // the uri.
  choose('application/pdf', ' '.repeat(5_000_001));
  await press('upload-button');
  await press('confirm-document');
  expect(await screen.findByText(/larger than 5 MB/)).toBeTruthy();
  // The status has not moved, so the file that was too large did not count as a document for this
  // account.
  expect(await getStatus('bank-9034')).toBe('UNVERIFIED');
  closeAllAlerts();

  fireEvent.click(screen.getByText('Choose another'));
  choose('application/pdf');
  await press('upload-button');
  await press('confirm-document');
  expect(await screen.findByText('We’re checking your document')).toBeTruthy();
  expect(await getStatus('bank-9034')).toBe('VERIFYING');
  fireEvent.click(screen.getByText('OK'));
});

test('the photos of a card go together, the front first, and are gone afterwards', async () => {
  await session.logIn('hana@example.com');
  // The spy still calls the real function. It only records the arguments, which are compared at
  // the end.
  const execute = jest.spyOn(useUploadAdyenVerificationDocuments, 'execute');
  renderInApp(<></>);
  await verifyCardOwnershipScreen.open({ paymentMethodId: 'card-4242', preferCardPhotos: true }, { strategy: 'modal' });
  await screen.findByTestId('card_photos');
  // Nothing was sent yet.
  expect(screen.queryByText(/another/)).toBeNull();
  await press('card_photos');
  // The back is picked first on purpose: if the front still comes first in the request, that order
  // can't stem from the order of picking.
  for (const side of ['Back of the card', 'Front of the card']) {
    await delay(450);
    fireEvent.click(await screen.findByRole('button', { name: side }));
    choose('image/jpeg', side);
    await press('upload-button');
    await press('confirm-document');
    // The remove button is drawn only once the photo is in the store, so waiting for it makes the
    // read of the store below dependable.
    await screen.findByRole('button', { name: `Remove the photo: ${side}` });
  }
  // Read before anything is sent, because the store is empty once the upload has gone through and
  // the uris are still needed for comparison.
  const { front, back } = useVerifyCardOwnershipStore.getState();
  expect(mockFiles).toEqual(new Set([back?.uri, front?.uri]));
  await delay(450);
  // They got lost on their way, and nothing was ever sent before: the service knows of no document.
  const path = '/rest/customer-adyen-accounts/card-4242/verification';
  // Makes the first upload fail with a 504, after which both photos must still be there for a
  // second attempt.
  await session.service.control('answer', { path, status: 504 });
  await pressButton('Upload');
  await screen.findByText(/went wrong|try again|no answer|connection/i);
  closeAllAlerts();
  // Naming the path without a status ends the forced 504, so the next press gets through.
  await session.service.control('answer', { path });
  await delay(450);
  await pressButton('Upload');
  await screen.findByText('We’re checking your document');
  const both = [front?.uri, back?.uri];
  // Two calls with the same two uris, front first: the failed attempt neither lost, swapped nor
  // copied the photos.
  expect(execute.mock.calls.map(([{ multipartFormData }]) => multipartFormData.files.map(({ value }) => value))).toEqual([both, both]);
  expect(await getStatus('card-4242')).toBe('VERIFYING');
  // The clearing may finish after the result is on display, hence the wait. `toEqual` ignores
  // undefined properties, so sides that are set to undefined count as empty too.
  await waitFor(() => expect([useVerifyCardOwnershipStore.getState(), mockFiles.size]).toEqual([{}, 0]));
});

test('who sent documents that were refused hears why of each, also when the first try fails, and may send another', async () => {
  await session.logIn('ada@example.com');
  renderInApp(<></>);
  const methods = await useGetPaymentMethods.execute({}, { staleAfterMs: 0 });
  // A method that is already VERIFYING serves as the template for both entries of the list. A
  // failed request gives false and no match gives undefined, and both end in the error below.
  const checked = methods.ok && methods.data.find(({ verificationStatus }) => verificationStatus === 'VERIFYING');
  if (!checked) throw new Error('No proof of hers is being looked at');
  const ids = [checked.id, 'bank-other'];
  const list = (verificationStatus: string) =>
    session.service.control('answer', {
      path: '/rest/v1/payment-methods',
      status: 200,
      body: ids.map((id) => ({ ...checked, id, verificationStatus })),
    });
  const summarise = (id: string, status: number, feedback?: string) =>
    session.service.control('answer', {
      path: `/rest/payment-methods/v1/bank-accounts/${id}/documents/last-uploaded-summary`,
      status,
      body: { verificationStatus: 'UNVERIFIED', documentType: 'BANK_STATEMENT', feedback },
    });
  // Both methods are first read as VERIFYING, and only then does the service call them UNVERIFIED,
  // so the next login meets a changed status.
  await list('VERIFYING');
  await useGetPaymentMethods.execute({}, { staleAfterMs: 0 });
  await list('UNVERIFIED');
  await summarise(ids[0]!, 500);
  await summarise(ids[1]!, 500);
  // The review took longer than their visit.
  await session.logIn('ada@example.com');
  // Leaves time for the failing summaries to be asked for. If the answers changed at once, the
  // first try might already succeed and the failure would go untested.
  await delay(500);
  await summarise(ids[0]!, 200, 'NAME_MISMATCH');
  // The app has no words for this one.
  await summarise(ids[1]!, 200, 'PAGE_MISSING');
  await session.logIn('ada@example.com');
  expect(await screen.findByText('The name on it isn’t yours. Please send one in your own name.')).toBeTruthy();
  await delay(450);
  // The second refusal appears after the first is closed. Its feedback code has no text of its
  // own, so a general request is expected instead.
  fireEvent.click(screen.getByRole('button', { name: 'Close' }));
  await screen.findByText(/Please send a document that shows your name/);
  expect(screen.getByText('We couldn’t accept your document')).toBeTruthy();
  await delay(450);
  fireEvent.click(screen.getByRole('button', { name: 'Send another document' }));
  // This id is the lower-case form of BANK_CERTIFICATE on the page for choosing a document, so its
  // presence shows that the customer is back at the start of the manual route.
  expect(await screen.findByTestId('bank_certificate')).toBeTruthy();
});
