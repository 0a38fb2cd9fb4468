/*
 * Keeps track of which operations run, under text ids that the starting and the showing side build
 * with the same function. Starting and stopping are actions: the slice records ordinary ids, while
 * the two global ids pass it by and are turned into calls of the global loader by
 * `loadersWorkflow`, which therefore has to be running for them to show. Code outside workflows
 * brackets its work with `withLoader`, and components read the result through `selectIsLoading`.
 * The rest of the code is the shared stock of ids.
 */
import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import { takeEvery } from 'redux-saga/effects';
import type { LogInType } from '@/core/schemas/login';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { type GlobalLoaderKind, startGlobalLoader, stopGlobalLoader } from '@/core/ui/components/globalLoader';
import { dispatch } from './centralStore';

declare const isLoader: unique symbol;
/** Names an operation to those who show that it runs. A bare text would turn on a loader that nobody draws. */
export type LoaderId = string & { readonly [isLoader]: true };

/**
 * An id is either there or absent, and starts aren't counted: when two runs overlap under one id,
 * the first to stop ends it for both.
 */
type State = Record<string, true>;

/** `objects`: what the operation works on. */
export const createLoader = (name: string, ...objects: (string | number)[]): LoaderId =>
  ['loading', name, ...objects].join('-') as LoaderId;

/**
 * Ids from `createLoader` begin with `loading-`, so they can't collide with these, such as
 * `global-with-mask`.
 */
export const getGlobalLoader = (kind: GlobalLoaderKind): LoaderId => `global-${kind}` as LoaderId;
/**
 * Leads from the id back to its kind, `global-with-mask` to `with-mask`. The reducer and the
 * workflow both look here to tell global ids from ordinary ones.
 */
const globalLoaders = new Map((['with-mask', 'without-mask'] as const).map((kind) => [getGlobalLoader(kind), kind]));

/** Which operations run, by id: buttons and screens show that they are busy. The global loaders aren't kept here, but shown. */
export const loadersSlice = createSlice({
  name: 'loaders',
  initialState: {} as State,
  reducers: {
    // A global id leaves the state as it was, so `selectIsLoading` gives false for it even while
    // its loader covers the screen.
    startLoading(state, { payload: id }: PayloadAction<LoaderId>) {
      if (!globalLoaders.has(id)) state[id] = true;
    },
    // Needs no check for global or unknown ids, as deleting a missing key changes nothing.
    stopLoading(state, { payload: id }: PayloadAction<LoaderId>) {
      delete state[id];
    },
    // For ordinary ids only: the global ones aren't sorted out here, and `loadersWorkflow` doesn't
    // listen for this action.
    startLoadingMany(state, { payload: ids }: PayloadAction<readonly LoaderId[]>) {
      for (const id of ids) state[id] = true;
    },
    stopLoadingMany(state, { payload: ids }: PayloadAction<readonly LoaderId[]>) {
      for (const id of ids) delete state[id];
    },
    // Forgets every running operation at once. A `stopLoading` that comes later for one of them is
    // harmless.
    resetState: (): State => ({}),
  },
});
const { startLoading, stopLoading, resetState } = loadersSlice.actions;

/** Turns the reserved ids into the loader that covers the screen. */
export function* loadersWorkflow() {
  // The watcher is forked, so this generator ends at once while the listening goes on. An action
  // has already passed the reducer when it gets here.
  yield takeEvery([startLoading.type, stopLoading.type, resetState.type], ({ type, payload }: PayloadAction<LoaderId>) => {
    // Has to come before the lookup, since a reset carries no id. The values of the map are the
    // kinds, so each global loader is stopped, whether it was shown or not.
    if (type === resetState.type) return globalLoaders.forEach(stopGlobalLoader);
    const kind = globalLoaders.get(payload);
    // Ordinary ids have no kind and end here, their work having been done by the reducer.
    if (kind) (type === startLoading.type ? startGlobalLoader : stopGlobalLoader)(kind);
  });
}

/**
 * A missing key becomes false, so callers get a plain boolean that changes only when this one
 * operation starts or stops.
 */
export const selectIsLoading = (id: LoaderId) => (state: { loaders: State }) => state.loaders[id] ?? false;

/** Shows the operation as running until it has ended, however it ends. */
export async function withLoader<Result>(id: LoaderId, work: () => Promise<Result>): Promise<Result> {
  dispatch(startLoading(id));
  try {
    // The `await` is needed: with a bare `return work()` the `finally` would run as soon as the
    // promise was handed over, and the loader would stop while the work was still going on.
    return await work();
  } finally {
    // Reached on failure too, and the error still goes on to the caller.
    dispatch(stopLoading(id));
  }
}

// Every operation that one module starts and another shows: its name, and the object that it works on.

const loaderOf =
  <Id extends string | number>(name: string) =>
  (id: Id): LoaderId =>
    createLoader(name, id);
/**
 * The whole request becomes part of the id, so `{ id: 1 }` ends it with `{"id":1}`. Both sides
 * must build the request with its keys in the same order, or their ids differ.
 */
const loaderOfRequest =
  (name: string) =>
  (request: unknown): LoaderId =>
    createLoader(name, JSON.stringify(request));

/**
 * These have no object: one id, here `loading-close-account`, stands for the operation wherever it
 * is started.
 */
export const closeAccountLoader = createLoader('close-account');
/** @public */
export const consentLoader = createLoader('consent');
export const createAccountLoader = createLoader('create-account');
export const createEquityOrderLoader = createLoader('create-equity-order');
export const createNotReadyToTradeWalletsLoader = createLoader('create-not-ready-to-trade-wallets');
export const createSupportChatConversationLoader = createLoader('create-support-chat-conversation');
export const enableShareLendingLoader = createLoader('enable-share-lending');
export const fetchContactsLoader = createLoader('fetch-contacts');
export const fetchEligibleTradingTypesLoader = createLoader('fetch-eligible-trading-types');
export const fetchNotificationsLoader = createLoader('fetch-notifications');
export const fetchResetAccountCurrenciesLoader = createLoader('fetch-reset-account-currencies');
export const fetchSearchInitialDataLoader = createLoader('fetch-search-initial-data');
export const fetchSearchScreenListsLoader = createLoader('fetch-search-screen-lists');
export const fetchWalletsLoader = createLoader('fetch-wallets');
export const getLinkPreviewLoader = createLoader('get-link-preview');
export const interestOnCashFetchPaymentsLoader = createLoader('interest-on-cash-fetch-payments');
export const loadMoreSupportChatConversationsLoader = createLoader('load-more-support-chat-conversations');
export const modifyCfdOpenPositionQuantityLoader = createLoader('modify-cfd-open-position-quantity');
export const pieInvestWithdrawFetchOrdersLoader = createLoader('pie-invest-withdraw-fetch-orders');
export const prepareFlowStepLoader = createLoader('prepare-flow-step');
export const registrationWaitlistSubmitLoader = createLoader('registration-waitlist-submit');
export const resetAccountLoader = createLoader('reset-account');
export const retryAccountSetupTestLoader = createLoader('retry-account-setup-test');
export const setExtendedMarketHoursTradingEnabledLoader = createLoader('set-extended-market-hours-trading-enabled');
/** @public */
export const shareLendingDailyPaymentsLoader = createLoader('share-lending-daily-payments');
export const updateTradingCurrencyLoader = createLoader('update-trading-currency');

/**
 * These take the object's id, so that one row can be busy while its neighbours aren't: 7 gives
 * `loading-automated-list-7`. The text "7" gives the same id as the number.
 */
export const getAutomatedListLoader = loaderOf('automated-list');
export const getBlockProfileLoader = loaderOf('block-profile');
export const getUnblockProfileLoader = loaderOf('unblock-profile');
export const getFollowProfileLoader = loaderOf('follow-profile');
export const getFetchProfileLoader = loaderOf('fetch-profile');
export const getFetchProfilesLoader = loaderOf('fetch-profiles');
export const getFetchSocialPiesLoader = loaderOf('fetch-social-pies');
export const getCalendarEventLoader = loaderOf('calendar-event');
export const getFetchEconomicCalendarEventDetails = loaderOf('fetch-economic-calendar-event-details');
/** @public */
export const getCfdHistoryLoader = loaderOf('cfd-history');
export const getCreateCfdLimitStopOrderLoader = loaderOf('create-cfd-limit-stop-order');
export const getEditPieLoader = loaderOf('edit-pie');
export const getUnlinkPieLoader = loaderOf('unlink-pie');
export const getMoreButtonLoader = loaderOf('more-button');
export const getFetchInviteAFriendInviteProgressLoader = loaderOf('fetch-invite-progress');
export const getFetchMessageLoader = loaderOf('fetch-message');
export const getFetchMessagesLoader = loaderOf('fetch-messages');
export const getFetchSocialPieLoader = loaderOf('fetch-social-pie');
export const getSaveSocialPieLoader = loaderOf('save-social-pie');
export const getUnsaveSocialPieLoader = loaderOf('unsave-social-pie');
export const getFetchSupportChatMessagesLoader = loaderOf('fetch-support-chat-messages');
/** @public */
export const getInstrumentShareLendingPaymentsLoader = loaderOf('instrument-share-lending-payments');
export const getKYCLoader = loaderOf('kyc');
/**
 * The type argument narrows what may be passed, so a value outside `LogInType` is a type error
 * instead of an id that nobody shows.
 */
export const getLogInAndInitEssentialDataLoader = loaderOf<LogInType>('log-in');
export const getOpenTradeScreenLoader = loaderOf<TradingDirection>('open-trade-screen');
export const getOpenUpdateAddressLoader = loaderOf<'personal-details'>('open-update-address');
export const getValidateEquityOrderLoader = loaderOf('validate-equity-order');

/** @public */
export const getInstrumentsListLoader = loaderOfRequest('instruments-list');
export const openViewOnlyInstrumentFlyoutLoader = loaderOfRequest('open-view-only-instrument-flyout');
/** @public */
export const getInstrumentShareLendingPaymentDetailsLoader = loaderOfRequest('instrument-share-lending-payment-details');
/** @public */
export const getShareLendingDailyPaymentDetailsLoader = loaderOfRequest('share-lending-daily-payment-details');

/**
 * The action is part of the id, so investing in a pie and withdrawing from it are busy separately:
 * 7 and `invest` end it with `7-invest`.
 */
export const getOpenPieInvestWithdrawLoader = (pieId: number, action: 'invest' | 'withdraw'): LoaderId =>
  createLoader('open-pie-invest-withdraw', pieId, action);

/**
 * `type` decides which id field there is, which lets the compiler check the choice below.
 */
type PostPlace =
  | { type: 'community'; communityId: string | number }
  | { type: 'profile'; profileId: string | number }
  | { type: 'pie'; pieId: string | number };
export const getPostMessageLoader = (place: PostPlace): LoaderId =>
  createLoader('post-message', place.type === 'community' ? place.communityId : place.type === 'profile' ? place.profileId : place.pieId);
