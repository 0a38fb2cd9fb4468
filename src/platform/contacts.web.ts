/*
 * Serves a fixed list of contacts in place of the phone's address book, built once when the module
 * loads. The launch argument only changes the answer to the question for permission: reading the
 * page doesn't check it.
 */
import type * as phone from './contacts';
import { getLaunchArgument } from './launchArguments';

// A browser has no address book. In its place stands a made-up one; "?contacts=denied" refuses it.

const names =
  'Amara Adeyemi,Arthur Winslow,Beatriz Klein,Bogdan Stoyanov,Carys Morgan,Clara Voss,Émile Laurent,Farah Nasser,Greta Holm,Hugo Marchetti,' +
  'Ines Duarte,Jonah Bright,Keiko Mori,Liam Prescott,Maximiliane Oberhuber-Lindenschmidt,Nadia Petrova,Owen Price,Priya Nair,Rosa Delgado,' +
  'Samir Haddad,Tom Okafor,Ursula Brandt,Viktor Lund,Yusuf Demir,Zoë Hart,Анна Петрова';

/**
 * Accents go, so that the address is plain: "Zoë" becomes "zoe". A surname without Latin letters
 * leaves nothing and gives "post": the last name, at index 25, gets +44 7700 900125 and an address
 * at post.example. Index 6 has neither number nor address, as 6 % 5 is 1 and 6 % 3 is 0.
 */
const toContact = (name: string, index: number): phone.DeviceContact => {
  const [first = '', last = ''] = name.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase().split(' ');
  const number = { number: `+44 7700 900${String(100 + index)}`, isPrimary: true };
  const email = { email: `${first}@${last.replace(/[^a-z-]/g, '') || 'post'}.example` };
  // Of some one knows no number, of others no address.
  return { id: String(index), name, phoneNumbers: index % 5 === 1 ? [] : [number], emails: index % 3 === 0 ? [] : [email] };
};

/**
 * One contact has a number but no name, so lists must cope with that.
 */
const contacts = [...names.split(',').map(toContact), { id: 'plumber', phoneNumbers: [{ number: '020 7946 0000' }] }];

/**
 * Stays so even after an answer, since none is kept.
 */
export const readContactsPermission: typeof phone.readContactsPermission = async () => 'undetermined';
export const askForContacts: typeof phone.askForContacts = async () => (getLaunchArgument('contacts') === 'denied' ? 'denied' : 'granted');
export const readContactsPage: typeof phone.readContactsPage = async () => ({ contacts, hasNextPage: false });
export const deleteContactPictures: typeof phone.deleteContactPictures = () => {};
