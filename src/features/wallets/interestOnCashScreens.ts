/*
 * Registers the welcome, dashboard and payment details screens of interest on cash, and a flyout
 * about taxes. The contents are imported lazily, so registering a screen doesn't load its
 * components. Welcome and dashboard build their layouts from one shared list of ids, each putting
 * itself first, while payment details and the flyout don't use that list for their own layout. The
 * parameter types here are what callers have to pass to open them.
 */
import type { SharedValue } from 'react-native-reanimated';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** They open in one another's stacks. */
export const InterestOnCashScreenIds = ['interestOnCashWelcome', 'interestOnCashDashboard', 'interestOnCashPaymentDetails', 'faq'] as const;

/** A stack starts on the first of its screens. */
const startWith = (id: string) => LayoutPresets.SingleColumn([...new Set([id, ...InterestOnCashScreenIds])]);

export type InterestOnCashWelcomeParams = {
  /**
   * Required, so each caller that opens the screen has to say where it was opened from.
   */
  sourceUI: string;
  /** What becomes of the screen once interest is on: the dashboard takes its place, or its modal closes. */
  closeStrategy: 'replace' | 'close-modal';
  targetCurrency?: string;
  /** How far the content has scrolled, and how high its picture is. */
  scrollY?: SharedValue<number>;
  /**
   * Optional like scrollY, because whoever opens the screen knows neither:
   * openInterestOnCashScreen passes only the source, the currency and the strategy. A change of
   * scrollY doesn't render React components by itself, whereas this is a plain number.
   */
  imageHeight?: number;
};

/**
 * Title and background of the header come from the same module, so it is loaded once for both.
 */
export const interestOnCashWelcomeScreen = registerScreen<InterestOnCashWelcomeParams>({
  id: 'interestOnCashWelcome',
  header: {
    getLabel: (translate) => translate('label.interest-on-cash'),
    TitleComponent: lazy(() => import('./interest/InterestOnCashHeader').then((module) => module.InterestOnCashHeaderTitle)),
    BackgroundComponent: lazy(() => import('./interest/InterestOnCashHeader').then((module) => module.InterestOnCashHeaderBackground)),
    getNavigationButtonsColor: (colors) => colors.white,
  },
  getContentBackgroundColor: (colors) => colors.brandBackground,
  layouts: startWith('interestOnCashWelcome'),
  content: lazy(() => import('./interest/InterestOnCashWelcome').then((module) => module.InterestOnCashWelcome)),
});

/**
 * The same as for the welcome screen but without a closeStrategy, so one set of parameters can
 * serve whichever of the two is opened first.
 */
export type InterestOnCashDashboardParams = { sourceUI: string; targetCurrency?: string };

/**
 * The layout is dashboard, welcome, payment details, faq: the Set keeps the first place of an id
 * and drops its repetition further down the list.
 */
export const interestOnCashDashboardScreen = registerScreen<InterestOnCashDashboardParams>({
  id: 'interestOnCashDashboard',
  header: {
    getTitle: (translate) => translate('label.interest-on-cash'),
    buttons: [lazy(() => import('./interest/InterestOnCashInfoButton').then((module) => module.InterestOnCashInfoButton))],
  },
  layouts: startWith('interestOnCashDashboard'),
  content: lazy(() => import('./InterestOnCashDashboardScreenContent').then((module) => module.InterestOnCashDashboardScreenContent)),
});

/**
 * Carries only the id, so the content has to look the payment up. Its own layout is a short modal,
 * although its id is also listed in the stacks of the welcome screen and the dashboard.
 */
export const interestOnCashPaymentDetailsScreen = registerScreen<{ paymentId: string }>({
  id: 'interestOnCashPaymentDetails',
  header: { getTitle: (translate) => translate('label.interest-on-cash') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() =>
    import('./interest/InterestOnCashPaymentDetailsScreenContent').then((module) => module.InterestOnCashPaymentDetailsScreenContent),
  ),
});

/**
 * Takes no parameters: the title and content are the same for whichever payment it is opened from.
 */
export const interestOnCashPaymentDetailsTaxesInfoFlyout = registerFlyout({
  id: 'interestOnCashPaymentDetailsTaxesInfo',
  header: { getTitle: (translate) => translate('interest-on-cash.payment-details.taxes') },
  content: lazy(() => import('./interest/TaxesInfoFlyoutContent').then((module) => module.TaxesInfoFlyoutContent)),
});
