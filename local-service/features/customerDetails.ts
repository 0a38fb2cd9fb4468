/*
 * Answers the app's calls about a customer's personal, tax, address and financial details, and
 * remembers what they say. A customer's record sits in a WeakMap: getDetails fills it with
 * ready-made answers on first use, and the handlers and noteDetails then change it in place.
 * describeForRecheck turns the same record back into the recheck form, so a change made in the
 * settings shows up there too. Name, phone, address and country sit on the customer object itself.
 * answerCustomerDetails registers the handlers and adds three customers, one of whom still owes
 * answers about money.
 */
import { useValidateTaxIdMutation } from '@/core/api/useValidateTaxIdMutation';
import type { CddRecheckDetails } from '@/core/schemas/cddRecheck';
import type { AccountSetupTaxInfo } from '@/core/schemas/tax';
import { uniq } from '@/core/util/collections';
import { Time } from '@/core/util/time';
import {
  type AddressHit,
  useGetAddressByIdEndpoint,
  useGetAddressLookupConfigEndpoint,
  useLookupAddressEndpoint,
} from '@/features/customer-details/addressLookup';
import {
  useGetFinancialDetailsQuestionConfigurationEndpoint,
  useGetFinancialDetailsQuestionsEndpoint,
  useGetRequiredFinancialDetailsRefresh,
  useLogCloseOnlyWarningAccepted,
  useUpdateFinancialDetailsMutation,
} from '@/features/customer-details/financialDetails';
import {
  useGetSettingsAccountDetailsEndpoint,
  useGetSettingsPersonalDetailsEndpoint,
  useGetUpdateAddressConfiguration,
  useSetLanguage,
  useSetPersonalDetails,
} from '@/features/customer-details/settingsDetails';
import { useGetAvailableCurrenciesForAccount, useGetRegistrationDocumentsByType } from '@/features/customer-details/setupEndpoints';
import { type CountriesTaxesConfigurations, useGetCountriesTaxesConfigurations } from '@/features/customer-details/taxConfigurations';
import { useMarkUserAsUSPerson, useValidateTaxCountry } from '@/features/customer-details/taxCountryEndpoints';
import { worldCountries } from '../countries';
import { createCustomer } from '../createCustomer';
import { type Customer, getBirthday, getHomeAddress } from '../customers';
import { choices, findChoice, getRanges, setupChoices } from '../questionnaire';
import { Refusal, type Service } from '../service';
import { checkNewAddress } from './settings';

/**
 * With source=SOW in the query, the list of questions is cut down to these keys. Without it,
 * nothing is filtered.
 */
const sourceOfWealthQuestions = ['funds-source', 'income', 'savings', 'deposits-flow-country'];

/**
 * These three are spread first into the configurations below, so that an entry can still add its
 * own types and skippable flags after them.
 */
const never = { requiredOnSameCountries: false, requiredOnDifferentCountries: false };
const abroad = { requiredOnSameCountries: false, requiredOnDifferentCountries: true };
const always = { requiredOnSameCountries: true, requiredOnDifferentCountries: true };
/**
 * Builds the list of number types for one country: kinds('GB', ['NINO', 'nino']) gives one entry
 * with countryCode GB, type NINO and descriptionKey nino.
 */
const kinds = (countryCode: string, ...names: [type: string, descriptionKey: string][]) =>
  names.map(([type, descriptionKey]) => ({ countryCode, type, descriptionKey }));
/**
 * With no types here, getDetails starts the customer with an empty list of nationality
 * identifiers.
 */
const noNationalityId = { ...never, types: [] };

/**
 * Sent to the app unchanged, and also read by getDetails to decide which numbers a customer starts
 * with. A new type here therefore changes both. A country without an entry takes the default
 * configuration, which is why AE needs an entry of its own although its lists are empty.
 */
const taxRules: CountriesTaxesConfigurations = {
  countryConfigurations: {
    GB: {
      nationalityConfiguration: { ...always, types: kinds('GB', ['NINO', 'nino']) },
      taxCountryConfiguration: { ...abroad, types: kinds('GB', ['NINO', 'nino']) },
    },
    IT: {
      nationalityConfiguration: { ...always, types: kinds('IT', ['CODICE_FISCALE', 'codice-fiscale']) },
      taxCountryConfiguration: { ...abroad, types: kinds('IT', ['CODICE_FISCALE', 'codice-fiscale']) },
    },
    DE: { nationalityConfiguration: noNationalityId, taxCountryConfiguration: { ...always, types: kinds('DE', ['TAX_ID', 'steuer-id']) } },
    IE: { nationalityConfiguration: noNationalityId, taxCountryConfiguration: { ...always, types: kinds('IE', ['PPS', 'pps']) } },
    AU: {
      nationalityConfiguration: noNationalityId,
      taxCountryConfiguration: {
        ...always,
        skippableOnSameCountries: true,
        skippableOnDifferentCountries: true,
        types: kinds('AU', ['TFN', 'tfn']),
      },
    },
    // Nobody has a number there.
    AE: { nationalityConfiguration: noNationalityId, taxCountryConfiguration: { ...never, types: [] } },
  },
  defaultConfiguration: {
    nationalityConfiguration: { ...never, types: kinds('REST_OF_THE_WORLD', ['PASSPORT', 'passport'], ['NATIONAL_ID', 'national-id']) },
    taxCountryConfiguration: {
      ...always,
      skippableOnDifferentCountries: true,
      types: kinds('REST_OF_THE_WORLD', ['TAX_ID', 'tax-id']),
    },
  },
};

/** By country: how its numbers look, and the one that is on record of whoever was there before. */
const taxIds: Record<string, { format: RegExp; known: string }> = {
  GB: { format: /^[A-Z]{2}\d{6}[A-D]$/i, known: 'AB123456C' },
  IT: { format: /^[A-Z]{6}\d{2}[A-Z]\d{2}[A-Z]\d{3}[A-Z]$/i, known: 'RSSMRA90E17H501W' },
  DE: { format: /^\d{11}$/, known: '47036892816' },
  IE: { format: /^\d{7}[A-Z]{1,2}$/i, known: '1234567T' },
  AU: { format: /^\d{8,9}$/, known: '123456782' },
};

/**
 * The keys equal the ids, and the ids lead to the addresses below. The court is a group: choosing
 * it leads to a second search for its twelve flats. "as const satisfies" checks the shape and
 * still keeps the literal ids and the group size.
 */
const hits = {
  row: { id: 'row', type: 'address', value: '14 Harbour Row, Leeds, LS1 4XY' },
  court: { id: 'court', type: 'address-group', groupSize: 12, value: '14 Harbourmaster’s Court, Leeds' },
  lane: { id: 'lane', type: 'address', value: '14 Harbury Lane, Otley, LS21 3BN' },
} as const satisfies Record<string, AddressHit>;
/**
 * By the id of a hit. The court has no entry, because only its flats are addresses, and those are
 * put together when they are asked for.
 */
const addresses: Record<string, { street: string; city: string; zipCode: string; addressLine2?: string }> = {
  row: { street: '14 Harbour Row', city: 'Leeds', zipCode: 'LS1 4XY' },
  lane: { street: '14 Harbury Lane', city: 'Otley', zipCode: 'LS21 3BN' },
};

/** What is known of a customer beside their name. */
type Details = {
  /**
   * The type is required here, so whatever is stored without one gets TAX_ID first.
   */
  taxCountries: (AccountSetupTaxInfo & { type: string })[];
  /**
   * Kept in the shape of the recheck, so that describeForRecheck can spread it as it is.
   */
  nationality: Pick<CddRecheckDetails, 'identifiers' | 'nationalitiesCountryCodes' | 'boughtCitizenshipCountryCodes'>;
  /**
   * By question key. A choice or a range has an answerId, while deposits-flow-country has a
   * countryCode instead. A missing key means that the question is still open.
   */
  answers: Map<string, { answerId?: number; countryCode?: string }>;
};

/**
 * The dealer decides the currency of the one account: AUD for ZELVAU, GBP for KORAUK, EUR for any
 * other.
 */
const createForeigner = (id: number, firstName: string, lastName: string, abroad: Pick<Customer, 'dealer' | 'countryCode'>) =>
  createCustomer(id, firstName, lastName, abroad, [
    { tradingType: 'EQUITY', currencyCode: abroad.dealer === 'ZELVAU' ? 'AUD' : abroad.dealer === 'KORAUK' ? 'GBP' : 'EUR' },
  ]);

/**
 * Keyed by the customer object, not by its id, so a copy of a customer would start with a record
 * of its own. getChosen reads this map directly, because going through getDetails would fill in
 * answers for someone who was not asked yet.
 */
const known = new WeakMap<Customer, Details>();
/** Nobody who trades said first of all that they run a listed company, or that they want no risk. */
const seconds = new Set(['employment-status-owner', 'risk-tolerance-invest', 'risk-tolerance-cfd']);
/** Who was there before anybody asked has one number, and has given the first answer to nearly everything. */
function getDetails(customer: Customer): Details {
  // The country counts only when the record is first made. Moving later does not replace the
  // numbers and nationality that are already in it.
  const { countryCode } = customer;
  const rules = taxRules.countryConfigurations[countryCode] ?? taxRules.defaultConfiguration;
  // Countries without a known number, such as FR, get this one, with the types of the default
  // configuration.
  const taxId = taxIds[countryCode]?.known ?? '123456782';
  // For a customer in GB this gives countryCode GB, type NINO and taxId AB123456C, for the tax
  // country and the nationality alike.
  const toInfo = ({ type }: { type: string }) => ({ countryCode, type, taxId });
  // Built only when there is no record yet. Each question gets its first option, or its second if
  // the key is in seconds, so those three lists need at least two options and all others at least
  // one.
  const details = known.get(customer) ?? {
    taxCountries: rules.taxCountryConfiguration.types.map(toInfo),
    nationality: {
      identifiers: { nationality: rules.nationalityConfiguration.types.slice(0, 1).map(toInfo) },
      nationalitiesCountryCodes: { primary: countryCode },
      boughtCitizenshipCountryCodes: [],
    },
    answers: new Map(
      Object.entries({ ...choices, ...getRanges('GBP') }).map(([key, all]) => [key, { answerId: all[seconds.has(key) ? 1 : 0]!.id }]),
    ),
  };
  // Callers change the returned object and its Map directly, so it has to be the stored one. For a
  // record that was there already this changes nothing.
  known.set(customer, details);
  return details;
}

/** Where they pay taxes, also without a number. */
const toTaxCountries = (codes: readonly string[], infos: readonly AccountSetupTaxInfo[]): Details['taxCountries'] =>
  codes.map((countryCode) => {
    // The first match wins. For the codes GB and FR with a number for GB only, GB keeps its number
    // and type, and FR is listed with type TAX_ID and no number.
    const info = infos.find((other) => other.countryCode === countryCode);
    return { ...info, countryCode, type: info?.type ?? 'TAX_ID' };
  });

/** What they say of themselves while they set an account up, or are asked again. */
export function noteDetails(
  customer: Customer,
  { personalDetails, addresses: [address] = [], identifiers = {}, taxesCountryCodes, ...rest }: Partial<CddRecheckDetails>,
): void {
  // What is left over in questions are the employment and financial answers, which are matched by
  // their ids further down.
  const { nationalitiesCountryCodes, boughtCitizenshipCountryCodes = [], ...questions } = rest;
  // The record is filled with its starting answers first, so a partial form changes only what it
  // mentions.
  const details = getDetails(customer);
  const { firstName, lastName, phone, birthday } = personalDetails ?? {};
  // Empty and missing values are dropped, because Object.assign would otherwise wipe what the
  // customer already has. Of the addresses only the first is taken.
  const said = Object.entries({ firstName, lastName, phone, birthday, address }).filter(([, value]) => value);
  Object.assign(customer, Object.fromEntries(said));
  // Tax numbers come before nationality numbers, since toTaxCountries takes the first entry of a
  // country. A nationality number is used only where no tax number was given for that country.
  const ids = [...(identifiers.taxCountry ?? []), ...(identifiers.nationality ?? [])];
  const countries = Object.values(taxesCountryCodes ?? {});
  // A form that names no tax countries leaves the earlier list alone. One that names some replaces
  // the whole list.
  if (countries.length > 0) details.taxCountries = toTaxCountries(countries, ids);
  // Replaced as a whole: identifiers that are not sent along are gone afterwards, and a missing
  // list of bought citizenships becomes empty.
  if (nationalitiesCountryCodes) details.nationality = { identifiers, nationalitiesCountryCodes, boughtCitizenshipCountryCodes };
  // An answer's id belongs to one question alone.
  const given = new Set<unknown>(Object.values({ ...questions.employmentDetails, ...questions.financialDetails }));
  // The form has one field for each question under names of its own, so the question is found
  // through the id of the answer. Questions without a match keep the answer they had.
  for (const [question, answers] of Object.entries({ ...choices, ...getRanges('GBP') })) {
    const answer = answers.find(({ id }) => given.has(id));
    if (answer) details.answers.set(question, { answerId: answer.id });
  }
  // The form has no answer for deposits-flow itself. It is worked out from the country of the
  // card.
  const fundsCountry = questions.financialDetails?.depositsFlowCardIssuingCountryCode;
  if (fundsCountry) {
    const isAbroad = fundsCountry !== customer.countryCode;
    // The boolean serves as an index: a card from FR for a customer in GB gives 1, a card from GB
    // gives 0. The options of deposits-flow must therefore keep their order, home first and abroad
    // second.
    details.answers.set('deposits-flow', { answerId: choices['deposits-flow']![Number(isAbroad)]!.id });
    // A country is kept only while the money comes from abroad. Without the delete below, an old
    // country would stay among the answers after a switch back to home.
    if (isAbroad) details.answers.set('deposits-flow-country', { countryCode: fundsCountry });
    else details.answers.delete('deposits-flow-country');
  }
}

/** The same as the settings show, for the customer to confirm. */
export function describeForRecheck(customer: Customer): CddRecheckDetails {
  const { firstName, lastName, phone, countryCode } = customer;
  const { taxCountries, nationality, answers } = getDetails(customer);
  // Two numbers in one country count as one country here. The form has room for two codes, so a
  // third country appears only among the identifiers.
  const [primary, secondary] = uniq(taxCountries.map((info) => info.countryCode));
  const getId = (question: string) => answers.get(question)?.answerId;
  // Decides which country the form shows for the card: the stored one when the money comes from
  // abroad, otherwise the country where the customer lives.
  const isFromAbroad = findChoice('deposits-flow', getId('deposits-flow')) === 'another-country';
  return {
    ...nationality,
    addresses: [getHomeAddress(customer)],
    identifiers: { ...nationality.identifiers, taxCountry: taxCountries },
    taxesCountryCodes: { primary, secondary },
    personalDetails: { firstName, lastName, phone, birthday: getBirthday(customer) },
    employmentDetails: {
      employmentStatusId: getId('employment-status'),
      employmentStatusOwnerId: getId('employment-status-owner'),
      industryOrNatureOfBusinessId: getId('industry-business'),
    },
    financialDetails: {
      incomeId: getId('income'),
      savingsId: getId('savings'),
      yearlyTurnoverId: getId('yearly-turnover'),
      sourceOfFundsId: getId('funds-source'),
      depositsFlowCardIssuingCountryCode: isFromAbroad ? answers.get('deposits-flow-country')?.countryCode : countryCode,
      losingMoneyImpactId: getId('losing-money-impact'),
      purposeOfAccountInvestId: getId('purpose-of-account-invest'),
      riskToleranceInvestId: getId('risk-tolerance-invest'),
    },
  };
}

/** What they chose, where they were asked already. */
export const getChosen = (customer: Customer, question: string): string | undefined =>
  findChoice(question, known.get(customer)?.answers.get(question)?.answerId);

/** What the settings and the account setup ask of a customer, show, and let them change. */
export function answerCustomerDetails(service: Service): void {
  /** Has no phone number on record, and answers from long ago. */
  const incomplete = { ...createForeigner(81, 'Thea', 'Lindqvist', { dealer: 'KORAUK', countryCode: 'GB' }), phone: '' };
  // Holds the very object that is pushed to the service below. Since incomplete is a spread copy,
  // the customer that createForeigner returned would not be found here.
  const outdated = new Set<Customer>([incomplete]);
  service.customers.push(
    createForeigner(31, 'Mara', 'Quist', { dealer: 'ZELVAU', countryCode: 'AU' }),
    createForeigner(32, 'Otto', 'Reimann', { dealer: 'ZELVDE', countryCode: 'DE' }),
    incomplete,
  );
  // getDetails fills in all answers first, then those with ranges are taken out again. That leaves
  // these questions with the status warning until they are answered.
  for (const key of Object.keys(getRanges('GBP'))) getDetails(incomplete).answers.delete(key);

  service.answer(useGetSettingsPersonalDetailsEndpoint, ({ customer }) => {
    const { firstName, lastName, phone, countryCode, activationState } = customer;
    // The address is pending only for an active customer whose proof of address is not verified.
    // Before activation it stays editable.
    const isProven = activationState?.status !== 'ACTIVE' || activationState.documents.poa?.status === 'VERIFIED';
    const { taxCountries } = getDetails(customer);
    const address = getHomeAddress(customer);
    // Missing parts are left out together with their comma, as in "14 Harbour Row, Leeds, LS1 4XY"
    // when there is no building and no second line.
    const line = [address.building, address.street, address.addressLine2, address.city, address.zipCode].filter(Boolean).join(', ');
    return {
      properties: [
        { key: 'name', value: `${firstName} ${lastName}`, status: 'non-editable' as const },
        { key: 'birthday', value: getBirthday(customer), status: 'non-editable' as const },
        { key: 'phone', value: phone, status: phone ? ('editable' as const) : ('warning' as const) },
        { key: 'address', value: line, status: isProven ? ('editable' as const) : ('pending' as const) },
      ],
      countryCode,
      taxCountries: taxCountries.map((info) => ({ ...info, status: 'editable' as const })),
    };
  });
  service.answer(useGetSettingsAccountDetailsEndpoint, ({ customer, account }) => ({
    properties: [
      { key: 'email', value: customer.email, status: 'non-editable' as const },
      { key: 'account-id', value: String(account.id), status: 'non-editable' as const },
      { key: 'currency', value: account.currencyCode, status: 'non-editable' as const },
    ],
  }));
  service.answer(useSetPersonalDetails, ({ customer, body: { phone, address, taxCountries, taxesCountryCodes } }) => {
    const details = getDetails(customer);
    // A request without a phone keeps the old one. An empty string does replace it, and the
    // settings then show a warning.
    customer.phone = phone ?? customer.phone;
    if (address) {
      customer.address = address;
      // Has to run before the country is updated below. For a move from GB to DE the comparison is
      // DE with GB, so isAbroad is true; after the update both sides would be equal.
      checkNewAddress(service, customer, { street: address.street ?? '', isAbroad: address.countryCode !== customer.countryCode });
    }
    customer.countryCode = address?.countryCode ?? customer.countryCode;
    // A new number takes the place of whatever was stored for its country and goes to the end, so
    // sending DE to a list of GB and DE leaves GB and the new DE.
    for (const { type = 'TAX_ID', ...info } of taxCountries ?? []) {
      details.taxCountries = [...details.taxCountries.filter((other) => other.countryCode !== info.countryCode), { ...info, type }];
    }
    // Comes after the numbers are merged, so that those sent in the same request are found.
    // Countries that are not in the codes drop out of the list.
    const countries = Object.values(taxesCountryCodes ?? {});
    if (countries.length > 0) details.taxCountries = toTaxCountries(countries, details.taxCountries);
  });
  service.answer(useSetLanguage, ({ customer, body }) => service.setLanguage(customer, body.language));
  // The country of residence is put first and so gets priority 0. uniq keeps it from being listed
  // twice when it is one of the fixed five.
  service.answer(useGetUpdateAddressConfiguration, ({ customer }) => ({
    currentResidencyCode: customer.countryCode,
    countriesInfo: uniq([customer.countryCode, 'GB', 'IE', 'DE', 'FR', 'SE']).map((countryCode, priority) => ({
      countryCode,
      supported: true,
      priority,
    })),
  }));

  service.answer(useGetCountriesTaxesConfigurations, () => taxRules);
  // Refuses only an equal pair. Whether the countries exist, or need a number, is not looked at
  // here.
  service.answer(useValidateTaxCountry, ({ body: { primaryTaxCountryCode, secondaryTaxCountryCode } }) => {
    if (primaryTaxCountryCode === secondaryTaxCountryCode) throw new Refusal(400, { code: 'SameTaxCountries' });
  });
  // Accepted without changing anything on the customer.
  service.answer(useMarkUserAsUSPerson, () => undefined);
  service.answer(useValidateTaxIdMutation, ({ body: { taxId, countryCode } }) => {
    // Spaces do not count, so "AB 12 34 56 C" passes for GB as AB123456C. A country without a
    // format accepts anything with at least one character. This looks at the form alone and does
    // not calculate check digits.
    const isValid = (taxIds[countryCode]?.format ?? /./).test(taxId.replaceAll(' ', ''));
    if (!isValid) throw new Refusal(400, { code: 'BusinessException', context: { type: 'InvalidTaxException', reason: 'format' } });
  });

  // Only British and German addresses can be looked up. Whoever looks for "offline" gets no answer.
  service.answer(useGetAddressLookupConfigEndpoint, ({ query }) => {
    const countryCode = query.get('countryCode') ?? '';
    // The states come along even though the lookup is switched off for AU.
    const states = countryCode === 'AU' ? ['ACT', 'NSW', 'NT', 'QLD', 'SA', 'TAS', 'VIC', 'WA'] : [];
    return ['GB', 'DE'].includes(countryCode)
      ? { states, enabled: true as const, debounceInterval: 300 }
      : { states, enabled: false as const };
  });
  service.answer(useLookupAddressEndpoint, ({ query }) => {
    // Only spaces at the start are dropped. One at the end still counts, both for the match and
    // for the length of the highlight.
    const sought = query.get('searchQuery')!.trimStart();
    if (sought === 'offline') throw new Refusal(503, { code: 'LookupUnavailable' });
    // An open group goes before the ordinary search: all twelve flats are returned, whatever text
    // was typed.
    if (query.get('addressGroupId') === hits.court.id) {
      return Array.from({ length: hits.court.groupSize }, (_, index) => ({
        id: `flat-${index + 1}`,
        type: 'address' as const,
        value: `Flat ${index + 1}, ${hits.court.value}`,
      }));
    }
    // Matches from the start, ignoring case. "14 harb" finds all three with the highlight 0-7, and
    // "14 harbour" finds the row and the court with 0-10. An empty search finds everything.
    return Object.values(hits)
      .filter(({ value }) => value.toLowerCase().startsWith(sought.toLowerCase()))
      .map((hit) => ({ ...hit, highlight: `0-${sought.length}` }));
  });
  service.answer(useGetAddressByIdEndpoint, ({ query }) => {
    const id = query.get('id') ?? '';
    const address = addresses[id];
    // Reads the number back out of the ids that the lookup gives to flats, so the two patterns
    // have to change together. For flat-3 the second address line is "Flat 3".
    const flat = /^flat-(\d+)$/.exec(id)?.[1];
    if (flat)
      return { street: '14 Harbourmaster’s Court', addressLine2: `Flat ${flat}`, city: 'Leeds', zipCode: 'LS1 4XZ', building: null };
    // Reached by the id of the group too, since it has no address of its own.
    if (!address) throw new Refusal(404, { code: 'AddressNotFound' });
    return address;
  });

  // The first currency is the one that createForeigner gives to an account of the same dealer.
  service.answer(useGetAvailableCurrenciesForAccount, ({ customer }) =>
    customer.dealer === 'KORAUK' ? ['GBP', 'EUR', 'USD'] : customer.dealer === 'ZELVAU' ? ['AUD', 'USD'] : ['EUR', 'USD', 'CHF'],
  );
  // The list type decides only which names are shown; all of them open the same PDF. The host is
  // taken from the request, so the link leads back to the address that the app has used.
  service.answer(useGetRegistrationDocumentsByType, ({ path: { listType }, headers: { host } }) => ({
    documents: (listType === 'omnibus-account-documents' ? ['custody'] : ['client-agreement', 'order-execution', 'privacy']).map((id) => ({
      id,
      type: 'document-webview' as const,
      name: { key: `signup.document.${id}` },
      url: `http://${host}/live/documents/terms.pdf`,
    })),
  }));

  service.answer(useGetFinancialDetailsQuestionsEndpoint, ({ customer, account, query }) => {
    const { answers } = getDetails(customer);
    const isAsked = (key: string) => query.get('source') !== 'SOW' || sourceOfWealthQuestions.includes(key);
    // Ranges come in the currency of the account, so the amounts shown depend on the account and
    // not only on the customer.
    const ranges = Object.entries(getRanges(account.currencyCode)).filter(([key]) => isAsked(key));
    return {
      rangeQuestions: ranges.map(([key, options]) => {
        const answerId = answers.get(key)?.answerId;
        // Without an answer no option is found, and the empty object leaves currency, from and to
        // undefined instead of failing.
        const { currencyCode, from, to } = options.find(({ id }) => id === answerId) ?? {};
        return { key, answerId, currencyCode, from, to, status: answerId ? ('editable' as const) : ('warning' as const) };
      }),
      qAndAQuestions: [...answers]
        .filter(([key]) => isAsked(key) && (choices[key] ?? key === 'deposits-flow-country'))
        .map(([key, { answerId, countryCode }]) => ({
          key,
          answerId,
          value: countryCode ?? findChoice(key, answerId),
          status: 'editable' as const,
        })),
    };
  });
  service.answer(useGetRequiredFinancialDetailsRefresh, ({ customer }) => ({ refreshRequired: outdated.has(customer) }));
  // With source=SOW it returns a fixed set of questions together and ignores questionKey.
  // Otherwise it describes the single question that was asked for.
  service.answer(useGetFinancialDetailsQuestionConfigurationEndpoint, ({ customer, account, query }) => {
    const { answers } = getDetails(customer);
    const key = query.get('questionKey') ?? '';
    const range = getRanges(account.currencyCode)[key];
    const choice = choices[key];
    // The first five get the priorities 0 to 4 and the rest share 5. US stays in the list but is
    // marked as prohibited.
    const countries = uniq(['GB', 'IE', 'DE', 'FR', 'US', ...worldCountries]).map((countryCode, priority) => ({
      countryCode,
      // All others by their names.
      priority: Math.min(priority, 5),
      supported: true,
      prohibited: countryCode === 'US',
    }));
    const getAnswerId = (questionKey: string) => answers.get(questionKey)?.answerId;
    // The orderIds run across the lists: funds-source 0, income 1, savings 2 and the reason for
    // the country 3. The country starts with the customer's own if none was stored.
    if (query.get('source') === 'SOW') {
      const { income, savings } = getRanges(account.currencyCode);
      return {
        isConditionalQuestion: false,
        rangeQuestions: [
          { orderId: 1, key: 'income', currentAnswerId: getAnswerId('income'), answers: income! },
          { orderId: 2, key: 'savings', currentAnswerId: getAnswerId('savings'), answers: savings! },
        ],
        qAndAQuestions: Object.entries({ 'funds-source': 0, 'deposits-flow-country-reason': 3 }).map(([questionKey, orderId]) => ({
          orderId,
          key: questionKey,
          currentAnswerId: getAnswerId(questionKey),
          answers: { ...choices, ...setupChoices }[questionKey]!,
        })),
        countrySelectionQuestion: {
          key: 'deposits-flow-country',
          selectedCountryCode: answers.get('deposits-flow-country')?.countryCode ?? customer.countryCode,
          countries,
        },
      };
    }
    const currentAnswerId = answers.get(key)?.answerId;
    // Looks at the option in the query, which may not be saved yet, rather than at the stored
    // answer. That way the follow-up question can be announced while the customer is still
    // choosing.
    const isAbroad = findChoice(key, Number(query.get('currentAnswerId'))) === 'another-country';
    return {
      // Who pays from another country says from which.
      nextQuestionKey: isAbroad ? 'deposits-flow-country' : undefined,
      isConditionalQuestion: key === 'deposits-flow',
      rangeQuestions: range ? [{ orderId: 0, key, currentAnswerId, answers: range }] : [],
      qAndAQuestions: choice ? [{ orderId: 0, key, currentAnswerId, answers: choice }] : [],
      countrySelectionQuestion:
        key === 'deposits-flow-country'
          ? {
              key,
              selectedCountryCode: answers.get(key)?.countryCode,
              countries,
            }
          : undefined,
    };
  });
  // Whom a loss would hurt, and who wants no risk, may only close positions for a while. The first has to be acknowledged.
  service.answer(useUpdateFinancialDetailsMutation, ({ customer, account, body: { answers, acknowledgedCloseOnlyReasons = [] } }) => {
    // Looks at the answers of this request alone. An earlier answer that is not sent again has no
    // effect on the outcome.
    const has = (question: string, key: string) =>
      answers.some(({ questionKey, answerId }) => questionKey === question && findChoice(question, answerId) === key);
    const isVulnerable = has('losing-money-impact', 'severe');
    // Refused before anything is stored, so the same answers can be sent again with VULNERABILITY
    // among the acknowledged reasons.
    if (isVulnerable && !acknowledgedCloseOnlyReasons.includes('VULNERABILITY')) {
      throw new Refusal(400, {
        code: 'BusinessException',
        context: { type: 'ConsentRequiredException', closeOnlyReason: 'VULNERABILITY' },
      });
    }
    // Inside this handler known is the customer's Map of answers and hides the WeakMap of the same
    // name.
    const { answers: known } = getDetails(customer);
    for (const { questionKey, ...answer } of answers) known.set(questionKey, answer);
    // After the loop on purpose: a country sent in the same request goes as well when the answer
    // is the country of residence.
    if (has('deposits-flow', 'country-of-residence')) known.delete('deposits-flow-country');
    // The refresh is done only when each range question has an answer. Answering some of them is
    // stored but keeps the customer outdated.
    if (Object.keys(getRanges(account.currencyCode)).every((key) => known.get(key)?.answerId)) outdated.delete(customer);
    if (!isVulnerable && !has('risk-tolerance-invest', 'low')) return { activeCloseOnly: false as const };
    // If both reasons apply, VULNERABILITY is the one reported. The deadline is one day from the
    // service's own clock.
    const restriction = {
      activeCloseOnly: true as const,
      closeOnlyReason: isVulnerable ? ('VULNERABILITY' as const) : ('RISK_TOLERANCE' as const),
      coolingOffDeadline: new Date(service.now() + Time.DAY).toISOString(),
    };
    // The order of the spreads matters: false is only a fallback for activeVerificationRecheck,
    // existing restrictions override it, and the new ones override those.
    customer.restrictions = { activeVerificationRecheck: false, ...customer.restrictions, ...restriction };
    return restriction;
  });
  service.answer(useLogCloseOnlyWarningAccepted, () => undefined);
}
