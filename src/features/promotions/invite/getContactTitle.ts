import type { Contact } from './contactsSlice';

export const getContactTitle = ({ name, phoneNumber, email }: Pick<Contact, 'name' | 'phoneNumber' | 'email'>): string =>
  name ?? phoneNumber ?? email ?? '';

export const getFirstName = (contact: Contact): string => contact.name?.split(' ')[0] ?? getContactTitle(contact);

/** "PN" */
export const getContactInitials = (contact: Contact): string => {
  const words = getContactTitle(contact).split(' ').filter(Boolean);
  return words.length > 1 ? [words[0], words.at(-1)].map((word) => Array.from(word!)[0]).join('') : (words[0] ?? '');
};
