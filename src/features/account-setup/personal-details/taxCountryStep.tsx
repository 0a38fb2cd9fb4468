/*
 * Asks where the customer pays tax, in one or two countries, and whether they are a US person.
 * Preparing the step loads the tax configurations, and the answer combines the one matching each
 * country with the primary nationality, which the tax identifier steps later read. Before an
 * answer is given, the US person statement, banned countries and the service's own validation can
 * each stop the customer. Once a changed answer is stored, the identifier steps that relied on the
 * old countries are deleted.
 */
import { Amplitude } from '@/core/analytics/amplitude';
import { AppsFlyer } from '@/core/analytics/appsFlyer';
import { logFirebaseEvent } from '@/core/analytics/firebase';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { TradingType } from '@/core/schemas/accountKinds';
import type { Country } from '@/core/schemas/countries';
import { showAlert } from '@/core/ui/components/alerts';
import { type CountriesTaxesConfigurations, useGetCountriesTaxesConfigurations } from '@/features/customer-details/taxConfigurations';
import { useMarkUserAsUSPerson, useValidateTaxCountry } from '@/features/customer-details/taxCountryEndpoints';
import { type TaxCountries, TaxCountryForm, useTaxCountryForm } from '@/features/customer-details/TaxCountryForm';
import { getTaxResidence } from '@/features/customer-details/taxIdentifiers';
import { usPersonNotAllowedFlyout } from '@/features/customer-details/usPersonFlyouts';
import type { FlowStepBehaviour, FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { assertIsFlow, flowsSlice, getAndAssertFlowState } from '@/features/flows/flowsSlice';
import { FlowContentTitle, FlowStepContent } from '@/features/flows/FlowStepContent';
import { useFlowStepCompleted, withPrepareFlowStepLoader } from '@/features/flows/flowSteps';
import { useStepState } from '@/features/flows/useStepState';
import { getPrimaryNationality } from '../answers/setupAnswers';
import { getSetupAnswers, readSetupFacts } from '../answers/setupFacts';
import { type SetupStepName, accountSetupSteps } from '../flow/accountSetupSteps';
import { createSetupStep, logSetupStep } from '../flow/createSetupStep';
import { fetchCddRecheckData } from '../setupData';

/**
 * What the step needs after its screen is shown. The configurations are kept here so that the
 * answer can be built without a second request.
 */
type Input = {
  configurations: CountriesTaxesConfigurations;
  countries: Readonly<Record<string, Country>>;
  nationality: string;
  tradingType: TradingType;
};

function TaxCountryStepScreenContent({ route }: FlowStepScreenProps<Input>) {
  const translateText = useTranslate();
  const { countries, nationality } = route.params;
  const [value, onChange] = useStepState<TaxCountries>(route.name);
  // The form gets the nationality along with the countries. As in the other form steps, isComplete
  // enables the button and check has the last word on the press.
  const { form, isComplete, check } = useTaxCountryForm({ countries, nationality, value, onChange });
  const complete = useFlowStepCompleted(route.name);
  return (
    <FlowStepContent
      route={route}
      headerContent={<FlowContentTitle title={translateText('TaxCountry.Header')} />}
      isNextEnabled={isComplete}
      onNextPress={() => check() && complete()}
      bottomActionsProps={{ finePrint: translateText('TaxCountry.Disclaimer') }}
    >
      <TaxCountryForm {...form} />
    </FlowStepContent>
  );
}

const step = accountSetupSteps.toStepId('tax-country');
const { deleteSteps, accountSetupClearExternalStatePart } = flowsSlice.actions;

export const taxCountryStep = createSetupStep('tax-country', {
  screenHeaderTitle: 'ORMA.title.personalDetails',
  screenComponent: TaxCountryStepScreenContent as FlowStepBehaviour['screenComponent'],
  async prepareData(state) {
    const { answers, countries, countryCode, dealer, mode, tradingType } = await readSetupFacts(state);
    // The nationality has to be answered first: both the form and the tax residence built from
    // this input depend on it.
    const nationality = getPrimaryNationality(answers);
    if (!nationality) throw new Error('[tax-country] Missing the nationality');
    const configurations = await withPrepareFlowStepLoader(() => useGetCountriesTaxesConfigurations.execute({ query: { dealer } }));
    // The error's own handler deals with a failed request, and no input is built without
    // configurations.
    if (!configurations.ok) return configurations.error.handle();
    // In a recheck the countries on record are filled in. Otherwise, or if no primary one is
    // recorded, the customer's own country is the first suggestion. The US person statement is not
    // carried over and starts as off.
    const recorded = mode === 'cdd-recheck' ? (await fetchCddRecheckData()).taxesCountryCodes : undefined;
    return {
      step,
      input: { configurations: configurations.data, countries, nationality, tradingType } satisfies Input,
      state: {
        taxCountryCode: recorded?.primary ?? countryCode,
        secondTaxCountryCode: recorded?.secondary,
        isUSPerson: false,
      } satisfies TaxCountries,
    };
  },
  async getOutputFromInputAndState({ input, state }: { input: Input; state: TaxCountries }) {
    const { taxCountryCode, secondTaxCountryCode, isUSPerson } = state;
    if (!taxCountryCode) return void showAlert(translate('Error.answerRequired'));
    // This comes before the country checks, so a US person is told so whatever countries they
    // chose.
    if (isUSPerson) {
      // The customer can't go on, whether the service has noted it or not.
      void useMarkUserAsUSPerson.execute({});
      void usPersonNotAllowedFlyout.open({ tradingType: input.tradingType });
      return undefined;
    }
    // The input holds neither the mode nor the country of residence, so both are read from the
    // flow as it stands now.
    const { mode, countryCode } = await readSetupFacts(getReduxState(getAndAssertFlowState('account-setup')));
    // An absent second country and a code missing from the list both count as not banned.
    const isBanned = (code?: string) => code !== undefined && input.countries[code]?.banned === true;
    // A recheck lets banned countries through to the service's validation, so a customer whose
    // recorded country is banned isn't stopped here.
    if (mode !== 'cdd-recheck' && (isBanned(taxCountryCode) || isBanned(secondTaxCountryCode))) {
      return void showAlert(translate('Error.unavailableCountry'));
    }
    const result = await withPrepareFlowStepLoader(() =>
      useValidateTaxCountry.execute({
        body: { primaryTaxCountryCode: taxCountryCode, secondaryTaxCountryCode: secondTaxCountryCode, countryOfResidence: countryCode },
      }),
    );
    // A refused combination is explained by the error's handler, and the output is not built.
    if (!result.ok) return result.error.handle();
    const { configurations, nationality } = input;
    return { step, output: getTaxResidence(configurations, { nationality, countryCode: taxCountryCode, secondTaxCountryCode }) };
  },
  // Compares the two answers country by country. From GB alone to GB with IE, only the second tax
  // number goes; swapping GB and IE drops all three, since each country now has a different place.
  onDidComplete(after, before) {
    const [now, previous] = [after, before].map((state) => getSetupAnswers(state)['tax-country']);
    // The first time through there are no identifiers that rest on an older answer, and the
    // cooling-off deadline is left as it is.
    if (!previous) return;
    const stale: SetupStepName[] = [
      ...(now?.countryCode === previous.countryCode ? [] : (['nationality-tax-id', 'tax-id'] as const)),
      ...(now?.secondTaxCountryCode === previous.secondTaxCountryCode ? [] : (['second-tax-id'] as const)),
    ];
    // Confirming the same countries again must not cost the customer the numbers already given or
    // the deadline.
    if (stale.length === 0) return;
    dispatch(deleteSteps({ steps: stale.map(accountSetupSteps.toStepId), preserveStateAndOutput: false }));
    // The deadline is held outside the steps, so deleting them doesn't remove it; it has to be
    // cleared separately.
    dispatch(accountSetupClearExternalStatePart('coolingOffDeadline'));
  },
  onDidCompleteLogging(after, before) {
    // Needed before modeParams can be read below, as those belong to this kind of flow.
    assertIsFlow(after, 'account-setup');
    const answer = getSetupAnswers(after)['tax-country'];
    Amplitude.setUserProperties({ taxCountry: answer?.countryCode });
    const isCashIsa = after.customFlowSaveableData.modeParams.tradingType === 'CASH_ISA';
    // A CASH_ISA setup logs one event and any other trading type logs two. Each goes to both
    // Firebase and AppsFlyer.
    for (const event of ['tax_country_selected', ...(isCashIsa ? [] : (['tax_country_selected_ncisa'] as const))] as const) {
      logFirebaseEvent(event);
      AppsFlyer.logEvent(event);
    }
    // Whether this is an edit is read from the state before completion; the state after it already
    // holds an output in either case.
    logSetupStep('tax-country', after, {
      isEditingStep: before.visitedSteps[step]?.output !== undefined,
      secondTaxCountryChecked: answer?.secondTaxCountryCode !== undefined,
    });
  },
});
