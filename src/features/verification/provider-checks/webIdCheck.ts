import { useEffect, useRef } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getWebsiteBaseUrl } from '@/core/api/apiConfiguration';
import { useInitializeWebIdCheck } from '@/core/api/sharedEndpoints';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { AppLinking, getAppLinkPath, openAppLink } from '@/core/util/appLinking';
import { useEventCallback } from '@/core/util/hooks';
import { openUrlInBrowser } from '@/core/util/openUrl';
import { reportError } from '@/core/util/reportError';
import { withPrepareFlowStepLoader } from '@/features/flows/flowSteps';
import { openAuthSession, prepareAuthSession } from '@/platform/authSession';
import { LONGEST_CHECK, runUnlocked } from '../runUnlocked';

export const WebIdCallbackUrlPath = '/callback/web-id';

/** A link of the website, which opens the app. */
export const getWebIdCallbackUrl = (): string => `${getWebsiteBaseUrl()}${WebIdCallbackUrlPath}`;

/** `onCallback` is called when the check has led back to the app. */
function useWebIdHandler(onCallback: () => void): (url: string) => Promise<void> {
  /** The link may come from the browser over the app and from the platform. */
  const isBack = useRef(false);
  const comeBack = useEventCallback(() => {
    if (!isBack.current) onCallback();
    isBack.current = true;
  });
  useEffect(prepareAuthSession, []);
  useEffect(
    () =>
      AppLinking.registerHandler((link) => {
        // The provider may add to it: a language, a result.
        if (!getAppLinkPath(link)?.includes(WebIdCallbackUrlPath)) return false;
        comeBack();
        return true;
      }),
    [comeBack],
  );
  return async (url) => {
    isBack.current = false;
    try {
      if (!openAuthSession) return void ((await openUrlInBrowser(url)) === false && showSomethingWentWrongAlert());
      const link = await runUnlocked(() => openAuthSession!(url, getWebIdCallbackUrl()), LONGEST_CHECK);
      // Not every platform sends the link by itself, too.
      if (link) openAppLink(link);
    } catch (error) {
      // A phone without a browser, for one.
      reportError(error, 'Identity check in the browser');
      showSomethingWentWrongAlert();
    }
  };
}

/** Starts a check on the provider's pages. */
export function useWebId({ onCallback, onInvalidPhoneNumber }: { onCallback: () => void; onInvalidPhoneNumber: () => void }) {
  const openCheck = useWebIdHandler(onCallback);
  return () =>
    withPrepareFlowStepLoader(async () => {
      AmplitudeLogger.logEvent('identity-verification-step-web-id-init');
      const result = await useInitializeWebIdCheck.execute({});
      if (result.ok) void openCheck(result.data.url);
      else if (result.error.type === 'InvalidPhoneNumberException') onInvalidPhoneNumber();
      else result.error.handle();
    });
}
