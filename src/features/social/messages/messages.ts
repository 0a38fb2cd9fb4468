/*
 * Runs what follows an action on messages: loading streams and single posts, deleting, reporting,
 * following, the menu, links and the link preview of a draft. The generators take ids and payload
 * from the action, read what is held in the store, call the service and put the outcome back
 * through the actions of messagesSlice. Where loading goes on from is kept in the group, as an
 * offset for the home feed and as the last loaded id for other streams, so a page must be recorded
 * before the next is asked for. The menu changes nothing itself: the chosen entry dispatches a
 * further action.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { type Step, call, pause, put, race, take, underLoader } from '@/core/centralStore/effects';
import { getFetchMessageLoader, getFetchMessagesLoader, getLinkPreviewLoader, getMoreButtonLoader } from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import type { Message } from '@/core/schemas/socialMessages';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { openActionSheet, showConfirmationActionSheet } from '@/core/ui/components/openActionSheet';
import { showToast } from '@/core/ui/components/showToast';
import { filterFalsy } from '@/core/util/collections';
import { openUrlInApp } from '@/core/util/openUrl';
import { ServerTime } from '@/core/util/serverTime';
import { Time, awaitBriefly } from '@/core/util/time';
import { URL_REGEXP } from '@/core/util/urls';
import { getAccountTradingType, getCustomerUuid } from '@/store/customer/customer';
import { createPostScreen } from '../create-post/createPostScreen';
import { selectPostTargetScreen } from '../create-post/selectPostTargetScreen';
import { refreshPieComments } from '../fetchSocialPies';
import { deleteMessageCall, getLinkPreviewCall, getMessagesCall, reportMessageCall, useGetSocialMessageById } from '../messageEndpoints';
import { getOwnSocialUsername, useGetOwnSocialProfile } from '../ownSocialProfile';
import { profilesSlice } from '../profile/profilesSlice';
import { getMessage, getMessagesGroup } from '../socialMessages';
import { getSocialPie } from '../socialPies';
import type { WithSocialPies } from '../socialPiesSlice';
import { type SocialNotificationSubscriptionType, changeSubscription, useIsSubscribedForSocialNotifications } from '../socialSubscriptions';
import { refreshMessage, repostMessage, voteForMessage, withOwnChoices, withOwnDeeds } from './choices';
import { type Vote, getBase } from './messageChanges';
import { findCopy, showDeletion, spreadMessage } from './messageCopies';
import { type MessagesGroup, type Submission, type WithMessages, messagesSlice } from './messagesSlice';
import { submitMessage } from './submitMessage';

type OfMessage<Payload = void> = { entityId: string | number; payload: Payload };
type OfGroup<Payload = void> = { groupId: string; payload: Payload };

const { entity, group } = messagesSlice.actions;
const tell = (key: string): void => showToast(translate(key) ?? '');
const readPie = (id: string) => getReduxState((state: WithSocialPies) => getSocialPie(state, id));

// Reading

const LIMIT = 20;
const readGroup = (groupId: string): Message[] =>
  getReduxState(({ messages }: WithMessages) => messagesSlice.selectors.selectEntities(messages, groupId) ?? []);

/** Feeds leave out whoever is blocked; only on such a person's own page there is nobody else to look for. */
const countListed = (groupId: string, { streamType }: MessagesGroup): number =>
  readGroup(groupId).filter(
    (message) =>
      message.type === 'comment' || streamType === 'profile-posts-feed' || !(message.author.isBlocked || getBase(message).author.isBlocked),
  ).length;

/**
 * What stays the same from page to page; onFetch adds where the page starts. The streamType is
 * asserted, so the caller must have checked that the group has one.
 */
const readStream = ({ streamType, communityId, profileId, postId, pieId, parentCommentId }: MessagesGroup) => ({
  ...{ streamType: streamType!, communityId, profileId, postId, pieId, parentCommentId },
  sortOrder: streamType === 'nested-comments' ? ('asc' as const) : ('desc' as const),
  limit: LIMIT,
});

type FirstPage = { streamType?: string; page: readonly Message[]; isComplete: boolean; askedAt: number };

/** The first page with what stands around it. What is missing there is gone: a community was left, a message deleted. */
function placeFirstPage(held: readonly Message[], { streamType = '', page, isComplete, askedAt }: FirstPage): Message[] {
  const ids = new Set(page.map(({ id }) => id));
  const others = held.filter(({ id }) => !ids.has(id));
  // Only in a stream ordered by time does the page's last timestamp tell what should have been on
  // it. With a page from 100 down to 80, a held message of 90 that is missing there is dropped,
  // while one of 70 belongs further down and stays. In ranked streams and threads of replies
  // nothing follows from a timestamp, so end is Infinity and what is held stays.
  const isByTime = streamType !== 'nested-comments' && !/top|hot/.test(streamType);
  const end = isByTime ? (page.at(-1)?.timestamp ?? 0) : Infinity;
  // The service may not have known yet what was written while it answered.
  const isNew = ({ timestamp }: Message) => timestamp > askedAt - 2 * Time.SECOND;
  // A complete page leaves nothing older to keep. onFetch passes replaceAll as isComplete, so that
  // option also drops what was held beyond the first page.
  const older = isComplete ? [] : others.filter((message) => !isNew(message) && message.timestamp <= end);
  return [...others.filter(isNew), ...page, ...older];
}

type FetchOptions = { fromBeginning: boolean; replaceAll: boolean; showAlertOnError: boolean };
/** So many pages without anything new are passed over at once: a feed may never come to an end. */
const MOST_EMPTY_PAGES = 20;

/**
 * Loads one page and, if it added nothing to display, calls itself for the next. Each call reads
 * the position from the group anew, so offset or lastLoadedId must be stored before the recursion,
 * or the same page would be asked for again. The return type is written out because TypeScript
 * can't infer it for a generator that calls itself.
 */
export function* onFetch({ groupId, payload }: OfGroup<FetchOptions & { passedOver?: number }>): Step<void> {
  const { fromBeginning, replaceAll, showAlertOnError, passedOver = 0 } = payload;
  const held = getMessagesGroup(groupId);
  if (!held?.streamType) return;
  const isHomeFeed = held.streamType === 'home-feed';
  const offset = (!fromBeginning && held.offset) || 0;
  const start = isHomeFeed ? { offset } : { below: fromBeginning ? undefined : held.lastLoadedId };
  // Both clocks are read before the request goes out, so that whatever happens while it runs
  // counts as later. Server time is compared with the timestamps of messages, the device's time is
  // for withOwnDeeds.
  const askedAt = ServerTime.now();
  const askedHereAt = Date.now();
  // Zero from the beginning, so the check at the end asks whether the list shows anything at all.
  // If a first page of 20 is entirely by blocked people, the count is still 0 and the next page is
  // fetched.
  const count = fromBeginning ? 0 : countListed(groupId, held);
  const hasMore = yield* underLoader(getFetchMessagesLoader(groupId), function* () {
    const result = yield* call(getMessagesCall.execute, { body: { ...readStream(held), ...start } });
    yield* put(group.setFetchFailed(groupId, !result.ok));
    if (!result.ok) {
      if (showAlertOnError) result.error.handle();
      return false;
    }
    const { data, pagination } = result.data;
    const page = withOwnDeeds(data, askedHereAt);
    const isComplete = isHomeFeed ? !pagination.hasNext : !pagination.remaining;
    if (!fromBeginning) yield* put(group.addMany(groupId, page));
    else {
      const first = { streamType: held.streamType, page, isComplete: isComplete || replaceAll, askedAt };
      yield* put(group.replaceAll(groupId, placeFirstPage(readGroup(groupId), first)));
    }
    if (isHomeFeed) {
      // What has been deleted meanwhile has moved the rest up.
      const from = fromBeginning ? 0 : Math.min(offset, getMessagesGroup(groupId)?.offset ?? offset);
      // Asked from offset 20 while the stored offset fell to 19, a page of 20 leads to 39 and not
      // 40, so no message is skipped.
      yield* put(group.setOffset(groupId, from + page.length));
      yield* put(group.setHasNext(groupId, pagination.hasNext ?? false));
    } else {
      yield* put(group.setRemaining(groupId, pagination.remaining ?? 0));
      // An empty page has no last message. The old position is kept then, as undefined would start
      // over from the top.
      yield* put(group.setLastLoadedId(groupId, page.at(-1)?.id ?? held.lastLoadedId));
    }
    return !isComplete && data.length > 0;
  });
  // Nothing of the page is new on display: a list asks for more only after it has grown.
  if (hasMore && passedOver < MOST_EMPTY_PAGES && countListed(groupId, held) === count)
    yield* onFetch({ groupId, payload: { fromBeginning: false, replaceAll: false, showAlertOnError, passedOver: passedOver + 1 } });
}

/**
 * Loads one message by id, accepting no cached answer, and brings its copies up to date before it
 * joins the group. A 404 is taken as a deletion: a held message is marked as deleted by its
 * author, and the load doesn't count as failed.
 */
export function* onFetchOne({ groupId, payload: id }: OfGroup<string>) {
  const askedAt = Date.now();
  yield* underLoader(getFetchMessageLoader(id), function* () {
    const result = yield* call(useGetSocialMessageById.execute, { path: { id } }, { staleAfterMs: 0 });
    // What is gone can't be tried again.
    yield* put(group.setFetchFailed(groupId, !result.ok && result.error.statusCode !== 404));
    if (!result.ok) {
      const known = getMessage(id);
      // Without it its page says so, and tries again by itself.
      if (result.error.statusCode !== 404) return known && result.error.handle();
      if (known) showDeletion(known, known.author.username);
      return tell('social.post.gone');
    }
    const message = withOwnChoices(result.data!.data, askedAt);
    spreadMessage(message);
    yield* put(group.addOne(groupId, message));
    // Its page is the original's, which is reported and followed by its own id.
    if (message.type === 'repost') yield* put(group.addOne(groupId, message.originalMessage));
  });
}

// Writing

export function* onSubmit({ groupId, payload }: OfGroup<Submission>) {
  yield* call(submitMessage, groupId, payload);
}

export function* onVote({ entityId, payload }: OfMessage<Vote>) {
  yield* call(voteForMessage, String(entityId), payload);
}

export function* onRepost({ entityId, payload }: OfMessage<boolean>) {
  yield* call(repostMessage, String(entityId), payload);
}

type Kind = 'post' | 'comment' | 'reply';
/** What the customer calls it: a repost is a post, too. */
const getKind = (message: Message): Kind => (message.type !== 'comment' ? 'post' : message.canNest ? 'comment' : 'reply');

export const getDeleteMessageConfirmationText = (message: Message): string =>
  `social.${message.type === 'repost' ? message.type : getKind(message)}.delete.confirmation-message`;

/**
 * For a post or comment the store stays untouched until the customer has confirmed and the service
 * has answered, so a failure needs no undoing. A repost is taken back through repostMessage
 * instead and ends there.
 */
export function* onDelete({ entityId }: OfMessage) {
  const id = String(entityId);
  const message = getMessage(id);
  if (!message) return;
  if (!(yield* call(showConfirmationActionSheet, getDeleteMessageConfirmationText(message), 'social.actions.delete'))) return;
  if (message.type === 'repost') return yield* call(repostMessage, id, false);
  const result = yield* call(() => coverWhileSlow(deleteMessageCall.execute({ path: { id } })));
  // A second phone may have been faster.
  if (!result.ok && result.error.statusCode !== 404) return result.error.handle();
  // Looked up before the deletion is shown, because the preview comment is compared below as it
  // stood until then.
  const post = message.type === 'comment' && message.domain.type !== 'pie' ? findCopy(message.domain.postId) : undefined;
  const pie = message.type === 'comment' && message.domain.type === 'pie' ? readPie(message.domain.pieId) : undefined;
  // Somebody may have answered a comment since it was loaded: then it stays, without what it said.
  const readAgain = () => coverWhileSlow(useGetSocialMessageById.execute({ path: { id } }, { staleAfterMs: 0 }));
  // For anything but a comment this is false. If reading fails, as it does when the comment is
  // gone, the held version is marked.
  const left = message.type === 'comment' && (yield* call(readAgain));
  if (left && left.ok) spreadMessage(left.data!.data);
  showDeletion(getMessage(id) ?? message, getOwnSocialUsername() ?? '');
  // In lists, another comment stands for all of them from now on.
  if (post?.type === 'post' && post.previewComment?.id === id) yield* call(refreshMessage, post.id);
  if (pie?.previewComment?.id === id) yield* call(refreshPieComments, pie.id);
}

/**
 * For a repost the original is reported, so the id sent, the toast and the event all concern the
 * base message. If the message isn't held, the id of the action is reported, but toast and event
 * are left out because they need its contents.
 */
export function* onReport({ entityId }: OfMessage) {
  const shown = getMessage(String(entityId));
  const message = shown && getBase(shown);
  const id = message?.id ?? String(entityId);
  const result = yield* call(() => coverWhileSlow(reportMessageCall.execute({ path: { id } })));
  if (!result.ok) return result.error.handle();
  if (!message) return;
  tell(`social.${getKind(message)}.reported`);
  const { id: authorId, username } = message.author;
  AmplitudeLogger.logEvent('social-content-report', {
    ...{ accountTradingType: getAccountTradingType(), contentType: getKind(message), messageId: id },
    ...{ authorId, author: username },
  });
}

// Being told of what others add

/** Replies can't be followed. */
export function getMessageNotificationsSubscriptionType(message: Message): SocialNotificationSubscriptionType | undefined {
  // A repost is followed through its original. A comment on a pie gives pie-reply if it can nest,
  // otherwise undefined, and then nothing is offered.
  const base = getBase(message);
  if (base.type === 'post') return `${base.domain.type}-comment`;
  return base.canNest ? `${base.domain.type}-reply` : undefined;
}

/**
 * Serves both enabling and disabling, told apart by the type of the action. The objectId is that
 * of the base message, the same one onOpenMoreMenu asks about.
 */
export function* onChangeNotifications({ entityId, type: action }: OfMessage & { type: string }) {
  const message = getMessage(String(entityId));
  const type = message && getMessageNotificationsSubscriptionType(message);
  if (!type) return;
  const { id: objectId, type: kind } = getBase(message);
  const isEnabling = action === entity.enableNotifications.type;
  const result = yield* call(() => coverWhileSlow(changeSubscription({ type, objectId }, isEnabling)));
  if (result.ok) tell(isEnabling ? `social.${kind}.notifications-enabled` : `social.${kind}.notifications-disabled`);
  else result.error.handle();
}

// The menu

type Choice = { key: string; isDestructive?: boolean; act: () => void };

/**
 * Turns the callback of the action sheet into a promise. Cancel stands after the last choice: with
 * three choices its index is 3, and choices[3] is undefined, which the caller takes as no choice.
 */
const choose = (choices: readonly Choice[]): Promise<Choice | undefined> =>
  new Promise((resolve) =>
    openActionSheet({
      options: {
        options: [...choices.map(({ key }) => translate(key) ?? ''), translate('UIControls.cancel') ?? ''],
        cancelButtonIndex: choices.length,
        destructiveButtonIndex: choices.flatMap(({ isDestructive }, index) => (isDestructive ? [index] : [])),
      },
      callback: (index) => resolve(choices[index]),
    }),
  );

/**
 * Gathers what the entries depend on, shows the sheet and runs the chosen entry. An unknown
 * subscription only costs its own entry, but if the own profile can't be loaded the menu doesn't
 * open at all.
 */
export function* onOpenMoreMenu({ entityId }: OfMessage) {
  const id = String(entityId);
  const message = getMessage(id);
  if (!message) return;
  const base = getBase(message);
  const type = getMessageNotificationsSubscriptionType(message);
  let isSubscribed: boolean | undefined;
  if (type) {
    const result = yield* underLoader(getMoreButtonLoader(id), () =>
      call(() => awaitBriefly(useIsSubscribedForSocialNotifications.execute({ path: { type, objectId: base.id } }))),
    );
    // The rest of the menu does without.
    if (result?.ok) isSubscribed = result.data?.data.isSubscribed;
  }
  let ownId = useGetOwnSocialProfile.getData({})?.data.id;
  if (!ownId) {
    // Nobody is offered to report or block themselves.
    const result = yield* underLoader(getMoreButtonLoader(id), () => call(useGetOwnSocialProfile.execute, {}));
    if (!result.ok) return result.error.handle();
    ownId = result.data?.data.id;
  }
  const { id: authorId, isBlocked } = base.author;
  // If somebody else has reposted the customer's post, isOwn is false while authorId equals ownId,
  // so neither deleting nor reporting or blocking is offered.
  const isOwn = message.author.id === ownId;
  // The customer's own repost can be taken back even after the original was deleted; other
  // messages can't be deleted a second time.
  const canDelete = isOwn && (message.type === 'repost' || !base.deletedBy);
  // Others may show what the customer wrote.
  const isOthers = !isOwn && authorId !== ownId;
  const choice = yield* call(
    choose,
    filterFalsy<Choice>([
      isSubscribed !== undefined && {
        key: isSubscribed ? `social.${base.type}.disable-notifications` : `social.${base.type}.enable-notifications`,
        act: () => dispatch((isSubscribed ? entity.disableNotifications : entity.enableNotifications)(id)),
      },
      canDelete && { key: 'social.actions.delete', isDestructive: true, act: () => dispatch(entity.delete(id)) },
      isOthers && !base.deletedBy && { key: 'social.actions.report', isDestructive: true, act: () => dispatch(entity.report(id)) },
      isOthers && {
        key: isBlocked ? 'social.actions.unblock-author' : 'social.actions.block-author',
        isDestructive: !isBlocked,
        act: () => dispatch((isBlocked ? profilesSlice.actions.entity.unblock : profilesSlice.actions.entity.block)(authorId)),
      },
    ]),
  );
  choice?.act();
}

// Leaving

export function* onOpenUrl({
  entityId,
  payload: { url, isPreview, sourceUI },
}: OfMessage<{ url: string; isPreview: boolean; sourceUI: string }>) {
  const { accountTradingType, messageId } = { accountTradingType: getAccountTradingType(), messageId: entityId };
  AmplitudeLogger.logEvent('social-message-link-tap', { accountTradingType, messageId, isPreview, sourceUI });
  yield* call(openUrlInApp, url);
}

export function* onOpenCreatePostScreen({ groupId, type }: OfGroup & { type: string }) {
  const options = { strategy: 'modal' } as const;
  if (type === group.openCreatePostScreenWithTargetSelection.type) {
    yield* call(selectPostTargetScreen.open, {}, options);
    return;
  }
  // Without a loaded profile the customer's uuid serves as profile id. With neither there is
  // nowhere to post, and no screen opens.
  const profileId = useGetOwnSocialProfile.getData({})?.data.id ?? getCustomerUuid();
  if (!profileId) return;
  yield* call(createPostScreen.open, { groupId, domain: { type: 'profile', profileId }, canChangePostTarget: false }, options);
}

// The preview of a link in a post that is being written

const findUrls = (text: string): string[] => text.match(URL_REGEXP) ?? [];

/**
 * Takes the preview away and blacklists its link, or lookUpPreview would bring it back at the next
 * change of the text. A link that has left the text needs no entry.
 */
export function* onRequestRemoveLinkPreview({ groupId }: OfGroup) {
  const { text = '', linkPreview } = getMessagesGroup(groupId)?.draftMessage ?? {};
  if (!linkPreview) return;
  yield* put(group.removeDraftMessageLinkPreview(groupId));
  if (text.includes(linkPreview.urlInText)) yield* put(group.addUrlToDraftMessageLinkPreviewBlacklist(groupId, linkPreview.urlInText));
}

/**
 * Asks for the links of the draft one after another until one has a preview. With two links, of
 * which the first yields no data, the first is blacklisted and the second is set. A failed call
 * ends the search without an entry, so that link is tried again after the next change.
 */
function* lookUpPreview(groupId: string) {
  const { text = '', linkPreviewUrlBlacklist = [] } = getMessagesGroup(groupId)?.draftMessage ?? {};
  const urls = findUrls(text).filter((url) => !linkPreviewUrlBlacklist.includes(url));
  if (urls.length === 0) return;
  yield* underLoader(getLinkPreviewLoader, function* () {
    for (const urlInText of urls) {
      // Without the race, an answer that arrives after the customer removed the preview would set
      // one again. If the removal comes first, answer is undefined and the search ends.
      const { answer } = yield* race({
        answer: call(getLinkPreviewCall.execute, { query: { u: urlInText } }),
        isRemoved: take(group.removeDraftMessageLinkPreview, group.removeDraftMessage),
      });
      if (!answer?.ok) return;
      const { data } = answer.data;
      if (data) return yield* put(group.setDraftMessageLinkPreview(groupId, { data, urlInText }));
      yield* put(group.addUrlToDraftMessageLinkPreviewBlacklist(groupId, urlInText));
    }
  });
}

/** Once the customer has paused. */
export function* onDraftTextChanged({ groupId }: OfGroup<string>) {
  // The draft is read only after the pause, so its current text is searched and not the payload of
  // the action.
  yield* pause(Time.SECOND);
  const draft = getMessagesGroup(groupId)?.draftMessage;
  if (draft?.type !== 'post') return;
  const urls = findUrls(draft.text);
  // A link deleted from the text leaves the blacklist, so typing it again gives it another chance.
  // This comes before lookUpPreview, which reads the list anew.
  const gone = draft.linkPreviewUrlBlacklist.filter((url) => !urls.includes(url));
  if (gone.length > 0) yield* put(group.removeUrlsFromLinkPreviewBlacklist(groupId, gone));
  yield* lookUpPreview(groupId);
}
