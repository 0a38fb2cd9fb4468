import type { FlyoutHandle } from '@/core/layout/flyouts/registerFlyout';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { AppLinking } from '@/core/util/appLinking';
import { openUrlInBrowser } from '@/core/util/openUrl';
import { type Result, err, ok } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getUrlObject } from '@/core/util/urls';
import { type ExternalRedirectProps, externalRedirectFlyout } from './externalRedirectFlyouts';

type Provider = {
  paymentProviderName?: string;
  paymentProviderLogoUrl?: string;
  isCallbackUrl: (link: URL) => boolean;
  /** The customer is on their way: from here on, nobody knows what they agree to there. */
  onDidLeave?: () => void;
  /** They never were: the page can't be opened. */
  onDidStay?: () => void;
};

export type RedirectOutcome = Result<{ queryParams: Record<string, string> }, 'cancel'>;

const getState = (url: URL | undefined) => url?.searchParams.get('state') ?? undefined;

/** Sends the customer to a page outside, and waits until a link brings them back. */
export function handlePaymentsRedirectAction(
  { url }: { url: string },
  { paymentProviderName, paymentProviderLogoUrl, isCallbackUrl, onDidLeave, onDidStay }: Provider,
  flyout: Pick<FlyoutHandle<ExternalRedirectProps>, 'open'> = externalRedirectFlyout,
): Promise<RedirectOutcome> {
  const stamp = getSessionStamp();
  const state = getState(getUrlObject(url));
  return new Promise((resolve) => {
    let stopWaiting = () => {};
    const settle = (outcome: RedirectOutcome) => {
      stopWaiting();
      resolve(outcome);
    };
    const onDidFollowRedirect: ExternalRedirectProps['onDidFollowRedirect'] = (setLoading, close) => {
      stopWaiting();
      stopWaiting = AppLinking.registerHandler((link) => {
        const givenState = getState(link);
        // Another journey's, or another customer's.
        if (!isCallbackUrl(link) || !isCurrentSession(stamp) || (state && givenState && givenState !== state)) return false;
        // Anybody can call the app with such a link. One that doesn't know the state brings the customer back, and says nothing.
        settle(ok({ queryParams: givenState === state ? Object.fromEntries(link.searchParams) : {} }));
        close();
        return true;
      });
      setLoading(true);
      onDidLeave?.();
      void openUrlInBrowser(url).then((isOpen) => {
        if (isOpen) return;
        setLoading(false);
        onDidStay?.();
        if (isOpen === false) showSomethingWentWrongAlert();
      });
    };
    const cancel = () => settle(err('cancel'));
    const props = { serviceName: paymentProviderName, serviceLogoUrl: paymentProviderLogoUrl, onDidFollowRedirect };
    void flyout.open(props, { onWillClose: cancel, onDidClose: cancel }).then((isShown) => isShown || cancel());
  });
}
