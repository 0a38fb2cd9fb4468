/*
 * Connects the localisation module to the service: three reading endpoints, and the configuration
 * that calls them. An endpoint answers with a result object, while `localisation.ts` expects a
 * promise that rejects, so every answer passes through `unwrap`.
 */
import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import type { Result } from '@/core/util/result';
import { setPageLanguage } from '@/platform/pageLanguage';
import { getLocaleFromLanguageCode } from './locales';
import { LanguageSchema, type LocalisationConfiguration, LocalisationSchema } from './localisation';

const options = { isForEverybody: true } as const;

export const getLanguagesEndpoint = createEndpoint({
  access: 'read',
  route: { name: 'getLanguages', method: 'GET', path: '/rest/v1/localisation/languages', response: z.array(LanguageSchema) },
  options,
});

export const getLocalisationVersionEndpoint = createEndpoint({
  access: 'read',
  route: {
    name: 'getLocalisationVersion',
    method: 'GET',
    path: '/rest/v1/localisation/version',
    response: z.object({ version: z.string(), latest: z.boolean() }),
  },
  options,
});

export const getLocalisationEndpoint = createEndpoint({
  access: 'read',
  route: {
    name: 'getLocalisation',
    method: 'GET',
    path: '/rest/v1/localisation/languages/:code',
    payload: { path: { code: z.string() } },
    response: LocalisationSchema,
  },
  logging: { debugVerbosity: 'basic' },
  options,
});

/** What start-up hands to `initLocalisation`. */
export const localisationConfiguration: LocalisationConfiguration = {
  getLanguages: async () => unwrap(await getLanguagesEndpoint.execute({})),
  // A device that can't write a language's numbers would show amounts in another's.
  assertLanguageIsSupported: async ({ code }) => Intl.NumberFormat.supportedLocalesOf(getLocaleFromLanguageCode(code)).length > 0,
  // No `getLocalisationUpdate` is given below, so `latest` false changes nothing: the full texts
  // are used as they are.
  getLocalisationVersion: async () => unwrap(await getLocalisationVersionEndpoint.execute({})),
  getLocalisation: async ({ code }) => unwrap(await getLocalisationEndpoint.execute({ path: { code } })),
  // Called once the texts and the language are in the store.
  onAfterSetTranslationLanguageCode: ({ code }) => setPageLanguage(code),
};

/**
 * Throwing is what lets the callers fall back: to the stored list of languages, to the present
 * texts, or to another attempt later.
 */
function unwrap<Data>(answer: Result<Data, { type: unknown }>): Data {
  if (!answer.ok) throw new Error(`The texts could not be fetched: ${String(answer.error.type)}`);
  return answer.data;
}
