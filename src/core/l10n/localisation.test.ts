/*
 * Plays through starts, refreshes and changes of language against a service made of mocks. Each
 * test gets its own copy of the modules from `startApp`, fills the storage if it needs a past, and
 * then calls `initLocalisation`. Fetched texts read like "de 1.0.0", shipped ones "Cancel" and
 * stored ones "stored", so an expected text also tells where it came from.
 */
import type { Language } from './localisationStore';

/**
 * The order counts: the first is the last resort when neither the storage nor the device names an
 * offered language.
 */
const languages: Language[] = [
  { code: 'en', deprecated: false },
  { code: 'de', deprecated: false },
  { code: 'fr', deprecated: true },
];

/** A fresh start of the app, on a device and with a service of the test's choosing. */
function startApp({ device = ['en'], version = '1.0.0' } = {}) {
  // The modules keep the configuration, the applied texts and the counter of changes at their top
  // level, so they must be loaded anew. The mock has to be registered before the `require` calls,
  // or the device's languages would not be the test's.
  jest.resetModules();
  jest.doMock('@/platform/deviceLanguages', () => ({ getDeviceLanguageCodes: () => device }));
  const localisation = require('./localisation') as typeof import('./localisation');
  const store = require('./localisationStore') as typeof import('./localisationStore');
  const { translate } = require('./translate') as typeof import('./translate');
  const service = {
    getLanguages: jest.fn(async () => languages),
    assertLanguageIsSupported: jest.fn(async () => true),
    getLocalisationVersion: jest.fn(async () => ({ version, latest: true })),
    getLocalisation: jest.fn(async (language: Language) => ({
      language,
      version,
      texts: { 'UIControls.cancel': `${language.code} ${version}` },
    })),
  };
  const getTexts = () => [store.getCurrentTranslationLanguageCode(), translate('UIControls.cancel')];
  return { ...localisation, ...store, storage: localisation.localisationStorage, service, translate, getTexts };
}

const noAnswer = () => Promise.reject(new Error('No network'));
const inGerman = { language: languages[1]!, version: '1.2.3', texts: { 'UIControls.cancel': 'stored' } };

// A refresh that fails warns in development, and several tests make it fail on purpose.
beforeEach(() => jest.spyOn(console, 'warn').mockImplementation(() => {}));
afterEach(() => jest.useRealTimers());

test.each(['getLanguages', 'getLocalisationVersion', 'getLocalisation'] as const)(
  'a first start without %s has the texts that came with the app, and the service’s as soon as it answers',
  async (missing) => {
    jest.useFakeTimers();
    const app = startApp({ device: ['de'] });
    // Only the first call fails, so the repeated attempt gets through.
    app.service[missing].mockImplementationOnce(noAnswer);
    await app.initLocalisation(app.service);
    // The failed refresh answers false, and the shipped texts are applied without waiting for the
    // time limit. They aren't stored as a choice, so the next attempt still goes by the device and
    // finds German.
    expect(app.getTexts()).toEqual(['en', 'Cancel']);
    await jest.advanceTimersByTimeAsync(3000);
    expect(app.getTexts()).toEqual(['de', 'de 1.0.0']);
  },
);

test('a service that doesn’t answer holds up a first start for a few seconds only', async () => {
  jest.useFakeTimers();
  const app = startApp({ device: ['de'] });
  app.service.getLanguages.mockReturnValue(new Promise(() => {}));
  const start = app.initLocalisation(app.service);
  // Passes the four seconds that a first start waits. Awaiting `start` before moving the clock
  // would hang, as the timers are fake.
  await jest.advanceTimersByTimeAsync(5000);
  await start;
  await app.waitForInitLocalisation();
  expect(app.getTexts()).toEqual(['en', 'Cancel']);
});

test('English and stored texts are there at once', async () => {
  const first = startApp();
  // Not awaited on purpose: the texts at hand must be applied before the first pause in
  // `initLocalisation`.
  void first.initLocalisation(first.service);
  expect(first.getTexts()).toEqual(['en', 'Cancel']);

  const later = startApp();
  void later.storage.set('language', 'de');
  void later.storage.set('localisation', inGerman);
  void later.initLocalisation(later.service);
  expect(later.getTexts()).toEqual(['de', 'stored']);
});

// Versions are compared number by number, so 1.10.0 is newer than 1.2.3. Newer or equal stored
// texts are kept, and a version that can't be read, such as "new", is always replaced.
test.each([
  ['1.2.3', '1.10.0', true],
  ['1.3.0', '1.2.9', false],
  ['1.2.3', '1.2.3', false],
  ['new', '1.2.3', true],
])('stored texts %s, the service’s %s: fetched %s', async (stored, version, isFetched) => {
  const app = startApp({ version });
  void app.storage.set('language', 'de');
  void app.storage.set('localisation', { ...inGerman, version: stored });
  await app.initLocalisation(app.service);
  const { textsByLanguageCode } = app.localisationStore.getState();
  // Joins the refresh that the start left running, so the texts are fetched once at most.
  await app.refreshTexts();
  expect(app.service.getLocalisation).toHaveBeenCalledTimes(isFetched ? 1 : 0);
  // What is on display already isn't drawn again.
  expect(app.localisationStore.getState().textsByLanguageCode === textsByLanguageCode).toBe(!isFetched);
});

// In the second case "fr" is passed over as deprecated and "bg" as not offered, which leaves "de".
test.each([
  ['the stored one, though deprecated', 'fr', ['de'], 'fr'],
  ['the first of the device’s that is offered', undefined, ['fr', 'bg', 'de'], 'de'],
  ['the first offered', undefined, ['bg'], 'en'],
])('the language is %s', async (_, stored, device, expected) => {
  const app = startApp({ device });
  if (stored) void app.storage.set('language', stored);
  await app.initLocalisation(app.service);
  expect(app.getCurrentTranslationLanguageCode()).toBe(expected);
  expect(app.localisationStore.getState().allLanguages).toEqual(languages);
});

test('a refresh never undoes the customer’s choice, and the last choice wins', async () => {
  const app = startApp();
  await app.initLocalisation(app.service);
  // Lets the refresh of the start finish; otherwise the one below would join it and never ask for
  // the held-back version.
  await app.refreshTexts();
  const heard: string[][] = [];
  // Also records the text at the moment of the call, which shows that the texts are in place
  // before the language changes.
  app.onTranslationLanguageCodeDidChange((code, previous) => heard.push([code, previous, app.translate('UIControls.cancel')]));

  let answer = () => {};
  app.service.getLocalisationVersion
    .mockClear()
    .mockReturnValueOnce(new Promise((resolve) => (answer = () => resolve({ version: '2.0.0', latest: true }))));
  const refresh = app.refreshTexts();
  // Waits until the refresh has taken the held-back answer. Otherwise one of the choices below
  // would get it and never settle.
  while (app.service.getLocalisationVersion.mock.calls.length === 0) await Promise.resolve();
  // "fr" is overtaken by "DE" before its texts arrive and is dropped without an error. "DE" finds
  // "de", as case is ignored.
  await Promise.all([app.setCurrentTranslationLanguageCode('fr'), app.setCurrentTranslationLanguageCode('DE')]);
  // By now the counter has risen three times, twice for the beginnings and once for the end, so
  // the refresh throws its 2.0.0 texts away.
  answer();
  await refresh;
  expect(heard).toEqual([['de', 'en', 'de 1.0.0']]);
  expect(app.storage.get('language')).toBe('de');

  // Nothing is applied before the texts are there, so a failed choice leaves language and texts as
  // they were.
  app.service.getLocalisation.mockImplementationOnce(noAnswer);
  await expect(app.setCurrentTranslationLanguageCode('fr')).rejects.toThrow('No network');
  expect(app.getTexts()).toEqual(['de', 'de 1.0.0']);
});

test('an update lies on top of the texts, and its version is what is stored', async () => {
  const app = startApp({ device: ['de'] });
  app.service.getLocalisationVersion.mockResolvedValue({ version: '1.0.0', latest: false });
  // Brings one text and no language: the cancel text and the language stay those of 1.0.0, while
  // the version becomes 1.0.1.
  const getLocalisationUpdate = async () => ({ version: '1.0.1', texts: { 'UIControls.close': 'updated' } });
  await app.initLocalisation({ ...app.service, getLocalisationUpdate });
  expect([app.translate('UIControls.cancel'), app.translate('UIControls.close')]).toEqual(['de 1.0.0', 'updated']);
  expect(app.storage.get('localisation')?.version).toBe('1.0.1');
});
