/*
 * Builds each customer's notifications anew at every call from the shared social state, and adds a
 * fixed list for the customer with id 1. Answers, new followers and what followed people do count
 * only if they came after `startedAt`, so the ties the model begins with aren't news. `getOwn`
 * merges these sources, drops what blocked people did and sorts the rest. Both the list and the
 * unseen count use it, and reading the list moves the last-seen time against which the count is
 * taken.
 */
import type { z } from 'zod';
import { Time } from '@/core/util/time';
import { type SocialNotificationSchema, useGetSocialNotificationsEndpoint } from '@/features/social/socialNotifications';
import { useGetSocialNotificationsUnseenCountEndpoint } from '@/features/social/socialUnseenCount';
import type { Customer } from '../customers';
import type { Service } from '../service';
import { getAnswers } from './socialMessages';
import { getSocial } from './socialModel';
import { getSharedPieName } from './socialPies';

type Notification = z.input<typeof SocialNotificationSchema>;

const tide = 'tidewatcher';
const ines = 'ines.moreau';

/** How long ago, and what. */
const events: [age: number, event: Pick<Notification, 'type' | 'data'>][] = [
  [
    20_000,
    {
      type: 'community-reply',
      data: {
        communityId: 'dividends',
        communityName: 'Dividend growers',
        postId: 'post-1',
        commentId: 'comment-1',
        replyId: 'reply-1',
        replyAuthorId: tide,
        replyAuthorUsername: tide,
        text: 'I’d keep the fund and drop two of the single shares.\nSeven food companies do the same job as three, and you’d have fewer of them to follow every quarter.',
      },
    },
  ],
  [26 * Time.MINUTE, { type: 'new-profile-follower', data: { followerId: ines, followerUsername: ines } }],
  [
    6 * Time.HOUR,
    { type: 'profile-post', data: { postId: 'post-2', postAuthorId: 'pennybypenny', postAuthorUsername: 'pennybypenny', text: '' } },
  ],
  [
    Time.DAY,
    {
      type: 'profile-repost',
      data: {
        postId: 'post-3',
        postAuthorId: tide,
        postAuthorUsername: tide,
        originalMessageAuthorName: ines,
        originalMessageComboText: 'Five years of the same £250.00 a month, good weeks and bad ones.',
      },
    },
  ],
  [
    3 * Time.DAY,
    {
      type: 'followed-profile-community-joined',
      data: { profileId: ines, profileUsername: ines, communityId: 'wind', communityName: 'Wind and water' },
    },
  ],
];

/** What has happened around Ada in the community. */
export function answerSocialNotifications(service: Service): void {
  const startedAt = service.now();
  const social = getSocial(service);
  /** `followerId` brings `followerAvatarUrl`. */
  const getPictures = (data: object) =>
    Object.fromEntries(
      Object.entries(data).flatMap(([key, value]) => {
        // Every key ending in `Id` is tried, and an id that `people` doesn't hold adds nothing.
        // `replyAuthorId` thus brings `replyAuthorAvatarUrl` if that person exists.
        const person = key.endsWith('Id') && social.people.get(value as string);
        return person ? [[key.replace(/Id$/, 'AvatarUrl'), person.avatarUrl]] : [];
      }),
    );
  // Made once, so ids and times stay the same from call to call. Ages are in milliseconds: the
  // first event lies 20 seconds before the start.
  const notifications = events.map(
    ([age, { type, data }], index) =>
      ({ type, data: { ...data, ...getPictures(data) }, id: `social-${index}`, timestamp: startedAt - age }) as Notification,
  );
  // Keyed by the customer object itself, so the service must pass the same object each time, or
  // the last-seen time falls back to the default.
  const lastSeen = new WeakMap<Customer, number>();
  // Before the first look at the list, the last hour counts as unseen. Of the fixed events that
  // takes in those 20 seconds and 26 minutes old, but not the one of 6 hours.
  const getLastSeen = (customer: Customer) => lastSeen.get(customer) ?? startedAt - Time.HOUR;

  /** Somebody has answered what the customer wrote. */
  function tellOfAnswer({ answer, domain }: ReturnType<typeof getAnswers>[number]): Notification {
    const { id, at: timestamp, text, authorId, parentCommentId } = answer;
    // An author who isn't among the people gets an empty name and no picture.
    const { username = '', avatarUrl } = social.people.get(authorId) ?? {};
    if (domain.type === 'pie') {
      const { pieId } = domain;
      const author = { authorId, authorUsername: username, authorAvatarUrl: avatarUrl };
      const place = { pieId, pieName: getSharedPieName(service, pieId), commentId: parentCommentId, replyId: id };
      return {
        id: `social-${id}`,
        timestamp,
        type: 'pie-reply',
        data: { ...place, ...author, text },
      };
    }
    const place =
      domain.type === 'community'
        ? { ...domain, communityName: social.communities.get(domain.communityId)?.name ?? '' }
        : { ...domain, profileUsername: social.people.get(domain.profileId)?.username ?? '' };
    // The author's fields are named differently for replies and comments, and `getActor` reads
    // both. A new name here must be added there, or blocking stops working for it.
    const data = parentCommentId
      ? { replyAuthorId: authorId, replyAuthorUsername: username, replyAuthorAvatarUrl: avatarUrl, commentId: parentCommentId, replyId: id }
      : { commentAuthorId: authorId, commentAuthorUsername: username, commentAuthorAvatarUrl: avatarUrl, commentId: id };
    // Gives `community-reply` or `profile-comment`, for instance. As the type is put together from
    // strings, the compiler can't match it with its data, hence the cast below.
    const type = `${domain.type}-${parentCommentId ? 'reply' : 'comment'}`;
    return { id: `social-${id}`, timestamp, type, data: { ...place, ...data, text } } as Notification;
  }
  // Each entry is an id with the time of the tie. Somebody without ties gives an empty list.
  const getNew = (ties: Map<string, number> = new Map()) => [...ties].filter(([, at]) => at > startedAt);
  /** What those have done whom the customer follows, and wants to hear of. */
  function tellOfFollowed({ id }: Customer): Notification[] {
    // Following alone isn't enough, there must be a subscription. Its key starts with the
    // customer's `id`, not the `uuid`, and must be spelled exactly as `socialModel` spells it.
    const followed = [...social.people.values()].filter((person) => social.subscriptions.has(`${id} profile-follower ${person.id}`));
    return followed.flatMap(({ id: profileId, username: profileUsername, avatarUrl: profileAvatarUrl }) => {
      const profile = { profileId, profileUsername, profileAvatarUrl };
      return [
        ...getNew(social.shares.get(profileId)).map(([pieId, timestamp]) => ({
          ...{ id: `social-${profileId}-${pieId}`, timestamp, type: 'followed-profile-pie-shared' as const },
          data: { ...profile, pieId, pieName: getSharedPieName(service, pieId) },
        })),
        ...getNew(social.memberships.get(profileId)).map(([communityId, timestamp]) => ({
          ...{ id: `social-${profileId}-${communityId}`, timestamp, type: 'followed-profile-community-joined' as const },
          data: { ...profile, communityId, communityName: social.communities.get(communityId)?.name ?? '' },
        })),
      ];
    });
  }
  // Follows are kept by who follows, so finding a customer's followers means going through
  // everybody's.
  const tellOfFollowers = ({ uuid }: Customer): Notification[] =>
    [...social.follows].flatMap(([followerId, own]) => {
      // Somebody who doesn't follow the customer gets 0, which is never later than the start, and
      // so drops out below.
      const timestamp = own.get(uuid) ?? 0;
      const { username: followerUsername = '', avatarUrl: followerAvatarUrl } = social.people.get(followerId) ?? {};
      const data = { followerId, followerUsername, followerAvatarUrl };
      return timestamp > startedAt ? [{ id: `social-follower-${followerId}`, timestamp, type: 'new-profile-follower', data }] : [];
    });
  /** Who has done it. */
  const getActor = ({ data }: Notification): string => {
    const { replyAuthorId, commentAuthorId, postAuthorId, authorId, followerId, profileId } = data as Record<string, string | undefined>;
    // The order matters. A comment on a profile carries both `commentAuthorId` and the `profileId`
    // of the place, and the author has to win; `profileId` is the actor only when nothing else is
    // there.
    return replyAuthorId ?? commentAuthorId ?? postAuthorId ?? authorId ?? followerId ?? profileId ?? '';
  };
  // Blocks are applied after merging, so they hold for every source. Answers are reversed first,
  // so that of two with the same time the one stored later stays on top in the stable sort.
  const getOwn = (customer: Customer) =>
    [
      ...getAnswers(service, customer, startedAt).map(tellOfAnswer).toReversed(),
      ...tellOfFollowed(customer),
      ...tellOfFollowers(customer),
      ...(customer.id === 1 ? notifications : []),
    ]
      .filter((notification) => !social.blocks.get(customer.uuid)?.has(getActor(notification)))
      .toSorted((one, other) => other.timestamp - one.timestamp);

  service.answer(useGetSocialNotificationsUnseenCountEndpoint, ({ customer }) => ({
    data: getOwn(customer).filter(({ timestamp }) => timestamp > getLastSeen(customer)).length,
  }));
  service.answer(useGetSocialNotificationsEndpoint, ({ customer, query }) => {
    // The caller has to send a limit: without one `Number(null)` is 0 and the page is empty.
    const limit = Number(query.get('limit'));
    // Strictly older, so the notification whose time was sent as `olderThan` isn't repeated.
    // Without it, Infinity lets everything through.
    const older = getOwn(customer).filter(({ timestamp }) => timestamp < Number(query.get('olderThan') ?? Infinity));
    // Read before it is overwritten: the answer carries the previous time, from which the app can
    // tell what is new, while the unseen count starts again from now.
    const lastSeenTimestamp = getLastSeen(customer);
    lastSeen.set(customer, service.now());
    return { data: older.slice(0, limit), lastSeenTimestamp, pagination: { hasNext: older.length > limit } };
  });
}
