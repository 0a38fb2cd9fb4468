import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import type { EndpointError } from '@/core/api/endpointTypes';
import { translate } from '@/core/l10n/translate';
import { showToast } from '@/core/ui/components/showToast';
import type { Result } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import {
  type InterestConfig,
  refreshInterest,
  setInterestEnabled,
  useAcceptInterestOnCashConsent,
  useGetInterestConfig,
} from '../interestEndpoints';

/** Whether it has come to that. Without an answer the service's own state says so. */
async function isDone(outcome: Result<unknown, EndpointError>, isTrue: (config: InterestConfig) => boolean): Promise<boolean> {
  if (outcome.ok) return true;
  if (isOutcomeUnknown(outcome.error)) {
    const config = await useGetInterestConfig.execute({}, { staleAfterMs: 0 });
    if (config.ok && isTrue(config.data)) return true;
  }
  outcome.error.handle();
  return false;
}

type Options = {
  /** Without the consent nothing is switched on. */
  shouldFirstAcceptConsent: boolean;
  shouldShowSuccess: boolean;
};

/** Switches interest on or off. Says whether it is so now, and tells the customer why not. */
export function useEnableInterestOnCashMutation({ shouldFirstAcceptConsent, shouldShowSuccess }: Options) {
  const consent = useAcceptInterestOnCashConsent();
  const { execute, isLoading } = setInterestEnabled();
  return {
    isLoading: isLoading || consent.isLoading,
    async execute(enabled: boolean): Promise<boolean> {
      const stamp = getSessionStamp();
      if (enabled && shouldFirstAcceptConsent) {
        const isAccepted = await isDone(await consent.execute({}), ({ consentAccepted }) => consentAccepted);
        if (!isAccepted || !isCurrentSession(stamp)) return false;
      }
      const isSet = await isDone(await execute({ body: { enabled } }), (config) => config.enabled === enabled);
      // In another account it would say what isn't so there.
      if (!isCurrentSession(stamp)) return false;
      if (isSet) refreshInterest();
      if (isSet && shouldShowSuccess) showToast(translate(enabled ? 'interest-on-cash.enabled.title' : 'interest-on-cash.disabled'));
      return isSet;
    },
  };
}
