import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { call, pause, put, underLoader } from '@/core/centralStore/effects';
import {
  getEditPieLoader,
  getFetchSocialPieLoader,
  getFetchSocialPiesLoader,
  getMoreButtonLoader,
  getSaveSocialPieLoader,
  getUnlinkPieLoader,
  getUnsaveSocialPieLoader,
} from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import { delayUntilInteractionsFinished } from '@/core/layout/interactions';
import type { PieId } from '@/core/schemas/pies';
import type { SocialPie } from '@/core/schemas/socialPies';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { openActionSheet } from '@/core/ui/components/openActionSheet';
import { showToast } from '@/core/ui/components/showToast';
import { sendToComposer } from '@/core/ui/composer/composers';
import { filterFalsy } from '@/core/util/collections';
import type { Result } from '@/core/util/result';
import { ServerTime } from '@/core/util/serverTime';
import { Time, awaitBriefly } from '@/core/util/time';
import { useUnlinkInstitutionalPie } from '@/features/pies/institutionalPieEndpoints';
import { PiesActions, getPie, getPieInstitutionalPieId } from '@/features/pies/pieStore';
import { getAccountTradingType } from '@/store/customer/customer';
import { fetchAndConsumeSharedPie, fetchSocialOwnPie, getSharingKey } from '../fetchSocialPies';
import { settleWish } from '../messages/settleWish';
import { useGetOwnSocialProfile } from '../ownSocialProfile';
import { noteSaved, withOwnPieChoices } from '../socialPieChoices';
import {
  type SocialPiesPage,
  getLibrarySavedPies,
  getLibraryTopPies,
  getProfilePies,
  registerPieCopy,
  reportPieCall,
  unlinkPieCall,
  useEditPie,
  useGetOwnPie,
  useSavePie,
  useSharePie,
  useUnsavePie,
  useUnsharePie,
} from '../socialPieEndpoints';
import { getSocialPie } from '../socialPies';
import { LIBRARY_GROUP_NAME, type SharedPieQuery, getPieLinkInfoGroupId, getProfilePiesGroupId, socialPiesSlice } from '../socialPiesSlice';
import { type SocialNotificationSubscriptionType, changeSubscription, useIsSubscribedForSocialNotifications } from '../socialSubscriptions';
import { editSocialPieDescriptionFlyout, getPieDescriptionDraftId } from './editSocialPieDescriptionFlyout';

type OfPie<Payload = void> = { entityId: string | number; payload: Payload };
type OfGroup<Payload = void> = { groupId: string; payload: Payload };

const { entity, group } = socialPiesSlice.actions;
const { selectEntities, selectGroupExists, selectGroupProp } = socialPiesSlice.selectors;
type State = { socialPies: Parameters<typeof selectEntities>[0] };

const LIMIT = 10;
const read = (id: string): SocialPie | undefined => getReduxState((state: State) => getSocialPie(state, id));
const readGroup = (groupId: string) =>
  getReduxState(({ socialPies }: State) => ({
    pies: selectEntities(socialPies, groupId) ?? [],
    exists: selectGroupExists(socialPies, groupId),
    linkInfo: selectGroupProp(socialPies, groupId, 'linkInfo'),
  }));
const describe = (pie: SocialPie | undefined) => ({ name: pie?.name, creatorUsername: pie?.creator?.username });
const tell = (key: string): void => showToast(translate(key) ?? '');

// Fetching

export function* onFetchOwnPie({ groupId, payload: { id } }: OfGroup<{ id: string }>) {
  yield* underLoader(getFetchSocialPieLoader(id), () => call(fetchSocialOwnPie, { id, groupId }));
}

export function* onFetchSharedPie({ groupId, payload }: OfGroup<SharedPieQuery>) {
  let isGone = false;
  const pie = yield* call(
    fetchAndConsumeSharedPie,
    payload,
    () => groupId,
    () => void (isGone = true),
  );
  yield* put(group.setIsGone(groupId, isGone));
  yield* put(group.setFetchFailed(groupId, !pie));
}

type Fetch = (last: SocialPie | undefined) => Promise<Result<SocialPiesPage, unknown>>;

/** The next page, which there may be until it is known; a refresh begins anew, and leaves what is there until it has come. */
function* fetchPage(groupId: string, isRefreshing: boolean, fetch: Fetch) {
  const askedAt = Date.now();
  yield* underLoader(getFetchSocialPiesLoader(groupId), function* () {
    const result = yield* call(fetch, isRefreshing ? undefined : readGroup(groupId).pies.at(-1));
    if (result.ok) {
      const { data, pagination } = result.data;
      const isListed = ({ savedAt }: SocialPie) => groupId !== LIBRARY_GROUP_NAME || !!savedAt;
      const pies = data.map((pie) => withOwnPieChoices(pie, askedAt)).filter(isListed);
      yield* put(isRefreshing ? group.replaceAll(groupId, pies) : group.addMany(groupId, pies));
      yield* put(group.setHasMore(groupId, pagination.hasNext));
    } else if (!isRefreshing) yield* put(group.setHasMore(groupId, true));
    yield* put(group.setFetchFailed(groupId, !result.ok));
  });
}

export const onFetchLibrarySavedPies = ({ groupId }: OfGroup) =>
  fetchPage(groupId, false, (last) => getLibrarySavedPies.execute({ query: { limit: LIMIT, olderThan: last?.savedAt?.toString() } }));

export const onFetchLibraryTopPies = ({ groupId, payload: { isRefreshing } }: OfGroup<{ isRefreshing: boolean }>) =>
  fetchPage(groupId, isRefreshing, (last) =>
    getLibraryTopPies.execute({ query: { limit: LIMIT, category: groupId.replace('library-', ''), below: last?.id } }),
  );

export const onFetchProfilePies = ({ groupId, payload }: OfGroup<{ profileId: string; isRefreshing: boolean }>) =>
  fetchPage(groupId, payload.isRefreshing, (last) =>
    getProfilePies.execute({ path: { customerUuid: payload.profileId }, query: { limit: LIMIT, below: last?.id } }),
  );

// What customers do with them

export function* onEditPie({ entityId, payload }: OfPie<{ description: string }>) {
  const id = String(entityId);
  yield* underLoader(getEditPieLoader(id), function* () {
    const result = yield* call(useEditPie.execute, { path: { id }, body: { description: payload.description.trim() } });
    if (!result.ok) return result.error.handle();
    const { data: pie } = result.data;
    yield* put(entity.edited(id, pie));
    AmplitudeLogger.logEvent('public-pie-description-edited', { pieId: pie.id, description: pie.description ?? '', name: pie.name });
    sendToComposer(getPieDescriptionDraftId(id), { type: 'write', text: '' });
    editSocialPieDescriptionFlyout.closeAll();
  });
}

export function* onSave({ entityId }: OfPie) {
  const id = String(entityId);
  yield* underLoader(getSaveSocialPieLoader(id), function* () {
    const result = yield* call(useSavePie.execute, { body: { pieId: id } });
    if (!result.ok) return result.error.handle();
    const savedAt = ServerTime.now();
    noteSaved(id, savedAt);
    yield* put(entity.saved(id, savedAt));
    const pie = read(id);
    if (pie && readGroup(LIBRARY_GROUP_NAME).exists) yield* put(group.addOneAtStart(LIBRARY_GROUP_NAME, pie));
    tell('social.pie.saved');
    AmplitudeLogger.logEvent('public-pie-save', { accountTradingType: getAccountTradingType(), pieId: id, ...describe(pie) });
  });
}

export function* onUnsave({ entityId }: OfPie) {
  const id = String(entityId);
  yield* underLoader(getUnsaveSocialPieLoader(id), function* () {
    const result = yield* call(useUnsavePie.execute, { body: { pieId: id } });
    if (!result.ok) return result.error.handle();
    noteSaved(id, undefined);
    const pie = read(id);
    if (readGroup(LIBRARY_GROUP_NAME).exists) yield* put(group.removeOne(LIBRARY_GROUP_NAME, id));
    tell('social.pie.unsaved');
    AmplitudeLogger.logEvent('public-pie-unsave', { accountTradingType: getAccountTradingType(), pieId: id, ...describe(pie) });
    yield* put(entity.unsaved(id));
  });
}

/** Which pie a copy follows, if any. */
function* readLinkAgain(copyId: string) {
  useGetOwnPie.invalidate({ path: { id: copyId }, query: {} });
  const groupId = getPieLinkInfoGroupId(copyId);
  if (readGroup(groupId).exists) yield* put(group.fetchOwnPie(groupId, { id: copyId }));
}

const COPY_RETRIES = 4;
const FIRST_COPY_PAUSE = 2 * Time.SECOND;

/** Until the service knows of it, the copy is offered nothing that changes in its original. */
export function* onCopied({ entityId, payload: newPieId }: OfPie<PieId>) {
  const id = String(entityId);
  const path = { id: String(newPieId) };
  for (let retries = 0; ; retries++) {
    const result = yield* call(registerPieCopy.execute, { path: { id }, query: { newPieId: path.id } });
    if (result.ok) {
      yield* put(entity.setCopies(id, result.data.data));
      break;
    }
    const { statusCode } = result.error;
    if ((statusCode !== null && statusCode < 500) || retries === COPY_RETRIES) return;
    yield* pause(FIRST_COPY_PAUSE * 2 ** retries);
    // It may have arrived without an answer.
    const copy = yield* call(useGetOwnPie.execute, { path, query: {} }, { staleAfterMs: 0 });
    if (copy.ok && copy.data.linkData) break;
  }
  // Its page may be open, and have been told that it follows nothing.
  yield* readLinkAgain(String(newPieId));
  AmplitudeLogger.logEvent('public-pie-copied', { pieId: newPieId, originalPieId: id, ...describe(read(id)) });
}

/** Shown at once. One request at a time: what was chosen last is what others see. */
export function* onChangeSharing({ entityId, type }: OfPie & { type: string }) {
  const id = String(entityId);
  const value = type === entity.share.type;
  const { name } = read(id) ?? {};
  const show = (isShared: boolean) => void dispatch((isShared ? entity.shared : entity.unshared)(id));
  yield* call(settleWish<boolean>, {
    key: getSharingKey(id),
    before: !value,
    value,
    show,
    async send(isShared) {
      const result = await (isShared ? useSharePie.execute({ body: { id } }) : useUnsharePie.execute({ body: { id } }));
      if (!result.ok) return result;
      if (isShared) dispatch(entity.setPublicUrl(id, (result.data as { data: string }).data));
      AmplitudeLogger.logEvent(isShared ? 'public-pie-enable-sharing' : 'public-pie-disable-sharing', { pieId: id, name });
      return result;
    },
    async read() {
      const now = await useGetOwnPie.execute({ path: { id }, query: {} }, { staleAfterMs: 0 });
      if (!now.ok) return undefined;
      const { isShared, publicUrl } = now.data.data;
      show(isShared);
      if (publicUrl) dispatch(entity.setPublicUrl(id, publicUrl));
      return { value: isShared };
    },
  });
  // The customer's own page may be open in another tab.
  const profileId = useGetOwnSocialProfile.getData({})?.data.id;
  const groupId = profileId && getProfilePiesGroupId(profileId);
  if (groupId && readGroup(groupId).exists) yield* put(group.fetchProfilePies(groupId, { profileId, isRefreshing: true }));
}

export function* onReport({ entityId }: OfPie) {
  const id = String(entityId);
  const result = yield* call(() => coverWhileSlow(reportPieCall.execute({ path: { id } })));
  if (!result.ok) return result.error.handle();
  tell('social.pie.reported');
  AmplitudeLogger.logEvent('social-content-report', { pieId: id });
}

type Subscription = OfPie<SocialNotificationSubscriptionType> & { type: string };

export function* onChangeNotifications({ entityId, payload: type, type: action }: Subscription) {
  const isEnabling = action === entity.enableNotifications.type;
  const result = yield* call(() => coverWhileSlow(changeSubscription({ type, objectId: String(entityId) }, isEnabling)));
  if (result.ok) tell(isEnabling ? 'social.pie.notifications-enabled' : 'social.pie.notifications-disabled');
  else result.error.handle();
}

// A copy and its original

function* unlinkInstitutionalPie(pieId: PieId) {
  const result = yield* call(useUnlinkInstitutionalPie.execute, { path: { pieId } });
  if (!result.ok) {
    result.error.handle();
    return false;
  }
  const institutionalPieId = getPieInstitutionalPieId(pieId);
  if (!getPie(pieId)) return false;
  AmplitudeLogger.logEvent('institutional-pie-unlink-tap', { pieId, institutionalPieId });
  PiesActions.updatePie(pieId, { institutionalPieId: undefined });
  return true;
}

function* unlinkSocialPie(id: string) {
  const result = yield* call(unlinkPieCall.execute, { path: { id } });
  if (!result.ok) {
    result.error.handle();
    if (isOutcomeUnknown(result.error)) yield* readLinkAgain(id);
    return false;
  }
  const groupId = getPieLinkInfoGroupId(id);
  const { linkInfo, pies, exists } = readGroup(groupId);
  if (exists) yield* put(group.setLinkInfo(groupId));
  useGetOwnPie.updateData({ path: { id }, query: {} }, (answer) => void delete answer.linkData);
  const [own, original] = pies;
  AmplitudeLogger.logEvent('linked-pie-unlink-tap', {
    pieId: id,
    originalPieId: original?.id,
    name: own?.name,
    linkStatus: linkInfo?.status,
  });
  return true;
}

/** From then on the pie follows nothing any more. */
export function* onUnlink({ entityId }: OfPie) {
  const pieId = Number(entityId);
  yield* underLoader(getUnlinkPieLoader(entityId), function* () {
    const isReadyMade = getPieInstitutionalPieId(pieId) !== undefined;
    const isUnlinked = yield* isReadyMade ? unlinkInstitutionalPie(pieId) : unlinkSocialPie(String(entityId));
    if (isUnlinked) tell('social.pie.unlinked');
  });
}

const choose = (options: readonly { key: string }[]): Promise<number> =>
  new Promise((resolve) =>
    openActionSheet({
      options: {
        options: [...options.map(({ key }) => translate(key) ?? ''), translate('social.label.cancel') ?? ''],
        cancelButtonIndex: options.length,
        destructiveButtonIndex: options.length - 1,
      },
      callback: resolve,
    }),
  );

export function* onOpenLinkInfoMoreMenu({ entityId }: OfPie) {
  const id = String(entityId);
  const type = 'pie-update' as const;
  let isSubscribed: boolean | undefined;
  if (getPieInstitutionalPieId(Number(id)) === undefined) {
    if (readGroup(getPieLinkInfoGroupId(id)).linkInfo?.status !== 'healthy') return;
    const result = yield* underLoader(getMoreButtonLoader(id), () =>
      call(() => awaitBriefly(useIsSubscribedForSocialNotifications.execute({ path: { type, objectId: id } }))),
    );
    if (result?.ok) isSubscribed = result.data.data.isSubscribed;
    else result?.error.handle();
  }
  const options = filterFalsy([
    isSubscribed !== undefined && {
      key: isSubscribed ? 'social.pie.disable-notifications' : 'social.pie.enable-notifications',
      act: () => dispatch((isSubscribed ? entity.disableNotifications : entity.enableNotifications)(id, type)),
    },
    {
      key: 'social.pie.unlink',
      act: () => void delayUntilInteractionsFinished().then(() => dispatch(entity.unlink(id))),
    },
  ]);
  options[yield* call(choose, options)]?.act();
}
