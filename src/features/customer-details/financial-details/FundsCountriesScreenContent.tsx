/*
 * Asks which country the customer's funds come from or go to, as one question of the financial
 * details. The choice stays local until the button is pressed; then it is checked against the list
 * of countries, written to the store of answers and followed by the caller's next step.
 */
import { useMemo, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { showAlert } from '@/core/ui/components/alerts';
import { SearchSelectableList } from '@/core/ui/components/SearchSelectableList';
import { useBusy } from '@/core/util/hooks';
import { useCustomerCountryOfResidence } from '@/store/customer/customer';
import type { OriginAndDestinationOfFundsCountriesParams } from '../financialDetailsScreens';
import { useFinancialDetailsStore } from '../financialDetailsStore';
import { useTranslateQuestionTitle } from '../questionnaireTexts';
import { buildMyAccountCountriesSelectableList } from './fundsCountries';

export function FundsCountriesScreenContent({
  selectedCountryCode,
  countries,
  questionKey,
  causedBy,
  nextButtonConfig,
}: ScreenProps<OriginAndDestinationOfFundsCountriesParams>) {
  const translate = useTranslate();
  const translateTitle = useTranslateQuestionTitle();
  const [countryCode, setCountryCode] = useState(selectedCountryCode);
  const own = useCustomerCountryOfResidence();
  const items = useMemo(() => {
    // If the country of residence is unknown or not in the list, the first part is empty and the
    // order stays as built.
    const all = buildMyAccountCountriesSelectableList(countries, translate);
    // Nearly always the answer.
    return [...all.filter(({ id }) => id === own), ...all.filter(({ id }) => id !== own)];
  }, [countries, translate, own]);
  const [isBusy, next] = useBusy(() => {
    const country = countries.find((each) => each.countryCode === countryCode);
    // The button is only faded without a choice, not disabled, so a press gets this message. A
    // preselected country that isn't in the list ends here too.
    if (!country) return showAlert(translate('Error.answerRequired'));
    // Such a country can be the selected one, so it is refused only now, before anything is
    // stored.
    if (country.prohibited || !country.supported) return showAlert(translate('Error.unavailableCountry.funds'));
    // Stored before the next step runs, so that the step finds the answer already there.
    useFinancialDetailsStore.getState().addAnswer(questionKey, { countryCode }, causedBy);
    return nextButtonConfig.onPress();
  });
  return (
    <SearchSelectableList
      headerText={translateTitle(questionKey)}
      items={items}
      selectedItemId={countryCode}
      onSelect={setCountryCode}
      bottomActionsProps={{ primaryButton: { text: nextButtonConfig.text, faded: !countryCode, loading: isBusy, onPress: next } }}
    />
  );
}
