/*
 * Checks, without drawing a page or calling a service, that the identifiers asked for and the
 * identifiers filed follow from the same rules. Small rule sets for each dealer go through
 * `getTaxResidence`, and the residence that comes back is combined with answers, from which the
 * questions and both lists of identifiers are worked out. The later tables cover answers that have
 * lapsed, the answer built from typed text, the kind of form and the order of countries.
 */
import type { AccountSetupTaxInfo } from '@/core/schemas/tax';
import type { CountriesTaxesConfigurations } from './taxConfigurations';
import {
  type TaxAnswers,
  type TaxIdQuestion,
  buildNationalityTaxIdAnswer,
  getNationalityIds,
  getTaxCountryIds,
  getTaxIdFormType,
  getTaxIdQuestions,
  getTaxResidence,
  sortTaxCountries,
} from './taxIdentifiers';

/**
 * `types('GB', 'NINO')` gives one entry with the description key `nino`. The country is written
 * out because `REST_OF_THE_WORLD` in it changes what `getNationalityIds` may file.
 */
const types = (countryCode: string, ...names: string[]) => names.map((type) => ({ countryCode, type, descriptionKey: type.toLowerCase() }));
/**
 * In a tax country's rules these say whether a tax id is needed besides the nationality's
 * identifier, "same" meaning that nationality and tax country are equal. In a nationality's rules
 * `getTaxIdQuestions` looks at the types alone, so these flags don't alter the outcome there.
 */
const never = { requiredOnSameCountries: false, requiredOnDifferentCountries: false };
const abroad = { requiredOnSameCountries: false, requiredOnDifferentCountries: true };
const always = { requiredOnSameCountries: true, requiredOnDifferentCountries: true };

/** As each dealer asks: one by nationality, one by tax country alone, one by both, one hardly at all. */
const dealers: Record<string, CountriesTaxesConfigurations> = {
  KORAUK: {
    countryConfigurations: {
      GB: {
        nationalityConfiguration: { ...always, types: types('GB', 'NINO') },
        taxCountryConfiguration: { ...abroad, types: types('GB', 'NINO') },
      },
      DE: {
        nationalityConfiguration: { ...never, types: types('REST_OF_THE_WORLD', 'PASSPORT') },
        taxCountryConfiguration: { ...abroad, types: types('DE', 'TAX_ID') },
      },
    },
    defaultConfiguration: { nationalityConfiguration: { ...never, types: [] }, taxCountryConfiguration: { ...never, types: [] } },
  },
  ZELVCY: {
    countryConfigurations: {
      IT: {
        nationalityConfiguration: { ...always, types: types('IT', 'CF') },
        taxCountryConfiguration: { ...always, types: types('IT', 'CF') },
      },
    },
    defaultConfiguration: {
      nationalityConfiguration: { ...never, types: [] },
      taxCountryConfiguration: { ...always, types: types('REST_OF_THE_WORLD', 'TAX_ID') },
    },
  },
  ZELVDE: {
    countryConfigurations: {
      DE: { nationalityConfiguration: { ...never, types: [] }, taxCountryConfiguration: { ...always, types: types('DE', 'TAX_ID') } },
    },
    defaultConfiguration: {
      nationalityConfiguration: { ...always, types: types('REST_OF_THE_WORLD', 'PASSPORT') },
      taxCountryConfiguration: { ...never, types: types('REST_OF_THE_WORLD', 'TAX_ID') },
    },
  },
  ZELVAU: {
    countryConfigurations: {
      AU: { nationalityConfiguration: { ...never, types: [] }, taxCountryConfiguration: { ...never, types: types('AU', 'TFN') } },
    },
    defaultConfiguration: { nationalityConfiguration: { ...never, types: [] }, taxCountryConfiguration: { ...never, types: [] } },
  },
};

/** "GB:NINO:NAT" is the country, the kind and the number, or in its place the reason. */
const write = (ids: AccountSetupTaxInfo[] | undefined) =>
  ids?.map(({ countryCode, type, taxId, skipReason, ...rest }) => {
    // The short form below would hide a stray property, such as `isNotAValidDocumentHolder`
    // carried over from the nationality's answer, so leftovers fail here. Even a key holding
    // undefined counts.
    expect(Object.keys(rest)).toEqual([]);
    // A number and a reason filed together would show up as four parts instead of three.
    return [countryCode, type, skipReason, taxId].filter((part) => part !== undefined).join(':');
  });

/**
 * Without `as const` these would widen to `string` and no longer fit `TaxIdQuestion[]` in the
 * table.
 */
const [NAT, TAX, SECOND] = ['nationality-tax-id', 'tax-id', 'second-tax-id'] as const;

// Nationality, tax country and, maybe, a second one.
test.each<[dealer: string, countries: string, questions: TaxIdQuestion[], nationality: string[] | undefined, tax: string[] | undefined]>([
  ['KORAUK', 'GB GB', [NAT], ['GB:NINO:NAT'], ['GB:TAX_ID:NAT']],
  ['KORAUK', 'GB DE', [NAT, TAX], ['GB:NINO:NAT'], ['DE:TAX_ID:TAX']],
  ['KORAUK', 'DE GB', [NAT, TAX], ['DE:PASSPORT:NAT'], ['GB:NINO:TAX']],
  ['KORAUK', 'GB GB DE', [NAT, SECOND], ['GB:NINO:NAT'], ['GB:TAX_ID:NAT', 'DE:TAX_ID:SECOND']],
  ['KORAUK', 'FR GB', [TAX], undefined, ['GB:NINO:TAX']],
  ['KORAUK', 'FR FR', [], undefined, undefined],
  ['ZELVCY', 'IT IT', [NAT, TAX], ['IT:CF:NAT'], ['IT:CF:TAX']],
  ['ZELVCY', 'IT FR', [NAT, TAX], ['IT:CF:NAT'], ['FR:TAX_ID:TAX']],
  ['ZELVCY', 'FR IT SE', [TAX, SECOND], undefined, ['IT:CF:TAX', 'SE:TAX_ID:SECOND']],
  ['ZELVDE', 'DE DE', [TAX], undefined, ['DE:TAX_ID:TAX']],
  ['ZELVDE', 'FR DE', [NAT, TAX], ['FR:PASSPORT:NAT'], ['DE:TAX_ID:TAX']],
  ['ZELVDE', 'FR SE', [NAT], ['FR:PASSPORT:NAT'], ['FR:TAX_ID:NAT']],
  ['ZELVAU', 'AU AU', [TAX], undefined, ['AU:TFN:TAX']],
  ['ZELVAU', 'GB NZ AU', [SECOND], undefined, ['AU:TFN:SECOND']],
])('%s asks and files for %s', (dealer, countries, questions, nationalityIds, taxCountryIds) => {
  // "GB GB DE" gives a second tax country; "GB DE" leaves it undefined, and `getTaxResidence` then
  // omits both of its keys.
  const [nationality = '', countryCode = '', secondTaxCountryCode] = countries.split(' ');
  const residence = getTaxResidence(dealers[dealer]!, { nationality, countryCode, secondTaxCountryCode });
  // Where the rules offer no kind, the answer still exists under NONE, so a list that files it
  // without its question gives itself away.
  const getType = (list: readonly { type: string }[] | undefined) => list?.[0]?.type ?? 'NONE';
  // Everything has been answered at some time, asked for now or not.
  const answers: TaxAnswers = {
    nationality,
    residence,
    nationalityTaxId: {
      countryCode: nationality,
      type: getType(residence.nationalityConfiguration.types),
      taxId: 'nat ',
      isNotAValidDocumentHolder: false,
    },
    taxId: { countryCode, type: getType(residence.taxCountryConfiguration.types), taxId: 'tax' },
    secondTaxId: {
      countryCode: secondTaxCountryCode ?? 'DE',
      type: getType(residence.secondTaxCountryConfiguration?.types),
      taxId: 'second',
    },
  };
  // For KORAUK and "GB GB DE" the nationality has a kind, so it is asked; GB with GB needs no tax
  // id besides; DE has a kind, so the second question follows.
  expect(getTaxIdQuestions(answers)).toEqual(questions);
  // A nationality's number that also serves as the tax id is filed in both lists but keeps its own
  // country: "FR SE" for ZELVDE files FR:TAX_ID:NAT, not SE. The space in "nat " has to be gone by
  // then.
  expect([write(getNationalityIds(answers)), write(getTaxCountryIds(answers))]).toEqual([nationalityIds, taxCountryIds]);
});

/**
 * Both questions stand here, as KORAUK wants a German tax id from anybody who isn't German. Most
 * rows below change one answer of this customer, so the difference in the result comes from that
 * answer.
 */
const britonInGermany: TaxAnswers = {
  nationality: 'GB',
  residence: getTaxResidence(dealers.KORAUK!, { nationality: 'GB', countryCode: 'DE' }),
  nationalityTaxId: { countryCode: 'GB', type: 'NINO', taxId: 'nat', isNotAValidDocumentHolder: false },
  taxId: { countryCode: 'DE', type: 'TAX_ID', taxId: 'tax' },
};
/**
 * The number is still there on purpose: the declaration has to outweigh it.
 */
const noHolder = { countryCode: 'GB', type: 'NINO', taxId: 'nat', isNotAValidDocumentHolder: true };
/**
 * At home KORAUK files the one number in both lists, so a declared lack of a document must empty
 * both.
 */
const inBritain = getTaxResidence(dealers.KORAUK!, { nationality: 'GB', countryCode: 'GB' });

// An answer holds only while its country matches the current choice. With a French nationality
// number and a British nationality, the number is dropped, and the German tax id takes its place
// in the nationality's list, because the British kinds aren't those of REST_OF_THE_WORLD. A French
// tax id for Germany is dropped with nothing to replace it.
test.each<[string, TaxAnswers, string[] | undefined, string[] | undefined]>([
  ['a declared lack of a document', { ...britonInGermany, nationalityTaxId: noHolder }, undefined, ['DE:TAX_ID:TAX']],
  [
    'that lack where the number would count twice',
    { nationality: 'GB', residence: inBritain, nationalityTaxId: noHolder },
    undefined,
    undefined,
  ],
  [
    'a reason after a number had been typed',
    { ...britonInGermany, taxId: { countryCode: 'DE', type: 'TAX_ID', taxId: 'typed', skipReason: 'NOT_AVAILABLE' } },
    ['GB:NINO:NAT'],
    ['DE:TAX_ID:NOT_AVAILABLE'],
  ],
  [
    'a number of the tax country before',
    { ...britonInGermany, taxId: { countryCode: 'FR', type: 'TAX_ID', taxId: 'old' } },
    ['GB:NINO:NAT'],
    undefined,
  ],
  [
    'a number of the nationality before',
    { ...britonInGermany, nationalityTaxId: { ...britonInGermany.nationalityTaxId!, countryCode: 'FR' } },
    ['DE:TAX_ID:TAX'],
    ['DE:TAX_ID:TAX'],
  ],
  ['nothing yet', { nationality: 'GB' }, undefined, undefined],
])('files after %s', (_, answers, nationalityIds, taxCountryIds) =>
  expect([write(getNationalityIds(answers)), write(getTaxCountryIds(answers))]).toEqual([nationalityIds, taxCountryIds]),
);

// The tick counts only where the number isn't required: "AB12" with the tick answers AB12 if
// required and none if not. "A1" has two characters, one short of the minimum, so there is no
// answer at all.
test.each([
  ['ab12 ', true, false, 'AB12'],
  ['', true, true, undefined],
  ['AB12', true, true, 'AB12'],
  ['A1', false, false, undefined],
  ['AB12', false, true, 'none'],
])('the number "%s" (required: %s), with "none" ticked: %s, answers %s', (taxId, isRequired, isNotAValidDocumentHolder, expected) => {
  const answer = buildNationalityTaxIdAnswer({ nationality: 'GB', taxId, type: 'NINO', isRequired, isNotAValidDocumentHolder });
  // Reads "none" only if the tick was accepted and no number came along; a number kept beside the
  // tick would appear here and fail the row.
  expect(answer?.isNotAValidDocumentHolder ? (answer.taxId ?? 'none') : answer?.taxId).toBe(expected);
});

test('who may leave a tax id out', () => {
  const getType = (dealer: 'ZELVAU' | 'ZELVCY', nationality: string | undefined, rules: object) =>
    getTaxIdFormType({ dealer, nationality, taxCountry: 'AU', configuration: { ...always, types: [], ...rules } });
  // This `abroad` hides the one at the top: it is about leaving a number out, not about requiring
  // one.
  const [atHome, abroad] = [{ skippableOnSameCountries: true }, { skippableOnDifferentCountries: true }];
  // ZELVAU with AU is settled before the skipping rules are read, so the result would be the same
  // with either of them.
  expect(getType('ZELVAU', 'GB', abroad)).toBe('optional-tfn-form');
  // One boolean for each rule set, in the order at home, abroad, neither.
  const read = (nationality?: string) => [atHome, abroad, {}].map((rules) => getType('ZELVCY', nationality, rules) === 'optional-form');
  // An unknown nationality differs from AU in the first condition and is taken for AU in the
  // second, so either rule alone makes the form optional.
  expect([read('AU'), read('GB'), read()]).toEqual([
    [true, false, false],
    [false, true, false],
    [true, true, false],
  ]);
});

// For GB and IT the places are 0 and 1, and the others share 2, keeping their order because the
// sort is stable. A nationality that isn't in the list, such as US, adds nothing, and without a
// chosen tax country the order stays as it was.
test.each([
  [{}, 'DE FR GB IT'],
  [{ taxCountryCode: 'GB', nationalityCountryCode: 'IT' }, 'GB IT DE FR'],
  [{ taxCountryCode: 'GB', nationalityCountryCode: 'GB' }, 'GB DE FR IT'],
  [{ taxCountryCode: 'GB', nationalityCountryCode: 'US' }, 'GB DE FR IT'],
])('sorts tax countries by %j', (first, expected) =>
  expect(
    sortTaxCountries(
      ['DE', 'FR', 'GB', 'IT'].map((id) => ({ id })),
      first,
    )
      .map(({ id }) => id)
      .join(' '),
  ).toBe(expected),
);
