/*
 * Describes the account-setup flow as one table: a step has a kind, the fields it fills and an
 * ordered list of steps that may follow. The functions before the table build the conditions for
 * those lists, and each turns a snapshot of SetupFacts into a boolean without keeping state.
 * Setup, recheck and the other modes share the rows, so conditions on the mode split their routes.
 * Lists are to be read from the top: narrower conditions stand first, and each list closes with an
 * entry that has none. Between phases of a setup the service's phase picks the next start, while a
 * recheck ends in outcomes of its own.
 */
import type { AccountSetupPhase, AccountSetupRejectReason } from '@/core/schemas/accountSetup';
import type { TaxIdQuestion } from '@/features/customer-details/taxIdentifiers';
import { createStepTable } from '@/features/flows/stepTable';
import type { SetupFacts, SetupQuestion } from '../answers/setupAnswers';
import { shouldOpenFundsCountryOfOriginStep } from '../fundsCountryOfOrigin';

/**
 * A condition answers at once and cannot wait for data, so whatever a route depends on has to be
 * in SetupFacts before the table is asked.
 */
type When = (facts: SetupFacts) => boolean;

/**
 * Neither a key nor a field identifies a step. Two steps use the key 'employment-status-owner',
 * and `address` and `address-manual` fill the same eight fields. A row of kind "question" may also
 * lack the key, as `purpose-of-account` does, or lack `sends`, as the recheck's own questions do.
 */
type Row = {
  /**
   * A phase's start and end are never shown. A "question" is one of the service's, a "form" has a screen of its own, a "notice" says
   * something and leads on, an "outcome" leads nowhere.
   */
  kind: 'start' | 'end' | 'question' | 'form' | 'notice' | 'outcome';
  /** The service's key, where the step has the same one for everybody. */
  question?: string;
  /** The fields of the phase's request that the step fills: see `requestFieldDataGetters`. */
  sends?: readonly string[];
};

/**
 * Stops at the first condition that fails. Called with no conditions it would hold for everybody,
 * since `every` is true for an empty list.
 */
const all =
  (...conditions: When[]): When =>
  (facts) =>
    conditions.every((holds) => holds(facts));
/**
 * Mind the modes when negating: not(isRecheck) also holds in the appropriateness retest, where
 * isSetup does not. For the same reason not(isSetup) after the phone number lets both of them pass
 * by `tracking-transparency`.
 */
const not =
  (condition: When): When =>
  (facts) =>
    !condition(facts);

/**
 * A recheck runs through the personal and financial steps of the setup but skips name and date of
 * birth: `nationality` leads it straight to `tax-country`.
 */
const isRecheck: When = ({ mode }) => mode === 'cdd-recheck';
/**
 * Part of waitsFor, isCoolingOff and canWatchVideos, so these are false in the other modes
 * whatever the facts hold. There a phase's end falls through to its later entries: after the
 * personal details a recheck goes on to the financial ones.
 */
const isSetup: When = ({ mode }) => mode === 'setup';
/**
 * Cuts the first phase down to the name. The start leads to `name`, by way of `countries` if no
 * country is known, and `name` leads to the phase's end, so nationality, birthday, tax and address
 * are not asked.
 */
const isPensionDetailsOnly: When = (facts) => isSetup(facts) && facts.isPensionDetailsOnly;
/**
 * Holds if the dealer is one of those given. For 'ZELVDE' the entries in `employment-status` and
 * `industry` cover every case between them, which is why these customers don't get to
 * `losing-money-impact`.
 */
const isFor =
  (...dealers: SetupFacts['dealer'][]): When =>
  ({ dealer }) =>
    dealers.includes(dealer);
/**
 * The appropriateness test names CFD and CRYPTO with this; another trading type falls through to
 * the last entry, the test for investing.
 */
const trades =
  (...types: SetupFacts['tradingType'][]): When =>
  ({ tradingType }) =>
    types.includes(tradingType);

/**
 * Compares the value of the stored answer. A question without an answer matches none of the values
 * used here, so the later entries of the list get their turn.
 */
const says =
  (step: SetupQuestion, ...values: string[]): When =>
  ({ answers }) =>
    values.includes(answers[step]?.answer.value ?? '');
/**
 * Looks at the deadline that came with this one answer, whereas isCoolingOff looks at the state of
 * the whole setup. It holds in a recheck too, so the entry that adds isRecheck must stand before
 * the plain one, or a recheck would end in `financial-details-cool-off`.
 */
const hasClosedTheWay =
  (step: SetupQuestion): When =>
  ({ answers }) =>
    Boolean(answers[step]?.coolingOffDeadline);
/**
 * A missing answer or a missing flag counts as not failed. Of the five CFD questions only the
 * fifth is looked at, so the first four lead on whatever was answered.
 */
const hasFailed =
  (step: SetupQuestion): When =>
  ({ answers }) =>
    answers[step]?.hasFailed === true;

/**
 * Listed after hasFailed in each test, so a customer who failed is turned away and doesn't see the
 * warning. It isn't tied to a mode.
 */
const hasRiskWarning: When = (facts) => facts.hasRiskWarning;
/**
 * Decides between two outcomes for CFDs. In a setup with videos a failed test leads to
 * `cfd-cooling-off-videos`; without them, or in a retest, it leads to `cfd-reject`. No cooling-off
 * data counts as no videos.
 */
const canWatchVideos: When = (facts) => isSetup(facts) && facts.coolingOff?.hasVideos === true;
/** For one of the reasons, or one that nobody has heard of: it would only be refused once all is answered. */
const isCoolingOff =
  (...reasons: AccountSetupRejectReason[]): When =>
  (facts) =>
    isSetup(facts) && facts.coolingOff !== undefined && [...reasons, 'UNKNOWN'].includes(facts.coolingOff.reason ?? 'UNKNOWN');

/** In the setup the service says what it wants next. */
const waitsFor =
  (...phases: AccountSetupPhase[]): When =>
  (facts) =>
    isSetup(facts) && facts.phase !== undefined && phases.includes(facts.phase);

/**
 * The steps for tax numbers are asked in a fixed order, and each one checks only for those after
 * it. With ['tax-id', 'second-tax-id'] the way is `tax-country`, `tax-id`, `second-tax-id`,
 * `address`; with an empty list `tax-country` leads straight to `address`.
 */
const asksFor =
  (question: TaxIdQuestion): When =>
  ({ taxIdQuestions }) =>
    taxIdQuestions.includes(question);

/**
 * Needs both an answered country and its entry in `countries`. If either is missing the reason
 * isn't asked for, and the flow goes on to `employment-status`.
 */
const needsReasonForFundsCountry: When = ({ answers, countries, dealer }) => {
  // Undefined as long as the question has no answer.
  const countryCode = answers['deposits-flow-country']?.countryCode;
  // The lookup is skipped without a code, and a code that `countries` doesn't have gives
  // undefined; both end as false below.
  const country = countryCode && countries[countryCode];
  // The dealer is passed along because the decision takes more than the country.
  return country ? shouldOpenFundsCountryOfOriginStep({ country, countryCode, dealer }) : false;
};

/**
 * Three values count as employed. Being self-employed is kept apart because only the employed are
 * asked about ownership at 'KORAUK': there 'employed-full-time' leads to
 * `director-owner-or-controller` and then `industry`, 'self-employed' to `industry` at once.
 */
const isEmployed = says('employment-status', 'employed-full-time', 'employed-part-time', 'employed');
/**
 * Any status that is neither this nor employed skips `industry`, and with it the question about
 * ownership that follows it at 'ZELVAU'.
 */
const isSelfEmployed = says('employment-status', 'self-employed');

// After the financial details, a recheck asks about the products that the customer has: shares, pension, CFDs.
const answersForInvest: When = (facts) => isRecheck(facts) && facts.canAnswerFor.invest;
/**
 * Products come in the order shares, pension, CFDs, and the last question of each checks only for
 * those still to come, so none is asked about twice. With shares and CFDs but no pension,
 * `cdd-recheck-risk-tolerance-invest` leads to `cdd-recheck-purpose-of-account-cfd`.
 */
const answersForSipp: When = (facts) => isRecheck(facts) && facts.canAnswerFor.sipp;
/**
 * Also used straight after `employment-status` and `industry` for 'ZELVDE', where a recheck goes
 * to the CFD questions or to its end without a look at shares or pension.
 */
const answersForCfd: When = (facts) => isRecheck(facts) && facts.canAnswerFor.cfd;

/**
 * The order inside each `next` carries meaning. In `employment-status` a closed way comes before
 * hasOnlyCashIsa, so a cash ISA doesn't get a customer past it, and hasOnlyCashIsa comes before
 * the employment entries, so `industry` isn't asked. An entry without a condition, moved up, would
 * cut off all below it. A phase's end names the phases that the service may want instead of the
 * usual one: after the personal details, 'PRODUCT_RELEVANCE' skips the financial and account
 * details. Steps of kind "outcome" have no `next`, and a new way through the flow has to end in
 * one.
 */
export const accountSetupSteps = createStepTable<SetupFacts, Row, 'account-setup'>('account-setup')({
  'cdd-recheck-intro': {
    kind: 'notice',
    next: [['cdd-recheck-update-account-cool-off', (facts) => facts.isRecheckCoolingOff], ['cdd-recheck-info']],
  },
  'cdd-recheck-info': {
    kind: 'form',
    next: [
      ['cdd-recheck-success', ({ answers }) => answers['cdd-recheck-info']?.didConfirmInfo === true],
      ['personal-details-phase-start'],
    ],
  },

  'personal-details-phase-start': {
    kind: 'start',
    next: [['countries', ({ countryCode }) => !countryCode], ['name', isPensionDetailsOnly], ['nationality']],
  },
  countries: { kind: 'form', next: [['name', isPensionDetailsOnly], ['nationality']] },
  nationality: {
    kind: 'form',
    sends: ['nationalityCountryCode', 'boughtCitizenshipCountryCodes'],
    next: [
      ['second-nationality', ({ answers }) => answers.nationality?.hasSecondNationality === true],
      ['tax-country', isRecheck],
      ['name'],
    ],
  },
  'second-nationality': {
    kind: 'form',
    sends: ['nationalityCountryCode', 'secondaryNationalityCountryCode', 'boughtCitizenshipCountryCodes'],
    next: [['tax-country', isRecheck], ['name']],
  },
  name: {
    kind: 'form',
    sends: ['firstName', 'lastName', 'titleId', 'gender'],
    next: [['personal-details-phase-end', isPensionDetailsOnly], ['date-of-birth']],
  },
  'date-of-birth': { kind: 'form', sends: ['birthday'], next: [['tax-country']] },
  'tax-country': {
    kind: 'form',
    sends: ['taxCountryCode', 'secondaryTaxCountryCode', 'isTaxConsentAccepted'],
    next: [
      ['nationality-tax-id', asksFor('nationality-tax-id')],
      ['tax-id', asksFor('tax-id')],
      ['second-tax-id', asksFor('second-tax-id')],
      ['address'],
    ],
  },
  'nationality-tax-id': {
    kind: 'form',
    sends: ['nationalityIds', 'taxCountryIds', 'missingNationalityDocuments'],
    next: [['tax-id', asksFor('tax-id')], ['second-tax-id', asksFor('second-tax-id')], ['address']],
  },
  'tax-id': {
    kind: 'form',
    sends: ['nationalityIds', 'taxCountryIds'],
    next: [['second-tax-id', asksFor('second-tax-id')], ['address']],
  },
  'second-tax-id': { kind: 'form', sends: ['taxCountryIds'], next: [['address']] },
  address: {
    kind: 'form',
    sends: ['country', 'city', 'street', 'building', 'addrLine1', 'addrLine2', 'province', 'zipCode'],
    next: [['address-manual', ({ answers }) => answers.address?.isEnteredManually === true], ['phone-number']],
  },
  'address-manual': {
    kind: 'form',
    sends: ['country', 'city', 'street', 'building', 'addrLine1', 'addrLine2', 'province', 'zipCode'],
    next: [['phone-number']],
  },
  'phone-number': {
    kind: 'form',
    sends: ['phone'],
    next: [['personal-details-phase-end', not(isSetup)], ['tracking-transparency']],
  },
  // Before the phase ends: what is counted then needs the consent.
  'tracking-transparency': { kind: 'form', next: [['personal-details-phase-end']] },
  'personal-details-phase-end': {
    kind: 'end',
    next: [
      ['account-details-phase-start', waitsFor('ACCOUNT_DETAILS')],
      ['product-relevance-phase-start', waitsFor('PRODUCT_RELEVANCE')],
      ['appropriateness-test-phase-start', waitsFor('APPROPRIATENESS_TEST')],
      ['terms-and-policies-phase-start', waitsFor('TERMS_AND_POLICIES')],
      ['financial-details-phase-start'],
    ],
  },

  'financial-details-phase-start': {
    kind: 'start',
    next: [
      ['financial-details-cool-off', isCoolingOff('UNEMPLOYED_ON_BENEFITS', 'NEGATIVE_TARGET_MARKET', 'VULNERABILITY')],
      ['financial-details-intro'],
    ],
  },
  'financial-details-intro': { kind: 'notice', next: [['annual-income']] },
  'annual-income': { kind: 'question', question: 'income', sends: ['annualIncomeDetailsId'], next: [['savings']] },
  savings: { kind: 'question', question: 'savings', sends: ['savingsDetailsId'], next: [['yearly-turnover']] },
  'yearly-turnover': { kind: 'question', question: 'yearly-turnover', sends: ['yearlyTurnoverId'], next: [['source-of-deposits']] },
  'source-of-deposits': {
    kind: 'question',
    question: 'funds-source',
    sends: ['fundsSourceId', 'fundsSource'],
    next: [['deposits-flow-country']],
  },
  'deposits-flow-country': {
    kind: 'form',
    question: 'deposits-flow-country',
    sends: ['depositsFlowCardIssuingCountryCode'],
    next: [['deposits-flow-country-reason', needsReasonForFundsCountry], ['employment-status']],
  },
  'deposits-flow-country-reason': {
    kind: 'question',
    question: 'deposits-flow-country-reason',
    sends: ['depositsFlowCountryReasonId'],
    next: [['employment-status']],
  },
  'employment-status': {
    kind: 'question',
    question: 'employment-status',
    sends: ['employmentStatusId'],
    next: [
      ['cdd-recheck-update-account-cool-off', all(hasClosedTheWay('employment-status'), isRecheck)],
      ['financial-details-cool-off', hasClosedTheWay('employment-status')],
      ['cdd-recheck-success', ({ hasOnlyCashIsa, mode }) => hasOnlyCashIsa && mode === 'cdd-recheck'],
      ['financial-details-phase-end', ({ hasOnlyCashIsa }) => hasOnlyCashIsa],
      ['industry', isSelfEmployed],
      ['director-owner-or-controller', all(isEmployed, isFor('KORAUK'))],
      ['industry', isEmployed],
      ['financial-details-phase-end', all(isFor('ZELVDE'), not(isRecheck))],
      ['cdd-recheck-purpose-of-account-cfd', all(isFor('ZELVDE'), answersForCfd)],
      ['cdd-recheck-success', isFor('ZELVDE')],
      ['losing-money-impact'],
    ],
  },
  'director-owner-or-controller': {
    kind: 'question',
    question: 'employment-status-owner',
    sends: ['employmentStatusOwnerId'],
    next: [['industry']],
  },
  industry: {
    kind: 'question',
    question: 'industry-business',
    sends: ['industryOrNatureOfBusinessId', 'industryOrNatureOfBusiness'],
    next: [
      ['high-risk-director-owner-or-controller', isFor('ZELVAU')],
      ['financial-details-phase-end', all(isFor('ZELVDE'), not(isRecheck))],
      ['cdd-recheck-purpose-of-account-cfd', all(isFor('ZELVDE'), answersForCfd)],
      ['cdd-recheck-success', isFor('ZELVDE')],
      ['losing-money-impact'],
    ],
  },
  'high-risk-director-owner-or-controller': {
    kind: 'question',
    question: 'employment-status-owner',
    sends: ['employmentStatusOwnerId'],
    next: [['losing-money-impact']],
  },
  'losing-money-impact': {
    kind: 'question',
    question: 'losing-money-impact',
    sends: ['losingMoneyImpactId'],
    next: [
      ['cdd-recheck-update-account-cool-off', all(hasClosedTheWay('losing-money-impact'), isRecheck)],
      ['financial-details-cool-off', hasClosedTheWay('losing-money-impact')],
      ['financial-details-phase-end', not(isRecheck)],
      ['cdd-recheck-purpose-of-account-invest', answersForInvest],
      ['cdd-recheck-purpose-of-account-sipp', answersForSipp],
      ['cdd-recheck-purpose-of-account-cfd', answersForCfd],
      ['cdd-recheck-success'],
    ],
  },
  'financial-details-cool-off': { kind: 'outcome' },
  'financial-details-phase-end': {
    kind: 'end',
    next: [
      ['product-relevance-phase-start', waitsFor('PRODUCT_RELEVANCE')],
      ['appropriateness-test-phase-start', waitsFor('APPROPRIATENESS_TEST')],
      ['terms-and-policies-phase-start', waitsFor('TERMS_AND_POLICIES')],
      ['account-details-phase-start'],
    ],
  },

  'cdd-recheck-purpose-of-account-invest': {
    kind: 'question',
    question: 'purpose-of-account-invest',
    next: [['cdd-recheck-risk-tolerance-invest']],
  },
  'cdd-recheck-risk-tolerance-invest': {
    kind: 'question',
    question: 'risk-tolerance-invest',
    next: [
      ['cdd-recheck-purpose-of-account-sipp', answersForSipp],
      ['cdd-recheck-purpose-of-account-cfd', answersForCfd],
      ['cdd-recheck-success'],
    ],
  },
  'cdd-recheck-purpose-of-account-sipp': {
    kind: 'question',
    question: 'purpose-of-account-sipp',
    next: [['cdd-recheck-risk-tolerance-sipp']],
  },
  'cdd-recheck-risk-tolerance-sipp': {
    kind: 'question',
    question: 'risk-tolerance-sipp',
    next: [['cdd-recheck-purpose-of-account-cfd', answersForCfd], ['cdd-recheck-success']],
  },
  'cdd-recheck-purpose-of-account-cfd': {
    kind: 'question',
    question: 'purpose-of-account-cfd',
    next: [['cdd-recheck-risk-tolerance-cfd']],
  },
  'cdd-recheck-risk-tolerance-cfd': { kind: 'question', question: 'risk-tolerance-cfd', next: [['cdd-recheck-success']] },

  'account-details-phase-start': { kind: 'start', next: [['currency']] },
  currency: { kind: 'form', sends: ['accounts', 'currencyCode'], next: [['account-details-phase-end']] },
  'account-details-phase-end': {
    kind: 'end',
    next: [
      ['cdd-recheck-success', isRecheck],
      ['appropriateness-test-phase-start', waitsFor('APPROPRIATENESS_TEST')],
      ['terms-and-policies-phase-start', waitsFor('TERMS_AND_POLICIES')],
      ['product-relevance-phase-start'],
    ],
  },
  'cdd-recheck-update-account-cool-off': { kind: 'outcome' },
  'cdd-recheck-success': { kind: 'outcome' },

  'product-relevance-phase-start': {
    kind: 'start',
    next: [['product-relevance-cool-off', isCoolingOff('INVESTMENT_GOALS', 'RISK_TOLERANCE')], ['product-relevance-intro']],
  },
  'product-relevance-intro': { kind: 'notice', next: [['purpose-of-account']] },
  'purpose-of-account': {
    kind: 'question',
    sends: ['productRelevancePurposeOfAccountId'],
    next: [['product-relevance-cool-off', hasClosedTheWay('purpose-of-account')], ['risk-tolerance']],
  },
  'risk-tolerance': {
    kind: 'question',
    sends: ['productRelevanceRiskToleranceId'],
    next: [['product-relevance-cool-off', hasClosedTheWay('risk-tolerance')], ['product-relevance-phase-end']],
  },
  'product-relevance-cool-off': { kind: 'outcome' },
  'product-relevance-phase-end': {
    kind: 'end',
    next: [['terms-and-policies-phase-start', waitsFor('TERMS_AND_POLICIES')], ['appropriateness-test-phase-start']],
  },

  'appropriateness-test-phase-start': {
    kind: 'start',
    next: [
      ['cfd-cooling-off-videos', all(trades('CFD'), canWatchVideos)],
      // It holds the customer back until the test may be taken again.
      ['cfd-suitability-assessment-intro', trades('CFD')],
      ['invest-reject', isCoolingOff('APPROPRIATENESS_TEST_FAILED', 'KNOWLEDGE_TEST_FAILED')],
      ['crypto-suitability-assessment-intro', trades('CRYPTO')],
      ['invest-suitability-assessment-intro'],
    ],
  },
  'cfd-suitability-assessment-intro': { kind: 'notice', next: [['random-cfd-question-1']] },
  'random-cfd-question-1': { kind: 'question', next: [['random-cfd-question-2']] },
  'random-cfd-question-2': { kind: 'question', next: [['random-cfd-question-3']] },
  'random-cfd-question-3': { kind: 'question', next: [['random-cfd-question-4']] },
  'random-cfd-question-4': { kind: 'question', next: [['random-cfd-question-5']] },
  'random-cfd-question-5': {
    kind: 'question',
    sends: ['cfdTradingDepositLossId', 'shouldNotInvestWithoutMonitoringAdviceId'],
    next: [
      ['cfd-cooling-off-videos', all(hasFailed('random-cfd-question-5'), canWatchVideos)],
      ['cfd-reject', hasFailed('random-cfd-question-5')],
      ['cfd-risk-warning', hasRiskWarning],
      ['appropriateness-test-phase-end'],
    ],
  },
  'cfd-cooling-off-videos': { kind: 'outcome' },
  'cfd-reject': { kind: 'outcome' },
  'cfd-risk-warning': { kind: 'notice', next: [['appropriateness-test-phase-end']] },
  'crypto-suitability-assessment-intro': { kind: 'notice', next: [['crypto-trading-experience']] },
  'crypto-trading-experience': {
    kind: 'question',
    question: 'crypto-trading-experience',
    next: [
      ['invest-reject', hasFailed('crypto-trading-experience')],
      ['crypto-risk-warning', hasRiskWarning],
      ['appropriateness-test-phase-end'],
    ],
  },
  'crypto-risk-warning': { kind: 'notice', next: [['appropriateness-test-phase-end']] },
  'invest-suitability-assessment-intro': { kind: 'notice', next: [['financial-instruments']] },
  'financial-instruments': {
    kind: 'question',
    question: 'financial-instruments',
    sends: ['familiarFinancialProductsId'],
    next: [
      ['invest-reject', hasFailed('financial-instruments')],
      ['invest-risk-warning', hasRiskWarning],
      ['appropriateness-test-phase-end'],
    ],
  },
  'invest-risk-warning': { kind: 'notice', next: [['appropriateness-test-phase-end']] },
  'invest-reject': { kind: 'outcome' },
  'appropriateness-test-phase-end': { kind: 'end', next: [['terms-and-policies-phase-start']] },

  'terms-and-policies-phase-start': {
    kind: 'start',
    next: [['beneficial-owner-declaration', all(isFor('ZELVDE'), isSetup)], ['terms-and-policies']],
  },
  'beneficial-owner-declaration': { kind: 'form', next: [['omnibus-bank-account']] },
  'omnibus-bank-account': { kind: 'form', next: [['terms-and-policies']] },
  'terms-and-policies': { kind: 'form', sends: ['agreedWith'], next: [['terms-and-policies-phase-end']] },
  'terms-and-policies-phase-end': { kind: 'end', next: [['success']] },
  success: { kind: 'outcome' },
});

/**
 * Taken from the keys of the table, so renaming a row shows up as a type error wherever the old
 * name is still used. A row without a behaviour isn't reported by the maps of steps, as they are
 * checked against a Partial.
 */
export type SetupStepName = (typeof accountSetupSteps)['names'][number];
