import type { RefObject } from 'react';
import type { ViewInstance } from 'react-native';
import { createArch } from './arch';

type Nothing = Record<string, never>;

export type AppEvents = {
  closeAllFlyouts: Nothing;
  closeFlyout: void;
  /** The id alone. */
  flyoutClosed: string;
  closeAllActionSheets: Nothing;
  /** After a log-in or a change of account. */
  essentialDataLoaded: void;
  heavyLoaderDismissed: void;
  flowWillClose: Nothing;
  /** With the error only when the customer started the flow. */
  flowInitError: { error?: unknown };
  /** False also when a ticket just closes. */
  onTradeResult: { success: boolean };
  onDepositFundsFlowClosed: { paymentResponse?: { resultCode: string } };
  postSubmitted: { domain: { type: 'community'; communityId: string } | { type: 'profile'; profileId: string } };
  scrollToMessage: RefObject<ViewInstance | null>;
  scrollToTop: { scrollableId: string };
  calendarEventsScrollToTop: void;
  setSearchListsColumnSelectedItem: { item: unknown };
  itemPressedIn: { listId: string; index: number };
  itemPressedOut: { listId: string; index: number };
  instrumentScreenOrderUpdate: { id: string };
  hideAppFooterSeparator: Nothing;
  showAppFooterSeparator: Nothing;
  closeAdvancedChartModalScreen: { layerId: string };
  onInitialChatConversationStatusUpdate: Nothing;
  marketingConsentSubmitted: Nothing;
  webMarketingConsentConditionDecided: { shouldShow: boolean };
};

/** Moments and requests that concern the whole app. */
export const appArch = createArch<AppEvents>();
