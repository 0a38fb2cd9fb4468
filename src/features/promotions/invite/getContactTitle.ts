import type { Contact } from './contactsSlice';

export const getContactTitle = ({ name, phoneNumber, email }: Contact): string => name ?? phoneNumber ?? email ?? '';

export const getFirstName = (contact: Contact): string => contact.name?.split(' ')[0] ?? getContactTitle(contact);
