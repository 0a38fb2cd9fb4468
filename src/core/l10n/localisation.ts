import { z } from 'zod';
import { LocalStorageClient, createLocalStorageEntry } from '@/core/storage/localStorageClient';
import { repeatUntilDone } from '@/core/util/keepTrying';
import { ComparisonResult } from '@/core/util/result';
import { semver } from '@/core/util/semver';
import { Time, delay } from '@/core/util/time';
import { getDeviceLanguageCodes } from '@/platform/deviceLanguages';
import { type Language, addTextsForLanguageCode, setAllLanguages, setCurrentLanguageCode } from './localisationStore';
import type { Texts } from './shippedTexts';

export const LanguageSchema = z.object({ code: z.string(), deprecated: z.boolean() });

export const LocalisationSchema = z.object({ language: LanguageSchema, texts: z.record(z.string(), z.string()), version: z.string() });
/** The texts of a language, as they are fetched, applied and stored. */
export type Localisation = { language: Language; texts: Texts; version: string };

export type LocalisationConfiguration = {
  getLanguages: () => Promise<Language[]>;
  /** False drops the language; a failure keeps it. */
  assertLanguageIsSupported?: (language: Language) => Promise<boolean>;
  /** `latest` false asks for an update on top of the texts. */
  getLocalisationVersion: () => Promise<{ version: string; latest: boolean }>;
  getLocalisation: (language: Language) => Promise<Localisation>;
  getLocalisationUpdate?: (localisation: Localisation) => Promise<Partial<Localisation> | undefined>;
  onBeforeSetTranslationLanguageCode?: (language: Language) => void;
  onAfterSetTranslationLanguageCode?: (language: Language) => void;
};

export const localisationStorage = new LocalStorageClient({
  language: createLocalStorageEntry({ location: 'document-dir', schema: z.string().optional(), defaultValue: undefined }),
  supportedLanguages: createLocalStorageEntry({
    location: 'cache-dir',
    schema: z.array(LanguageSchema).optional(),
    defaultValue: undefined,
  }),
  localisation: createLocalStorageEntry<Localisation | undefined>({
    location: 'own-file',
    // The thousands of texts were read when they came; reading them again at every start would hold it up.
    schema: LocalisationSchema.extend({ texts: z.custom<Texts>((texts) => typeof texts === 'object' && texts !== null) }).optional(),
    defaultValue: undefined,
  }),
});

const english: Language = { code: 'en', deprecated: false };
/** Behind the texts of every language stand the English ones that came with the app. */
const shippedLocalisation: Localisation = { language: english, texts: {}, version: '0.0.0' };

/** How long a first start in another language shows nothing, before it goes on in English. */
const FIRST_TEXTS_TIMEOUT = 4 * Time.SECOND;

let configuration: LocalisationConfiguration | undefined;
let applied: Localisation | undefined;
/** Rises when a change of language begins and when it ends, so that a refresh can tell that one came in between. */
let changes = 0;

let announceInit: () => void;
const init = new Promise<void>((resolve) => {
  announceInit = resolve;
});

/** Resolves once there are texts. `translate` itself knows the English ones from the first moment. */
export const waitForInitLocalisation = (): Promise<void> => init;

/**
 * Starts with the texts at hand and fetches newer ones once they are drawn. Always resolves, and soon: only a first start in another
 * language than English waits for the service.
 */
export async function initLocalisation(next: LocalisationConfiguration, areDrawn?: Promise<void>): Promise<void> {
  configuration = next;
  const language = localisationStorage.get('language');
  const stored = localisationStorage.get('localisation');
  if (stored && stored.language.code === language) applyLocalisation(stored);
  else if (!language && getDeviceLanguageCodes()[0] === english.code) applyLocalisation(shippedLocalisation);
  const newest = applied && areDrawn ? areDrawn.then(refreshTexts) : refreshTexts();
  void newest.then((areThere) => (areThere ? undefined : repeatUntilDone(refreshTexts)));
  if (!applied) await Promise.race([newest, delay(FIRST_TEXTS_TIMEOUT)]);
  if (!applied) applyLocalisation(shippedLocalisation);
  announceInit();
}

let refresh: Promise<boolean> | undefined;

/** Fetches the newest texts of the customer's language, and answers whether they came; if not, the present ones stay. */
export function refreshTexts(): Promise<boolean> {
  return (refresh ??= fetchNewestTexts().finally(() => (refresh = undefined)));
}

async function fetchNewestTexts(): Promise<boolean> {
  const before = changes;
  try {
    const areLanguagesKnown = await refreshLanguages();
    // English would pass for the choice of somebody whose own language is offered.
    if (!areLanguagesKnown && !localisationStorage.get('language')) return false;
    const localisation = await getLatestLocalisation(getInitialLanguage(languages));
    if (before === changes) applyAndPersistLocalisation(localisation);
    return areLanguagesKnown;
  } catch (error) {
    if (__DEV__) console.warn('The texts could not be refreshed', error);
    return false;
  }
}

/** Settles when the new texts are on display, or when a later choice overtook this one; rejects when they can't be had. */
export async function setCurrentTranslationLanguageCode(code: string): Promise<void> {
  const change = ++changes;
  const language = languages.find((each) => each.code.toLowerCase() === code.toLowerCase()) ?? { code, deprecated: false };
  const localisation = await getLatestLocalisation(language);
  if (change !== changes) return;
  changes++;
  applyAndPersistLocalisation(localisation);
}

/** As the service writes their codes. */
let languages: readonly Language[] = [];

/** Answers whether the service has told them, now or before. */
export async function refreshLanguages(): Promise<boolean> {
  const offered = await getSupportedLanguages();
  languages = offered ?? [{ code: localisationStorage.get('language') ?? english.code, deprecated: false }];
  setAllLanguages(languages);
  return offered !== undefined;
}

/** Texts by language code, on top of those that are there. */
export function setStaticTexts(textsByLanguageCode: Readonly<Record<string, Texts>>): void {
  for (const [code, texts] of Object.entries(textsByLanguageCode)) addTextsForLanguageCode(code, texts);
}

function getConfiguration(): LocalisationConfiguration {
  if (!configuration) throw new Error('[Localisation] Expected config to be defined');
  return configuration;
}

async function getSupportedLanguages(): Promise<Language[] | undefined> {
  const { getLanguages, assertLanguageIsSupported } = getConfiguration();
  try {
    const offered = await getLanguages();
    if (!assertLanguageIsSupported) return offered;
    const checks = await Promise.all(offered.map((language) => assertLanguageIsSupported(language).catch(() => true)));
    const supported = offered.filter((_, index) => checks[index]);
    void localisationStorage.set('supportedLanguages', supported);
    return supported;
  } catch {
    return localisationStorage.get('supportedLanguages');
  }
}

function getInitialLanguage(offered: readonly Language[]): Language {
  const find = (code: string | undefined) => offered.find((language) => language.code === code);
  const findPreferred = () =>
    getDeviceLanguageCodes()
      .map(find)
      .find((language) => language && !language.deprecated);
  return find(localisationStorage.get('language')) ?? findPreferred() ?? offered[0] ?? english;
}

async function getLatestLocalisation(language: Language): Promise<Localisation> {
  const { getLocalisationVersion, getLocalisation, getLocalisationUpdate } = getConfiguration();
  const { version, latest } = await getLocalisationVersion();
  const stored = localisationStorage.get('localisation');
  const localisation = stored && isUpToDate(stored, language, version) ? stored : await getLocalisation(language);
  if (latest || !getLocalisationUpdate) return localisation;
  try {
    const update = await getLocalisationUpdate(localisation);
    return update ? { ...localisation, ...update, texts: { ...localisation.texts, ...update.texts } } : localisation;
  } catch (error) {
    console.error('Error getting updated localisation', error);
    return localisation;
  }
}

function isUpToDate(stored: Localisation, language: Language, version: string): boolean {
  if (stored.language.code !== language.code || !semver.is(stored.version) || !semver.is(version)) return false;
  return semver.compare(stored.version, version) !== ComparisonResult.LessThan;
}

/** The texts come first, so that whoever hears of the new language finds them. */
function applyLocalisation(localisation: Localisation): void {
  const { onBeforeSetTranslationLanguageCode, onAfterSetTranslationLanguageCode } = getConfiguration();
  const { language, texts } = localisation;
  applied = localisation;
  onBeforeSetTranslationLanguageCode?.(language);
  addTextsForLanguageCode(language.code, texts);
  setCurrentLanguageCode(language.code);
  onAfterSetTranslationLanguageCode?.(language);
}

function applyAndPersistLocalisation(localisation: Localisation): void {
  // Texts that are on display already would only draw the whole app again.
  if (localisation === applied) return;
  applyLocalisation(localisation);
  void localisationStorage.set('language', localisation.language.code);
  void localisationStorage.set('localisation', localisation);
}
