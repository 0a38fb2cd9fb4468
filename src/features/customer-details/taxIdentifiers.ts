import type { Dealer } from '@/core/schemas/accountKinds';
import type { AccountSetupTaxInfo } from '@/core/schemas/tax';
import { Predicates } from '@/core/util/predicates';
import {
  type CountriesTaxesConfigurations,
  type NationalityConfiguration,
  type TaxCountryConfiguration,
  getCountryTaxesConfiguration,
} from './taxConfigurations';

// Which identifiers are asked for, and which are sent. Both go by the same rules, so an answer to a question that no longer stands,
// or for a country that is no longer chosen, never leaves the device.

/** Where the customer pays taxes, with the rules that follow from it. */
export type TaxResidence = {
  countryCode: string;
  nationalityConfiguration: NationalityConfiguration;
  taxCountryConfiguration: TaxCountryConfiguration;
  secondTaxCountryCode?: string;
  secondTaxCountryConfiguration?: TaxCountryConfiguration;
};

export type NationalityTaxIdAnswer = {
  /** The nationality that it was given for. */
  countryCode: string;
  type: string;
  taxId?: string;
  isNotAValidDocumentHolder: boolean;
};

export type TaxAnswers = {
  /** The primary one. */
  nationality?: string;
  residence?: TaxResidence;
  nationalityTaxId?: NationalityTaxIdAnswer;
  /** With the countries that they were given for. */
  taxId?: AccountSetupTaxInfo;
  secondTaxId?: AccountSetupTaxInfo;
};

export type TaxIdQuestion = 'nationality-tax-id' | 'tax-id' | 'second-tax-id';

export function getTaxResidence(
  configurations: CountriesTaxesConfigurations,
  { nationality, countryCode, secondTaxCountryCode }: { nationality: string; countryCode: string; secondTaxCountryCode?: string },
): TaxResidence {
  const getConfiguration = (code: string) => getCountryTaxesConfiguration(configurations, code);
  return {
    countryCode,
    nationalityConfiguration: getConfiguration(nationality).nationalityConfiguration,
    taxCountryConfiguration: getConfiguration(countryCode).taxCountryConfiguration,
    ...(secondTaxCountryCode && {
      secondTaxCountryCode,
      secondTaxCountryConfiguration: getConfiguration(secondTaxCountryCode).taxCountryConfiguration,
    }),
  };
}

type Requirement = Pick<TaxCountryConfiguration, 'requiredOnSameCountries' | 'requiredOnDifferentCountries'>;

/** By a nationality's configuration whether its identifier is required, by a tax country's whether a tax id is besides that one. */
export const getIsTaxIdRequiredInAdditionToNationalityId = (
  nationalityCountryCode: string | undefined,
  taxCountryCode: string,
  { requiredOnSameCountries, requiredOnDifferentCountries }: Requirement,
): boolean => (nationalityCountryCode === taxCountryCode ? requiredOnSameCountries : requiredOnDifferentCountries);

/** In the order of asking. */
export function getTaxIdQuestions({ nationality, residence }: Pick<TaxAnswers, 'nationality' | 'residence'>): TaxIdQuestion[] {
  if (!residence) return [];
  const { countryCode, nationalityConfiguration, taxCountryConfiguration, secondTaxCountryConfiguration } = residence;
  const questions: TaxIdQuestion[] = [];
  const asksNationality = nationalityConfiguration.types.length > 0;
  if (asksNationality) questions.push('nationality-tax-id');
  const isNeeded = !asksNationality || getIsTaxIdRequiredInAdditionToNationalityId(nationality, countryCode, taxCountryConfiguration);
  if (isNeeded && taxCountryConfiguration.types.length > 0) questions.push('tax-id');
  if (secondTaxCountryConfiguration?.types.length) questions.push('second-tax-id');
  return questions;
}

// No country's numbers tell small letters from capitals, and their checks know capitals.
const normalise = (taxId: string): string => taxId.trim().toUpperCase();

/** A reason stands in an identifier's place: what had been typed before is taken back. */
export const buildTaxInfo = ({ countryCode, type, taxId, skipReason }: AccountSetupTaxInfo): AccountSetupTaxInfo =>
  skipReason ? { countryCode, type, skipReason } : { countryCode, type, taxId: taxId && normalise(taxId) };

/** What still holds of the answers. */
function getValidAnswers({ nationality, residence, nationalityTaxId, taxId, secondTaxId }: TaxAnswers) {
  const questions = getTaxIdQuestions({ nationality, residence });
  const keep = <Answer extends { countryCode: string }>(question: TaxIdQuestion, countryCode?: string, answer?: Answer) =>
    questions.includes(question) && answer?.countryCode === countryCode ? answer : undefined;
  const tax = keep('tax-id', residence?.countryCode, taxId);
  const second = keep('second-tax-id', residence?.secondTaxCountryCode, secondTaxId);
  return {
    nationalityTaxId: keep('nationality-tax-id', nationality, nationalityTaxId),
    taxId: tax && buildTaxInfo(tax),
    secondTaxId: second && buildTaxInfo(second),
  };
}

const REST_OF_THE_WORLD = 'REST_OF_THE_WORLD';

const orNothing = (ids: AccountSetupTaxInfo[]): AccountSetupTaxInfo[] | undefined => (ids.length > 0 ? ids : undefined);

/** The identifiers of the primary nationality. */
export function getNationalityIds(answers: TaxAnswers): AccountSetupTaxInfo[] | undefined {
  const { nationality, residence } = answers;
  if (!nationality || !residence) return undefined;
  const { nationalityTaxId, taxId } = getValidAnswers(answers);
  if (nationalityTaxId?.isNotAValidDocumentHolder) return undefined;
  if (nationalityTaxId) return [buildTaxInfo(nationalityTaxId)];
  const { types } = residence.nationalityConfiguration;
  const isTaxIdEnough = types.length > 0 && !types.some(({ countryCode }) => countryCode === REST_OF_THE_WORLD);
  return orNothing(isTaxIdEnough && taxId ? [taxId] : []);
}

/** The identifiers of the tax countries. The nationality's is one of them where no other is required. */
export function getTaxCountryIds(answers: TaxAnswers): AccountSetupTaxInfo[] | undefined {
  const { nationality, residence } = answers;
  if (!residence) return undefined;
  const { countryCode, taxCountryConfiguration } = residence;
  const { nationalityTaxId, taxId, secondTaxId } = getValidAnswers(answers);
  const isShared =
    nationalityTaxId?.isNotAValidDocumentHolder === false &&
    taxCountryConfiguration.types.length > 0 &&
    !getIsTaxIdRequiredInAdditionToNationalityId(nationality, countryCode, taxCountryConfiguration);
  return orNothing([
    ...(isShared ? [buildTaxInfo({ ...nationalityTaxId, type: 'TAX_ID' })] : []),
    ...(taxId ? [taxId] : []),
    ...(secondTaxId ? [secondTaxId] : []),
  ]);
}

/** What may stand in an identifier's place. */
export type TaxIdFormType = 'required-form' | 'optional-form' | 'optional-tfn-form';

/**
 * An Australian tax file number needn't be given; elsewhere the country's rules say whether an identifier may be missing. Where the
 * nationality isn't known, either rule is enough: who has no number could go no further, and the service refuses what it needs.
 */
export function getTaxIdFormType({
  dealer,
  nationality,
  taxCountry,
  configuration,
}: {
  dealer: Dealer | undefined;
  nationality?: string;
  taxCountry: string;
  configuration: TaxCountryConfiguration;
}): TaxIdFormType {
  if (dealer === 'ZELVAU' && taxCountry === 'AU') return 'optional-tfn-form';
  const isSkippable =
    (nationality !== taxCountry && configuration.skippableOnDifferentCountries) ||
    ((nationality ?? taxCountry) === taxCountry && configuration.skippableOnSameCountries);
  return isSkippable ? 'optional-form' : 'required-form';
}

/** For a picker: the chosen country first, then the nationality's. */
export function sortTaxCountries<Item extends { id: string }>(
  items: readonly Item[],
  { taxCountryCode, nationalityCountryCode }: { taxCountryCode?: string; nationalityCountryCode?: string },
): Item[] {
  if (!taxCountryCode) return [...items];
  const first = [taxCountryCode, nationalityCountryCode];
  const getPlace = ({ id }: Item) => (first.includes(id) ? first.indexOf(id) : first.length);
  return items.toSorted((a, b) => getPlace(a) - getPlace(b));
}

export const LONGEST_TAX_ID = 30;
export const SHORTEST_NATIONALITY_ID = 3;

export const getIsTaxIdValid = (text: string): boolean => text.trim() !== '' && Predicates.hasNoEmojis(text);

export const getIsNationalityIdValid = (text: string): boolean =>
  text.trim().length >= SHORTEST_NATIONALITY_ID && Predicates.hasNoEmojis(text);

/**
 * What the customer has answered: a number or, where it isn't required, that they have none. Nothing while they can't go on.
 * The text itself counts, as it is then.
 */
export function buildNationalityTaxIdAnswer({
  nationality: countryCode,
  taxId,
  type,
  isRequired,
  isNotAValidDocumentHolder,
}: {
  nationality: string;
  taxId: string;
  type: string;
  isRequired: boolean;
  isNotAValidDocumentHolder: boolean;
}): NationalityTaxIdAnswer | undefined {
  if (isNotAValidDocumentHolder && !isRequired) return { countryCode, type, isNotAValidDocumentHolder: true };
  return getIsNationalityIdValid(taxId) ? { countryCode, type, taxId: normalise(taxId), isNotAValidDocumentHolder: false } : undefined;
}
