import { connectFourthline } from './fourthline';
import { type IdentityCheckOutcome, runIdentityCheck } from './identityCheck';
import { connectOnfido } from './onfido';

const settings = { isSandbox: true, languageCode: 'bg' };

test.each<[error: unknown, outcome: IdentityCheckOutcome]>([
  [undefined, 'done'],
  [{ code: 'userExit' }, 'left'],
  [{ code: 'USER_LEFT_ACTIVITY' }, 'left'],
  [{ code: 'cameraPermission' }, 'camera-refused'],
  [{ code: 'upload' }, 'failed'],
  [new Error('It broke'), 'failed'],
])('the kit that takes photos of documents ends with %j: %s', async (error, outcome) => {
  const start = jest.fn(async () => (error ? Promise.reject(error) : {}));
  connectOnfido({ start, cameraRefusedCodes: ['cameraPermission'] });
  expect(await runIdentityCheck({ provider: 'ONFIDO', startData: { token: 'a' } }, settings)).toBe(outcome);
  expect(start).toHaveBeenCalledWith({ token: 'a' });
});

test.each<[error: unknown, outcome: IdentityCheckOutcome]>([
  [undefined, 'done'],
  [{ errorCode: 1, errorDescription: '' }, 'left'],
  [{ errorCode: 2, errorDescription: 'Closed' }, 'left'],
  [{ errorCode: 2, errorDescription: 'Ended with KycRequired' }, 'done'],
  [{ errorCode: 2, errorDescription: 'BankAccountVerification.Failed' }, 'done'],
  [{ errorCode: 3, errorDescription: 'KycRequired' }, 'failed'],
])('the kit that also checks bank accounts ends with %j: %s', async (error, outcome) => {
  const startWorkflow = jest.fn(async (_configuration: string) => (error ? Promise.reject(error) : {}));
  connectFourthline({ startWorkflow, userCancelledCode: 1, workflowModuleCode: 2, languageCodes: ['en', 'de'], colors: {} });
  expect(await runIdentityCheck({ provider: 'FOURTHLINE', validationCode: 'b' }, settings)).toBe(outcome);
  expect(JSON.parse(startWorkflow.mock.calls[0]![0])).toMatchObject({
    configuration: { validationCode: 'b', networkEnvironment: 'sandbox' },
    customization: { flavor: { localization: { fixedLanguage: 'en' } } },
  });
});
