import { fireEvent, screen, waitFor } from '@testing-library/react';
import { getNotifications } from '@/core/api/notificationCalls';
import { getReduxState } from '@/core/centralStore/centralStore';
import { socketLayerEvents } from '@/core/socket/connection';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { openAppLink } from '@/core/util/appLinking';
import { delay } from '@/core/util/time';
import { customerDetails } from '@/features/customer-details/registerCustomerDetails';
import { getFlow } from '@/features/flows/flowsSlice';
import { forceCloseFlow } from '@/features/flows/openFlow';
import { flows } from '@/features/flows/registerFlows';
import { payments } from '@/features/payments/registerPayments';
import { openAuthSession } from '@/platform/authSession';
import { useGetCustomerActivationState } from '@/store/onboarding/activationState';
import { openIdentityVerification } from '@/store/onboarding/readyToTrade';
import { pressButton, renderInApp, setUpSession } from '@/store/testing';
import { useSubmitDvsConfig } from './dvsCheck';
import { useInitializeFourthlineIdvCheck, useUpdateBavVerificationProvider } from './identityCheckEndpoints';
import { verification } from './registerVerification';

jest.mock('@/platform/PdfView', () => ({ PdfView: () => null }));
jest.mock('@/platform/authSession', () => ({ openAuthSession: jest.fn(), prepareAuthSession: () => () => {} }));

const session = setUpSession({ features: [flows, payments, customerDetails, verification], email: 'vera@example.com' });
const slow = { timeout: 60_000 };

const getStatuses = async () => {
  const state = await useGetCustomerActivationState.execute({}, { staleAfterMs: 0 });
  return (
    state.ok &&
    Object.fromEntries(Object.entries(state.data.documents).map(([name, document]) => [name, (document as { status: string }).status]))
  );
};
afterEach(async () => {
  forceCloseFlow();
  await isClosed();
});
const isClosed = () => waitFor(() => expect(getReduxState(getFlow)).toEqual({}), slow);

test('a check that was left begins again; a photo that can’t be read is asked for once more, with the reason', async () => {
  renderInApp(<></>);
  await openIdentityVerification('account-progress');
  await pressButton('Next');
  await pressButton('The customer left');
  await isClosed();
  expect(await getStatuses()).toEqual({ id: 'REQUIRED', selfie: 'REQUIRED', poa: 'REQUIRED' });

  // Also while the service can't say whether it wants more by now.
  const path = '/rest/v1/activation-state';
  await session.service.control('answer', { path, status: 500 });
  await openIdentityVerification('account-progress');
  await session.service.control('answer', { path });
  await pressButton('Next');
  await pressButton('It was done');
  expect(await screen.findByText('Checking your documents', {}, slow)).toBeTruthy();
  expect(await screen.findByText(/We couldn’t read your last photo/, {}, slow)).toBeTruthy();
  await pressButton('Next');
  const address = '/rest/v1/addresses/main';
  await session.service.control('answer', { path: address, status: 500 });
  await pressButton('It was done');
  // What follows the check can't be shown at first.
  fireEvent.click(await screen.findByRole('button', { name: 'OK' }, slow));
  await session.service.control('answer', { path: address });
  await pressButton('Next');
  expect(await screen.findByText('Show us where you live', {}, slow)).toBeTruthy();
  expect(await getStatuses()).toEqual({ id: 'VERIFIED', selfie: 'VERIFIED', poa: 'REQUIRED' });
});

test('who can’t be called gives another number, and the video call leads back to the app', async () => {
  await session.logIn('walt@example.com');
  jest.mocked(openAuthSession!).mockImplementation(async (url) => {
    await fetch(`${url}?done`, { redirect: 'manual' });
    openAppLink('zelvio://callback/elsewhere');
    openAppLink('zelvio://callback/web-id/done?state=1');
    return undefined;
  });
  renderInApp(<></>);
  await openIdentityVerification('account-progress');
  await pressButton('Next');
  // A call whose address never came may just be asked for again.
  const start = '/rest/v1/identity-verification/web-id/init';
  await session.service.control('answer', { path: start, status: 500 });
  await pressButton('Verify your identity');
  await screen.findByText(/went wrong/, {}, slow);
  await session.service.control('answer', { path: start });
  await pressButton('OK');
  await pressButton('Verify your identity');
  await screen.findByText('What’s your phone number?', {}, slow);
  expect(screen.getByText(/The one we have doesn’t work/)).toBeTruthy();
  expect(screen.getByTestId('phone-number').textContent).toBe('+44');
  for (const digit of '7911123456') fireEvent.click(screen.getByRole('button', { name: digit }));
  await pressButton('Update');
  await pressButton('Verify your identity');
  // Nothing else is wanted, and no page follows that would say so.
  expect(await screen.findByText('Your documents are checked', {}, slow)).toBeTruthy();
  await isClosed();
  expect(await getStatuses()).toEqual({ id: 'VERIFIED' });
});

test('who has sent their transfer comes back to the wait for it, and may still choose the other way', async () => {
  await session.logIn('xenia@example.com');
  const path = '/rest/v1/activation-state';
  const documents = { id: { status: 'REQUIRED', expiresSoon: false } };
  const activeIdVerifications = [{ type: 'BANK_ACCOUNT_VERIFICATION', provider: 'ZELV' }];
  const body = { status: 'PENDING_ACTIVATION', documents, idProvider: 'FOURTHLINE', activeIdVerifications };
  await session.service.control('answer', { path, status: 200, body });
  renderInApp(<></>);
  await openIdentityVerification('account-progress');
  expect(await screen.findByText('Waiting for your transfer', {}, slow)).toBeTruthy();
  await session.service.control('answer', { path });
  await pressButton('Back');
  expect(await screen.findByText('I’ve sent the transfer', {}, slow)).toBeTruthy();
  await pressButton('Back');
  expect(await screen.findByRole('button', { name: /^Instantly/ }, slow)).toBeTruthy();
});

test('a bank account is verified by a transfer, which is waited for', async () => {
  await session.logIn('xenia@example.com');
  renderInApp(<></>);
  await openIdentityVerification('account-progress');
  await session.service.control('answer', { path: '/rest/v1/verifications/bav-verification-provider', status: 500 });
  await pressButton(/^With a bank transfer/);
  await pressButton('I’ve sent the transfer');
  await screen.findByText(/went wrong|try again/i, {}, slow);
  await session.service.control('answer', { path: '/rest/v1/verifications/bav-verification-provider' });
  fireEvent.click(screen.getByRole('button', { name: 'OK' }));
  // Known from before another device chose the other way.
  useGetCustomerActivationState.updateData({}, (state) => ({
    ...state!,
    activeIdVerifications: [{ type: 'BANK_ACCOUNT_VERIFICATION', provider: 'ZELV' }],
  }));
  const choose = jest.spyOn(useUpdateBavVerificationProvider, 'execute');
  await pressButton('I’ve sent the transfer');
  await screen.findByText('Waiting for your transfer', {}, slow);
  expect(choose).toHaveBeenCalledTimes(1);
  await pressButton('Show the bank details again');
  await screen.findByTestId('flyout-identity-verification-bank-details', {}, slow);
  // The transfer has arrived: the provider's check follows, and nothing asks for another.
  await pressButton('It failed');
  await waitFor(() => expect(screen.queryByTestId('flyout-identity-verification-bank-details')).toBeNull());
  const messages = await getNotifications.execute({});
  expect(messages).toMatchObject({ ok: true, data: [{ key: 'bank-deposit-executed', keyContext: { amount: { amount: 1 } } }] });
  await pressButton('OK');
  expect(await getStatuses()).toEqual({ id: 'REQUIRED' });
  // The wait is behind them, and the check may be tried again, with a code of its own.
  const begin = jest.spyOn(useInitializeFourthlineIdvCheck, 'execute');
  await pressButton('Next');
  await pressButton('It was done');
  expect(begin).toHaveBeenCalledTimes(1);
  await isClosed();
  expect(await getStatuses()).toEqual({ id: 'VERIFIED' });
});

test('what is printed on a document is sent once with the customer’s consent, and then the tax form is signed', async () => {
  await session.logIn('opal@example.com');
  const submit = jest.spyOn(useSubmitDvsConfig, 'execute');
  renderInApp(<></>);
  await openIdentityVerification('account-progress');
  fireEvent.click(await screen.findByText('Medicare card', {}, slow));
  fireEvent.change(await screen.findByTestId('input-document-number'), { target: { value: '12345' } });
  await pressButton('Next');
  expect(submit).not.toHaveBeenCalled();
  fireEvent.click(screen.getByText('Passport'));
  fireEvent.change(await screen.findByTestId('input-document-number'), { target: { value: 'pa 1234567 ' } });
  await pressButton(/^Issued in/);
  fireEvent.click(await screen.findByText('Australia', {}, slow));
  await pressButton('Next');
  expect(await screen.findByText('We need your consent to check the document.')).toBeTruthy();
  fireEvent.click(screen.getByTestId('dvs-consent'));
  // It arrives, but the form that follows can't be shown at first.
  const form = '/rest/customer-taxes/v1/w8-form';
  await session.service.control('answer', { path: form, status: 500 });
  await pressButton('Next');
  fireEvent.click(await screen.findByRole('button', { name: 'OK' }, slow));
  await session.service.control('answer', { path: form });
  await pressButton('Next');
  await screen.findByText('Where do you live?', {}, slow);
  expect(submit.mock.calls).toEqual([
    [{ body: { consent: true, data: { type: 'passport', issuingCountry: 'AU', documentNumber: 'PA1234567' } } }],
  ]);
  await pressButton('Sign');
  expect(screen.getByText('Choose where you live.')).toBeTruthy();
  fireEvent.click(screen.getByTestId('same-country'));
  await pressButton('Sign');
  await isClosed();
  expect(await getStatuses()).toEqual({ id: 'VERIFIED', dvs: 'VERIFIED', w8: 'VERIFIED' });
});

test('a new tax form that never arrived doesn’t count as signed because the old one still holds', async () => {
  const w8 = { status: 'VERIFIED', expiresSoon: true, expiryDate: '2027-01-31' };
  const body = { status: 'ACTIVE', documents: { id: { status: 'VERIFIED', expiresSoon: false }, w8 }, idProvider: null };
  const [state, signature] = ['/rest/v1/activation-state', '/rest/customer-taxes/v1/w8-form/signature'];
  await session.service.control('answer', { path: state, status: 200, body });
  await session.service.control('answer', { path: signature, status: 500 });
  await session.logIn('ada@example.com');
  renderInApp(<></>);
  await openIdentityVerification('button');
  fireEvent.click(await screen.findByTestId('same-country', {}, slow));
  await pressButton('Sign');
  expect(await screen.findByText(/went wrong/, {}, slow)).toBeTruthy();
  for (const path of [state, signature]) await session.service.control('answer', { path });
  closeAllAlerts();
});

describe('what the service says when a check is to begin', () => {
  const answer = (path: string, status: number, body: object) => session.service.control('answer', { path, status, body });
  const paths = {
    state: '/rest/v1/activation-state',
    init: '/rest/v1/identity-verification/onfido/init',
    autofill: '/rest/v1/identity-verification/autofill',
    address: '/rest/v1/addresses/main',
  };
  const required = { status: 'REQUIRED', expiresSoon: false };
  const begin = async (status: number, body: object, documents: object = { id: required }, activationStatus = 'PENDING_ACTIVATION') => {
    await answer(paths.state, 200, { status: activationStatus, documents, idProvider: 'ONFIDO' });
    await answer(paths.autofill, 200, { status: 'requested' });
    await answer(paths.init, status, body);
    await session.logIn('vera@example.com');
    await useGetCustomerActivationState.execute({}, { staleAfterMs: 0 });
    renderInApp(<></>);
    await openIdentityVerification('account-progress');
    await pressButton('Next');
  };
  afterAll(() => Promise.all(Object.values(paths).map((path) => session.service.control('answer', { path }))));

  test('documents that are read by the service are waited for', async () => {
    await begin(200, { isoCountryCode: null, token: 'a', autofillEnabled: true, documentTypes: ['passport'] });
    await screen.findByText(/^Open your passport at the page with your photo/, {}, slow);
    await pressButton('Continue');
    await pressButton('It was done');
    expect(await screen.findByText('This takes a minute at most.', {}, slow)).toBeTruthy();
    await session.service.control('event', { customerId: 51, event: 'autofill-response-received', payload: { mismatch: false } });
    expect(await screen.findByText(/^We’ll write to you as soon as/, {}, slow)).toBeTruthy();
  });

  test.each([
    ['InitializingException', 'Which document do you have at hand?'],
    ['AutofillInProgressException', 'This takes a minute at most.'],
  ])(
    '%s leads to "%s"',
    async (code, text) => {
      await begin(400, { code });
      expect(await screen.findByText(text, {}, slow)).toBeTruthy();
    },
    30_000,
  );

  test('who has done it goes on without another one, though the next step couldn’t be shown', async () => {
    await begin(200, { isoCountryCode: null, token: 'a', autofillEnabled: false }, { id: required, poa: required });
    await answer(paths.address, 500, {});
    await pressButton('It was done');
    fireEvent.click(await screen.findByRole('button', { name: 'OK' }, slow));
    await session.service.control('answer', { path: paths.address });
    await pressButton('Next');
    expect(await screen.findByText('Show us where you live', {}, slow)).toBeTruthy();
  });

  test('a new document takes the place of one that runs out once it is checked, and the customer hears of it', async () => {
    const check = { isoCountryCode: null, token: 'a', autofillEnabled: false, workflowRunId: 'b' };
    const old = { status: 'VERIFIED', expiresSoon: true, expiryDate: '2027-01-31' };
    await begin(200, check, { id: old }, 'ACTIVE');
    await pressButton('It was done');
    expect(await screen.findByText('Checking your documents', {}, slow)).toBeTruthy();
    await delay(1000);
    expect(screen.getByText('Checking your documents')).toBeTruthy();
    const documents = { id: { status: 'VERIFIED', expiresSoon: false } };
    await answer(paths.state, 200, { status: 'ACTIVE', documents, idProvider: 'ONFIDO' });
    socketLayerEvents.emit('settled');
    expect(await screen.findByText('Your new document is fine', {}, slow)).toBeTruthy();
    await isClosed();
  });
});
