import { Platform } from 'react-native';
import type * as biometrics from './biometrics';

const mockAnswer = jest.fn();
jest.mock('expo-local-authentication', () => ({ AuthenticationType: {}, authenticateAsync: async () => mockAnswer() }));

test.each([
  ['ios', { error: 'user_cancel', warning: null }, 'Enter your password'],
  ['ios', { error: 'system_cancel', warning: null }, null],
  ['android', { error: 'user_cancel', warning: 'Enter your password' }, 'Enter your password'],
  ['android', { error: 'user_cancel', warning: 'Cancelled by user' }, 'Cancelled by user'],
] as const)('on %s a prompt that ends with %j was left by: %s', async (os, answer, warning) => {
  jest.replaceProperty(Platform, 'OS', os as never);
  // The browser's takes its place here.
  const { promptForBiometrics } = jest.requireActual<typeof biometrics>('./biometrics.ts');
  mockAnswer.mockReturnValue({ success: false, ...answer });
  expect(await promptForBiometrics({ message: 'Is it you?', cancelLabel: 'Enter your password' })).toMatchObject({ warning });
});
