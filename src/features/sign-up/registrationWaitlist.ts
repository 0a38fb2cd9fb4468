/*
 * Defines the requests around registrations that may be paused, and the check that decides whether
 * somebody may go on. The check reads the config and, if registrations are paused, opens the
 * waitlist flyout itself. The other requests join that list, move a place on it or tie it to a
 * device.
 */
import { z } from 'zod';
import { BaseUrlPresets } from '@/core/api/baseUrlPresets';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { err, ok } from '@/core/util/result';
import { registrationWaitlistFlyout } from './waitlist/registrationWaitlistFlyout';

/**
 * Handed over as a function that isn't called here. All the requests below share it.
 */
const live = { baseUrl: BaseUrlPresets.getLiveBaseUrl };

export const useGetAccountRegistrationConfig = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getAccountRegistrationConfig',
      method: 'GET',
      path: '/rest/v2/account-registration/config',
      response: z.object({ disableRegistrations: z.boolean() }),
    },
    options: { ...live, isForEverybody: true },
  },
  // Registrations that are paused may go on by the next press.
  options: { staleAfterMs: ({ data }) => (data?.disableRegistrations ? 0 : 'never'), garbageCollectAfterMs: 'never' },
});

/** Ties a place on the waitlist to this device. @public */
export const useSetRegistrationWaitlistDeviceId = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'setRegistrationWaitlistDeviceId',
      method: 'POST',
      path: '/rest/signup-waitlist/v2/waitlist/set-deviceId',
      payload: { body: z.object({ token: z.string(), email: z.string(), deviceId: z.string() }) },
    },
    options: live,
  },
});

/**
 * Shared by joining and changing, so a field added here goes into both bodies. Changing also
 * requires the invitation's token.
 */
const entry = { email: z.string(), countryCode: z.string().optional(), reCaptchaToken: z.string() };

export const useJoinRegistrationWaitlist = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'joinRegistrationWaitlist',
      method: 'POST',
      path: '/rest/signup-waitlist/v2/waitlist',
      payload: { body: z.object(entry) },
    },
    options: { ...live, isIdempotent: true },
  },
});

/** Moves the place of an invitation to another country. */
export const useChangeRegistrationWaitlistCountry = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'changeRegistrationWaitlistCountry',
      method: 'PUT',
      path: '/rest/signup-waitlist/v2/waitlist',
      payload: { body: z.object({ ...entry, token: z.string() }) },
    },
    options: { ...live, isIdempotent: true },
  },
});

/** Whether anybody may register at present. Who may not is offered the waitlist. */
export async function checkAreRegistrationsEnabled(prefilledEmail: string | undefined) {
  const config = await useGetAccountRegistrationConfig.execute({});
  // Only passes the handler on: the caller has to call it, or the customer hears nothing.
  if (!config.ok) return err({ handle: config.error.handle });
  if (!config.data.disableRegistrations) return ok(true);
  // Not awaited, so the answer false comes without waiting for the flyout. A caller that gets it
  // should just stop, as the customer is already being offered the list.
  void registrationWaitlistFlyout.open({ type: 'input', prefilledEmail });
  return ok(false);
}
