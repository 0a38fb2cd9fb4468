import { z } from 'zod';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { BaseUrlPresets } from '@/core/api/baseUrlPresets';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import type { Translate } from '@/core/l10n/translate';
import { ask, registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { Dealer } from '@/core/schemas/accountKinds';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { WarningYellowImage } from '@/core/ui/images/outcomeImages';

const dealersThatWarn: readonly Dealer[] = ['KORAUK', 'ZELVCY', 'ZELVDE'];

/** The warning that the law asks for. `value`: how many per cent of retail customers lose money with CFDs. */
export async function maybeShowCfdEsmaWarningFlyout(
  translate: Translate,
  dealer: Dealer,
  value: number | undefined,
  sourceUI: string,
): Promise<{ canContinue: boolean }> {
  if (!dealersThatWarn.includes(dealer)) return { canContinue: true };
  AmplitudeLogger.logEvent('cfd-risk-warning-flyout-open', { sourceUI });
  const answer = await ask(presentationFlyout, {
    ImageComponent: WarningYellowImage,
    title: translate('cfd-risk-warning.title'),
    subtitle:
      value === undefined ? translate('cfd-risk-warning.description') : translate('cfd-risk-warning.description-with-share', { value }),
    primaryButton: { text: translate('UIControls.iUnderstand'), onPress: (close) => close(true) },
  });
  return { canContinue: answer === true };
}

const countriesByDealer: Partial<Record<Dealer, readonly string[]>> = { KORAUK: ['FR', 'ES', 'BE'], ZELVCY: ['ES'] };

/** Whether the customer still has to confirm that nobody talked them into CFDs. */
export function isCfdSelfInitiatedFlyoutRequired(countryCode: string, dealer: Dealer, accountId?: number): boolean {
  const accepted = accountId === undefined ? undefined : appLocalStorage.get('didAcceptCfdSelfInitiatedByAccountId')[accountId];
  return accepted !== countryCode && (countriesByDealer[dealer]?.includes(countryCode) ?? false);
}

export type CfdSelfInitiatedParams = {
  residencyCode: string;
  dealer: Dealer;
  accountId?: number;
  sourceUI: string;
  /** Once: true when the customer has confirmed it and the service has noted it. */
  onClose: (canContinue: boolean) => void;
};

const cfdSelfInitiatedFlyout = registerFlyout<CfdSelfInitiatedParams>({
  id: 'cfdSelfInitiatedFlyout',
  header: {},
  getLabel: (translate) => translate('cfd-self-initiated.title'),
  content: lazy(() => import('./risk-warnings/CfdSelfInitiatedFlyoutContent').then((module) => module.CfdSelfInitiatedFlyoutContent)),
});

export async function showCfdSelfInitiatedFlyout(
  countryCode: string,
  dealer: Dealer,
  accountId: number | undefined,
  sourceUI: string,
): Promise<{ canContinue: boolean }> {
  if (!isCfdSelfInitiatedFlyoutRequired(countryCode, dealer, accountId)) return { canContinue: true };
  AmplitudeLogger.logEvent('cfd-self-initiated-flyout-open', { sourceUI, countryCode });
  const canContinue = await new Promise<boolean>((resolve) => {
    const params = { residencyCode: countryCode, dealer, accountId, sourceUI, onClose: resolve };
    void cfdSelfInitiatedFlyout.open(params).then((isShown) => isShown || resolve(false));
  });
  return { canContinue };
}

export const useAcceptCfdSelfInitiated = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'acceptCfdSelfInitiated',
      method: 'POST',
      path: '/rest/consents/v1/self-initiated/cfd',
      payload: { query: { countryCode: z.string() } },
    },
    options: { baseUrl: BaseUrlPresets.getLiveBaseUrl, isIdempotent: true },
  },
});

/** Says whether the service has noted it. */
export async function acceptCfdSelfInitiated({
  residencyCode,
  accountId,
  sourceUI,
  shouldHandleError,
}: {
  residencyCode: string;
  accountId?: number;
  sourceUI: string;
  shouldHandleError: boolean;
}): Promise<boolean> {
  const result = await useAcceptCfdSelfInitiated.execute({ query: { countryCode: residencyCode } });
  if (!result.ok) {
    if (shouldHandleError) result.error.handle();
    return false;
  }
  AmplitudeLogger.logEvent('accept-cfd-self-initiated', { sourceUI, countryCode: residencyCode });
  if (accountId !== undefined) {
    void appLocalStorage.update('didAcceptCfdSelfInitiatedByAccountId', ({ value }) => void (value[accountId] = residencyCode));
  }
  return true;
}
