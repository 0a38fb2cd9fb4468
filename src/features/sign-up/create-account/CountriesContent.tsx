/*
 * Shows the searchable list of countries in which the visitor picks their residence. The choice
 * lives in the sign-up store, not in this component, so completeCountriesStep can read it when the
 * button is pressed and decide what comes next. The loading states of the requests and of the
 * registration which that step can start are gathered here into the one button.
 */
import { useEffect, useMemo } from 'react';
import { useReduxState } from '@/core/centralStore/centralStore';
import { createAccountLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { buildCountriesSelectableItems } from '@/core/l10n/countries';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { Missing } from '@/core/ui/components/Missing';
import { SearchSelectableList } from '@/core/ui/components/SearchSelectableList';
import { useFadeInWithScrollOpacity } from '@/core/ui/useFadeInWithScrollOpacity';
import { useOneAtATime } from '@/core/util/hooks';
import { useGetCountries } from '@/features/customer-details/useGetCountries';
import { useGetEligibleTradingTypesForCountryEndpoint, useValidateRegistrationToken } from '../signUpEndpoints';
import { completeCountriesStep } from './completeCountriesStep';
import { type SignUpCountriesParams, signUpTradingTypeScreen } from './signUpScreens';
import { useSignUpStore } from './signUpStore';

export function CountriesContent({ navigation, ...params }: ScreenProps<SignUpCountriesParams>) {
  const translate = useTranslate();
  const { countryOfResidenceCode: countryCode, setCountryOfResidenceCode } = useSignUpStore();
  const countries = useGetCountries({});
  // Empty until the countries arrive, and rebuilt when they or the translation function change.
  const items = useMemo(() => buildCountriesSelectableItems(countries.data ?? {}, translate), [countries.data, translate]);

  const { opacity, scrollViewProps, thresholdElementProps } = useFadeInWithScrollOpacity({ distanceToThreshold: 25 });
  // Hands the animated opacity to the screen's title, so that it can follow the scrolling of this
  // list.
  useEffect(() => {
    navigation?.setParams({ titleConfig: { ...params.titleConfig, titleOpacity: opacity } });
    // oxlint-disable-next-line react/exhaustive-deps -- once, when it is first shown
  }, []);

  const tradingType = signUpTradingTypeScreen.useOpen({ disallowedTradingTypes: params.disallowedTradingTypes });
  // Without a country there is no query to watch, hence null.
  const isLoadingTradingTypes = useGetEligibleTradingTypesForCountryEndpoint.useIsLoading(countryCode ? { query: { countryCode } } : null);
  // The predicate accepts whichever country and token are being checked.
  const isValidating = useValidateRegistrationToken.useIsLoading(() => true);
  // Who has a practice account is registered from here.
  const isRegistering = useReduxState(selectIsLoading(createAccountLoader));
  // The step gets the opener as an argument because it comes from a hook, which a plain async
  // function can't call.
  const next = useOneAtATime(() => completeCountriesStep(params, tradingType.open));
  // An error alone doesn't replace the list: countries loaded earlier stay usable.
  if (countries.error && !countries.data) return <Missing of={[countries]} />;
  return (
    <SearchSelectableList
      headerText={translate('Country.title')}
      items={items}
      selectedItemId={countryCode}
      onSelect={setCountryOfResidenceCode}
      scrollViewProps={scrollViewProps}
      onHeaderContainerLayout={thresholdElementProps.onLayout}
      bottomActionsProps={{
        primaryButton: {
          text: translate('UIControls.next'),
          faded: !countryCode,
          loading: tradingType.isLoading || isLoadingTradingTypes || isValidating || isRegistering,
          // A press without a country also goes through, and is answered there with an alert.
          onPress: () => void next(),
        },
      }}
    />
  );
}
