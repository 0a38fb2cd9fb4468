/*
 * Turns the description of a question into a flow step on which one item of a list is picked.
 * createChoiceStep prepares the list and the first choice from the setup facts, and the screen
 * keeps the pick in the step's state. Going on takes the pick through getRefusal, isConfirmed and
 * getAnswer in that order, and either of the first two can stop it. The facts are read again at
 * that point, so the checks go by the state of the flow as it is then.
 */
import { useMemo } from 'react';
import { getReduxState } from '@/core/centralStore/centralStore';
import { buildCountriesSelectableItems } from '@/core/l10n/countries';
import { translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { isKeptInPounds } from '@/core/schemas/accountKinds';
import type { CddRecheckDetails } from '@/core/schemas/cddRecheck';
import type { Country } from '@/core/schemas/countries';
import { showAlert } from '@/core/ui/components/alerts';
import { AnswerTiles } from '@/core/ui/components/AnswerTiles';
import type { SelectableItem } from '@/core/ui/components/SelectableList';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { checkForFinancialDetailsInconsistencies } from '@/features/customer-details/financialInconsistencies';
import { getLocalizedQnAQuestion } from '@/features/customer-details/questionnaireTexts';
import { useGetAvailableCurrenciesForAccount } from '@/features/customer-details/setupEndpoints';
import type { FlowStepBehaviour, FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { getAndAssertFlowState } from '@/features/flows/flowsSlice';
import { FlowContentTitle, FlowStepContent } from '@/features/flows/FlowStepContent';
import { useFlowStepCompleted, withPrepareFlowStepLoader } from '@/features/flows/flowSteps';
import { useStepState } from '@/features/flows/useStepState';
import type { SetupAnswers, SetupFacts } from '../answers/setupAnswers';
import { readSetupFacts } from '../answers/setupFacts';
import { type SetupStepName, accountSetupSteps } from '../flow/accountSetupSteps';
import { createSetupStep } from '../flow/createSetupStep';
import { warnAtFirstQuestion } from '../fraud-warning/onboardingFraudWarning';
import { fetchCddRecheckData } from '../setupData';

// Steps on which the customer picks one of a list: a country, a currency.

type ChoiceInput = {
  question: string;
  countries?: Readonly<Record<string, Pick<Country, 'priority'>>>;
  /** The likeliest, at the top of the list. */
  firstCountry?: string;
  /**
   * Shown as tiles, and only if there are no countries.
   */
  codes?: readonly string[];
  /** Of a switch beside the question. */
  switchText?: string;
};
type ChoiceState = { chosen?: string; isSwitchedOn?: boolean };

function ChoiceStepScreenContent({ route }: FlowStepScreenProps<ChoiceInput>) {
  const { question, countries, firstCountry, codes, switchText } = route.params;
  const translate = useTranslate();
  const [{ chosen, isSwitchedOn = false }, setState] = useStepState<ChoiceState>(route.name);
  // Comparing gives 1 when b is the first country, -1 when a is, and 0 for two others. The sort is
  // stable, so only that country moves to the top and the rest keep their order. A currency
  // without a translated name shows its code as title.
  const items = useMemo(
    (): readonly SelectableItem[] =>
      countries
        ? buildCountriesSelectableItems(countries, translate).toSorted(
            (a, b) => Number(b.id === firstCountry) - Number(a.id === firstCountry),
          )
        : (codes ?? []).map((code) => ({
            id: code,
            title: translate([`Currency.${code}.prettyName`]) ?? code,
            description: code,
            testID: code,
          })),
    [countries, firstCountry, codes, translate],
  );
  const list = { items, selectedItemId: chosen, onSelect: (id: string) => setState({ chosen: id }) };
  const frame = {
    route,
    headerContent: (
      <>
        <FlowContentTitle title={question} />
        {switchText && (
          <CoreView marginHorizontal={-DefaultScrollViewPadding}>
            <ListItem.Master
              testID="choice-switch"
              title={switchText}
              switch
              selected={isSwitchedOn}
              onPress={() => setState({ isSwitchedOn: !isSwitchedOn })}
            />
          </CoreView>
        )}
      </>
    ),
    onNextPress: useFlowStepCompleted(route.name),
  };
  // The country list isn't given isNextEnabled, so a press without a choice is met by the alert in
  // getOutputFromInputAndState. The tiles keep the button off until something is chosen.
  if (countries) return <FlowStepContent {...frame} contentType="selectable-list" hasSearchBar selectableListProps={list} />;
  return (
    <FlowStepContent {...frame} isNextEnabled={chosen !== undefined}>
      <AnswerTiles {...list} />
    </FlowStepContent>
  );
}

/**
 * The name ties the answer's type to the matching entry of SetupAnswers, so a step can't return
 * the answer of another one.
 */
type Options<Name extends keyof SetupAnswers> = {
  title: string;
  getInput: (facts: SetupFacts) => ChoiceInput | Promise<ChoiceInput>;
  /** What it starts with. */
  getFirst?: (facts: SetupFacts) => string | undefined;
  /** What a recheck starts with. */
  getRecorded?: (record: CddRecheckDetails) => ChoiceState;
  /**
   * Gives the translation key of the alert, or undefined if the choice is acceptable.
   */
  getRefusal?: (chosen: string, facts: SetupFacts) => string | undefined;
  /** Whether the customer stands by it. */
  isConfirmed?: (chosen: string, facts: SetupFacts) => Promise<boolean>;
  getAnswer: (
    chosen: string,
    facts: SetupFacts,
    isSwitchedOn: boolean,
  ) => NonNullable<SetupAnswers[Name]> | Promise<NonNullable<SetupAnswers[Name]>>;
} & Pick<FlowStepBehaviour, 'onDidComplete'>;

export function createChoiceStep<Name extends keyof SetupAnswers & SetupStepName>(name: Name, options: Options<Name>): FlowStepBehaviour {
  const { title, getInput, getFirst, getRecorded, getRefusal, isConfirmed, getAnswer, ...own } = options;
  const step = accountSetupSteps.toStepId(name);
  return createSetupStep(name, {
    screenHeaderTitle: title,
    screenComponent: ChoiceStepScreenContent as FlowStepBehaviour['screenComponent'],
    async prepareData(state) {
      const facts = await readSetupFacts(state);
      const input = await getInput(facts);
      // The record is fetched only in a recheck, and only for a question that can use it.
      const recorded = getRecorded && facts.mode === 'cdd-recheck' ? getRecorded(await fetchCddRecheckData()) : undefined;
      // A record wins even if it holds no choice: getFirst is then not asked, and the customer
      // starts with nothing chosen.
      const first: ChoiceState = recorded ?? { chosen: getFirst?.(facts) };
      // Who now names their second nationality first has yet to say what the other one is.
      const isOffered = !input.countries || (first.chosen !== undefined && first.chosen in input.countries);
      // A first choice that is missing from the countries is dropped, while the switch keeps its
      // recorded position. Codes aren't checked this way.
      return { step, input, state: isOffered ? first : { ...first, chosen: undefined } };
    },
    async getOutputFromInputAndState({ state: { chosen, isSwitchedOn = false } }: { state: ChoiceState }) {
      // Returning undefined after an alert means no output, which keeps the customer on this
      // question.
      if (!chosen) return void showAlert(translate('Error.answerRequired'));
      // Read from the store on the press, not kept from prepareData, which may have run well
      // before.
      const facts = await readSetupFacts(getReduxState(getAndAssertFlowState('account-setup')));
      // Refusal comes before confirmation, so nobody is asked to stand by a choice that would be
      // turned down anyway.
      const refusal = getRefusal?.(chosen, facts);
      if (refusal) return void showAlert(translate(refusal) ?? '');
      if (isConfirmed && !(await isConfirmed(chosen, facts))) return undefined;
      return { step, output: await getAnswer(chosen, facts, isSwitchedOn) };
    },
    ...own,
  });
}

export const choiceSteps = {
  countries: createChoiceStep('countries', {
    title: 'ORMA.title.personalDetails',
    getInput: ({ countries }) => ({ question: translate('ORMA.step.countries.title'), countries }),
    // Only an explicit `false` passes. A code that isn't in the list gives undefined and is
    // refused like a banned country.
    getRefusal: (chosen, { countries }) => (countries[chosen]?.banned === false ? undefined : 'Error.unavailableCountry'),
    isConfirmed: warnAtFirstQuestion,
    // The country also settles the dealer. The non-null assertion holds because getRefusal has
    // already turned down codes that aren't in the list.
    getAnswer: (countryCode, { countries }) => ({ countryCode, dealer: countries[countryCode]!.dealer }),
  }),
  'deposits-flow-country': createChoiceStep('deposits-flow-country', {
    title: 'ORMA.title.financialDetails',
    getInput: ({ countries, dealer }) => ({
      question: getLocalizedQnAQuestion({ translate, dealer, questionKey: 'deposits-flow-country' }),
      countries,
    }),
    // Outside a recheck the suggestion is the country given earlier in the setup, if it is among
    // those offered.
    getFirst: ({ countryCode }) => countryCode,
    getRecorded: ({ financialDetails }) => ({ chosen: financialDetails?.depositsFlowCardIssuingCountryCode }),
    async isConfirmed(countryCode, { dealer }) {
      const answers = [{ questionKey: 'deposits-flow-country', countryCode }];
      // Goes on if the check succeeds and finds nothing inconsistent, or if the customer confirmed
      // what it found. With hasInconsistencies true and confirmedInconsistency false the result is
      // false, and so it is when the check itself fails.
      const check = await withPrepareFlowStepLoader(() =>
        checkForFinancialDetailsInconsistencies(answers, { dealer, canLogInconsistencyAccepted: true }),
      );
      return check.ok && (!check.data.hasInconsistencies || check.data.confirmedInconsistency);
    },
    // Compared with `false`, so an unknown country, for which the chain gives undefined, is
    // refused as well.
    getRefusal: (chosen, { countries, dealer }) =>
      countries[chosen]?.prohibitedDealers.includes(dealer) === false ? undefined : 'Error.unavailableCountry.funds',
    getAnswer: (countryCode) => ({ countryCode }),
  }),
  currency: createChoiceStep('currency', {
    title: 'ORMA.title.accountDetails',
    async getInput({ tradingType }) {
      const question = translate('ORMA.step.currency.title');
      // Such accounts have a single currency, so the service isn't asked. It still has to be
      // tapped, since no first choice is given.
      if (isKeptInPounds(tradingType)) return { question, codes: ['GBP'] };
      const currencies = await useGetAvailableCurrenciesForAccount.execute({});
      // Throwing here stops the preparation, rather than showing a question with no currencies to
      // pick.
      if (!currencies.ok) throw currencies.error;
      return { question, codes: currencies.data };
    },
    getAnswer: (currency) => ({ currency }),
  }),
} satisfies Partial<Record<SetupStepName, FlowStepBehaviour>>;
