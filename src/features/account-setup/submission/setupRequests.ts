/*
 * Turns the answers of the account setup into the request bodies the service gets. A field is read
 * by its own getter, and the builders set those fields into the nested shape of a phase, a retest
 * or a recheck, so a change to one getter reaches each body that uses it. The getters take the
 * answers as they find them and don't ask whether a question still applies, so dropLeftAnswers has
 * to run on the facts first. Where a required field is missing, building the body throws and there
 * is nothing to send.
 */
import { isKeptInPounds } from '@/core/schemas/accountKinds';
import type { CddRecheckDetails } from '@/core/schemas/cddRecheck';
import type { CustomerAddress } from '@/core/schemas/customer';
import type {
  AccountSetupAccountDetailsPhase,
  AccountSetupAppropriatenessTestPhase,
  AccountSetupFinancialDetailsPhase,
  AccountSetupPersonalDetailsPhase,
  AccountSetupProductRelevancePhase,
  AccountSetupSippDetails,
} from '@/features/customer-details/accountSetupPhases';
import { type TaxAnswers, getNationalityIds, getTaxCountryIds } from '@/features/customer-details/taxIdentifiers';
import { type SetupAnswers, type SetupFacts, type SetupQuestion, getPrimaryNationality } from '../answers/setupAnswers';
import { type SetupStepName, accountSetupSteps } from '../flow/accountSetupSteps';

// What is sent of the customer's answers. All of it is read from the answers that still stand.

const { getWay } = accountSetupSteps;

/**
 * A part of the flow, named by the steps at its two ends. getWay works out from the facts which
 * steps lie on the way between them.
 */
type Stretch = readonly [from: SetupStepName, to: SetupStepName];
const recheck: readonly Stretch[] = [['cdd-recheck-intro', 'cdd-recheck-success']];
/**
 * The setup is walked phase by phase, and the steps found for the six stretches are put together
 * in one set.
 */
const phases: readonly Stretch[] = [
  ['personal-details-phase-start', 'personal-details-phase-end'],
  ['financial-details-phase-start', 'financial-details-phase-end'],
  ['account-details-phase-start', 'account-details-phase-end'],
  ['product-relevance-phase-start', 'product-relevance-phase-end'],
  ['appropriateness-test-phase-start', 'appropriateness-test-phase-end'],
  ['terms-and-policies-phase-start', 'terms-and-policies-phase-end'],
];

/** The facts without the answers to questions to which the others no longer lead: whoever went back may have left some behind. */
export function dropLeftAnswers(facts: SetupFacts): SetupFacts {
  // The facts themselves decide the way, so a changed answer can take later questions off it. If
  // 'second-tax-id' was answered but is no longer on the way, its name is missing from this set
  // and the next line drops the answer. A mode other than 'cdd-recheck' is measured against the
  // phases.
  const asked = new Set((facts.mode === 'cdd-recheck' ? recheck : phases).flatMap(([from, to]) => getWay(from, to, facts)));
  // Builds a new object, so the answers in the facts handed in stay as they were and can count
  // again if the customer changes course.
  const answers = Object.fromEntries(Object.entries(facts.answers).filter(([name]) => asked.has(name as SetupStepName)));
  return { ...facts, answers: answers as SetupAnswers };
}

/**
 * The makers below return this shape, so their results can stand among the field getters and be
 * called with nothing but the facts.
 */
type Get<Value> = (facts: SetupFacts) => Value;

/**
 * Goes through the steps in the order given and takes the first id there is. The comparison is
 * with undefined and not with truthiness, so an id of 0 still counts as an answer. Without an
 * answered step the result is undefined.
 */
const answerId =
  (...steps: SetupQuestion[]): Get<number | undefined> =>
  ({ answers }) =>
    steps.map((step) => answers[step]?.answer.id).find((id) => id !== undefined);

/**
 * Text of nothing but spaces counts as no text: '  ' is trimmed to nothing and becomes undefined,
 * while ' Farming ' becomes 'Farming'.
 */
const ownWords =
  (step: SetupQuestion): Get<string | undefined> =>
  ({ answers }) =>
    answers[step]?.details?.trim() || undefined;

/**
 * An address typed by hand wins as a whole. If it has no building, the building stays undefined
 * and isn't filled from the other address, so one request can't mix the fields of two. For the
 * same reason a manual address left behind has to be dropped beforehand, or it would still win.
 */
const addressField =
  (name: keyof CustomerAddress): Get<string | undefined> =>
  ({ answers }) =>
    (answers['address-manual'] ?? answers.address)?.address?.[name];

/**
 * The ids for nationalities and for tax countries are both worked out from this one set. It holds
 * the primary nationality as already settled between the two the customer may have, so the ids
 * agree with nationalityCountryCode.
 */
const getTaxAnswers: Get<TaxAnswers> = (facts) => ({
  nationality: getPrimaryNationality(facts.answers),
  residence: facts.answers['tax-country'],
  nationalityTaxId: facts.answers['nationality-tax-id'],
  taxId: facts.answers['tax-id'],
  secondTaxId: facts.answers['second-tax-id'],
});

/**
 * These are places and not questions: what was asked in one is told by the questionKey kept with
 * its answer. A search by key therefore has to look through all five.
 */
const cfdQuestions: SetupQuestion[] = [
  'random-cfd-question-1',
  'random-cfd-question-2',
  'random-cfd-question-3',
  'random-cfd-question-4',
  'random-cfd-question-5',
];

/** Which of the five places asked it differs from customer to customer. */
const getRandomCfdQuestionScore = ({ answers }: SetupFacts, questionKey: string): number | undefined =>
  cfdQuestions.map((step) => answers[step]).find((given) => given?.questionKey === questionKey)?.answer.id;

/**
 * For these two dealers, a question answered in the third place is found there by its key and
 * gives that answer's id. For another dealer the result is undefined, even if such an answer
 * exists.
 */
const cfdAnswerId =
  (questionKey: string): Get<number | undefined> =>
  (facts) =>
    facts.dealer === 'KORAUK' || facts.dealer === 'ZELVAU' ? getRandomCfdQuestionScore(facts, questionKey) : undefined;

/** One for each field. What a step fills stands with the step. */
export const requestFieldDataGetters = {
  nationalityCountryCode: ({ answers }: SetupFacts) => getPrimaryNationality(answers),
  // Gives whichever of the two nationalities was not chosen as primary. With DE given first and FR
  // second, a primary of DE gives FR, and a primary of FR gives DE. Without a second nationality
  // the result is undefined.
  secondaryNationalityCountryCode({ answers }: SetupFacts) {
    const second = answers['second-nationality'];
    const first = answers.nationality?.nationalityCountryCode;
    return second && (first === second.primaryNationality ? second.countryCode : first);
  },
  // Both nationality steps can name bought citizenships, and the set keeps a country named twice
  // from being sent twice: MT from the first and MT, CY from the second give MT, CY. With none the
  // list is empty, not undefined.
  boughtCitizenshipCountryCodes: ({ answers }: SetupFacts) => [
    ...new Set([
      ...(answers.nationality?.boughtCitizenshipCountryCodes ?? []),
      ...(answers['second-nationality']?.boughtCitizenshipCountryCodes ?? []),
    ]),
  ],
  // A name of only spaces ends up as an empty string here, not as undefined, which is why `needed`
  // refuses both.
  firstName: ({ answers }: SetupFacts) => answers.name?.firstName?.trim(),
  lastName: ({ answers }: SetupFacts) => answers.name?.lastName?.trim(),
  titleId: ({ answers }: SetupFacts) => answers.name?.titleId,
  gender: ({ answers }: SetupFacts) => answers.name?.gender,
  birthday: ({ answers }: SetupFacts) => answers['date-of-birth']?.dateOfBirth,
  phone: ({ answers }: SetupFacts) => answers['phone-number']?.phoneNumber,

  taxCountryCode: ({ answers }: SetupFacts) => answers['tax-country']?.countryCode,
  secondaryTaxCountryCode: ({ answers }: SetupFacts) => answers['tax-country']?.secondTaxCountryCode,
  nationalityIds: (facts: SetupFacts) => getNationalityIds(getTaxAnswers(facts)),
  taxCountryIds: (facts: SetupFacts) => getTaxCountryIds(getTaxAnswers(facts)),
  // Only an explicit true counts, so a customer who was not asked is sent as false.
  missingNationalityDocuments: ({ answers }: SetupFacts) => answers['nationality-tax-id']?.isNotAValidDocumentHolder === true,
  /** The button that leads on from the tax countries stands above it. */
  isTaxConsentAccepted: () => true,

  country: addressField('countryCode'),
  city: addressField('city'),
  street: addressField('street'),
  building: addressField('building'),
  addrLine1: addressField('addressLine1'),
  addrLine2: addressField('addressLine2'),
  province: addressField('state'),
  zipCode: addressField('zipCode'),

  annualIncomeDetailsId: answerId('annual-income'),
  savingsDetailsId: answerId('savings'),
  yearlyTurnoverId: answerId('yearly-turnover'),
  fundsSourceId: answerId('source-of-deposits'),
  fundsSource: ownWords('source-of-deposits'),
  depositsFlowCardIssuingCountryCode: ({ answers }: SetupFacts) => answers['deposits-flow-country']?.countryCode,
  depositsFlowCountryReasonId: answerId('deposits-flow-country-reason'),
  employmentStatusId: answerId('employment-status'),
  // The dealer decides which of two questions on the same matter is read. The answer to the other
  // one doesn't stand in for it.
  employmentStatusOwnerId: (facts: SetupFacts) =>
    answerId(facts.dealer === 'ZELVAU' ? 'high-risk-director-owner-or-controller' : 'director-owner-or-controller')(facts),
  industryOrNatureOfBusinessId: answerId('industry'),
  industryOrNatureOfBusiness: ownWords('industry'),
  losingMoneyImpactId: answerId('losing-money-impact'),

  // Accounts kept in pounds get GBP whatever was answered. Otherwise the chosen currency goes
  // before the one the account already has: EUR chosen with USD on the account gives EUR. The list
  // has exactly one entry, and accountDetails relies on that.
  accounts({ tradingType, answers, accountCurrency }: SetupFacts) {
    const currency = isKeptInPounds(tradingType) ? 'GBP' : (answers.currency?.currency ?? accountCurrency);
    // Stops the request here, since both the account details and the appropriateness test would
    // otherwise go out without a currency.
    if (!currency) throw new Error('requestFieldDataGetter - accounts: no currency');
    return [{ currency, tradingType }];
  },
  productRelevancePurposeOfAccountId: answerId('purpose-of-account'),
  productRelevanceRiskToleranceId: answerId('risk-tolerance'),
  familiarFinancialProductsId: answerId('financial-instruments'),
  cfdTradingDepositLossId: cfdAnswerId('cfd-trading-deposit-loss'),
  shouldNotInvestWithoutMonitoringAdviceId: cfdAnswerId('should-not-invest-without-monitoring-advice'),

  // Only the ids are sent. If the step has no answer, the list is empty.
  agreedWith: ({ answers }: SetupFacts) => (answers['terms-and-policies']?.items ?? []).map(({ id }) => id),
};

const get = requestFieldDataGetters;

/** Without it the flow has skipped a step, and nothing may be sent. */
function needed<Value>(value: Value | undefined, name: keyof typeof get): Value {
  // Only undefined and the empty string are refused; 0 and false would pass. The name is there for
  // the message and must be that of a getter.
  if (value === undefined || value === '') throw new Error(`The account setup lacks "${name}"`);
  return value;
}

/**
 * Serves both as a part of the personal details and as a body of its own. Neither field is
 * required here, so a missing one stays undefined.
 */
const buildSippDetails = (facts: SetupFacts): AccountSetupSippDetails => ({ titleId: get.titleId(facts), gender: get.gender(facts) });

/**
 * Some getters go by other names than the fields they fill: addrLine1 fills addressLine1, and
 * province fills state. Parts the customer didn't give stay undefined.
 */
const buildAddress = (facts: SetupFacts): CustomerAddress => ({
  countryCode: get.country(facts),
  city: get.city(facts),
  street: get.street(facts),
  building: get.building(facts),
  addressLine1: get.addrLine1(facts),
  addressLine2: get.addrLine2(facts),
  state: get.province(facts),
  zipCode: get.zipCode(facts),
});

/**
 * Shared by the personal details and the recheck, so both throw when the primary nationality or
 * the primary tax country is missing. The secondary ones may be undefined.
 */
const buildTaxDetails = (facts: SetupFacts) => ({
  identifiers: {
    missingNationalityDocuments: get.missingNationalityDocuments(facts),
    nationality: get.nationalityIds(facts),
    taxCountry: get.taxCountryIds(facts),
  },
  nationalitiesCountryCodes: {
    primary: needed(get.nationalityCountryCode(facts), 'nationalityCountryCode'),
    secondary: get.secondaryNationalityCountryCode(facts),
  },
  taxesCountryCodes: {
    primary: needed(get.taxCountryCode(facts), 'taxCountryCode'),
    secondary: get.secondaryTaxCountryCode(facts),
  },
  boughtCitizenshipCountryCodes: get.boughtCitizenshipCountryCodes(facts),
});

/**
 * Used whole as the body of the financial phase, while a recheck takes its two halves apart.
 * Questions that weren't asked leave their fields undefined.
 */
const buildFinancialDetails = (facts: SetupFacts): AccountSetupFinancialDetailsPhase => ({
  employmentDetails: {
    employmentStatusId: get.employmentStatusId(facts),
    employmentStatusOwnerId: get.employmentStatusOwnerId(facts),
    industryOrNatureOfBusinessId: get.industryOrNatureOfBusinessId(facts),
    industryOrNatureOfBusiness: get.industryOrNatureOfBusiness(facts),
  },
  financialDetails: {
    incomeId: get.annualIncomeDetailsId(facts),
    savingsId: get.savingsDetailsId(facts),
    depositsFlowCardIssuingCountryCode: get.depositsFlowCardIssuingCountryCode(facts),
    yearlyTurnoverId: get.yearlyTurnoverId(facts),
    losingMoneyImpactId: get.losingMoneyImpactId(facts),
    sourceOfFundsId: get.fundsSourceId(facts),
    sourceOfFunds: get.fundsSource(facts),
    depositsFlowCountryReasonId: get.depositsFlowCountryReasonId(facts),
  },
});

/** The body of each phase. */
export const setupRequests = {
  // First name, last name and phone must be there; the birthday may be missing. The SIPP part goes
  // along only in the mode 'setup' and for a SIPP account.
  personalDetails: (facts: SetupFacts): AccountSetupPersonalDetailsPhase => ({
    ...buildTaxDetails(facts),
    addresses: [buildAddress(facts)],
    personalDetails: {
      firstName: needed(get.firstName(facts), 'firstName'),
      lastName: needed(get.lastName(facts), 'lastName'),
      birthday: get.birthday(facts),
      phone: needed(get.phone(facts), 'phone'),
    },
    isTaxConsentAccepted: get.isTaxConsentAccepted(),
    sippDetails: facts.mode === 'setup' && facts.tradingType === 'SIPP' ? buildSippDetails(facts) : undefined,
  }),
  sippDetails: buildSippDetails,
  financialDetails: buildFinancialDetails,
  // The first entry is there whenever this is reached, because accounts either gives one or
  // throws.
  accountDetails: (facts: SetupFacts): AccountSetupAccountDetailsPhase => ({ currencyCode: get.accounts(facts)[0]!.currency }),
  productRelevance: (facts: SetupFacts): AccountSetupProductRelevancePhase => ({
    riskToleranceId: get.productRelevanceRiskToleranceId(facts),
    purposeOfAccountId: get.productRelevancePurposeOfAccountId(facts),
  }),
  /** Also of a retest. */
  appropriatenessTest: (facts: SetupFacts): AccountSetupAppropriatenessTestPhase => ({
    accounts: get.accounts(facts),
    dealer: facts.dealer,
    familiarFinancialProductsId: get.familiarFinancialProductsId(facts),
    losingMoneyImpactId: get.losingMoneyImpactId(facts),
    cfdTradingDepositLossId: get.cfdTradingDepositLossId(facts),
    shouldNotInvestWithoutMonitoringAdviceId: get.shouldNotInvestWithoutMonitoringAdviceId(facts),
  }),
};

/** What a recheck sends: the details on record, with what the customer has been asked again in its place. */
export function buildRecheckDetails(record: CddRecheckDetails, facts: SetupFacts): CddRecheckDetails {
  // Whoever confirms the details sends back the record as it is, with its `incomplete` flag
  // unchanged and no answer read.
  if (facts.answers['cdd-recheck-info']?.didConfirmInfo) return record;
  const { employmentDetails, financialDetails } = buildFinancialDetails(facts);
  // The record may have no financial details yet, and the empty object lets the lookups below give
  // undefined instead of failing.
  const { losingMoneyImpactId, ...known } = record.financialDetails ?? {};
  // The order matters: the record is spread first, so what follows replaces it. Of the personal
  // details only the phone can change. The purposes, the risk tolerances and losingMoneyImpactId
  // fall back to the record when there is no new answer: with 3 on record, no answer keeps 3 and
  // an answer of 5 gives 5. The other financial fields and the employment details come from the
  // answers alone.
  return {
    ...record,
    incomplete: false,
    ...buildTaxDetails(facts),
    addresses: [buildAddress(facts)],
    personalDetails: { ...record.personalDetails, phone: get.phone(facts) ?? record.personalDetails.phone },
    employmentDetails,
    financialDetails: {
      ...financialDetails,
      losingMoneyImpactId: financialDetails.losingMoneyImpactId ?? losingMoneyImpactId,
      purposeOfAccountInvestId: answerId('cdd-recheck-purpose-of-account-invest')(facts) ?? known.purposeOfAccountInvestId,
      riskToleranceInvestId: answerId('cdd-recheck-risk-tolerance-invest')(facts) ?? known.riskToleranceInvestId,
      purposeOfAccountSippId: answerId('cdd-recheck-purpose-of-account-sipp')(facts) ?? known.purposeOfAccountSippId,
      riskToleranceSippId: answerId('cdd-recheck-risk-tolerance-sipp')(facts) ?? known.riskToleranceSippId,
      purposeOfAccountCfdId: answerId('cdd-recheck-purpose-of-account-cfd')(facts) ?? known.purposeOfAccountCfdId,
      riskToleranceCfdId: answerId('cdd-recheck-risk-tolerance-cfd')(facts) ?? known.riskToleranceCfdId,
    },
  };
}
