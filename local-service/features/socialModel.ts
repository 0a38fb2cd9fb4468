import type { z } from 'zod';
import type { CommunitySchema } from '@/core/schemas/socialCommunities';
import { Time } from '@/core/util/time';
import type { Customer } from '../customers';
import { listings } from '../listings';
import type { Service } from '../service';
import { type Person, type Profile, createPeople, drawCommunity, drawPerson } from './socialPeople';
import { type StoredMessage, createMessages } from './socialPosts';

export type StoredCommunity = Pick<z.input<typeof CommunitySchema>, 'id' | 'name' | 'avatarUrl' | 'isNew' | 'readOnly' | 'cashtag'> & {
  /** Besides the customers whom one can log in as. */
  otherMembers: number;
  /** Who hasn't joined any reads these. */
  isDefault?: boolean;
};

const colours = ['4a3fe0', '2f7d6b', 'b0563b', '7a5c9e', '3b7ab0', '8a6d2f'];

/** One for each instrument with a cashtag, which is its id, and some about something else. */
function createCommunities(): StoredCommunity[] {
  const community = (id: string, name: string, otherMembers: number, more: Partial<StoredCommunity> = {}, index = id.length) => ({
    ...{ id, name, otherMembers, isNew: false, readOnly: false, cashtag: null },
    avatarUrl: drawCommunity(name, colours[index % colours.length]!),
    ...more,
  });
  const instruments = new Map<string, string>();
  for (const { fullName, shortName } of listings.slice(0, 40)) if (!instruments.has(fullName)) instruments.set(fullName, shortName);
  return [
    community('dividends', 'Dividend growers', 18_240, { isDefault: true }),
    community('wind', 'Wind and water', 6420, { isDefault: true }),
    community('first-steps', 'First steps', 41_800, { isDefault: true }),
    community('zelvio-news', 'Zelvio news', 96_300, { readOnly: true }),
    community('memes', 'Memes', 12_050),
    community('small-caps', 'Small companies, long stories', 940, { isNew: true }),
    community('pensions', 'Pensions, explained to each other', 2310, { isNew: true }),
    ...[...instruments].map(([name, cashtag], index) => community(cashtag, name, 9200 - index * 217, { cashtag }, index)),
  ];
}

/** By who did it, to or in what, and when. */
type Ties = Map<string, Map<string, number>>;
const getTies = (ties: Ties, from: string): Map<string, number> => {
  const own = ties.get(from) ?? new Map<string, number>();
  ties.set(from, own);
  return own;
};

/** Customers who haven't made themselves a profile, and one who may not write any more. */
const withoutProfile = new Set(['hana', 'kira', 'nils', 'dora']);
const restricted = new Set(['otto']);

function createSocial({ now, customers }: Service) {
  const startedAt = now();
  const people = new Map(createPeople().map((person) => [person.id, person]));
  for (const { uuid, firstName } of customers) {
    const username = firstName.toLowerCase();
    if (!withoutProfile.has(username)) people.set(uuid, { id: uuid, username, avatarUrl: drawPerson('4a3fe0') });
  }
  const communities = new Map(createCommunities().map((community) => [community.id, community]));
  const follows: Ties = new Map();
  const blocks: Ties = new Map();
  const memberships: Ties = new Map();
  const shares: Ties = new Map();
  const messages = new Map(
    createMessages(startedAt, customers[0]?.uuid ?? '').map((message): [string, StoredMessage] => [message.id, message]),
  );

  const others = [...people.keys()];
  // Everybody follows a few, and most follow Marta.
  for (const [index, id] of others.entries()) {
    for (const step of [1, 3, 7]) getTies(follows, id).set(others[(index + step) % others.length]!, startedAt - (index + 1) * Time.HOUR);
    getTies(follows, id).delete(id);
    if (id !== 'marta') getTies(follows, id).set('marta', startedAt - (index + 2) * Time.DAY);
  }
  const [ada] = customers;
  if (ada) {
    follows.set(
      ada.uuid,
      new Map([
        ['tidewatcher', startedAt - 90 * Time.DAY],
        ['pennybypenny', startedAt - 20 * Time.DAY],
      ]),
    );
    blocks.set(ada.uuid, new Map([['moonrocket', startedAt - 3 * Time.DAY]]));
    memberships.set(ada.uuid, new Map(['dividends', 'FLNT', 'WRLD'].map((id, index) => [id, startedAt - (index + 4) * Time.DAY])));
  }

  const countTies = (ties: Ties, to: string) => [...ties.values()].filter((own) => own.has(to)).length;
  const isStanding = ({ type, deletedBy }: StoredMessage) => type !== 'comment' && !deletedBy;
  const getStats = (id: string) => ({
    followers: countTies(follows, id),
    following: follows.get(id)?.size ?? 0,
    posts: [...messages.values()].filter((message) => message.authorId === id && isStanding(message)).length,
    copiers: people.get(id)?.copiers ?? 0,
  });

  return {
    people,
    communities,
    /** Who follows whom, who has blocked whom, who has joined which community and shared which pie: by the customer's uuid. */
    follows,
    blocks,
    memberships,
    shares,
    messages,
    /** Of whom or what each customer is told: the customer's id, the kind and the object's id. */
    subscriptions: new Set([...(follows.get(ada?.uuid ?? '')?.keys() ?? [])].map((id) => `${ada?.id} profile-follower ${id}`)),
    getTies,
    getStats,
    canPublish: ({ firstName }: Customer) => !restricted.has(firstName.toLowerCase()),

    /** Somebody, as that customer sees them. */
    showProfile(viewer: Customer, id: string, { withStats = false } = {}): Profile {
      const { copiers: _copiers, ...person } = people.get(id) ?? { id, username: 'gone', avatarUrl: drawPerson('888888') };
      return {
        ...person,
        ...(withStats && { stats: getStats(id) }),
        followedAt: follows.get(viewer.uuid)?.get(id) ?? 0,
        ...(blocks.get(viewer.uuid)?.has(id) && { isBlocked: true }),
      };
    },

    showCommunity(
      viewer: Customer,
      { otherMembers, isDefault: _isDefault, ...community }: StoredCommunity,
    ): z.input<typeof CommunitySchema> {
      return {
        ...community,
        members: otherMembers + countTies(memberships, community.id),
        posts: [...messages.values()].filter(
          (message) => isStanding(message) && message.domain.type === 'community' && message.domain.communityId === community.id,
        ).length,
        joinedAt: memberships.get(viewer.uuid)?.get(community.id) ?? 0,
      };
    },
  };
}

export type Social = ReturnType<typeof createSocial>;
const models = new WeakMap<Service, Social>();

/** The community as it stands: whoever answers for a part of it reads and changes it here. */
export function getSocial(service: Service): Social {
  const social = models.get(service) ?? createSocial(service);
  models.set(service, social);
  return social;
}

export type { Person, Profile };
