import type { DeviceContact } from '@/platform/contacts';
import { hashContactEmail, hashContactPhoneNumber } from '../hashContacts';
import { getContactSearchQueryScore, getContactsSections, getIsInvitable, parseRawContact, searchInContacts } from './contactRecords';
import { type Contact, contactsSlice, getContactByInvite } from './contactsSlice';

const phone = (number: string, isPrimary = false) => ({ number, isPrimary });
const mail = (email: string, isPrimary = false) => ({ email, isPrimary });

const parse = (raw: DeviceContact): Contact => {
  const result = parseRawContact(raw);
  if (!result.ok) throw result.error;
  return result.data;
};

test.each<[string, DeviceContact, boolean]>([
  ['an address alone', { emails: [mail('a@b.example')] }, true],
  ['neither number nor address', { name: 'Nobody' }, false],
  ['a short code, even with an address', { phoneNumbers: [phone('12345')], emails: [mail('a@b.example')] }, false],
  ['six digits', { phoneNumbers: [phone('123456')] }, true],
  ['the customer', { emails: [mail('ada@example.com')] }, false],
  ['the customer’s address after another one', { emails: [mail('a@b.example'), mail('ada@example.com')] }, true],
])('who can be invited: %s', (_, raw, expected) => expect(getIsInvitable(raw, 'ada@example.com')).toBe(expected));

test('a contact is known by what is marked as theirs', () => {
  expect(parse({ id: '1', name: 'Émile', phoneNumbers: [phone('1'), phone('2', true)], emails: [mail('a@b.example')] })).toEqual({
    id: '1',
    name: 'Émile',
    phoneNumber: '2',
    email: 'a@b.example',
    imageUri: undefined,
    sortByValue: 'emile',
  });
  expect(parse({ id: '1', name: '020 7946 0000', phoneNumbers: [phone('020 7946 0000')] }).name).toBeUndefined();
  expect(parse({ id: '1', name: ' ', emails: [mail('a@b.example')] })).toMatchObject({ name: undefined, sortByValue: 'a@b.example' });
  expect(parseRawContact({ name: 'Anna' }).ok).toBe(false);
});

test.each<[string, Partial<Contact>, number | undefined]>([
  ['an', { name: 'Joanna' }, 998],
  ['0207', { phoneNumber: '020 7946 0000' }, 1000],
  ['0207', { phoneNumber: '(020) 7946 0000' }, undefined],
  ['anna', { name: 'Joe and Anna', email: 'anna@b.example' }, 992],
])('"%s" against %j scores %s', (query, contact, score) => {
  expect(getContactSearchQueryScore({ id: '1', sortByValue: '', ...contact }, query)).toBe(score);
});

test('contacts stand under their letters, those with friends here before them, and the best match first', () => {
  const names = ['Zoë', 'Анна', 'Ёлка', '42', 'Émile', 'Eva'];
  const contacts = names.map((name) => parse({ id: name, name }));
  contacts.push({ ...parse({ id: 'Ed', name: 'Ed' }), friendsOnZELV: 2 });
  const toLists = (sections: ReturnType<typeof searchInContacts>) =>
    sections.map(({ title, data }) => [title, ...data.map(({ contactId }) => contactId)]);
  expect(toLists(getContactsSections(contacts, 'Friends'))).toEqual([
    ['Friends', 'Ed'],
    ['E', 'Émile', 'Eva'],
    ['Z', 'Zoë'],
    ['А', 'Анна'],
    ['#', '42', 'Ёлка'],
  ]);
  expect(toLists(searchInContacts(contacts, 'E'))).toEqual([['', 'Ed', 'Émile', 'Eva', 'Zoë']]);
  expect(toLists(searchInContacts(contacts, 'zoe'))).toEqual([['', 'Zoë']]);
  expect(searchInContacts(contacts, 'xyz')).toEqual([]);
});

test('one friend has one hash, however the address book writes them', () => {
  expect(hashContactPhoneNumber('07700 900117', 'GB')).toBe(hashContactPhoneNumber('+44 (7700) 900-117', 'DE'));
  expect(hashContactPhoneNumber('07700 900117', 'GB')).toMatch(/^[\da-f]{64}$/);
  expect(hashContactPhoneNumber('home', 'GB')).toBeUndefined();
  expect(hashContactEmail(' Priya@Nair.example')).toBe(hashContactEmail('priya@nair.example'));
});

test('recommendations and invitations find their contacts by hash', () => {
  const { reducer, actions } = contactsSlice;
  const [p, e] = ['P', 'E'].map((name) => parse({ id: name, name }));
  const before = reducer(undefined, actions.setRecommended([{ type: 'phone', hash: 'p', counter: 1 }]));
  expect(before).toEqual({ fetched: false });
  let state = reducer(before, actions.set({ P: p!, E: e! }));
  state = reducer(
    state,
    actions.setHashes({ contactIdsByHashedPhoneNumber: { p: ['P'] }, contactIdsByHashedEmail: { e: ['E'], x: ['P'] } }),
  );
  state = reducer(
    state,
    actions.setRecommended([
      { type: 'email', hash: 'x', counter: 2 },
      { type: 'phone', hash: 'p', counter: 5 },
    ]),
  );
  const find = (hashes: object) => getContactByInvite({ contacts: state }, hashes);
  expect([find({ phoneHash: 'p', emailHash: 'e' }), find({ phoneHash: 'none', emailHash: 'e' }), find({})]).toEqual([
    expect.objectContaining({ id: 'P', friendsOnZELV: 5 }),
    expect.objectContaining({ id: 'E' }),
    undefined,
  ]);
  state = reducer(state, actions.resetRecommendedContacts());
  expect(find({ phoneHash: 'p' })).not.toHaveProperty('friendsOnZELV');
});
