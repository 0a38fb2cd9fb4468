/*
 * Opens interest on cash on its welcome screen or its dashboard, depending on the account's
 * configuration. The hook and the plain function lead to the same steps: read the configuration,
 * stop if the session has changed or an app link was followed meanwhile, then choose and open. The
 * hook loads the configuration ahead of the press, while the plain function shows a loader during
 * the wait. Demo accounts skip the configuration and get the welcome screen.
 */
import { type LoaderId, getGlobalLoader, withLoader } from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { NewPositiveImage } from '@/core/ui/images/outcomeImages';
import { watchForAppLinks } from '@/core/util/appLinking';
import { useEventCallback } from '@/core/util/hooks';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { continuePress } from '@/core/util/unansweredPresses';
import { faqScreen } from '@/features/support/faqScreen';
import { getAccountType, useAccountType } from '@/store/customer/customer';
import { type InterestConfig, useGetInterestConfig } from './interestEndpoints';
import { interestOnCashDashboardScreen, interestOnCashWelcomeScreen } from './interestOnCashScreens';

type Params = { sourceUI: string; targetCurrency?: string };
type FirstScreen = 'welcome' | 'dashboard';

/** Whoever has had interest sees what it earns, also while it is off. */
export const getInitialInterestOnCashScreen = async (config: InterestConfig | null): Promise<FirstScreen> =>
  config && (config.enabled || config.consentView === 'none') ? 'dashboard' : 'welcome';

/**
 * Only the welcome screen needs a strategy; with 'replace' the dashboard takes its place once
 * interest is on.
 */
export const openInterestOnCashScreen = (screen: FirstScreen, params: Params) =>
  screen === 'dashboard'
    ? interestOnCashDashboardScreen.open(params)
    : interestOnCashWelcomeScreen.open({ ...params, closeStrategy: 'replace' });

async function openFirstInterestOnCashScreen(params: Params): Promise<void> {
  // The session and the watch for links are both taken before the first await, or a change during
  // the request would go unnoticed.
  const session = getSessionStamp();
  const hasGoneOn = watchForAppLinks();
  const config = getAccountType() === 'DEMO' ? undefined : await useGetInterestConfig.execute({});
  // Comes before the error is handled, so that a failure isn't reported to somebody who has
  // already gone elsewhere or changed account.
  if (!isCurrentSession(session) || hasGoneOn()) return;
  if (config && !config.ok) return config.error.handle();
  // With interest off, consentView 'none' leads to the dashboard and 'initial' to the welcome
  // screen. A demo account has no configuration, so null is passed, which also gives the welcome
  // screen.
  await openInterestOnCashScreen(await continuePress(getInitialInterestOnCashScreen(config?.data ?? null)), params);
}

/** For what is on display: the configuration is mostly there by the time of the press. */
export function useOpenInterestOnCash(params: Params): () => Promise<void> {
  // Called only to have the configuration loaded, and its result is ignored. It asks with the same
  // {} as the press does, so the press can use that answer.
  useGetInterestConfig(useAccountType() === 'DEMO' ? null : {});
  return useEventCallback(() => openFirstInterestOnCashScreen(params));
}

/**
 * The loader is taken out of the parameters, so the rest can go to the screen as they are.
 */
export const openInterestOnCash = ({ loader = getGlobalLoader('with-mask'), ...params }: Params & { loader?: LoaderId }): Promise<void> =>
  withLoader(loader, () => openFirstInterestOnCashScreen(params));

/** Says that interest is on. */
export const openInterestOnCashEnabledScreen = () =>
  presentationFlyout.open({
    ImageComponent: NewPositiveImage,
    title: translate('interest-on-cash.enabled.title'),
    subtitle: translate('interest-on-cash.enabled.description'),
    primaryButton: { text: translate('UIControls.done'), onPress: (close) => close(), testID: 'interest-enabled-done-button' },
  });

type FAQArguments = { dealer?: string; tradingType?: string; options?: Parameters<typeof faqScreen.open>[1] };

/**
 * Missing parts are left out together with their hyphen: only a trading type of 'ISA' gives
 * 'interest-on-cash-ISA', and neither part gives 'interest-on-cash'.
 */
export const openInterestOnCashFAQ = ({ dealer, tradingType, options }: FAQArguments) =>
  faqScreen.open({ id: ['interest-on-cash', dealer, tradingType].filter(Boolean).join('-') }, options);
