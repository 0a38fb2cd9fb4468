import { useMemo } from 'react';
import { getReduxState, useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { buildCountriesSelectableItems } from '@/core/l10n/countries';
import { translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { Country } from '@/core/schemas/countries';
import { showAlert } from '@/core/ui/components/alerts';
import type { SelectableItem } from '@/core/ui/components/SelectableList';
import { getLocalizedQnAQuestion } from '@/features/customer-details/questionnaireTexts';
import { useGetAvailableCurrenciesForAccount } from '@/features/customer-details/setupEndpoints';
import type { FlowStepBehaviour, FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { getAndAssertFlowState, getOpenFlow, setStepStateCreator } from '@/features/flows/flowsSlice';
import { FlowContentTitle, FlowStepContent } from '@/features/flows/FlowStepContent';
import { useFlowStepCompleted } from '@/features/flows/flowSteps';
import { type SetupStepName, accountSetupSteps } from '../accountSetupSteps';
import type { SetupAnswers, SetupFacts } from '../setupAnswers';
import { readSetupFacts } from '../setupFacts';
import { createSetupStep } from './createSetupStep';

// Steps on which the customer picks one of a list: a country, a currency.

type ChoiceInput = { question: string; countries?: Readonly<Record<string, Pick<Country, 'priority'>>>; codes?: readonly string[] };
type ChoiceState = { chosen?: string };

function ChoiceStepScreen({ route }: FlowStepScreenProps<ChoiceInput>) {
  const { question, countries, codes } = route.params;
  const translate = useTranslate();
  const { chosen } = (useReduxState(getOpenFlow)?.visitedSteps[route.name]?.state ?? {}) as ChoiceState;
  const setState = useReduxAction(setStepStateCreator<ChoiceState>(route.name));
  const items = useMemo(
    (): readonly SelectableItem[] =>
      countries
        ? buildCountriesSelectableItems(countries, translate)
        : (codes ?? []).map((code) => ({
            id: code,
            title: translate([`Currency.${code}.prettyName`]) ?? code,
            description: code,
            testID: code,
          })),
    [countries, codes, translate],
  );
  return (
    <FlowStepContent
      route={route}
      contentType="selectable-list"
      hasSearchBar={countries !== undefined}
      headerContent={<FlowContentTitle title={question} />}
      onNextPress={useFlowStepCompleted(route.name)}
      selectableListProps={{ items, selectedItemId: chosen, onSelect: (id) => setState({ chosen: id }) }}
    />
  );
}

type Options<Name extends keyof SetupAnswers> = {
  title: string;
  getInput: (facts: SetupFacts) => ChoiceInput | Promise<ChoiceInput>;
  /** What it starts with. */
  getFirst?: (facts: SetupFacts) => string | undefined;
  isRefused?: (chosen: string, facts: SetupFacts) => boolean;
  getAnswer: (chosen: string, facts: SetupFacts) => NonNullable<SetupAnswers[Name]>;
};

function createChoiceStep<Name extends keyof SetupAnswers & SetupStepName>(name: Name, options: Options<Name>): FlowStepBehaviour {
  const { title, getInput, getFirst, isRefused, getAnswer } = options;
  const step = accountSetupSteps.toStepId(name);
  return createSetupStep(name, {
    screenHeaderTitle: title,
    screenComponent: ChoiceStepScreen as FlowStepBehaviour['screenComponent'],
    async prepareData(state) {
      const facts = await readSetupFacts(state);
      return { step, input: await getInput(facts), state: { chosen: getFirst?.(facts) } satisfies ChoiceState };
    },
    async getOutputFromInputAndState({ state: { chosen } }: { state: ChoiceState }) {
      if (!chosen) return void showAlert(translate('Error.answerRequired'));
      const facts = await readSetupFacts(getReduxState(getAndAssertFlowState('account-setup')));
      if (isRefused?.(chosen, facts)) return void showAlert(translate('Error.unavailableCountry'));
      return { step, output: getAnswer(chosen, facts) };
    },
  });
}

export const choiceSteps = {
  countries: createChoiceStep('countries', {
    title: 'ORMA.title.personalDetails',
    getInput: ({ countries }) => ({ question: translate('ORMA.step.countries.title'), countries }),
    isRefused: (chosen, { countries }) => countries[chosen]?.banned !== false,
    getAnswer: (countryCode, { countries }) => ({ countryCode, dealer: countries[countryCode]!.dealer }),
  }),
  'deposits-flow-country': createChoiceStep('deposits-flow-country', {
    title: 'ORMA.title.financialDetails',
    getInput: ({ countries, dealer }) => ({
      question: getLocalizedQnAQuestion({ translate, dealer, questionKey: 'deposits-flow-country' }),
      countries,
    }),
    getFirst: ({ countryCode }) => countryCode,
    isRefused: (chosen, { countries, dealer }) => countries[chosen]?.prohibitedDealers.includes(dealer) !== false,
    getAnswer: (countryCode) => ({ countryCode }),
  }),
  currency: createChoiceStep('currency', {
    title: 'ORMA.title.accountDetails',
    async getInput({ tradingType }) {
      const question = translate('ORMA.step.currency.title');
      // Accounts with a tax advantage are kept in pounds.
      if (tradingType === 'ISA' || tradingType === 'CASH_ISA' || tradingType === 'SIPP') return { question, codes: ['GBP'] };
      const currencies = await useGetAvailableCurrenciesForAccount.execute({});
      if (!currencies.ok) throw currencies.error;
      return { question, codes: currencies.data };
    },
    getAnswer: (currency) => ({ currency }),
  }),
} satisfies Partial<Record<SetupStepName, FlowStepBehaviour>>;
