import { getCountryCallingCode, isSupportedCountry, parsePhoneNumberFromString } from 'libphonenumber-js/min';

/** With what a number of that country begins. */
export const getPhoneNumberStart = (countryCode: string | null | undefined): string =>
  `+${countryCode && isSupportedCountry(countryCode) ? getCountryCallingCode(countryCode) : ''}`;

/** As it can be called from anywhere: without the 0 that people dial at home. Nothing when there is no such number. */
export function readPhoneNumber(typed: string): string | undefined {
  const parsed = parsePhoneNumberFromString(typed);
  return parsed?.isValid() ? parsed.number : undefined;
}

/** In the groups in which people read it out. */
export const formatPhoneNumber = (number: string): string => parsePhoneNumberFromString(number)?.formatInternational() ?? number;
