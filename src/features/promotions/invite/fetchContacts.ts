import { call, put, select, underLoader } from '@/core/centralStore/effects';
import { fetchContactsLoader } from '@/core/centralStore/loaders';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { reportError } from '@/core/util/reportError';
import { ServerTime } from '@/core/util/serverTime';
import { Time, delay } from '@/core/util/time';
import { type DeviceContact, readContactsPage } from '@/platform/contacts';
import { getCustomerEmail, getCustomerId } from '@/store/customer/customer';
import { fetchOrReuseCustomerCountryOfResidence } from '@/store/customer/fetchOrReuseCustomerCountryOfResidence';
import { getPermissionStatus } from '@/store/customer/permissionsSlice';
import { hashContactEmail, hashContactPhoneNumber } from '../hashContacts';
import { getRecommendedHashedContacts, uploadHashedContacts } from '../inviteEndpoints';
import { getIsInvitable, parseRawContact } from './contactRecords';
import { type Contact, type ContactHashes, contactsSlice, selectContacts } from './contactsSlice';

const ContactsUploadCooldown = Time.MONTH;
/** How long the app may stand still: half a frame. */
const SLICE = 8;

function* readContacts() {
  const customerEmail = getCustomerEmail();
  const contactsById: Record<string, Contact> = {};
  const entries: DeviceContact[] = [];
  for (let offset = 0, hasNextPage = true; hasNextPage;) {
    const page = yield* call(readContactsPage, offset);
    for (const raw of page.contacts) {
      const parsed = getIsInvitable(raw, customerEmail) ? parseRawContact(raw) : undefined;
      if (!parsed?.ok) continue;
      contactsById[parsed.data.id] = parsed.data;
      entries.push(raw);
    }
    offset += page.contacts.length;
    hasNextPage = page.hasNextPage && page.contacts.length > 0;
  }
  return { contactsById, entries };
}

/** Bit by bit, so that a thousand friends don't hold up the screen. */
function* hashContacts(entries: readonly DeviceContact[], countryOfResidence: string) {
  const hashes: ContactHashes = { contactIdsByHashedPhoneNumber: {}, contactIdsByHashedEmail: {} };
  const add = (idsByHash: Record<string, string[]>, hash: string | undefined, id: string) => {
    if (hash && !idsByHash[hash]?.includes(id)) (idsByHash[hash] ??= []).push(id);
  };
  let sliceBeganAt = performance.now();
  for (const { id = '', phoneNumbers = [], emails = [] } of entries) {
    for (const { number } of phoneNumbers) {
      if (number) add(hashes.contactIdsByHashedPhoneNumber, hashContactPhoneNumber(number, countryOfResidence), id);
    }
    for (const { email } of emails) if (email) add(hashes.contactIdsByHashedEmail, hashContactEmail(email), id);
    if (performance.now() - sliceBeganAt > SLICE) {
      yield* call(delay, 0);
      sliceBeganAt = performance.now();
    }
  }
  return hashes;
}

/** The hashes alone, when there are others than before or a month has passed. */
async function maybeUploadHashedContacts({ contactIdsByHashedEmail, contactIdsByHashedPhoneNumber }: ContactHashes): Promise<void> {
  const customerId = getCustomerId();
  if (!customerId) return;
  const hashesByType = { email: Object.keys(contactIdsByHashedEmail), phone: Object.keys(contactIdsByHashedPhoneNumber) };
  const count = hashesByType.email.length + hashesByType.phone.length;
  const times = 'lastContactsUploadTimestampByCustomerId';
  const counts = 'lastContactsUploadedCountByCustomerId';
  const isRecent = ServerTime.now() - (appLocalStorage.get(times)[customerId] ?? 0) < ContactsUploadCooldown;
  if (isRecent && count === (appLocalStorage.get(counts)[customerId] ?? 0)) return;
  const result = await uploadHashedContacts.execute({ body: { hashesByType } });
  if (!result.ok) return;
  void appLocalStorage.update(times, ({ value }) => void (value[customerId] = ServerTime.now()));
  void appLocalStorage.update(counts, ({ value }) => void (value[customerId] = count));
}

function* loadContacts() {
  const before = yield* select(selectContacts);
  if (before.fetched && before.isHashed) return;
  const permission = yield* select((state) => getPermissionStatus(state, 'contacts'));
  if (permission !== 'granted') return;
  const { contactsById, entries } = yield* readContacts();
  if (!before.fetched) yield* put(contactsSlice.actions.set(contactsById));
  const country = yield* call(fetchOrReuseCustomerCountryOfResidence);
  if (!country) throw new Error('MissingCountryOfResidence');
  yield* put(contactsSlice.actions.setHashes(yield* hashContacts(entries, country)));
}

/** Whatever fails, friends can still be invited with the link. */
export function* onFetchContacts({ payload: { withRecommended } }: ReturnType<typeof contactsSlice.actions.fetch>) {
  yield* underLoader(fetchContactsLoader, function* () {
    try {
      yield* loadContacts();
      const contacts = yield* select(selectContacts);
      if (!contacts.fetched || contacts.recommendedFetched) return;
      // The service recommends whom it was told of. When it wasn't, the names are there all the same.
      yield* call(() => maybeUploadHashedContacts(contacts.data).catch(() => {}));
      if (!withRecommended) return;
      if (Object.keys(contacts.data.contactsById).length === 0) return;
      const recommended = yield* call(getRecommendedHashedContacts.execute, {});
      if (!recommended.ok) throw recommended.error;
      yield* put(contactsSlice.actions.setRecommended(recommended.data));
    } catch (error) {
      if (error instanceof Error) reportError(error, 'Contacts');
      yield* put(contactsSlice.actions.setFailed());
    }
  });
}
