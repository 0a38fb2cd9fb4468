/*
 * Leads an address that has opened the app to the screen it stands for, or to a page shown inside
 * the app. handleUniversalUrl waits for the app to start, then looks up the first part of the path
 * in two tables: handlers of the first run at once, those of the second after waitForCustomer. A
 * website address without a handler opens as a page, while an unknown name in the app's own scheme
 * is reported. Errors thrown on the way from the lookup to the handlers end in handleError.
 */
import type { PayloadAction } from '@reduxjs/toolkit';
import { z } from 'zod';
import { takeConversionCookies } from '@/core/analytics/conversionCookies';
import { processAppOpenAttributionData } from '@/core/analytics/installAttribution';
import { call } from '@/core/centralStore/effects';
import { fetchFeaturesEdge, getFeaturesEdgeFlag } from '@/core/flags/featuresEdge';
import { translate } from '@/core/l10n/translate';
import { closeModallyPresentedUI } from '@/core/layout/closeModallyPresentedUI';
import { showAlert } from '@/core/ui/components/alerts';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { getAppLinkPath, hasAppScheme } from '@/core/util/appLinking';
import { startTiming } from '@/core/util/elapsed';
import { openUrlInApp } from '@/core/util/openUrl';
import { reportError } from '@/core/util/reportError';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { getUrlObject, isUrlToPdfFile } from '@/core/util/urls';
import { handleDeepLinkUrl } from '@/features/cards/handleDeepLinkUrl';
import { navigateToPortfolioTransfer } from '@/features/portfolio-transfers/navigateToPortfolioTransfer';
import { handleReferralNavigation } from '@/features/promotions/handleReferralNavigation';
import { enterPromoCodesScreen } from '@/features/promotions/promoCodeScreens';
import { handleSocialTabOpen, scheduleSocialPostScreen } from '@/features/social/socialTab';
import { videosPlaylistScreen } from '@/features/support/videosPlaylistScreen';
import { openInterestOnCash } from '@/features/wallets/openInterestOnCash';
import { waitUntilAppIsInitialized } from '@/store/customer/appSlice';
import { getCustomerRegisterDate } from '@/store/customer/customer';
import { handleError } from '@/store/customer/handleError';
import { useGetCustomerActivationState } from '@/store/onboarding/activationState';
import { openIdentityVerification } from '@/store/onboarding/readyToTrade';
import { switchToSupportedAccount } from '@/store/session/switchToSupportedAccount';
import {
  handleOpenAccountUrl,
  handlePaymentReturn,
  handlePortfolioTabOpen,
  handleSupportedAccountsSwitch,
  leavePractice,
} from './accountLinks';
import { handleDocumentCentralUrl, handleSippDocumentsUrl } from './documentLinks';
import { handleInstrumentUrl } from './instrumentLink';
import { LinkIdSchema, getLinkSource, getLinkTarget, getWebsiteAddress, readLinkParams } from './links';
import { handleCreateInstitutionalPie, handleOpenPie, handleSharedPie } from './pieLinks';
import { handleEmailVerificationUrl, handleRecoverPasswordOpen, handleSendDocumentOpen } from './securityLinks';
import { waitForCustomer } from './waitForCustomer';

/**
 * The result is unknown because handlers are generators, async functions and plain functions
 * alike; handleUniversalUrl runs them all through call and looks at none of their results.
 */
type Handler = (link: URL) => unknown;

/**
 * One to forty letters, digits, underscores or hyphens, so a code with a space, a dot or a slash
 * is refused.
 */
const PromoCodeSchema = z.string().regex(/^[\w-]{1,40}$/);

/** By the first part of the path, for links of the website as for those of the app's own scheme. */
const linksForEverybody: Record<string, Handler> = {
  'open-account': handleOpenAccountUrl,
  'verify-email': handleEmailVerificationUrl,
  'reset-password': handleRecoverPasswordOpen,
  'send-document': handleSendDocumentOpen,
  invite: rememberWhereFrom,
  promocodes: handlePromoCodeUrl,
};

/** These wait for a customer: whoever follows one logged out gets there after the log-in. */
const linksForCustomers: Record<string, Handler> = {
  // Wrapped in a function because the handler takes the name of a tab, not the link.
  documents: () => handleDocumentCentralUrl('document-central-main-tab'),
  'monthly-statements': () => handleDocumentCentralUrl('monthly-statements-tab'),
  'sipp-documents': handleSippDocumentsUrl,
  instruments: handleInstrumentUrl,
  pies: handleSharedPie,
  'own-pie': handleOpenPie,
  'ready-made-pie': handleCreateInstitutionalPie,
  portfolio: handlePortfolioTabOpen,
  'portfolio-transfer': handlePortfolioTransferOpen,
  'interest-on-cash': handleInterestOnCashUrl,
  'switch-account': handleSupportedAccountsSwitch,
  videos: handleVideoPlaylistUrl,
  social: handleSocialUrl,
  'invite-a-friend': handleReferralUrl,
  payments: handlePaymentReturn,
  truelayer: handlePaymentReturn,
  callback: handleIdentityCheckReturn,
};

/**
 * Asks for own keys only, since the name comes from the link: a plain lookup of "constructor"
 * would find what every object inherits and call it as a handler.
 */
const find = (links: Record<string, Handler>, name: string) => (Object.hasOwn(links, name) ? links[name] : undefined);

/** Follows a link once the app is there. */
export function* handleUniversalUrl({ payload }: PayloadAction<string>) {
  const link = getUrlObject(payload);
  if (!link) return;
  const path = getAppLinkPath(link);
  // Stands before the branches, so that even a plain page opens only once the app is initialized.
  yield* call(waitUntilAppIsInitialized);
  if (!path) return void (yield* call(openUrlInApp, payload));
  // "/pies/abc" splits into "", "pies" and "abc", so the name is at index 1.
  const name = path.split('/')[1] ?? '';
  const handler = find(linksForEverybody, name);
  try {
    // The terms lie among the documents, which are a list of the app's own.
    if (!hasAppScheme(link) && isUrlToPdfFile(link.href)) return void (yield* call(openUrlInApp, payload));
    if (handler) return void (yield* call(handler, link));
    const customersHandler = find(linksForCustomers, name);
    // Looks at the whole address, parameters included, so such a link is recognised whatever its
    // first part is, and waits for a customer even if neither table knows it.
    const isForWallet = payload.includes('verify-apple');
    if (customersHandler || isForWallet) yield* call(waitForCustomer);
    // Only a truthy answer ends the matter here; otherwise the link goes on to its handler, to the
    // page or to the report below. Of a parameter given twice, fromEntries keeps the last value.
    if (isForWallet && (yield* call(handleDeepLinkUrl, payload, Object.fromEntries(link.searchParams)))) return;
    if (customersHandler) yield* call(customersHandler, link);
    // The phone hands over every page of the website.
    else if (!hasAppScheme(link)) yield* call(openUrlInApp, payload);
    else if (name) reportError(new Error(`The app has no "${name}"`), 'Link');
  } catch (error) {
    handleError(error);
  }
}

/**
 * Both kinds of link are recorded under their website address, so "invite" and "promocodes" leave
 * the same trace whichever way they came.
 */
function rememberWhereFrom(link: URL): void {
  takeConversionCookies();
  processAppOpenAttributionData({ data: { link: getWebsiteAddress(link) } });
}

/** With a newcomer the code goes into their registration; who is a customer already has to use it. */
function* handlePromoCodeUrl(link: URL) {
  // Comes before the check of the code and before the wait: whoever is logged out may register
  // next, and the campaign has to be stored by then.
  rememberWhereFrom(link);
  const promoCode = PromoCodeSchema.safeParse(getLinkTarget(link)).data;
  if (!promoCode) return;
  // Started before the wait so that its length can be compared with the customer's age. After a
  // wait of 5 minutes the limit is 6: registered 2 minutes ago means during the wait, and the code
  // is not offered again; registered an hour ago means a customer of old, who goes on.
  const getWait = startTiming();
  yield* call(waitForCustomer);
  const age = ServerTime.now() - Number(getCustomerRegisterDate());
  // The service's clock may be a little behind.
  if (age < getWait() + Time.MINUTE) return;
  const flags = yield* call(() => coverWhileSlow(fetchFeaturesEdge()));
  // The flag decides, not the request: if it reads as enabled the screen opens even after a failed
  // fetch. Otherwise a good answer means that codes are not offered, and a failed one is left to
  // its own error handling.
  if (!getFeaturesEdgeFlag('bonusPrograms').promoCodeEnabled)
    return flags.ok ? showAlert(translate('promo-code.not-offered')) : flags.error.handle?.();
  yield* call(enterPromoCodesScreen.open, { promoCode }, { strategy: 'modal' });
}

function* handlePortfolioTransferOpen(link: URL) {
  // Takes the first parameter whatever it is called.
  const [id] = link.searchParams.values();
  // Keeps the leading digits alone: "42-abc" gives 42, while "abc" or more than 15 digits gives
  // undefined.
  const transferId = LinkIdSchema.safeParse(/^\d+/.exec(id ?? '')?.[0]).data;
  // Compared with undefined because 0 passes the schema and is falsy.
  if (transferId === undefined) return;
  const isThere = yield* call(switchToSupportedAccount, {
    targetAccountTypes: ['EQUITY', 'ISA', 'SIPP', 'CASH_ISA'],
    canAssociateNewAccount: true,
    sourceUI: 'deep-link',
  });
  if (isThere) yield* call(navigateToPortfolioTransfer, transferId, true, getLinkSource(link));
}

function* handleInterestOnCashUrl(link: URL) {
  if (!(yield* leavePractice())) return;
  // A missing currency, or one like "eur", fails the whole schema and leaves undefined; the screen
  // opens all the same, without a target currency.
  const targetCurrency = readLinkParams(link, { currency: z.string().regex(/^[A-Z]{3}$/) })?.currency;
  closeModallyPresentedUI();
  yield* call(openInterestOnCash, { sourceUI: getLinkSource(link), targetCurrency });
}

function handleVideoPlaylistUrl(link: URL): unknown {
  const params = readLinkParams(link, { playlistId: z.string().min(1), videoId: z.string().optional() });
  // Without a playlistId the schema gives undefined and nothing opens; a videoId is optional and
  // only says where to scroll.
  return params && videosPlaylistScreen.open({ playlistId: params.playlistId, scrollToVideoId: params.videoId });
}

/** From a check of their identity, whose app has ended meanwhile. Whoever is verified has none to go on with. */
async function handleIdentityCheckReturn(): Promise<void> {
  const state = await useGetCustomerActivationState.execute({});
  // Entries that aren't objects turn into false and null into undefined, and the next line passes
  // over both.
  const statuses = state.ok ? Object.values(state.data.documents).map((document) => typeof document === 'object' && document?.status) : [];
  // An active customer with the statuses "VERIFIED" and false is done; any other status, or a
  // failed request, leads back into the verification.
  const isOver = state.ok && state.data.status === 'ACTIVE' && !statuses.some((status) => status && status !== 'VERIFIED');
  if (!isOver) await openIdentityVerification('button');
}

/** A shared post, or the whole area. */
function handleSocialUrl(link: URL): unknown {
  const postId = getLinkTarget(link);
  return postId ? scheduleSocialPostScreen(postId) : handleSocialTabOpen();
}

function handleReferralUrl(link: URL): unknown {
  // The invitation is optional: without an inviteId, or with an empty one, the navigation gets
  // undefined.
  return handleReferralNavigation(getLinkSource(link), readLinkParams(link, { inviteId: z.string().min(1) })?.inviteId);
}
