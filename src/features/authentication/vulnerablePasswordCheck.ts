import { z } from 'zod';
import { BaseUrlPresets } from '@/core/api/baseUrlPresets';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { describeException } from '@/core/api/endpointErrors';
import { createGenericInterceptor } from '@/core/api/interceptors';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { getAppVariant } from '@/core/util/appVariant';
import { vulnerablePasswordFlyout } from './vulnerablePasswordScreens';

/** With this as the developer options' version, internal builds check passwords too. */
const VersionThatChecks = 'scxmj-hdcfgqwvn-nvco-ppnq';

/** Internal builds take any password, so that testers can use simple ones. */
export const shouldSkipVulnerablePasswordCheck = (): boolean =>
  getAppVariant() === 'internal' && appLocalStorage.get('featureAppDevOptions').appVersion !== VersionThatChecks;

const skipRule = createGenericInterceptor(async (_, context) =>
  shouldSkipVulnerablePasswordCheck() ? context.ok({ leaked: false }) : context.continue(),
);

const LeakSchema = z.object({ leaked: z.boolean() });

/** Whether lists of leaked passwords hold this one. Its answer is never kept: the password would be its key. */
export const useCheckIfPasswordIsLeaked = createUseEndpoint({
  endpoint: {
    route: {
      name: 'checkIfPasswordIsLeaked',
      method: 'POST',
      path: '/rest/password-vulnerability/v1/leaked-passwords/check',
      payload: { body: z.object({ email: z.string(), password: z.string() }) },
      response: LeakSchema,
    },
    interceptors: [skipRule],
    options: { baseUrl: BaseUrlPresets.getLiveBaseUrl },
  },
  options: { staleAfterMs: 0, garbageCollectAfterMs: 0 },
});

/** Whether the customer's present password is known to have leaked. */
export const useCheckPasswordStatus = createUseEndpoint({
  endpoint: {
    route: {
      name: 'checkPasswordStatus',
      method: 'GET',
      path: '/rest/password-vulnerability/v1/leaked-passwords/status',
      response: LeakSchema,
    },
    interceptors: [skipRule],
  },
  options: { staleAfterMs: 0, garbageCollectAfterMs: 0 },
});

/** For the errors of an endpoint that sets a password: asks for another one. */
export const describeVulnerablePasswordError = (sourceUI: string) =>
  describeException(['VulnerablePasswordError'], { handle: () => void vulnerablePasswordFlyout.open({ sourceUI }) });

const VulnerablePasswordInterceptorPayloadSchema = z.object({ body: z.object({ newPassword: z.string() }) });

/** Keeps a leaked password from being set. When the check fails, the service's own one decides. */
export const VulnerablePasswordInterceptor = createGenericInterceptor(async (request, context) => {
  const payload = VulnerablePasswordInterceptorPayloadSchema.safeParse(request);
  if (!payload.success) return context.continue();
  const result = await useCheckIfPasswordIsLeaked.execute({ body: { email: '', password: payload.data.body.newPassword } });
  if (!result.ok || !result.data.leaked) return context.continue();
  return context.err({ type: 'VulnerablePasswordError', statusCode: 400, info: { code: 'VulnerablePasswordError' } });
});
