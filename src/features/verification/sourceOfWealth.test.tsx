import { fireEvent, screen, waitFor } from '@testing-library/react';
import { getReduxState } from '@/core/centralStore/centralStore';
import { delay } from '@/core/util/time';
import { useGetFinancialDetailsQuestionsEndpoint } from '@/features/customer-details/financialDetails';
import { getFlow, selectOpenFlow } from '@/features/flows/flowsSlice';
import { flows } from '@/features/flows/registerFlows';
import { setSecondFactorQuestion } from '@/features/payments/secondFactor';
import { pickFile } from '@/platform/filePickers';
import { useGetCustomerActivationState } from '@/store/onboarding/activationState';
import { openIdentityVerification } from '@/store/onboarding/readyToTrade';
import { renderInApp, setUpSession } from '@/store/testing';
import { verification } from './registerVerification';
import { useGetCanSubmitSOW, useGetSOWSections, useSubmitSOW } from './sourceOfWealth';

jest.mock('@/platform/filePickers', () => ({ pickFile: jest.fn(), pickPhoto: jest.fn() }));
jest.mock('@/platform/finePointer', () => ({ hasFinePointer: () => true }));
jest.mock('@/platform/images', () => ({ getImageDimensions: async () => ({ width: 1200, height: 800 }) }));
jest.mock('@/platform/privateFiles', () => ({
  copyPrivateFile: async (_owner: string, _name: string, from: string) => from,
  deletePrivateFile: async () => {},
  deletePrivateFiles: async () => {},
  getPrivateFileName() {},
}));

const session = setUpSession({ features: [flows, verification], email: 'silas@example.com' });
afterEach(() => jest.restoreAllMocks());
const patient = { timeout: 60_000 };

/** On the screen on top, once nothing is under way there. */
const press = async (name: string) => {
  await delay(450);
  const find = () => screen.getAllByRole('button', { name }).at(-1)!;
  await waitFor(() => expect(find().getAttribute('aria-busy')).not.toBe('true'), patient);
  fireEvent.click(find());
};
const choose = async (question: string, answer: string) => {
  await screen.findByRole('heading', { name: question }, patient);
  fireEvent.click(await screen.findByRole('radio', { name: answer }, patient));
  await press('Next');
};

async function answerQuestions() {
  await openIdentityVerification('account-progress');
  await press('Update your information');
  await choose('Where will the money come from?', 'My salary');
  await choose('What do you earn in a year?', '£25,000 - £50,000');
  await choose('How much have you put aside?', '£10,000 - £25,000');
  await screen.findByText('United Kingdom', undefined, patient);
  await press('Next');
}

test('who has a second factor is asked for it where their details would be refused for ever', async () => {
  renderInApp(<></>);
  const path = '/rest/customers/v3/financial-details';
  const context = { authenticationType: 'otp', isSelfieVerificationAllowed: true, devices: [], verificationProvider: 'ONFIDO' };
  await session.service.control('answer', { path, status: 403, body: { code: 'BusinessException', context } });
  await openIdentityVerification('account-progress');
  await screen.findByText('Is this still right?', undefined, patient);
  useGetFinancialDetailsQuestionsEndpoint.reset();
  setSecondFactorQuestion(async (execute) => {
    expect(await execute()).toMatchObject({ error: { type: 'TwoFactorAuthenticationRequired' } });
    await session.service.control('answer', { path });
    return execute();
  });
  await press('Try again');
  await screen.findByText('Where will the money come from?', undefined, patient);
});

test('nothing leads back to the questions from a submission that needs no document', async () => {
  renderInApp(<></>);
  jest.spyOn(useGetCanSubmitSOW, 'execute').mockResolvedValueOnce({ ok: true, data: true });
  jest.spyOn(useSubmitSOW, 'execute').mockResolvedValueOnce({ ok: true, data: undefined });
  await answerQuestions();
  await screen.findByText('Thank you, we have your answers', undefined, patient);
  await waitFor(() => expect(getReduxState(selectOpenFlow)?.graphPath).toHaveLength(1));
  await press('Done');
  await waitFor(() => expect(getReduxState(getFlow)).toEqual({}), patient);
});

test('a customer explains where their wealth comes from, and it is submitted once, though the answer is lost', async () => {
  renderInApp(<></>);
  const submit = jest.spyOn(useSubmitSOW, 'execute');
  await answerQuestions();

  fireEvent.change(await screen.findByTestId('COMPANY', undefined, patient), { target: { value: 'Alder & Finch' } });
  fireEvent.change(screen.getByTestId('NET_SALARY'), { target: { value: '31000.50' } });
  await press('Next');

  // Nothing is submitted before enough documents are there.
  await screen.findByText(/older than 3 months/, undefined, patient);
  await press('Submit');
  await screen.findByText('Add what is missing first.', undefined, patient);
  expect(submit).not.toHaveBeenCalled();
  fireEvent.click(screen.getByTestId('payslip'));
  const file = { uri: `data:image/jpeg;base64,${btoa('payslip')}`, name: '', mimeType: 'image/jpeg' };
  jest.mocked(pickFile).mockResolvedValueOnce(file);
  await screen.findByTestId('upload-button', undefined, patient);
  await press('Upload');
  await screen.findByTestId('confirm-document', undefined, patient);
  await delay(450);
  fireEvent.click(screen.getByTestId('confirm-document'));
  await waitFor(() => expect(screen.queryByText(/older than 3 months/)).toBeNull(), patient);
  await waitFor(() => expect(screen.queryByTestId('confirm-document')).toBeNull(), patient);

  // The service takes it, and its answer doesn't arrive.
  const path = '/rest/v2/source-of-money';
  submit.mockImplementationOnce(async (payload) => {
    await useSubmitSOW.endpoint.execute(payload);
    const error = { type: 'unknown' as const, statusCode: null, info: {}, endpointId: path, handle() {} };
    return { ok: false, error };
  });
  await press('Submit');
  await screen.findByText('Thank you, we have your answers', undefined, patient);
  expect(submit).toHaveBeenCalledTimes(1);
  expect(useGetCustomerActivationState.getData({})).toMatchObject({ documents: { sow: { status: 'PROVIDED' } } });
  await press('Done');
  await waitFor(() => expect(getReduxState(getFlow)).toEqual({}), patient);
});

test('a document of a kind that only newer versions know is sent by the name that the service has for it', async () => {
  const documents = [{ type: 'GRANT_LETTER', status: 'NONE' }];
  const body = { sections: [{ sectionType: 'INCOME', documents, requiredDocumentsCount: 1 }], sourceType: 'OTHER' };
  await session.service.control('answer', { path: '/rest/source-of-money/sections', status: 200, body });
  const answer = await useGetSOWSections.execute({ query: { dealer: 'KORAUK' } }, { staleAfterMs: 0 });
  expect(answer).toMatchObject({ data: { sections: [{ documents }] } });
});
