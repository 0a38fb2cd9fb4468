import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { type CountryCode, parsePhoneNumberFromString } from 'libphonenumber-js/min';

// The service makes its own of friends' numbers and addresses in the same way, and compares them.

const hash = (text: string): string => bytesToHex(sha256(utf8ToBytes(text)));

/** A number without a country's code is one of the customer's own country. Nothing for what is no number. */
export function hashContactPhoneNumber(number: string, countryOfResidence: string): string | undefined {
  const parsed = parsePhoneNumberFromString(number, countryOfResidence as CountryCode);
  return parsed?.isPossible() ? hash(parsed.number) : undefined;
}

export function hashContactEmail(address: string): string | undefined {
  const normalised = address.trim().toLowerCase();
  return normalised.includes('@') ? hash(normalised) : undefined;
}
