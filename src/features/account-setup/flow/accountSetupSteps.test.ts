import type { QuestionAnswer, SetupAnswers, SetupFacts } from '../answers/setupAnswers';
import { accountSetupSteps } from './accountSetupSteps';

const { names, rows, getNext, getWay } = accountSetupSteps;

const answer = (value: string, rest: Partial<QuestionAnswer> = {}): QuestionAnswer => ({
  questionKey: '',
  answer: { id: 1, value, text: value },
  ...rest,
});

const build = (facts: Partial<SetupFacts> = {}): SetupFacts => ({
  taxIdQuestions: [],
  mode: 'setup',
  tradingType: 'EQUITY',
  isPensionDetailsOnly: false,
  dealer: 'KORAUK',
  countryCode: 'GB',
  countries: { US: { eeaMember: false }, DE: { eeaMember: true }, CH: { eeaMember: false } } as never,
  answers: {},
  hasRiskWarning: false,
  hasOnlyCashIsa: false,
  canAnswerFor: { invest: false, sipp: false, cfd: false },
  isRecheckCoolingOff: false,
  ...facts,
});

test('every step stands before those that it leads to, and only the last ones lead nowhere', () => {
  for (const [index, name] of names.entries()) {
    const next = (rows[name].next ?? []).map(([to]) => to);
    expect([name, next.filter((to) => names.indexOf(to) <= index)]).toEqual([name, []]);
    expect([name, next.length === 0]).toEqual([name, rows[name].kind === 'outcome']);
    // Whatever the answers are, one way is open.
    expect([name, rows[name].next?.at(-1)?.length ?? 1]).toEqual([name, 1]);
  }
});

const personal = 'personal-details-phase';
const financial = 'financial-details-phase';

// From a phase's start to its end, or to where the recheck ends.
test.each<[string, string, Partial<SetupFacts>, string]>([
  [
    'a Briton',
    personal,
    { taxIdQuestions: ['nationality-tax-id'] },
    'nationality name date-of-birth tax-country nationality-tax-id address phone-number tracking-transparency',
  ],
  [
    'two nationalities, two tax countries, an address typed',
    personal,
    {
      answers: {
        nationality: { nationalityCountryCode: 'GB', hasSecondNationality: true },
        address: { isEnteredManually: true },
      },
      taxIdQuestions: ['nationality-tax-id', 'tax-id', 'second-tax-id'],
    },
    'nationality second-nationality name date-of-birth tax-country nationality-tax-id tax-id second-tax-id address address-manual phone-number tracking-transparency',
  ],
  ['a pension beside other accounts', personal, { tradingType: 'SIPP', isPensionDetailsOnly: true }, 'name'],
  ['a recheck', personal, { mode: 'cdd-recheck', taxIdQuestions: ['tax-id'] }, 'nationality tax-country tax-id address phone-number'],

  [
    'KORAUK, employed',
    financial,
    { answers: { 'employment-status': answer('employed') } },
    'employment-status director-owner-or-controller industry losing-money-impact',
  ],
  [
    'KORAUK, self-employed',
    financial,
    { answers: { 'employment-status': answer('self-employed') } },
    'employment-status industry losing-money-impact',
  ],
  ['KORAUK, retired', financial, { answers: { 'employment-status': answer('retired') } }, 'employment-status losing-money-impact'],
  ['cash ISA alone', financial, { hasOnlyCashIsa: true, answers: { 'employment-status': answer('self-employed') } }, 'employment-status'],
  [
    'ZELVAU, employed',
    financial,
    { dealer: 'ZELVAU', answers: { 'employment-status': answer('employed') } },
    'employment-status industry high-risk-director-owner-or-controller losing-money-impact',
  ],
  [
    'ZELVCY, employed, money from the US',
    financial,
    { dealer: 'ZELVCY', answers: { 'deposits-flow-country': { countryCode: 'US' }, 'employment-status': answer('employed') } },
    'deposits-flow-country-reason employment-status industry losing-money-impact',
  ],
  [
    'ZELVCY, money from Switzerland',
    financial,
    { dealer: 'ZELVCY', answers: { 'deposits-flow-country': { countryCode: 'CH' } } },
    'employment-status losing-money-impact',
  ],
  ['ZELVDE, employed', financial, { dealer: 'ZELVDE', answers: { 'employment-status': answer('employed') } }, 'employment-status industry'],
  ['ZELVDE, student', financial, { dealer: 'ZELVDE', answers: { 'employment-status': answer('student') } }, 'employment-status'],

  [
    'a recheck of shares and CFDs',
    financial,
    { mode: 'cdd-recheck', canAnswerFor: { invest: true, sipp: false, cfd: true } },
    'employment-status losing-money-impact cdd-recheck-purpose-of-account-invest cdd-recheck-risk-tolerance-invest cdd-recheck-purpose-of-account-cfd cdd-recheck-risk-tolerance-cfd cdd-recheck-success',
  ],
  [
    'a recheck at ZELVDE with CFDs',
    financial,
    { mode: 'cdd-recheck', dealer: 'ZELVDE', canAnswerFor: { invest: false, sipp: false, cfd: true } },
    'employment-status cdd-recheck-purpose-of-account-cfd cdd-recheck-risk-tolerance-cfd cdd-recheck-success',
  ],
  ['a recheck of a cash ISA', financial, { mode: 'cdd-recheck', hasOnlyCashIsa: true }, 'employment-status cdd-recheck-success'],

  [
    'CFDs',
    'appropriateness-test-phase',
    { tradingType: 'CFD' },
    'cfd-suitability-assessment-intro random-cfd-question-1 random-cfd-question-2 random-cfd-question-3 random-cfd-question-4 random-cfd-question-5',
  ],
  [
    'crypto with a warning',
    'appropriateness-test-phase',
    { tradingType: 'CRYPTO', hasRiskWarning: true },
    'crypto-suitability-assessment-intro crypto-trading-experience crypto-risk-warning',
  ],
  ['a pension', 'appropriateness-test-phase', { tradingType: 'SIPP' }, 'invest-suitability-assessment-intro financial-instruments'],

  ['KORAUK', 'terms-and-policies-phase', {}, 'terms-and-policies'],
  ['ZELVDE', 'terms-and-policies-phase', { dealer: 'ZELVDE' }, 'beneficial-owner-declaration omnibus-bank-account terms-and-policies'],
])('%s in the %s', (_, phase, facts, expected) => {
  const way = getWay(`${phase}-start` as never, `${phase}-end` as never, build(facts));
  const always =
    /^(financial-details-intro|annual-income|savings|yearly-turnover|source-of-deposits|deposits-flow-country|.*-phase-(start|end))$/;
  expect(way.filter((name) => !always.test(name)).join(' ')).toBe(expected);
});

const closed = answer('unemployed', { coolingOffDeadline: '2027-01-01T00:00:00Z' });
const failed: SetupAnswers = {
  'random-cfd-question-5': answer('', { hasFailed: true }),
  'financial-instruments': answer('', { hasFailed: true }),
};

test.each<[from: string, facts: Partial<SetupFacts>, to: string]>([
  // The service says which phase comes next; elsewhere the order is fixed.
  ['personal-details-phase-end', { phase: 'FINANCIAL_DETAILS' }, 'financial-details-phase-start'],
  ['personal-details-phase-end', { phase: 'ACCOUNT_DETAILS' }, 'account-details-phase-start'],
  ['personal-details-phase-end', { phase: 'PRODUCT_RELEVANCE' }, 'product-relevance-phase-start'],
  ['personal-details-phase-end', { phase: 'ACCOUNT_DETAILS', mode: 'cdd-recheck' }, 'financial-details-phase-start'],
  ['account-details-phase-end', { phase: 'APPROPRIATENESS_TEST' }, 'appropriateness-test-phase-start'],
  ['account-details-phase-end', { mode: 'cdd-recheck' }, 'cdd-recheck-success'],
  ['product-relevance-phase-end', { phase: 'TERMS_AND_POLICIES' }, 'terms-and-policies-phase-start'],
  ['product-relevance-phase-end', { phase: 'APPROPRIATENESS_TEST' }, 'appropriateness-test-phase-start'],
  ['appropriateness-test-phase-end', { mode: 'appropriateness-retest' }, 'terms-and-policies-phase-start'],
  ['cdd-recheck-info', { answers: { 'cdd-recheck-info': { didConfirmInfo: true } } }, 'cdd-recheck-success'],

  // A cooling-off closes the way, also for who starts anew.
  ['employment-status', { answers: { 'employment-status': closed } }, 'financial-details-cool-off'],
  ['employment-status', { mode: 'cdd-recheck', answers: { 'employment-status': closed } }, 'cdd-recheck-update-account-cool-off'],
  ['financial-details-phase-start', { coolingOff: { reason: 'UNEMPLOYED_ON_BENEFITS', hasVideos: false } }, 'financial-details-cool-off'],
  ['financial-details-phase-start', { coolingOff: { reason: 'UNKNOWN', hasVideos: false } }, 'financial-details-cool-off'],
  ['product-relevance-phase-start', { coolingOff: { reason: 'RISK_TOLERANCE', hasVideos: false } }, 'product-relevance-cool-off'],
  ['appropriateness-test-phase-start', { coolingOff: { reason: 'KNOWLEDGE_TEST_FAILED', hasVideos: false } }, 'invest-reject'],
  ['cdd-recheck-intro', { mode: 'cdd-recheck', isRecheckCoolingOff: true }, 'cdd-recheck-update-account-cool-off'],

  ['random-cfd-question-5', { tradingType: 'CFD', answers: failed }, 'cfd-reject'],
  ['random-cfd-question-5', { tradingType: 'CFD', answers: failed, coolingOff: { hasVideos: true } }, 'cfd-cooling-off-videos'],
  ['random-cfd-question-5', { mode: 'appropriateness-retest', answers: failed, coolingOff: { hasVideos: true } }, 'cfd-reject'],
  ['random-cfd-question-5', { tradingType: 'CFD', hasRiskWarning: true }, 'cfd-risk-warning'],
  ['financial-instruments', { answers: failed, hasRiskWarning: true }, 'invest-reject'],
])('%s with %j leads to %s', (from, facts, to) => expect(getNext(from as never, build(facts))).toBe(to));
