import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

export type ExternalRedirectProps = {
  serviceName?: string;
  serviceLogoUrl?: string;
  onDidFollowRedirect: (setLoading: (isLoading: boolean) => void, close: () => void) => void;
};

/** Says where the customer is about to be sent. */
export const externalRedirectFlyout = registerFlyout<ExternalRedirectProps>({
  id: 'externalRedirect',
  header: {},
  content: lazy(() => import('./ExternalRedirectFlyoutContents').then((module) => module.ExternalRedirectFlyoutContent)),
});

/** The same before a bank lets its account be seen. */
export const trueLayerAuthExternalRedirectFlyout = registerFlyout<ExternalRedirectProps>({
  id: 'trueLayerAuthExternalRedirect',
  header: {},
  content: lazy(() => import('./ExternalRedirectFlyoutContents').then((module) => module.TrueLayerAuthExternalRedirectFlyoutContent)),
});
