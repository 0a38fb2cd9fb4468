/*
 * Shows customers the details on record and lets them confirm these or ask to change them.
 * prepareData fetches the record and the questionnaire, buildSections turns both into rows of
 * finished text, and the screen lists those rows. The button pressed goes into the step's state,
 * from which getOutputFromInputAndState derives the didConfirmInfo that is logged on completion.
 * Values that are absent or can't be put into words drop out on the way, and so do sections left
 * without rows.
 */
import { getCountryNameFromCode } from '@/core/l10n/countries';
import { DateFormatters } from '@/core/l10n/dateFormatters';
import { localisationStore } from '@/core/l10n/localisationStore';
import { type Translate, translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { Dealer } from '@/core/schemas/accountKinds';
import type { CddRecheckDetails } from '@/core/schemas/cddRecheck';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { readCalendarDate } from '@/core/util/calendarDate';
import { Dash } from '@/core/util/symbols';
import { AccountInformationItem } from '@/features/customer-details/AccountInformationItem';
import { getTownWithPostcode } from '@/features/customer-details/addressTexts';
import {
  getLocalizedFinancialDetailsAnswer,
  getLocalizedQnAQuestion,
  getLocalizedQuestionnaireAnswer,
} from '@/features/customer-details/questionnaireTexts';
import type { FlowStepBehaviour, FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { assertIsFlow } from '@/features/flows/flowsSlice';
import { FlowContentTitle, FlowStepContent } from '@/features/flows/FlowStepContent';
import { useFlowStepCompleted } from '@/features/flows/flowSteps';
import { useStepState } from '@/features/flows/useStepState';
import { readSetupFacts } from '../answers/setupFacts';
import type { AppropriatenessData } from '../appropriatenessTest';
import { accountSetupSteps } from '../flow/accountSetupSteps';
import { createSetupStep, logSetupStep } from '../flow/createSetupStep';
import { accountSetupFetchOrReuseAppropriatenessData, fetchCddRecheckData } from '../setupData';

/**
 * The key serves as React key and as testID, so it has to be unique within its section; hence the
 * index in address-0 or tax-id-1.
 */
type Row = { key: string; keyText: string; value: string };
/**
 * canConfirm decides which buttons the screen offers, and also whether a confirmation can count in
 * the output.
 */
type Input = { sections: readonly { title: string; rows: readonly Row[] }[]; canConfirm: boolean };
/**
 * Absent until a button is pressed, which reads as not confirmed.
 */
type State = { didConfirmInfo?: boolean };

/** A recorded answer in words; nothing when the service no longer knows it. */
export function getCddRecheckQnASectionItem({
  questionKey,
  appropriatenessData: { qAndA, financialDetails },
  answerId,
  dealer,
}: {
  questionKey: string;
  appropriatenessData: AppropriatenessData;
  answerId: number | undefined;
  dealer: Dealer;
}): Row | undefined {
  // A range is looked up under its own question only, and takes precedence over a questionnaire
  // answer. The search below covers all questions but puts this one's answers first: if id 7
  // occurs here and under another question, the one from here is used.
  const range = financialDetails[questionKey]?.find(({ id }) => id === answerId);
  // It may have been given to another question.
  const answer = [qAndA[questionKey] ?? [], ...Object.values(qAndA)].flat().find(({ id }) => id === answerId);
  // Read from the store at each call, since this is a plain function and can't use hooks.
  const language = localisationStore.getState().currentTranslationLanguageCode;
  const value = range
    ? getLocalizedFinancialDetailsAnswer(translate, language, range)
    : answer && getLocalizedQuestionnaireAnswer(translate, dealer, answer);
  // An empty text counts as no answer, so the caller gets no row instead of a question with a
  // blank beside it.
  return value ? { key: questionKey, keyText: getLocalizedQnAQuestion({ translate, dealer, questionKey }), value } : undefined;
}

/**
 * Gaps leave no stray separators: ['Elm Road', null, 'Leeds'] becomes 'Elm Road, Leeds'. If
 * nothing remains the result is '', which row() treats as missing.
 */
const join = (parts: readonly (string | null | undefined)[], separator = ', ') => parts.filter(Boolean).join(separator);

/** All that the customer confirms: what isn't shown isn't confirmed. */
function buildSections(record: CddRecheckDetails, data: AppropriatenessData, dealer: Dealer, t: Translate): Input['sections'] {
  const language = localisationStore.getState().currentTranslationLanguageCode;
  // A record may lack the employment or financial part; the empty defaults turn each lookup in
  // them into undefined, and thereby into no row.
  const { identifiers, addresses, employmentDetails = {}, financialDetails = {} } = record;
  const country = (code?: string) => code && getCountryNameFromCode(code, t);
  // Without any codes this gives '', so the whole row disappears.
  const countries = ({ primary, secondary }: CddRecheckDetails['nationalitiesCountryCodes'] = {}) =>
    join([primary, secondary].map(country));
  // Gives a list of one row or none, so that callers can spread it without a check of their own.
  // An empty string is dropped just like null or undefined.
  const row = (key: string, keyText: string | undefined, value: string | null | undefined): Row[] =>
    value && keyText ? [{ key, keyText, value }] : [];
  // Own words are added to the answer that was found: 'Other' with 'inheritance' reads 'Other:
  // inheritance'.
  const answered = (questionKey: string, answerId?: number, ownWords?: string): Row[] => {
    const item = getCddRecheckQnASectionItem({ questionKey, appropriatenessData: data, answerId, dealer });
    return item ? [ownWords ? { ...item, value: join([item.value, ownWords], ': ') } : item] : [];
  };
  // The same number may be recorded for nationality and for tax residence. Only the first of each
  // pair of taxId and countryCode stays: DE/11 from nationality with DE/11 and FR/22 from tax
  // country gives two rows, tax-id-0 and tax-id-1. Equal numbers of different countries both stay.
  const taxIds = [...(identifiers?.nationality ?? []), ...(identifiers?.taxCountry ?? [])].filter(
    ({ taxId, countryCode }, index, all) =>
      taxId !== undefined && all.findIndex((other) => other.taxId === taxId && other.countryCode === countryCode) === index,
  );
  const { firstName, lastName, phone, birthday } = record.personalDetails;
  // Without a date, the && below hands the empty value on to row(), which drops it, so the
  // formatter isn't called.
  const born = readCalendarDate(birthday);
  // The order here is the order on screen. The filter at the end removes sections without rows, so
  // no heading stands over an empty box.
  return [
    {
      title: t('ORMA.title.personalDetails'),
      rows: [
        ...row('name', t('UIControls.fullName'), join([firstName, lastName], ' ')),
        ...row('birthday', t('personal-details.birthday'), born && DateFormatters.localised['1 Jan 1970'](language)(born)),
        ...row('phone', t('personal-details.phone'), phone),
        ...addresses.flatMap((address, index) =>
          row(
            `address-${index}`,
            t('personal-details.item.address'),
            join([
              address.addressLine1,
              address.addressLine2,
              join([address.street, address.building], ' '),
              getTownWithPostcode(address),
              address.state,
              country(address.countryCode),
            ]),
          ),
        ),
        ...row('nationalities', t('account-setup.cdd-recheck-info.nationalities'), countries(record.nationalitiesCountryCodes)),
        ...row(
          'bought-citizenships',
          t('account-setup.cdd-recheck-info.bought-citizenships'),
          join(record.boughtCitizenshipCountryCodes.map(country)),
        ),
        ...row('tax-countries', t('account-setup.cdd-recheck-info.tax-countries'), countries(record.taxesCountryCodes)),
        ...taxIds.flatMap(({ countryCode, taxId }, index) =>
          row(
            `tax-id-${index}`,
            t('account-setup.cdd-recheck-info.tax-id', { country: country(countryCode) ?? countryCode ?? Dash }),
            taxId,
          ),
        ),
      ],
    },
    {
      title: t('ORMA.title.financialDetails'),
      rows: [
        ...answered('income', financialDetails.incomeId),
        ...answered('savings', financialDetails.savingsId),
        ...answered('yearly-turnover', financialDetails.yearlyTurnoverId),
        ...answered('funds-source', financialDetails.sourceOfFundsId, financialDetails.sourceOfFunds),
        ...row(
          'deposits-flow-country',
          getLocalizedQnAQuestion({ translate: t, dealer, questionKey: 'deposits-flow-country' }),
          country(financialDetails.depositsFlowCardIssuingCountryCode),
        ),
        ...answered('deposits-flow-country-reason', financialDetails.depositsFlowCountryReasonId),
        ...answered('losing-money-impact', financialDetails.losingMoneyImpactId),
      ],
    },
    {
      title: t('ORMA.title.employmentDetails'),
      rows: [
        ...answered('employment-status', employmentDetails.employmentStatusId),
        ...answered('employment-status-owner', employmentDetails.employmentStatusOwnerId),
        ...answered('industry-business', employmentDetails.industryOrNatureOfBusinessId, employmentDetails.industryOrNatureOfBusiness),
      ],
    },
    {
      title: t('ORMA.title.productRelevance'),
      rows: [
        ...answered('purpose-of-account-invest', financialDetails.purposeOfAccountInvestId),
        ...answered('risk-tolerance-invest', financialDetails.riskToleranceInvestId),
        ...answered('purpose-of-account-sipp', financialDetails.purposeOfAccountSippId),
        ...answered('risk-tolerance-sipp', financialDetails.riskToleranceSippId),
        ...answered('purpose-of-account-cfd', financialDetails.purposeOfAccountCfdId),
        ...answered('risk-tolerance-cfd', financialDetails.riskToleranceCfdId),
      ],
    },
  ].filter(({ rows }) => rows.length > 0);
}

function RecheckInfoStepScreenContent({ route }: FlowStepScreenProps<Input>) {
  const { sections, canConfirm } = route.params;
  const t = useTranslate();
  // The screen only writes this state; what it shows comes from the route params.
  const [, change] = useStepState<State>(route.name);
  const complete = useFlowStepCompleted(route.name);
  // Returns the press handler for one choice. The choice has to be stored before the step
  // completes, because the step's output is computed from that state.
  const answer = (didConfirmInfo: boolean) => () => {
    change({ didConfirmInfo });
    complete();
  };
  // Used in two places: as the secondary button beside confirm, or, when the record can't be
  // confirmed, as the text of the main button. That one then calls answer(canConfirm), which is
  // answer(false) as well.
  const update = { text: t('UIControls.updateInformation'), onPress: answer(false) };
  return (
    <FlowStepContent
      route={route}
      headerContent={
        <FlowContentTitle
          title={t('account-setup.cdd-recheck-info.title')}
          description={canConfirm ? undefined : t('account-setup.cdd-recheck-info.incomplete')}
        />
      }
      nextButtonCustomText={canConfirm ? t('account-setup.cdd-recheck-info.confirm') : update.text}
      onNextPress={answer(canConfirm)}
      bottomActionsProps={canConfirm ? { secondaryButton: update } : undefined}
    >
      <CoreView gap={20}>
        {sections.map(({ title, rows }) => (
          <CoreView key={title} gap={10}>
            <GroupHeader title={title} marginHorizontal={-DefaultScrollViewPadding} />
            <CoreView borderWidth={1} borderColor="stroke" borderRadius={20} overflow="hidden">
              {rows.map(({ key, keyText, value }, index) => (
                <AccountInformationItem
                  key={key}
                  testID={key}
                  keyText={keyText}
                  valueText={value}
                  status="non-editable"
                  bottomSeparator={index < rows.length - 1}
                />
              ))}
            </CoreView>
          </CoreView>
        ))}
      </CoreView>
    </FlowStepContent>
  );
}

const name = 'cdd-recheck-info';
/**
 * The prepared step, its output and the lookup in visitedSteps must all use this same id.
 */
const step = accountSetupSteps.toStepId(name);

/** What is on record of the customer, to confirm or to change. */
export const recheckInfoStep: FlowStepBehaviour = createSetupStep(name, {
  noProgressBar: true,
  screenComponent: RecheckInfoStepScreenContent as FlowStepBehaviour['screenComponent'],
  // The two fetches don't depend on each other and run together; if either throws, the step isn't
  // prepared. Both reuse what the open flow already keeps. Translation happens here, so the step's
  // input holds plain strings, and the state starts empty.
  async prepareData(state) {
    const [record, data] = await Promise.all([fetchCddRecheckData(), accountSetupFetchOrReuseAppropriatenessData()]);
    const { dealer } = await readSetupFacts(state);
    // Only an explicit true marks the record as incomplete; a missing flag still allows
    // confirming.
    const input: Input = { sections: buildSections(record, data, dealer, translate), canConfirm: record.incomplete !== true };
    return { step, input, state: {} };
  },
  // Both must hold: a stored true doesn't count when canConfirm is false, and a state without a
  // choice gives false.
  getOutputFromInputAndState: ({ input, state }: { input: Input; state: State }) => ({
    step,
    output: { didConfirmInfo: input.canConfirm && state.didConfirmInfo === true },
  }),
  onDidCompleteLogging(after) {
    assertIsFlow(after, 'account-setup', name);
    // The cast asserts a shape the flow's general state doesn't carry; a missing output is logged
    // as false.
    const output = after.visitedSteps[step]?.output as State | undefined;
    logSetupStep(name, after, { didConfirmInfo: output?.didConfirmInfo === true });
  },
});
