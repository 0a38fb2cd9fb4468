/*
 * Keeps the cards of all accounts in one list and fills it, as the module loads, with four
 * customers whose cards are in different states. Cards are added through addCard, which supplies
 * the defaults, and found again by account through getCards. The list belongs to the module, not
 * to a service, so whatever uses this module shares it.
 */
import type { z } from 'zod';
import type { CardSchema } from '@/features/cards/cardSchemas';
import type { Account } from './customers';
import { createNewcomer } from './newcomers';

export type StoredCard = z.input<typeof CardSchema> & {
  accountId: number;
  isPinSet: boolean;
};

const cards: StoredCard[] = [];
/**
 * The array is new but the cards in it are the stored ones, so changing one changes it for
 * everybody.
 */
export const getCards = ({ id }: Pick<Account, 'id'>): StoredCard[] => cards.filter(({ accountId }) => accountId === id);

let lastId = 700;
export function addCard(
  account: Pick<Account, 'id'>,
  card: Pick<StoredCard, 'type' | 'color' | 'cardholderNames' | 'lastFour'> & Partial<StoredCard>,
): StoredCard {
  // What the caller gives is spread last and wins: a physical card counts as having its PIN set
  // unless told otherwise, as Cai's is.
  const added: StoredCard = {
    id: ++lastId,
    accountId: account.id,
    expiryDate: '2030-10-31',
    status: 'ACTIVE',
    statusReason: 'OTHER',
    requiresAppleWalletInAppVerification: false,
    wallets: [],
    isPinSet: card.type === 'PHYSICAL',
    ...card,
  };
  cards.push(added);
  return added;
}

/** An active card, with another beside it. */
export const bea = createNewcomer(61, 'Bea', 'Holloway', 'EQUITY');
/** One that is on its way. */
export const cai = createNewcomer(62, 'Cai', 'Rowe', 'EQUITY');
/** A frozen one. */
export const delia = createNewcomer(63, 'Delia', 'Quint', 'EQUITY');
/** One with which somebody is paying online just now. */
export const elio = createNewcomer(64, 'Elio', 'Marr', 'EQUITY');

const getNames = ({ firstName, lastName }: typeof bea) => `${firstName} ${lastName}`.toUpperCase();
for (const [customer, ...own] of [
  [
    bea,
    { type: 'PHYSICAL', color: 'BLACK', lastFour: '4821' },
    { type: 'VIRTUAL', color: 'PINK', lastFour: '7730' },
    { type: 'VIRTUAL', color: 'GREEN', lastFour: '1164' },
  ],
  [cai, { type: 'PHYSICAL', color: 'BLACK', lastFour: '3309', status: 'FROZEN', statusReason: 'SYSTEM', isPinSet: false }],
  [delia, { type: 'VIRTUAL', color: 'BLUE', lastFour: '2056', status: 'FROZEN', statusReason: 'CLIENT' }],
  [elio, { type: 'VIRTUAL', color: 'BLACK', lastFour: '9918' }],
] as const) {
  // Ids follow the order of the list above: Bea's cards get 701 to 703, Cai's 704.
  for (const card of own) addCard(customer.accounts[0]!, { ...card, cardholderNames: getNames(customer) });
}
