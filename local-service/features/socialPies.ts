/*
 * Answers the calls about pies that customers share, copy, save and vote for, from state kept in
 * memory for one service. Shared pies live in `originals`, seeded from a fixed list and joined by
 * customers' own pies; unsharing or deleting moves an entry out and notes in `gone` why, so that
 * copies can tell. Reads go through `refresh`, which brings a customer's pie up to date with its
 * stored version before `show` turns it into what a given viewer sees. Profiles, ties and
 * subscriptions belong to the social model and are shared with the other social features.
 */
import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import type { SocialPieSchema, SocialPieSlice, SocialPieVoteDirection } from '@/core/schemas/socialPies';
import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import { useGetSuggestedPiesForInstrument } from '@/features/pie-creation/suggestedPiesForInstrument';
import { useRemoveVoteForPie, useVoteForPie } from '@/features/social/socialPieChoices';
import {
  getLibrarySavedPies,
  getLibraryTopPies,
  getProfilePies,
  registerPieCopy,
  reportPieCall,
  unlinkPieCall,
  useEditPie,
  useGetOwnPie,
  useGetSharedPieById,
  useGetSharedPieByPublicId,
  useSavePie,
  useSharePie,
  useUnsavePie,
  useUnsharePie,
} from '@/features/social/socialPieEndpoints';
import {
  useIsSubscribedForSocialNotifications,
  useSubscribeForSocialNotifications,
  useUnsubscribeForSocialNotifications,
} from '@/features/social/socialSubscriptions';
import { useAcceptSocialTerms, useGetDidAcceptSocialTerms } from '@/features/social/socialTerms';
import type { Account, Customer } from '../customers';
import { type StoredPie, findPie, getAnnualReturn } from '../pies';
import { Refusal, type Service } from '../service';
import { changeReadyMadePie, findReadyMadePiesWith } from './readyMadePies';
import { getPieComments, voteForMessage } from './socialMessages';
import { getSocial } from './socialModel';
import { getOwnProfile } from './socialProfiles';

type SocialPie = z.input<typeof SocialPieSchema>;

type Shared = {
  id: string;
  maker: string;
  name: string;
  description?: string;
  /**
   * Fractions by ticker. The seeded ones add up to 1, as in 0.4 + 0.25 + 0.15 + 0.12 + 0.08 for
   * the first pie.
   */
  slices: Record<string, number>;
  copies: number;
  views: number;
  /**
   * A starting balance that may be negative. Votes cast while the service runs are kept elsewhere
   * and added when the pie is shown.
   */
  rating: number;
  /** How many days ago it was changed. */
  changed: number;
};

/** `own`: of a customer whom one can log in as. */
type Original = Shared & { latestUpdate: number; own?: StoredPie };

/**
 * Templates for a service's own entries. The ids are referred to from outside this list: the
 * comments seeded in socialPosts.ts belong to pie `90001`.
 */
const shared: readonly Shared[] = [
  {
    id: '90001',
    maker: 'marta',
    name: 'Bread and wind',
    description: 'For people who eat bread and pay for electricity, so for everybody. Funds carry it, three companies make it mine.',
    slices: { WRLD_EQ: 0.4, GILT_EQ: 0.25, ALDR_EQ: 0.15, NETL_EQ: 0.12, BRKL_EQ: 0.08 },
    copies: 1240,
    views: 18_400,
    rating: 214,
    changed: 40,
  },
  {
    id: '90002',
    maker: 'marta',
    name: 'Rainy days, and the years after them',
    slices: { GILT_EQ: 0.45, WRLD_EQ: 0.3, AMIN_EQ: 0.1, ALDR_EQ: 0.05, FLNT_EQ: 0.05, BRKL_EQ: 0.05 },
    copies: 398,
    views: 6120,
    rating: 61,
    changed: 9,
  },
  {
    id: '90003',
    maker: 'oak',
    name: 'One decision a decade',
    description: 'Two funds. Nothing to do, and that is the hard part.',
    slices: { WRLD_EQ: 0.8, GILT_EQ: 0.2 },
    copies: 2950,
    views: 40_200,
    rating: 760,
    changed: 300,
  },
  {
    id: '90004',
    maker: 'tom',
    name: 'Robots and their owners',
    slices: { CDNC_EQ: 0.5, HLCN_EQ: 0.3, DUNE_EQ: 0.2 },
    copies: 87,
    views: 3300,
    rating: -12,
    changed: 3,
  },
  {
    id: '90005',
    maker: 'kai',
    name: 'Everything, everywhere',
    slices: { MAMSH_EQ: 0.5, MEMSH_EQ: 0.3, GILT_EQ: 0.2 },
    copies: 615,
    views: 9800,
    rating: 92,
    changed: 60,
  },
];

/**
 * A control route rather than one the app's features define; its handler is the last one
 * registered below.
 */
const changeOriginal = createEndpoint({
  access: 'write',
  route: {
    name: 'original',
    method: 'POST',
    path: '/control/original',
    payload: { body: z.object({ id: z.string(), slices: z.record(z.string(), z.number()) }) },
  },
});

/**
 * Searches the seeds, then customers' current and deleted pies, so a name can still be found after
 * its pie is gone. An unknown id gives an empty string instead of an error.
 */
export const getSharedPieName = ({ pies, deletedPies }: Service, id: string): string =>
  shared.find((pie) => pie.id === id)?.name ?? [...pies, ...deletedPies].find((pie) => String(pie.id) === id)?.settings.name ?? '';
const toSlices = (shares: Record<string, number>): SocialPieSlice[] => Object.entries(shares).map(([ticker, share]) => ({ ticker, share }));

const toPublicUrl = (id: string) => `https://zelvio.example/pies/${id}`;

/** A year, as a share: what its slices bring. */
const getAverageReturn = (slices: Record<string, number>): number =>
  round(
    Object.entries(slices).reduce((sum, [ticker, share]) => sum + (share * getAnnualReturn(ticker)) / 100, 0),
    4,
  );

/** The pies that customers show each other. */
export function answerSocialPies(service: Service): void {
  const { now } = service;
  const social = getSocial(service);
  const { subscriptions } = social;
  // Each seed is copied, so counting copies in one service doesn't alter the template. `changed:
  // 40` becomes a `latestUpdate` forty days before now.
  const originals = new Map(shared.map((pie): [string, Original] => [pie.id, { ...pie, latestUpdate: now() - pie.changed * Time.DAY }]));
  /** By the copy's id, its original's. */
  const links = new Map<string, string>();
  // Kept by pie id, apart from the stored pie and from its shared entry, so a description can be
  // written before sharing and outlasts unsharing.
  const descriptions = new Map<string, string | undefined>();
  /** By the id of a customer's pie that others can't see any more. */
  const gone = new Map<string, { owner: string; status: 'original-pie-unshared' | 'original-pie-deleted' }>();
  /** Whoever shares a pie again finds its copies and votes again. */
  const unshared = new Map<string, Original>();
  // When each customer saved a pie, under the key from `keyOf`; the time is what the saved list
  // sorts and pages by.
  const saved = new Map<string, number>();
  const votes = new Map<string, SocialPieVoteDirection>();
  const accepted = new Set<number>();
  // Joins the customer's id and the rest with spaces: customer 7 and pie 90001 give `7 90001`.
  // `countVotes` depends on the pie's id coming last.
  const keyOf = ({ id }: Customer, ...of: string[]) => [id, ...of].join(' ');

  // The space before the id keeps pie `12` from collecting the votes under `7 112`. Two votes up
  // and one down give 1, which is added to the pie's starting rating.
  const countVotes = (id: string): number =>
    [...votes].filter(([key]) => key.endsWith(` ${id}`)).reduce((sum, [, direction]) => sum + (direction === 'up' ? 1 : -1), 0);

  function show(customer: Customer, id: string): SocialPie {
    // Has to come before the lookup: it may remove the entry, because its pie was deleted, or
    // change the figures read below.
    refresh(id);
    const pie = originals.get(id);
    if (!pie) throw new Refusal(404, { code: 'PieNotFound' });
    const { maker, name, description, slices, copies, views, rating } = pie;
    const comments = getPieComments(service, id);
    // The preview is the first comment that isn't deleted, in the order `getPieComments` gives.
    // With none, `previewComment` stays undefined.
    const best = comments.find(({ deletedBy }) => !deletedBy);
    const userVote = votes.get(keyOf(customer, id));
    return {
      id,
      name,
      description,
      copies,
      views,
      comments: comments.length,
      avgAnnualReturn: getAverageReturn(slices),
      userVote,
      isShared: true,
      publicUrl: toPublicUrl(id),
      creator: social.showProfile(customer, maker),
      slices: toSlices(slices),
      savedAt: saved.get(keyOf(customer, id)),
      voteRating: rating + countVotes(id),
      previewComment: best && { id: best.id, author: social.showProfile(customer, best.authorId), text: best.text, timestamp: best.at },
    };
  }

  /** What the community sees of a customer's own: what it is made of, and what that has returned. */
  function describe({ settings, targets }: StoredPie) {
    // Targets are stored in ten-thousandths, so 2500 becomes a share of 0.25.
    const slices = Object.fromEntries(Object.entries(targets).map(([ticker, parts]) => [ticker, parts / 10_000]));
    return { name: settings.name, slices, avgAnnualReturn: getAverageReturn(slices) };
  }
  /** Others see each change, and copies are offered it. */
  function refresh(id: string): void {
    const original = originals.get(id);
    // Seeded pies have no `own` and nothing to compare with, so they stay as they are.
    if (!original?.own) return;
    // Compares by identity: the object kept at sharing must be the very one in `service.pies`.
    // Replacing a stored pie with a copy would make it count as deleted here.
    if (!service.pies.includes(original.own)) {
      originals.delete(id);
      gone.set(id, { owner: original.maker, status: 'original-pie-deleted' });
      return;
    }
    const next = describe(original.own);
    // Must run before the assignment below, which overwrites the old slices. A change of name or
    // description doesn't move the date. The time recorded is when the change is noticed, not when
    // the pie was edited. The comparison is of text, so a different order of tickers counts as a
    // change too.
    if (JSON.stringify(next.slices) !== JSON.stringify(original.slices)) original.latestUpdate = now();
    // Updates the entry in place, which keeps its copies, views and rating.
    Object.assign(original, next, { description: descriptions.get(id) });
  }
  const list = () => {
    // `refresh` may delete the entry being visited; iterating over a Map's keys allows for that.
    for (const id of originals.keys()) refresh(id);
    return [...originals.values()];
  };
  function share({ uuid }: Customer, pie: StoredPie): void {
    const id = String(pie.id);
    // Clears the reason for its absence, so copies of a pie that is shared again no longer find
    // one.
    gone.delete(id);
    // Sharing twice changes nothing: the entry and its counts stay.
    if (originals.has(id)) return;
    const fresh = { ...describe(pie), id, maker: uuid, own: pie, copies: 0, views: 0, rating: 0, changed: 0, latestUpdate: now() };
    // An entry set aside by unsharing comes back with its counts and its old slices; the next
    // `refresh` compares those with the current ones and moves the date if they differ.
    originals.set(id, unshared.get(id) ?? fresh);
    social.getTies(social.shares, uuid).set(id, now());
  }

  // A shared pie is shown to its owner as others see it. Otherwise the answer leaves out votes,
  // rating and public address, and names a creator only if the customer has a profile.
  function showOwn(customer: Customer, pie: StoredPie): SocialPie {
    const id = String(pie.id);
    if (originals.has(id)) return show(customer, id);
    const { slices, ...figures } = describe(pie);
    // A pie that was shared before still reports the views and copies from then; one that never
    // was reports 0.
    const { views = 0, copies = 0 } = unshared.get(id) ?? {};
    const comments = getPieComments(service, id).length;
    return {
      ...{ ...figures, id, description: descriptions.get(id), views, copies, comments, isShared: false },
      ...(social.people.has(customer.uuid) && { creator: social.showProfile(customer, customer.uuid) }),
      slices: toSlices(slices),
    };
  }
  const findOwn = (account: Account, id: string) => findPie(service, account, id);

  // Tells a copy how its original is doing, with three outcomes: the original and its last change,
  // the reason it vanished along with its owner's name and picture, or undefined for a pie that
  // isn't linked.
  function getLink(customer: Customer, id: string) {
    const originalId = links.get(id) ?? '';
    // Without this, an original deleted since the last read would still look healthy.
    refresh(originalId);
    const original = originals.get(originalId);
    const end = gone.get(originalId);
    if (end && !original) {
      const { username, avatarUrl } = social.showProfile(customer, end.owner);
      return { linkInfo: { status: end.status, ownerUsername: username, ownerAvatarUrl: avatarUrl } };
    }
    if (!original) return undefined;
    const latestUpdate = { timestamp: original.latestUpdate };
    return { originalPie: show(customer, original.id), linkInfo: { status: 'healthy' as const, latestUpdate } };
  }

  service.answer(useGetDidAcceptSocialTerms, ({ customer }) => ({ disclaimerAccepted: accepted.has(customer.id) }));
  service.answer(useAcceptSocialTerms, ({ customer }) => void accepted.add(customer.id));

  // Serves both lookups, because a pie's public id is the same as its id: `toPublicUrl` puts that
  // id at the end of the address.
  const readShared = ({ customer, query }: { customer: Customer; query: URLSearchParams }) => ({
    data: show(customer, query.get('id') ?? query.get('publicId') ?? ''),
    ownProfile: getOwnProfile(service, customer),
  });
  service.answer(useGetSharedPieById, readShared);
  service.answer(useGetSharedPieByPublicId, readShared);
  service.answer(useGetOwnPie, ({ customer, account, path }) => ({
    data: showOwn(customer, findOwn(account, path.id)),
    ownProfile: getOwnProfile(service, customer),
    linkData: getLink(customer, path.id),
  }));
  service.answer(useEditPie, ({ customer, account, path, body }) => {
    const pie = findOwn(account, path.id);
    // An emptied description is stored as undefined, so the pie then has none. For a shared pie,
    // `showOwn` leads through `refresh`, which copies the new text into the entry.
    descriptions.set(path.id, body.description || undefined);
    return { data: showOwn(customer, pie) };
  });
  service.answer(useSharePie, ({ customer, account, body }) => {
    // Checked before sharing, since the entry's maker is the customer's uuid and `show` looks that
    // profile up.
    if (!social.people.has(customer.uuid)) throw new Refusal(403, { code: 'NoPublicProfile' });
    share(customer, findOwn(account, body.id));
    return { data: toPublicUrl(body.id) };
  });
  service.answer(useUnsharePie, ({ customer, account, body }) => {
    findOwn(account, body.id);
    const original = originals.get(body.id);
    // Unsharing a pie that isn't shared ends here without an error and leaves the earlier reason
    // in `gone` alone.
    if (!original) return;
    originals.delete(body.id);
    social.shares.get(customer.uuid)?.delete(body.id);
    // Set aside rather than dropped, so that `share` can bring the same entry back and `showOwn`
    // can read its counts.
    unshared.set(body.id, original);
    gone.set(body.id, { owner: customer.uuid, status: 'original-pie-unshared' });
  });

  // Lists

  const takePage = (pies: SocialPie[], query: URLSearchParams) => {
    // The page begins after the pie named by `below`. Without a match, findIndex gives -1 and the
    // page starts at 0. With a match at 19 and a limit of 20 it covers 20 to 39, and a list of 45
    // has more.
    const start = pies.findIndex(({ id }) => id === query.get('below')) + 1;
    const end = start + Number(query.get('limit'));
    return { data: pies.slice(start, end), pagination: { hasNext: end < pies.length } };
  };
  service.answer(getLibraryTopPies, ({ customer, query }) => {
    // The category `new` sorts by last change; any other value, or none, sorts by copies.
    const weigh = ({ copies, latestUpdate }: { copies: number; latestUpdate: number }) =>
      query.get('category') === 'new' ? latestUpdate : copies;
    const sorted = list().toSorted((a, b) => weigh(b) - weigh(a));
    return takePage(
      sorted.map(({ id }) => show(customer, id)),
      query,
    );
  });
  service.answer(getLibrarySavedPies, ({ customer, query }) => {
    // Pies the customer hasn't saved have no `savedAt` and drop out, which is what lets the sort
    // below assume one. `olderThan` is exclusive, so passing the last time seen doesn't repeat
    // that pie.
    const pies = list()
      .map(({ id }) => show(customer, id))
      .filter(({ savedAt }) => savedAt && savedAt < Number(query.get('olderThan') ?? Infinity))
      .toSorted((a, b) => b.savedAt! - a.savedAt!);
    return takePage(pies, query);
  });
  service.answer(getProfilePies, ({ customer, path, query }) =>
    takePage(
      list()
        .filter(({ maker }) => maker === path.customerUuid)
        .map(({ id }) => show(customer, id)),
      query,
    ),
  );

  service.answer(useGetSuggestedPiesForInstrument, ({ customer, query }) => {
    const ticker = query.get('ticker') ?? '';
    return {
      institutionalPies: findReadyMadePiesWith(ticker),
      socialPies: list()
        .filter(({ slices }) => ticker in slices)
        .map(({ id, latestUpdate }) => {
          // The average is a share here and a percentage in the answer: 0.0512 becomes 5.12.
          const { name, creator, avgAnnualReturn, slices } = show(customer, id);
          return {
            id: Number(id),
            name,
            creatorAvatarUrl: creator?.avatarUrl ?? null,
            avgAnnualReturn: 100 * avgAnnualReturn,
            lastUpdated: latestUpdate,
            holdings: slices,
          };
        }),
    };
  });

  // What customers do with them

  service.answer(useSavePie, ({ customer, body }) => void saved.set(keyOf(customer, body.pieId), now()));
  service.answer(useUnsavePie, ({ customer, body }) => void saved.delete(keyOf(customer, body.pieId)));
  service.answer(useVoteForPie, ({ customer, body: { targetId, direction } }) => {
    // The same call votes for messages and pies. `voteForMessage` goes first, and its result
    // decides whether the id is treated as a pie's. A second vote replaces the first under the
    // same key, so going from up to down moves the total by 2.
    if (!voteForMessage(service, customer, targetId, direction)) votes.set(keyOf(customer, targetId), direction);
  });
  service.answer(useRemoveVoteForPie, ({ customer, body: { targetId } }) => {
    if (!voteForMessage(service, customer, targetId)) votes.delete(keyOf(customer, targetId));
  });
  service.answer(reportPieCall, () => undefined);
  service.answer(registerPieCopy, ({ account, path, query }) => {
    const original = originals.get(path.id);
    const copyId = query.get('newPieId') ?? '';
    if (!original) throw new Refusal(404, { code: 'PieNotFound' });
    // A function, not a snapshot: it looks the original up whenever it is called, so it follows
    // later changes and gives undefined once the original is no longer shared.
    findOwn(account, copyId).readOriginal = () => originals.get(path.id)?.slices;
    links.set(copyId, path.id);
    // A running total: `unlinkPieCall` cuts the link but doesn't lower it.
    original.copies += 1;
    return { data: original.copies };
  });
  service.answer(unlinkPieCall, ({ account, path }) => {
    // Both halves of the link go: the function through which the copy reads its original, and the
    // entry from which `getLink` starts.
    delete findOwn(account, path.id).readOriginal;
    links.delete(path.id);
  });

  service.answer(useIsSubscribedForSocialNotifications, ({ customer, path }) => ({
    data: { isSubscribed: subscriptions.has(keyOf(customer, path.type, path.objectId)) },
  }));
  service.answer(useSubscribeForSocialNotifications, ({ customer, path, body }) => {
    // The object's id comes from the body here, but from the path when checking or unsubscribing.
    // The key has the same form as those that following a profile writes in socialProfiles.ts.
    subscriptions.add(keyOf(customer, path.type, body.objectId));
  });
  service.answer(useUnsubscribeForSocialNotifications, ({ customer, path }) => {
    subscriptions.delete(keyOf(customer, path.type, path.objectId));
  });

  /** For tests alone: whoever made the pie changes it. */
  service.answerAnyone(changeOriginal, ({ body: { id, slices } }) => {
    // Slices are replaced as a whole, never edited in place, because the entry still shares that
    // object with its seed. An id not found among the shared pies is passed on as a ready-made
    // pie's.
    const pie = originals.get(id);
    if (pie) Object.assign(pie, { slices, latestUpdate: now() });
    else changeReadyMadePie(Number(id), slices);
  });
}
