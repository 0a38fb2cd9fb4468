import type { NationalityConfiguration, TaxCountryConfiguration } from '@/features/customer-details/taxConfigurations';
import { getTaxIdQuestions } from '@/features/customer-details/taxIdentifiers';
import { type QuestionAnswer, type SetupAnswers, type SetupFacts, getPrimaryNationality } from '../answers/setupAnswers';
import { buildRecheckDetails, dropLeftAnswers, setupRequests } from './setupRequests';

const choose = (id: number, value = '', details?: string): QuestionAnswer => ({
  questionKey: '',
  answer: { id, value, text: value },
  details,
});

const rule = (isBoth: boolean, ...types: string[]): NationalityConfiguration & TaxCountryConfiguration => ({
  requiredOnSameCountries: isBoth,
  requiredOnDifferentCountries: true,
  types: types.map((type) => ({ type, countryCode: 'XX', descriptionKey: type })),
});

/** Everything has been answered at some time. */
const everything: SetupAnswers = {
  nationality: { nationalityCountryCode: 'GB' },
  name: { firstName: ' Nils ', lastName: 'Whitlow', titleId: 3, gender: 'MALE' },
  'date-of-birth': { dateOfBirth: '1990-05-17' },
  'tax-country': { countryCode: 'GB', nationalityConfiguration: rule(true, 'NINO'), taxCountryConfiguration: rule(false, 'NINO') },
  'nationality-tax-id': { countryCode: 'GB', type: 'NINO', taxId: 'nat', isNotAValidDocumentHolder: false },
  'tax-id': { countryCode: 'GB', type: 'NINO', taxId: 'old' },
  'second-tax-id': { countryCode: 'FR', type: 'TAX_ID', taxId: 'second' },
  address: { address: { countryCode: 'GB', street: '12 Harbour Lane', city: 'Northwick' } },
  'address-manual': { address: { countryCode: 'FR', street: '1 Rue Ancienne' } },
  'phone-number': { phoneNumber: '+440000000000' },
  'annual-income': choose(1),
  savings: choose(2),
  'yearly-turnover': choose(3),
  'source-of-deposits': choose(4, 'other', ' A prize '),
  'deposits-flow-country': { countryCode: 'US' },
  'deposits-flow-country-reason': choose(5),
  'employment-status': choose(6, 'employed'),
  'director-owner-or-controller': choose(7),
  industry: choose(8),
  'high-risk-director-owner-or-controller': choose(9),
  'losing-money-impact': choose(10),
  currency: { currency: 'EUR' },
};

const build = ({ answers = everything, ...facts }: Partial<SetupFacts> = {}): SetupFacts =>
  dropLeftAnswers({
    mode: 'setup',
    tradingType: 'EQUITY',
    isPensionDetailsOnly: false,
    countryCode: 'GB',
    dealer: 'KORAUK',
    countries: { US: { eeaMember: false } } as never,
    answers,
    taxIdQuestions: getTaxIdQuestions({ nationality: getPrimaryNationality(answers), residence: answers['tax-country'] }),
    hasRiskWarning: false,
    hasOnlyCashIsa: false,
    canAnswerFor: { invest: false, sipp: false, cfd: false },
    isRecheckCoolingOff: false,
    ...facts,
  });

test('what the customer has gone back from is not sent', () => {
  const { identifiers, addresses, personalDetails, ...rest } = setupRequests.personalDetails(build());
  expect(identifiers).toEqual({
    missingNationalityDocuments: false,
    nationality: [{ countryCode: 'GB', type: 'NINO', taxId: 'NAT' }],
    taxCountry: [{ countryCode: 'GB', type: 'TAX_ID', taxId: 'NAT' }],
  });
  expect(addresses).toMatchObject([{ countryCode: 'GB', street: '12 Harbour Lane' }]);
  expect(personalDetails).toEqual({ firstName: 'Nils', lastName: 'Whitlow', birthday: '1990-05-17', phone: '+440000000000' });
  expect(rest).toMatchObject({
    nationalitiesCountryCodes: { primary: 'GB' },
    taxesCountryCodes: { primary: 'GB' },
    sippDetails: undefined,
  });
});

test('a second nationality that counts more, with taxes paid elsewhere', () => {
  const answers: SetupAnswers = {
    ...everything,
    nationality: { nationalityCountryCode: 'GB', hasSecondNationality: true },
    'second-nationality': { countryCode: 'MT', primaryNationality: 'MT', boughtCitizenshipCountryCodes: ['MT'] },
    'tax-country': { countryCode: 'DE', nationalityConfiguration: rule(true), taxCountryConfiguration: rule(true, 'TAX_ID') },
    'tax-id': { countryCode: 'DE', type: 'TAX_ID', taxId: 'german' },
  };
  expect(setupRequests.personalDetails(build({ answers, tradingType: 'SIPP' }))).toMatchObject({
    identifiers: { nationality: undefined, taxCountry: [{ countryCode: 'DE', taxId: 'GERMAN' }] },
    nationalitiesCountryCodes: { primary: 'MT', secondary: 'GB' },
    boughtCitizenshipCountryCodes: ['MT'],
    sippDetails: { titleId: 3, gender: 'MALE' },
  });
});

// Each dealer asks other questions on the work and on where the money comes from.
test.each<
  [
    SetupFacts['dealer'],
    string,
    owner: number | undefined,
    industry: number | undefined,
    reason: number | undefined,
    impact: number | undefined,
  ]
>([
  ['KORAUK', 'employed', 7, 8, undefined, 10],
  ['KORAUK', 'self-employed', undefined, 8, undefined, 10],
  ['KORAUK', 'retired', undefined, undefined, undefined, 10],
  ['ZELVCY', 'employed', undefined, 8, 5, 10],
  ['ZELVAU', 'employed', 9, 8, undefined, 10],
  ['ZELVDE', 'employed', undefined, 8, 5, undefined],
  ['ZELVDE', 'retired', undefined, undefined, 5, undefined],
])(
  '%s hears of somebody %s',
  (dealer, status, employmentStatusOwnerId, industryOrNatureOfBusinessId, depositsFlowCountryReasonId, losingMoneyImpactId) => {
    const answers = { ...everything, 'employment-status': choose(6, status) };
    const { employmentDetails, financialDetails } = setupRequests.financialDetails(build({ dealer, answers }));
    expect(employmentDetails).toEqual({
      employmentStatusId: 6,
      employmentStatusOwnerId,
      industryOrNatureOfBusinessId,
      industryOrNatureOfBusiness: undefined,
    });
    expect(financialDetails).toEqual({
      incomeId: 1,
      savingsId: 2,
      yearlyTurnoverId: 3,
      sourceOfFundsId: 4,
      sourceOfFunds: 'A prize',
      depositsFlowCardIssuingCountryCode: 'US',
      depositsFlowCountryReasonId,
      losingMoneyImpactId,
    });
  },
);

test.each<[SetupFacts['dealer'], SetupFacts['tradingType'], currency: string, loss: number | undefined]>([
  ['KORAUK', 'CFD', 'EUR', 21],
  ['ZELVAU', 'CFD', 'EUR', 21],
  ['ZELVCY', 'CFD', 'EUR', undefined],
  ['ZELVDE', 'CFD', 'EUR', undefined],
  ['KORAUK', 'CASH_ISA', 'GBP', undefined],
])('%s gets the test of a customer for %s', (dealer, tradingType, currency, cfdTradingDepositLossId) => {
  const asked = { questionKey: 'cfd-trading-deposit-loss', answer: { id: 21, value: '', text: '' } };
  const facts = build({ dealer, tradingType, answers: { ...everything, 'random-cfd-question-3': asked } });
  expect(setupRequests.appropriatenessTest(facts)).toMatchObject({
    dealer,
    accounts: [{ currency, tradingType }],
    cfdTradingDepositLossId,
  });
});

test('a recheck keeps what it didn’t ask, and nothing that the new answers have overtaken', () => {
  const record = {
    addresses: [],
    nationalitiesCountryCodes: { primary: 'GB' },
    personalDetails: { firstName: 'Tilda', birthday: '1980-01-01', phone: '+441111111111' },
    employmentDetails: { employmentStatusId: 6, industryOrNatureOfBusinessId: 8 },
    financialDetails: { purposeOfAccountInvestId: 30, depositsFlowCountryReasonId: 5, sourceOfFunds: 'Old' },
    boughtCitizenshipCountryCodes: [],
  };
  const answers = { ...everything, 'employment-status': choose(11, 'retired'), 'source-of-deposits': choose(4, 'salary') };
  const details = buildRecheckDetails({ ...record, incomplete: true }, build({ mode: 'cdd-recheck', answers }));
  expect(details.incomplete).toBe(false);
  expect(details.personalDetails).toEqual({ firstName: 'Tilda', birthday: '1980-01-01', phone: '+440000000000' });
  expect(details.employmentDetails).toEqual({ employmentStatusId: 11 });
  expect(details.financialDetails).toMatchObject({
    purposeOfAccountInvestId: 30,
    sourceOfFunds: undefined,
    depositsFlowCountryReasonId: undefined,
  });
  const confirmed = build({ mode: 'cdd-recheck', answers: { ...answers, 'cdd-recheck-info': { didConfirmInfo: true } } });
  expect(buildRecheckDetails(record, confirmed)).toBe(record);
});
