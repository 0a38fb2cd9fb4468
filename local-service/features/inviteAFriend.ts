/*
 * Answers the requests of the referral programme, mostly from fixed examples whose dates are
 * counted from the moment the service starts. Customers with one particular first name see invites
 * and bonuses, the others an empty programme. What changes at run time is the set of uploaded
 * contact hashes, kept in memory for each customer and compared with a short list of known
 * contacts. The FAQ and the legal documents are answered without a customer.
 */
import type { InviteAFriendInvite } from '@/core/schemas/promotions';
import { Time } from '@/core/util/time';
import { hashContactEmail, hashContactPhoneNumber } from '@/features/promotions/hashContacts';
import {
  getInviteAFriendCampaignInfo,
  getInviteAFriendInviteProgress,
  getInviteAFriendInvites,
  getInviteAFriendStats,
  getRecommendedHashedContacts,
  uploadHashedContacts,
  useGetFreeShareProbabilities,
} from '@/features/promotions/inviteEndpoints';
import type { Customer } from '../customers';
import { Refusal, type Service, sendPage } from '../service';
import { toEndpoint } from './documents';

/**
 * Also the upper end of the last range of share values below, so the two stay in step.
 */
const MAX_BONUS = 100;

/**
 * The first account decides, and a customer without accounts gets pounds.
 */
const getCurrency = ({ accounts }: Customer): string => accounts[0]?.currencyCode ?? 'GBP';

/**
 * The id makes the link differ between customers of the same name: Ada with id 7 gets a link
 * ending in ADA7.
 */
export const getInvitations = (customer: Customer) => ({
  eligible: true as const,
  hasCampaign: true,
  maxBonusAmount: MAX_BONUS,
  currencyCode: getCurrency(customer),
  referrerUrl: `https://www.zelvio.example/invite/${customer.firstName.toUpperCase()}${customer.id}`,
});

/** They stand in the address book that a browser gets. */
const priya = '+44 7700 900117';
const tom = '+44 7700 900120';
/**
 * Kept in plain form and hashed when compared, so that an answer contains just the hash.
 */
const friendsOfFriends = [
  { type: 'phone' as const, contact: '+44 7700 900114', counter: 6 },
  { type: 'email' as const, contact: 'jonah@bright.example', counter: 4 },
];

const questions = [
  ['When do I get my share?', 'Once your friend has joined with your link and made their first deposit.'],
  ['Can I sell it at once?', 'Thirty days after it has arrived.'],
];

/** Ada has invited friends already, the others nobody yet. */
export function answerInviteAFriend(service: Service): void {
  const { now } = service;
  const hasFriends = ({ firstName }: Customer) => firstName === 'Ada';
  // Taken once, so the campaign and the invites keep their dates from one request to the next.
  const start = now();

  service.answer(getInviteAFriendCampaignInfo, ({ customer }) => ({
    from: start - 30 * Time.DAY,
    to: start + 39 * Time.DAY,
    bonuses: hasFriends(customer) ? 3 : 0,
    maxBonuses: 20,
  }));
  service.answer(getInviteAFriendStats, ({ customer }) => ({
    ...(hasFriends(customer) ? { totalBonuses: 3, totalValue: 64.2 } : { totalBonuses: 0, totalValue: 0 }),
    currencyCode: getCurrency(customer),
  }));
  // A friend is identified by a hash alone, of a phone number or an e-mail address. The ongoing
  // invite, id 1, is the one whose steps can be asked for below.
  const invites: InviteAFriendInvite[] = [
    { id: 1, status: 'ongoing', registeredAt: start - 5 * Time.DAY, progress: 66, phoneHash: hashContactPhoneNumber(priya, 'GB') },
    {
      id: 2,
      status: 'completed',
      referrerDidReceiveBonus: true,
      bonusClaimedAt: start - 20 * Time.DAY,
      phoneHash: hashContactPhoneNumber(tom, 'GB'),
    },
    { id: 3, status: 'expired', expiredAt: start - 95 * Time.DAY, emailHash: hashContactEmail('somebody@else.example') },
  ];
  service.answer(getInviteAFriendInvites, ({ customer }) => ({ invites: hasFriends(customer) ? invites : [] }));
  // The first two steps are done and the deposit is still open. The expiry is an ISO string here,
  // while the invites carry their times as numbers.
  const steps = [
    { name: 'SETUP', completed: true },
    { name: 'VERIFY_IDENTITY', completed: true, additionalDetails: {} },
    { name: 'DEPOSIT', completed: false, additionalDetails: {} },
    { name: 'FREE_SHARE', completed: false, additionalDetails: { expiryDate: new Date(start + 8.5 * Time.DAY).toISOString() } },
  ];
  service.answer(getInviteAFriendInviteProgress, ({ customer, path }) => {
    // The id comes from the path as text, hence the comparison with '1'. The other invites in the
    // list have no steps and give 404 too.
    if (!hasFriends(customer) || path.id !== '1') throw new Refusal(404, { code: 'InviteNotFound' });
    return { steps };
  });

  /** Whoever isn't among a customer's contacts is recommended to nobody. */
  const contacts = new Map<number, Set<string>>();
  service.answer(uploadHashedContacts, ({ customer, body: { hashesByType } }) => {
    // A new upload replaces the earlier one instead of adding to it, so a contact left out of it
    // is no longer matched. E-mail and phone hashes share one set.
    contacts.set(customer.id, new Set([...hashesByType.email, ...hashesByType.phone]));
  });
  service.answer(getRecommendedHashedContacts, ({ customer }) =>
    friendsOfFriends.flatMap(({ type, contact, counter }) => {
      // Has to be hashed in the same way as the uploaded contacts, or nothing would match; numbers
      // are read as British ones.
      const hash = (type === 'email' ? hashContactEmail(contact) : hashContactPhoneNumber(contact, 'GB')) ?? '';
      // Before a customer's first upload there is no set, and the result is an empty list.
      return contacts.get(customer.id)?.has(hash) ? [{ type, hash, counter }] : [];
    }),
  );

  // The ranges join end to end and the probabilities add up to 1 (0.82 + 0.15 + 0.03), so changing
  // one means adjusting another.
  service.answer(useGetFreeShareProbabilities, () => [
    { from: 8, to: 15, probability: 0.82 },
    { from: 15, to: 50, probability: 0.15 },
    { from: 50, to: MAX_BONUS, probability: 0.03 },
  ]);
  service.answerAnyone(toEndpoint('/:language/FAQ'), (request) => {
    // Any theme but 'dark', or none at all, gets dark text on white.
    const [text, page] = request.query.get('theme') === 'dark' ? ['#F2F3F7', '#12151D'] : ['#12151D', '#FFFFFF'];
    const answers = questions.map(([question, answer]) => `<h2>${question}</h2><p>${answer}</p>`).join('');
    sendPage(
      request,
      `<!doctype html><meta name="viewport" content="width=device-width"><title>FAQ</title>
<body style="font: 17px/1.5 sans-serif; margin: 20px; color: ${text}; background: ${page}">${answers}`,
    );
  });
  // The country is an optional part of the path, so each form needs its own route. Whatever the
  // name, both redirect to the same document.
  for (const path of ['/legal-documentation/:name', '/legal-documentation/:country/:name']) {
    service.answerAnyone(toEndpoint(path), ({ respond }) => respond.writeHead(302, { Location: '/live/documents/terms.pdf' }).end());
  }
}
