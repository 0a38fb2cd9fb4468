import { type Result, err, ok } from '@/core/util/result';
import { SpecialToLatinCharacters } from '@/core/util/symbols';
import { fold } from '@/core/util/text';
import type { DeviceContact } from '@/platform/contacts';
import type { Contact } from './contactsSlice';
import { getContactTitle } from './getContactTitle';

const toLatin = (text: string): string => Array.from(text.toLowerCase(), (letter) => SpecialToLatinCharacters[letter] ?? letter).join('');

const findPrimary = <Entry extends { isPrimary?: boolean }>(entries: readonly Entry[] = []): Entry | undefined =>
  entries.find(({ isPrimary }) => isPrimary) ?? entries[0];

export function parseRawContact({ id, name, phoneNumbers, emails, image }: DeviceContact): Result<Contact, Error> {
  if (!id) return err(new Error('Contact missing id'));
  const phoneNumber = findPrimary(phoneNumbers)?.number;
  const givenName = name?.trim();
  const contact = {
    id,
    name: givenName && name !== phoneNumber ? givenName : undefined,
    phoneNumber,
    email: findPrimary(emails)?.email,
    imageUri: image?.uri,
  };
  return ok({ ...contact, sortByValue: toLatin(getContactTitle(contact)) });
}

/** Numbers of up to five digits belong to services, not to friends. */
const LONGEST_SHORT_CODE = 5;

/** Whether somebody can be invited, and isn't the customer. */
export function getIsInvitable({ phoneNumbers = [], emails = [] }: DeviceContact, customerEmail: string | undefined): boolean {
  const [first] = phoneNumbers;
  if (first ? (first.number ?? '').length <= LONGEST_SHORT_CODE : emails.length === 0) return false;
  const email = findPrimary(emails)?.email;
  return email === undefined || email !== customerEmail;
}

export const compareContactsAlphabetically = (a: Contact, b: Contact): number =>
  a.sortByValue < b.sortByValue ? -1 : a.sortByValue > b.sortByValue ? 1 : 0;

export const getIsContactRecommended = ({ friendsOnZELV = 0 }: Contact): boolean => friendsOnZELV > 0;

const MaxSearchMatchScore = 1000;

/** The earlier the match, the higher. Nothing for a contact that doesn't match. */
export function getContactSearchQueryScore({ name, email, phoneNumber }: Contact, query: string): number | undefined {
  const withoutSpaces = (text: string) => text.replaceAll(' ', '');
  for (const [text, searched] of [
    [name, query],
    [email, query],
    [phoneNumber && withoutSpaces(phoneNumber), withoutSpaces(query)],
  ] as const) {
    const place = text === undefined ? -1 : fold(text).indexOf(searched);
    if (place !== -1) return MaxSearchMatchScore - place;
  }
  return undefined;
}

export type ContactsSection = { title: string; data: { contactId: string }[] };
const toRows = (contacts: readonly Contact[]) => contacts.map(({ id }) => ({ contactId: id }));

export function searchInContacts(contacts: readonly Contact[], query: string): ContactsSection[] {
  const matches = contacts.flatMap((contact) => {
    const score = getContactSearchQueryScore(contact, fold(query));
    return score === undefined ? [] : [{ contact, score }];
  });
  if (matches.length === 0) return [];
  matches.sort((a, b) => b.score - a.score || compareContactsAlphabetically(a.contact, b.contact));
  return [{ title: '', data: toRows(matches.map(({ contact }) => contact)) }];
}

const getLetters = (first: string, count: number) =>
  Array.from({ length: count }, (_, index) => String.fromCodePoint(first.codePointAt(0)! + index));

/** Those whom the service recommends, then all others by their first letter. */
export function getContactsSections(contacts: readonly Contact[], recommendedTitle: string): ContactsSection[] {
  const recommended = contacts.filter(getIsContactRecommended);
  recommended.sort((a, b) => (b.friendsOnZELV ?? 0) - (a.friendsOnZELV ?? 0) || compareContactsAlphabetically(a, b));
  const sections = new Map<string, Contact[]>([...getLetters('A', 26), ...getLetters('А', 32), '#'].map((title) => [title, []]));
  for (const contact of contacts.toSorted(compareContactsAlphabetically)) {
    if (getIsContactRecommended(contact)) continue;
    const [letter = ''] = contact.sortByValue;
    (sections.get(letter.toUpperCase()) ?? sections.get('#')!).push(contact);
  }
  return [[recommendedTitle, recommended] as const, ...sections]
    .filter(([, members]) => members.length > 0)
    .map(([title, members]) => ({ title, data: toRows(members) }));
}
