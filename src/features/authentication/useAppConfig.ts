import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { Time } from '@/core/util/time';

/** The service answers it where a log-in needs no captcha. */
export const SkipCaptchaSiteKey = process.env.EXPO_PUBLIC_CAPTCHA_SKIP_SITE_KEY ?? 'none';

export const TurnstileConfigSchema = z.object({
  /** How long a log-in waits for the captcha's token. */
  timeoutMs: z.number(),
  siteKey: z.string(),
});

export const useAppConfig = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getAppConfig',
      method: 'GET',
      path: '/rest/v1/app/config',
      payload: { headers: { 'X-Reriva-TST-Test-Config': z.string().optional() } },
      response: z.object({ tst: TurnstileConfigSchema }),
    },
    options: { isForEverybody: true },
  },
  globalCacheResetLevel: 'never',
  options: { staleAfterMs: 5 * Time.MINUTE, garbageCollectAfterMs: 'never' },
});
