import { isValidIBAN } from 'ibantools';
import type { BankAccountInputType } from '@/core/schemas/depositMethods';
import { ACCOUNT_NUMBER_DELIMITERS_REGEXP } from '@/core/util/text';

export const removeDelimiters = (text: string): string => text.replace(ACCOUNT_NUMBER_DELIMITERS_REGEXP, '');
const createRule = (pattern: RegExp) => (text: string) => pattern.test(removeDelimiters(text));

/** Of texts as they are typed. */
export const BankAccountValidations = {
  IBAN: (text: string) => isValidIBAN(removeDelimiters(text).toUpperCase()),
  BBAN: createRule(/^[a-z\d]{6,34}$/i),
  BBANSORT: createRule(/^\d{8}$/),
  BBANBSB: createRule(/^\d{6,10}$/),
  SWIFT: createRule(/^[a-z]{6}[a-z\d]{2}(?:[a-z\d]{3})?$/i),
  SORT: createRule(/^\d{6}$/),
  BSB: (text: string) => /^\d{3}-\d{3}$/.test(text.trim()),
};

/** An IBAN from outside the SEPA area also needs a SWIFT code. */
export function resolveBankAccountInputType(
  type: BankAccountInputType,
  accountNumber: string,
  sepaCountryCodes: readonly string[],
): BankAccountInputType {
  const country = removeDelimiters(accountNumber).slice(0, 2).toUpperCase();
  const isForeign = type.accountNumber === 'IBAN' && country.length === 2 && !sepaCountryCodes.includes(country);
  return { ...type, code: type.code ?? (isForeign ? 'SWIFT' : undefined) };
}

export function getIsAccountNumberValid({ accountNumber, code }: BankAccountInputType, text: string): boolean {
  if (accountNumber === 'IBAN') return BankAccountValidations.IBAN(text);
  return BankAccountValidations[code === 'SORT' ? 'BBANSORT' : code === 'BSB' ? 'BBANBSB' : 'BBAN'](text);
}
