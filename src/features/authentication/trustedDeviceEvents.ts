import { z } from 'zod';
import { createDirectClient } from '@/core/socket/createDirectClient';

export const CustomerDeviceInfoEventSchema = z.object({
  isDeviceTrusted: z.boolean().optional(),
  /** Another device logs in, and this one may confirm it. */
  shouldFetchTrustedDeviceConfirmationStatus: z.boolean(),
  /** The device that logs in has its answer. */
  shouldCloseTwoFactorAuthConfirmationScreen: z.boolean(),
  /** The device that could have confirmed said no. */
  shouldCloseTwoFactorAuthSubmissionScreen: z.boolean(),
});
export type CustomerDeviceInfoEvent = z.infer<typeof CustomerDeviceInfoEventSchema>;

/** What the service tells one of the customer's devices about itself and the others. */
export const twoFactorAuthWsClient = createDirectClient({
  events: { incoming: { 'customer-device-info': { schema: CustomerDeviceInfoEventSchema } } },
});

export const onCustomerDeviceInfoEvent = (listener: (info: CustomerDeviceInfoEvent) => void): (() => void) =>
  twoFactorAuthWsClient.subscribe('customer-device-info', ({ payload }) => listener(payload));

export const useOnCustomerDeviceInfoEvent = (listener: (info: CustomerDeviceInfoEvent) => void): void =>
  twoFactorAuthWsClient.useEventListener('customer-device-info', ({ payload }) => listener(payload));
