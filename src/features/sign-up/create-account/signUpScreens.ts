/*
 * Prepares and registers the steps of the sign-up: country, kind of account and login details.
 * Before a screen opens, its onWillOpen fetches what the step needs and answers whether it may go
 * on. The steps share useSignUpStore: the first one writes the country there, and the second needs
 * both that country and a dealer, so the dealer has to be set in between.
 */
import { logException } from '@/core/analytics/crashReporter';
import { localisationStore } from '@/core/l10n/localisationStore';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { TradingType } from '@/core/schemas/accountKinds';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { awaitBriefly } from '@/core/util/time';
import { continuePress } from '@/core/util/unansweredPresses';
import { useGetTradingTypesTagsEndpoint } from '@/features/accounts/tradingTypeTags';
import { useGetCountries } from '@/features/customer-details/useGetCountries';
import { FlowScreenAnimatedTitle, type FlowTitleConfig } from '@/features/flows/FlowScreenAnimatedTitle';
import { useGetEligibleTradingTypesForCountryEndpoint } from '../signUpEndpoints';
import { getFallbackCountryCode, getGeoIpCountryCode } from './geoIpCountry';
import { fetchSignUpDocuments } from './signUpDocuments';
import { getWaitListData, useSignUpStore } from './signUpStore';

export type SignUpCountriesParams = {
  sourceUI: string;
  titleConfig: FlowTitleConfig;
  disallowedTradingTypes?: readonly TradingType[];
  shouldSkipTradingTypeSelectionIfSingleOption?: boolean;
};

export const signUpCountriesScreen = registerScreen<SignUpCountriesParams>({
  id: 'signUpCountries',
  header: { getLabel: (translate) => translate('Country.title'), TitleComponent: FlowScreenAnimatedTitle },
  layouts: LayoutPresets.SingleColumn(['signUpTradingType', 'signUpCredentials']),
  content: lazy(() => import('./CountriesContent').then((module) => module.CountriesContent)),
  async onWillOpen() {
    // Not awaited yet, so that the countries and the visitor's location are fetched side by side.
    const asked = useGetCountries.execute({});
    const geoIpCountryCode = (await continuePress(awaitBriefly(getGeoIpCountryCode(), asked))) ?? getFallbackCountryCode();
    const countries = await continuePress(asked);
    if (!countries.ok) {
      countries.error.handle();
      return { continue: false };
    }
    // The invitation's country goes before the network's, and either counts only if it is a key of
    // the list. With SE invited and DE found, SE is taken, or DE if SE isn't listed. If neither
    // is, an earlier choice is cleared too.
    const candidates = [getWaitListData()?.countryCode, geoIpCountryCode];
    useSignUpStore.getState().setCountryOfResidenceCode(candidates.find((code) => code && code in countries.data) ?? undefined);
    return { continue: true };
  },
});

export const signUpTradingTypeScreen = registerScreen<{ disallowedTradingTypes?: readonly TradingType[] }>({
  id: 'signUpTradingType',
  header: { getLabel: (translate) => translate('label.choose-an-account') },
  layouts: LayoutPresets.SingleColumn(['signUpCredentials']),
  content: lazy(() => import('./TradingTypeContent').then((module) => module.TradingTypeContent)),
  async onWillOpen() {
    const { countryOfResidenceCode: countryCode, dealer } = useSignUpStore.getState();
    if (!countryCode || !dealer) return { continue: false };
    const languageCode = localisationStore.getState().currentTranslationLanguageCode;
    // The tags are waited for only briefly and their result isn't read here: without them the step
    // still opens.
    const tags = useGetTradingTypesTagsEndpoint.execute({ query: { dealer, residencyCode: countryCode, languageCode } });
    const [tradingTypes] = await continuePress(
      Promise.all([useGetEligibleTradingTypesForCountryEndpoint.execute({ query: { countryCode } }), awaitBriefly(tags)]),
    );
    if (!tradingTypes.ok) tradingTypes.error.handle();
    // The country is compared again because it may have changed during the wait: kinds fetched for
    // GB mustn't open the step for SE.
    return { continue: tradingTypes.ok && useSignUpStore.getState().countryOfResidenceCode === countryCode };
  },
});

export const signUpCredentialsScreen = registerScreen({
  id: 'signUpCredentials',
  header: { getLabel: (translate) => translate('create-customer.credentials.login-details') },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./CredentialsContent').then((module) => module.CredentialsContent)),
  async onWillOpen() {
    // A failure is logged and doesn't keep the screen shut. The result is null while the dealer or
    // the kind of account is missing.
    const documents = fetchSignUpDocuments().then((result) => {
      if (!result || result.ok) return;
      logException('Error fetching signup documents', { team: 'customer-registrations', data: { context: 'SignUpCredentialsScreen' } });
    });
    await coverWhileSlow(awaitBriefly(documents));
    // Without an invitation, what was typed stays.
    const invited = getWaitListData()?.email;
    if (invited) useSignUpStore.getState().setEmail(invited);
    return { continue: true };
  },
});
