/*
 * Provides the steps that ask for a customer's name, date of birth and phone number. The first two
 * share a form step whose input lists the fields to show, while the phone number has a screen of
 * its own. For each, prepareData reads the setup facts and supplies the input and starting state,
 * the screen edits that state, and getOutputFromInputAndState turns it into the answer. Returning
 * undefined there means that there is no answer to store.
 */
import { type Translate, translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { showAlert } from '@/core/ui/components/alerts';
import { PhoneNumberInput } from '@/core/ui/components/PhoneNumberInput';
import {
  type PersonalDetails,
  type PersonalDetailsField,
  PersonalDetailsForm,
  usePersonalDetailsForm,
} from '@/features/customer-details/PersonalDetailsForm';
import { getPhoneNumberStart, readPhoneNumber } from '@/features/customer-details/phoneNumbers';
import type { FlowStepBehaviour, FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { FlowContentTitle, FlowStepContent } from '@/features/flows/FlowStepContent';
import { useFlowStepCompleted, withPrepareFlowStepLoader } from '@/features/flows/flowSteps';
import { useStepState } from '@/features/flows/useStepState';
import type { SetupFacts } from '../answers/setupAnswers';
import { readSetupFacts } from '../answers/setupFacts';
import { type SetupStepName, accountSetupSteps } from '../flow/accountSetupSteps';
import { createSetupStep } from '../flow/createSetupStep';
import { warnAtFirstQuestion } from '../fraud-warning/onboardingFraudWarning';
import { parseAndFilterQuestionnaireAnswers } from '../questions/questionInput';
import { accountSetupFetchOrReuseAppropriatenessData, fetchCddRecheckData } from '../setupData';
import { useValidateBirthday } from '../setupEndpoints';

const title = 'ORMA.title.personalDetails';

const SippDetailsGenderOptions = ['MALE', 'FEMALE'] as const;

type Choice = { id: string; title: string; testID?: string };

const getPersonalDetailsGenderSelection = (t: Translate): Choice[] =>
  SippDetailsGenderOptions.map((gender) => ({ id: gender, title: t(`label.gender.${gender}`) }));

/**
 * The titles on offer come from the questionnaire and are filtered by the customer's facts. Their
 * ids become strings to fit Choice; the name step turns the chosen one back into a number, so 3 is
 * held as "3" and sent as 3.
 */
async function getPersonalDetailsTitleSelections(facts: SetupFacts, t: Translate): Promise<Choice[]> {
  const { qAndA } = await accountSetupFetchOrReuseAppropriatenessData();
  const answers = parseAndFilterQuestionnaireAnswers(qAndA.title, t, facts);
  if (!answers) throw new Error('Missing QnA answers for key title');
  return answers.map(({ id, text, value }) => ({ id: String(id), title: text, testID: value }));
}

type DetailsInput = { question: string; fields: readonly PersonalDetailsField[]; titles?: readonly Choice[]; genders?: readonly Choice[] };

function PersonalDetailsStepScreenContent({ route }: FlowStepScreenProps<DetailsInput>) {
  // The question goes to the header, and what is left (fields, titles and genders) goes to the
  // form as it is.
  const { question, ...input } = route.params;
  const [value, onChange] = useStepState<PersonalDetails>(route.name);
  // There are two gates: isComplete enables the Next button, and check runs on the press. The step
  // completes only if check passes.
  const { form, isComplete, check } = usePersonalDetailsForm({ ...input, value, onChange });
  const complete = useFlowStepCompleted(route.name);
  return (
    <FlowStepContent
      route={route}
      headerContent={<FlowContentTitle title={question} />}
      isNextEnabled={isComplete}
      onNextPress={() => check() && complete()}
    >
      <PersonalDetailsForm {...form} />
    </FlowStepContent>
  );
}

/**
 * Builds a step around the shared form. getInput decides what is asked, and getAnswer turns the
 * form's state into the output, or into undefined to hold the customer on the step.
 */
const createDetailsStep = (
  name: SetupStepName,
  getInput: (facts: SetupFacts) => DetailsInput | Promise<DetailsInput>,
  getAnswer: (state: PersonalDetails) => object | undefined | Promise<object | undefined>,
): FlowStepBehaviour => {
  const step = accountSetupSteps.toStepId(name);
  return createSetupStep(name, {
    screenHeaderTitle: title,
    screenComponent: PersonalDetailsStepScreenContent as FlowStepBehaviour['screenComponent'],
    // The form starts empty, in a recheck too, so nothing on record is filled in here.
    prepareData: async (state) => ({ step, input: await getInput(await readSetupFacts(state)), state: {} }),
    async getOutputFromInputAndState({ state }: { state: PersonalDetails }) {
      const output = await getAnswer(state);
      // An undefined answer is passed on as it is and not wrapped with the step, since a wrapped
      // one would count as an output.
      return output && { step, output };
    },
  });
};

type PhoneInput = { countryCallingCode?: string };
type PhoneState = { phoneNumber: string };

function PhoneNumberStepScreenContent({ route }: FlowStepScreenProps<PhoneInput>) {
  const question = useTranslate()('Phone.title');
  const [{ phoneNumber }, change] = useStepState<PhoneState>(route.name);
  return (
    <FlowStepContent
      route={route}
      headerContent={<FlowContentTitle title={question} />}
      isNextEnabled={readPhoneNumber(phoneNumber) !== undefined}
      onNextPress={useFlowStepCompleted(route.name)}
    >
      <PhoneNumberInput
        phoneNumber={phoneNumber}
        countryCallingCode={route.params.countryCallingCode}
        onChange={(next) => change({ phoneNumber: next })}
      />
    </FlowStepContent>
  );
}

const phoneStep = accountSetupSteps.toStepId('phone-number');

/**
 * The name step passes through warnAtFirstQuestion before it answers, as the nationality step
 * does; if that doesn't confirm, there is no output. A title left empty is sent as undefined and
 * not as the number 0, which Number would make of an empty string.
 */
export const personalSteps = {
  name: createDetailsStep(
    'name',
    async (facts) => {
      const names = ['firstName', 'lastName'] as const;
      // Title and gender are asked only when a SIPP is being set up. If just the pension details
      // are needed, the names are left out and the question has its own wording; any other case
      // asks for the two names alone.
      if (facts.mode !== 'setup' || facts.tradingType !== 'SIPP') return { question: translate('ORMA.step.name.title'), fields: names };
      return {
        question: translate(facts.isPensionDetailsOnly ? 'ORMA.step.name.pension-title' : 'ORMA.step.name.title'),
        fields: facts.isPensionDetailsOnly ? ['title', 'gender'] : ['title', ...names, 'gender'],
        titles: await getPersonalDetailsTitleSelections(facts, translate),
        genders: getPersonalDetailsGenderSelection(translate),
      };
    },
    async ({ title: titleId, gender, firstName, lastName }) =>
      (await warnAtFirstQuestion()) ? { firstName, lastName, gender, titleId: titleId ? Number(titleId) : undefined } : undefined,
  ),
  'date-of-birth': createDetailsStep(
    'date-of-birth',
    () => ({ question: translate('ORMA.step.date-of-birth.title'), fields: ['birthday'] }),
    async ({ birthday }) => {
      // Without a date there is nothing to validate, so no request is sent.
      if (!birthday) return undefined;
      const result = await withPrepareFlowStepLoader(() => useValidateBirthday.execute({ body: birthday }));
      // A refusal is thrown and not turned into undefined, so the caller receives the error and
      // the date is not stored.
      if (!result.ok) throw result.error;
      return { dateOfBirth: birthday };
    },
  ),
  'phone-number': createSetupStep('phone-number', {
    screenHeaderTitle: title,
    screenComponent: PhoneNumberStepScreenContent as FlowStepBehaviour['screenComponent'],
    async prepareData(state) {
      const { mode, countryCode } = await readSetupFacts(state);
      // The start includes the plus sign, which the input's calling code must not have: a start of
      // +44 gives 44.
      const start = getPhoneNumberStart(countryCode);
      // A recorded number is filled in only if it is in international form. One written as
      // 07400123456 is passed over, and the field starts with the prefix of the customer's
      // country.
      const recorded = mode === 'cdd-recheck' ? (await fetchCddRecheckData()).personalDetails.phone : undefined;
      return {
        step: phoneStep,
        input: { countryCallingCode: start.slice(1) },
        state: { phoneNumber: recorded?.startsWith('+') ? recorded : start },
      };
    },
    getOutputFromInputAndState({ state }: { state: PhoneState }) {
      // Reads the number again although the button is disabled for an unreadable one, because the
      // output must be the parsed form and not the raw text. Failing that, an alert is shown and
      // the step stays open.
      const phoneNumber = readPhoneNumber(state.phoneNumber);
      if (!phoneNumber) return void showAlert(translate('Phone.invalid'));
      return { step: phoneStep, output: { phoneNumber } };
    },
  }),
} satisfies Partial<Record<SetupStepName, FlowStepBehaviour>>;
