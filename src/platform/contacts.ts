/*
 * Reads the phone's address book page by page, once the permission is there, and cleans up the
 * pictures that reading leaves behind. Callers get plain contacts whose every field may be
 * missing.
 */
import { Fields, getPagedContactsAsync, getPermissionsAsync, requestPermissionsAsync } from 'expo-contacts/legacy';
import { Directory, Paths } from 'expo-file-system';

type Status = 'granted' | 'denied' | 'undetermined';

export type DeviceContact = {
  id?: string;
  name?: string;
  phoneNumbers?: { number?: string; isPrimary?: boolean }[];
  emails?: { email?: string; isPrimary?: boolean }[];
  image?: { uri?: string };
};

export const readContactsPermission = async (): Promise<Status> => (await getPermissionsAsync()).status;

/** The platform's own question. */
export const askForContacts = async (): Promise<Status> => (await requestPermissionsAsync()).status;

const PAGE = 200;
const fields = [Fields.Name, Fields.PhoneNumbers, Fields.Emails, Fields.Image];

export async function readContactsPage(offset: number): Promise<{ contacts: DeviceContact[]; hasNextPage: boolean }> {
  // The offset counts contacts, not pages: with 200 to a page the second starts at 200, the third
  // at 400.
  const { data, hasNextPage } = await getPagedContactsAsync({ fields, pageSize: PAGE, pageOffset: offset });
  return { contacts: data, hasNextPage };
}

/** An iPhone copies their pictures into the app's cache. */
export function deleteContactPictures(): void {
  const directory = new Directory(Paths.cache, 'Contacts');
  // Deleting a directory that isn't there throws, and there is none before any picture was copied.
  if (directory.exists) directory.delete();
}
