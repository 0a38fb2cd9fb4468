import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import type { InviteAFriendInvite, RecommendedHashedContact } from '@/core/schemas/promotions';

export type Contact = {
  id: string;
  name?: string;
  phoneNumber?: string;
  email?: string;
  imageUri?: string;
  /** How many of their friends are customers, as far as the service recommends them. */
  friendsOnZELV?: number;
  /** The customer has sent them an invitation. */
  isInvited?: boolean;
  sortByValue: string;
};
export type ContactHashes = {
  contactIdsByHashedPhoneNumber: Record<string, string[]>;
  contactIdsByHashedEmail: Record<string, string[]>;
};
type ContactsData = ContactHashes & { contactsById: Record<string, Contact> };
type State =
  | { fetched: false; hasFailed?: boolean }
  /** They are shown before they are hashed, which takes a slow phone seconds. */
  | { fetched: true; data: ContactsData; isHashed: boolean; recommendedFetched: boolean };

/** The address book while its owner is logged in: it lies in memory alone. */
export const contactsSlice = createSlice({
  name: 'contacts',
  initialState: { fetched: false } as State,
  reducers: {
    /** Asks for the contacts, and for whom of them the service recommends. */
    fetch(state, _action: PayloadAction<{ withRecommended: boolean }>) {
      if (!state.fetched) delete state.hasFailed;
    },
    setFailed(state) {
      if (!state.fetched) state.hasFailed = true;
    },
    set: (_state, { payload: contactsById }: PayloadAction<ContactsData['contactsById']>): State => ({
      fetched: true,
      data: { contactsById, contactIdsByHashedPhoneNumber: {}, contactIdsByHashedEmail: {} },
      isHashed: false,
      recommendedFetched: false,
    }),
    setHashes(state, { payload }: PayloadAction<ContactHashes>) {
      if (!state.fetched) return;
      Object.assign(state.data, payload);
      state.isHashed = true;
    },
    setRecommended(state, { payload }: PayloadAction<RecommendedHashedContact[]>) {
      if (!state.fetched) return;
      const { contactsById, contactIdsByHashedEmail, contactIdsByHashedPhoneNumber } = state.data;
      const friendsById = new Map<string, number>();
      for (const { type, hash, counter } of payload) {
        const ids = (type === 'email' ? contactIdsByHashedEmail : contactIdsByHashedPhoneNumber)[hash] ?? [];
        for (const id of ids) friendsById.set(id, Math.max(counter, friendsById.get(id) ?? 0));
      }
      for (const { id, friendsOnZELV } of Object.values(contactsById)) {
        if (friendsOnZELV !== friendsById.get(id)) contactsById[id]!.friendsOnZELV = friendsById.get(id);
      }
      state.recommendedFetched = true;
    },
    /** Another account may get other recommendations. */
    resetRecommendedContacts(state) {
      if (!state.fetched) return;
      for (const contact of Object.values(state.data.contactsById)) delete contact.friendsOnZELV;
      state.recommendedFetched = false;
    },
    setInvited(state, { payload: id }: PayloadAction<string>) {
      const contact = state.fetched && state.data.contactsById[id];
      if (contact) contact.isInvited = true;
    },
  },
  selectors: {
    selectContacts: (state) => state,
    selectContactById: (state, id: string) => (state.fetched ? state.data.contactsById[id] : undefined),
    /** By their number, else by their address. */
    getContactByInvite: (state, { phoneHash, emailHash }: Pick<InviteAFriendInvite, 'phoneHash' | 'emailHash'>) => {
      if (!state.fetched) return undefined;
      const { contactsById, contactIdsByHashedPhoneNumber, contactIdsByHashedEmail } = state.data;
      const find = (idsByHash: Record<string, string[]>, hash: string | undefined) => contactsById[(hash && idsByHash[hash]?.[0]) || ''];
      return find(contactIdsByHashedPhoneNumber, phoneHash) ?? find(contactIdsByHashedEmail, emailHash);
    },
  },
});
export const { selectContacts, selectContactById, getContactByInvite } = contactsSlice.selectors;
