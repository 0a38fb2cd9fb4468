import { act, fireEvent, renderHook, screen, waitFor, within } from '@testing-library/react';
import { getWebsiteBaseUrl } from '@/core/api/apiConfiguration';
import { initLocalisation, setCurrentTranslationLanguageCode } from '@/core/l10n/localisation';
import { localisationConfiguration } from '@/core/l10n/localisationConfiguration';
import type { ScreenProps } from '@/core/layout/screenProps';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { localStorageEngine } from '@/core/storage/localStorageEngine';
import { getCurrentTheme } from '@/core/ui/theme';
import { delay } from '@/core/util/time';
import { abandonPresses, asPress } from '@/core/util/unansweredPresses';
import { customerDetails } from '@/features/customer-details/registerCustomerDetails';
import { useGetInstrumentSummary } from '@/features/instruments/instrumentSummary';
import { useApplyPromoCode } from '@/features/promotions/promoCodeEndpoints';
import { useGetIsaCashbackDetails } from '@/features/tax/isaCashback';
import { useGetWalletsCurrencyOptions } from '@/features/trading/walletsCurrencyOptions';
import { refreshInterest, setInterestEnabled, useAcceptInterestOnCashConsent } from '@/features/wallets/interestEndpoints';
import { useGetInterestRates } from '@/features/wallets/interestRates';
import { setCustomerActivationStatus } from '@/store/customer/customer';
import { useGetCustomerActivationState } from '@/store/onboarding/activationState';
import { switchAccount } from '@/store/session/switchAccount';
import { holdAnswer, openMainTab, press, pressButton, renderInApp, setUpSession } from '@/store/testing';
import { maybeOpenMarketingConsentScreen, showGoogleCookiesConsent } from './consents/askForConsents';
import { calculateMatchPercentageForStrings } from './consents/calculateMatchPercentageForStrings';
import { MarketingConsentScreenContent } from './consents/MarketingConsentScreenContent';
import { consentSpanishCfdScreen, useAcceptIsaCashbackConsent } from './consentScreens';
import { SettingsLanguageScreenContent } from './language-and-theme/SettingsLanguageScreenContent';
import { SettingsThemeScreenContent } from './language-and-theme/SettingsThemeScreenContent';
import { useGetMarketingConsent } from './marketingConsentScreen';
import { getWebsiteUrl } from './more/getWebsiteUrl';
import { MoreScreenContent } from './more/MoreScreenContent';
import { useMoreTabFooterButtonConfig } from './more/useMoreTabFooterButtonConfig';
import { settings } from './registerSettings';
import { SettingsPrivacyAndSecurityScreenContent } from './settings-list/SettingsPrivacyAndSecurityScreenContent';
import { SettingsScreenContent } from './settings-list/SettingsScreenContent';
import { settingsThemeScreen } from './settings-list/settingsScreens';
import { useSetWalletsCurrencyOptions } from './settingsEndpoints';
import { SettingsCurrencyOptionsScreenContent } from './trading-preferences/SettingsCurrencyOptionsScreenContent';

// Asked at the first log-in, which would stand above everything else here.
beforeAll(() => void appLocalStorage.set('googleConsentStatus', { consentProvided: false, consentTimestamp: 1 }));
const session = setUpSession({ features: [customerDetails, settings] });

const isChosen = (testID: string) => screen.getByTestId(testID).getAttribute('aria-checked') === 'true';

test('a currency that the service refuses isn’t shown as chosen, and one whose answer was lost is', async () => {
  renderInApp(<SettingsCurrencyOptionsScreenContent />);
  const path = '/rest/trading/v1/account/currency/settings';
  await screen.findByTestId('buyInAssetCurrency-asset');
  await session.service.control('answer', { path, status: 409, body: { code: 'Refused' } });
  await press('buyInAssetCurrency-asset');
  fireEvent.click(await screen.findByRole('button', { name: 'OK' }));
  expect(isChosen('buyInAssetCurrency-asset')).toBe(false);
  await session.service.control('answer', { path });
  await press('buyInAssetCurrency-asset');
  await waitFor(() => expect(isChosen('buyInAssetCurrency-asset')).toBe(true));

  // One that the service has made is, though no answer came.
  const send = globalThis.fetch;
  const lost = jest.spyOn(globalThis, 'fetch').mockImplementation(async (...request) => {
    const answer = await send(...request);
    if (request[1]?.method === 'PUT') throw new TypeError('Network request failed');
    return answer;
  });
  await press('buyInAssetCurrency-primary');
  fireEvent.click(await screen.findByRole('button', { name: 'OK' }));
  await waitFor(() => expect(isChosen('buyInAssetCurrency-primary')).toBe(true));
  lost.mockRestore();

  // Both choices are sent, and this device hasn't heard of the other one.
  await useSetWalletsCurrencyOptions.endpoint.execute({ body: { buyInAssetCurrency: false, sellInAssetCurrency: true } });
  await press('buyInAssetCurrency-asset');
  await waitFor(() => expect(['buyInAssetCurrency-asset', 'sellInAssetCurrency-asset'].map(isChosen)).toEqual([true, true]));
  await useSetWalletsCurrencyOptions.execute({ body: { buyInAssetCurrency: false, sellInAssetCurrency: false } });
});

test('a currency that is chosen for one account isn’t the next one’s', async () => {
  renderInApp(<SettingsCurrencyOptionsScreenContent />);
  const path = '/rest/trading/v1/account/currency/settings';
  await screen.findByTestId('sellInAssetCurrency-asset');
  await session.service.control('delay', { path, ms: 1000 });
  await press('sellInAssetCurrency-asset');
  await switchAccount({ type: 'by-trading-type', tradingType: 'ISA', subSystem: 'LIVE', sourceUI: 'test' } as never);
  await delay(1500);
  await session.service.control('delay', { path, ms: 0 });
  const options = await useGetWalletsCurrencyOptions.execute({});
  expect(options).toMatchObject({ ok: true, data: { sellInAssetCurrency: false } });
  await session.logIn('ada@example.com');
});

test('another language is there at once, unless its texts can’t be had or the service refuses it', async () => {
  await initLocalisation(localisationConfiguration);
  await setCurrentTranslationLanguageCode('en');
  renderInApp(<SettingsLanguageScreenContent />);
  const path = '/rest/v1/localisation/languages/de';
  await session.service.control('answer', { path, status: 500, body: {} });
  await press('language-de');
  fireEvent.click(await screen.findByRole('button', { name: 'OK' }));
  expect(isChosen('language-en')).toBe(true);
  await session.service.control('answer', { path });
  const saving = '/rest/customers/v1/language';
  await session.service.control('answer', { path: saving, status: 409, body: { code: 'Refused' } });
  await press('language-de');
  fireEvent.click(await screen.findByRole('button', { name: 'OK' }));
  await waitFor(() => expect(isChosen('language-en')).toBe(true));
  await session.service.control('answer', { path: saving });
  const readSummary = () => useGetInstrumentSummary.execute({ query: { ticker: 'ALDR_EQ' } });
  const summary = await readSummary();
  await press('language-de');
  await waitFor(() => expect(isChosen('language-de')).toBe(true));
  // What the service writes as well.
  await waitFor(async () => expect(await readSummary()).not.toEqual(summary));
  await setCurrentTranslationLanguageCode('en');
});

test('a theme holds against that of the device, until the device decides again', async () => {
  renderInApp(<SettingsThemeScreenContent />);
  await press('theme-dark');
  expect(getCurrentTheme().name).toBe('dark');
  await press('theme-device');
  expect(getCurrentTheme().name).toBe('light');
});

const verified = { status: 'VERIFIED' as const, expiresSoon: false };
test.each([
  ['nothing is wanted', verified, ['deposit', 'switch-to-practice']],
  ['a letter is wanted', { ...verified, status: 'REQUIRED' as const }, ['deposit', 'id-verification', 'switch-to-practice']],
  [
    'a document runs out',
    { ...verified, expiresSoon: true, expiryDate: '2027-01-01' },
    ['deposit', 'id-verification', 'switch-to-practice'],
  ],
])('More offers what is next: %s', async (_name, poa, buttonIds) => {
  useGetCustomerActivationState.setData({}, { status: 'ACTIVE', documents: { id: verified, poa }, idProvider: null });
  setCustomerActivationStatus({ activationStatus: 'ACTIVE' });
  const { result } = renderHook(useMoreTabFooterButtonConfig);
  await waitFor(() => expect(result.current).toEqual({ isFirstButtonDocked: true, buttonIds }));
});

test.each([
  ['en', 'CASH_ISA', '/en/isa?cash-isa'],
  ['de', 'EQUITY', '/de/invest'],
  ['en', 'CRYPTO', '/en/crypto'],
  ['en', 'UNKNOWN', '/en/'],
])('in %s, the website tells of %s at %s', (language, tradingType, path) =>
  expect(getWebsiteUrl(language, tradingType)).toBe(`${getWebsiteBaseUrl()}${path}`),
);

test('who goes back while their consent is read isn’t taken to it afterwards, nor told that it failed', async () => {
  const path = '/rest/customers/v1/marketing-consent';
  renderInApp(<SettingsPrivacyAndSecurityScreenContent />);
  for (const status of [200, 409]) {
    if (status !== 200) await session.service.control('answer', { path, status, body: { code: 'Refused' } });
    useGetMarketingConsent.reset();
    const answer = holdAnswer(path, true);
    await press('marketing-consent');
    await answer.isHeld();
    asPress(abandonPresses);
    answer.letThrough();
    await act(() => delay(300));
    expect(screen.queryByTestId('marketing-consent-screen-content') ?? screen.queryByRole('button', { name: 'OK' })).toBeNull();
  }
  await session.service.control('answer', { path });
});

test('“More” tells the rate of a promotion to whoever has one', async () => {
  await useAcceptInterestOnCashConsent.execute({});
  await setInterestEnabled.execute({ body: { enabled: true } });
  await useApplyPromoCode.execute({ body: { promoCode: 'RATEUP' } });
  refreshInterest();
  const { unmount } = renderInApp(<MoreScreenContent />);
  expect(await screen.findByText('5.50%')).toBeTruthy();
  expect(await useGetInterestRates.execute({})).toMatchObject({ data: { GBP: 0.055 } });
  unmount();
});

test('consents are asked of those who haven’t answered, and of nobody with practice money', async () => {
  renderInApp(<></>);
  const isAsked = async (testID: string) => (await screen.findByTestId(testID, {}, { timeout: 700 }).catch(() => null)) !== null;
  await Promise.all([maybeOpenMarketingConsentScreen(), showGoogleCookiesConsent()]);
  expect([await isAsked('screen-marketingConsent'), await isAsked('screen-googleAnalyticsConsent')]).toEqual([false, false]);

  await appLocalStorage.resetToDefault('googleConsentStatus');
  await session.logIn('finn@example.com');
  await showGoogleCookiesConsent();
  expect(await isAsked('screen-googleAnalyticsConsent')).toBe(false);

  const path = '/rest/customers/v1/marketing-consent';
  await session.service.control('answer', { path, status: 500, body: {} });
  await session.logIn('thea@example.com');
  openMainTab();
  await press('deny-tracking-and-analytics');
  expect(appLocalStorage.get('googleConsentStatus')).toMatchObject({ consentProvided: false });
  await session.service.control('answer', { path });
  // Not over what they are doing when the answer comes.
  await act(() => settingsThemeScreen.open({}, { strategy: 'modal' }));
  void maybeOpenMarketingConsentScreen();
  await waitFor(() => expect(useGetMarketingConsent.getData({})).toEqual({ status: 'undetermined' }));
  expect(await isAsked('screen-marketingConsent')).toBe(false);
  act(() => settingsThemeScreen.closeAllModals());
  await press('marketing-consent-not-now-button');
  // They may think again.
  await pressButton('Back');
  await press('marketing-consent-allow-button');
  await waitFor(() => expect(useGetMarketingConsent.getData({})).toEqual({ status: 'positive' }));
});

test('who has said whether ads may be measured isn’t asked again while a slow device still looks for it', async () => {
  await appLocalStorage.resetToDefault('googleConsentStatus');
  const answer = { consentProvided: false, consentTimestamp: 1 };
  const spy = jest.spyOn(localStorageEngine, 'getUnread').mockImplementation(() => appLocalStorage.set('googleConsentStatus', answer));
  await session.logIn('thea@example.com');
  renderInApp(<></>);
  openMainTab();
  const question = await screen.findByTestId('screen-googleAnalyticsConsent', {}, { timeout: 700 }).catch(() => null);
  spy.mockRestore();
  expect(question).toBeNull();
});

test('who gets news and offers isn’t asked whether they want them, but can switch them off, once, though the answer is lost', async () => {
  const path = '/rest/customers/v1/marketing-consent';
  await session.logIn('ada@example.com');
  useGetMarketingConsent.setData({}, { status: 'positive' });
  await session.service.control('lose-answer', { path, status: 504 });
  const close = jest.fn();
  renderInApp(<MarketingConsentScreenContent {...({ navigation: { close } } as unknown as ScreenProps)} />);
  await press('switch-off-news');
  await pressButton('No e-mails');
  await waitFor(() => expect(close).toHaveBeenCalled());
  expect(useGetMarketingConsent.getData({})).toEqual({ status: 'negative' });
  await session.service.control('lose-answer', { path });
});

test('the form for news and offers waits until it is known what the customer has agreed to', async () => {
  await session.logIn('ada@example.com');
  const path = '/rest/customers/v1/marketing-consent';
  await session.service.control('answer', { path, status: 409, body: { code: 'Refused' } });
  useGetMarketingConsent.reset();
  renderInApp(<SettingsPrivacyAndSecurityScreenContent />);
  await press('marketing-consent');
  fireEvent.click(await screen.findByRole('button', { name: 'OK' }));
  expect(screen.queryByTestId('marketing-consent-screen-content')).toBeNull();
  await session.service.control('answer', { path });
  await press('marketing-consent');
  expect(await screen.findByTestId('marketing-consent-screen-content')).toBeTruthy();
});

test('a warning that comes late moves nothing: it takes the place of another line', async () => {
  const path = '/rest/customers/v1/financial-details/refresh';
  await session.service.control('delay', { path, ms: 1500 });
  await session.logIn('thea@example.com');
  renderInApp(<SettingsScreenContent />);
  const row = await screen.findByTestId('my-account');
  const countLines = () => row.querySelectorAll('[dir="auto"]').length;
  const before = countLines();
  await within(row).findByText(/^Please check: /);
  expect(countLines()).toBe(before);
  await session.service.control('delay', { path, ms: 0 });
});

test.each([
  ['Hello, World', 'hello world', 100],
  ['abc', 'abcd', 75],
  ['xabc', 'abc', 0],
  ['dificil de entender', 'Difícil de entender.', 100],
])('%j against %j matches to %i percent', (typed, expected, percentage) =>
  expect(calculateMatchPercentageForStrings(typed, expected)).toBe(percentage),
);

test('whoever has to write out that they know the risk of CFDs sees all that they have written', async () => {
  renderInApp(<></>);
  await act(() => consentSpanishCfdScreen.open());
  const field = await screen.findByTestId('input-spain-cfd-statement');
  expect(field.tagName).toBe('TEXTAREA');
  fireEvent.change(field, { target: { value: screen.getByTestId('spain-cfd-statement').textContent } });
  await pressButton('Confirm');
  await waitFor(() => expect(screen.queryByTestId('input-spain-cfd-statement')).toBeNull());
});

test('who agrees to cashback for their ISA sees there what is to come', async () => {
  await session.logIn('ada@example.com');
  await switchAccount({ type: 'by-trading-type', tradingType: 'ISA', subSystem: 'LIVE', sourceUI: 'more' });
  const getDetails = () => useGetIsaCashbackDetails.execute({});
  expect(await getDetails()).toMatchObject({ data: { enabled: false } });
  await useAcceptIsaCashbackConsent.execute({});
  expect(await getDetails()).toMatchObject({ data: { enabled: true, distributedCashback: 0 } });
});
