import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { useGetIsaCashbackDetails } from '@/features/tax/isaCashback';

export const useAcceptIsaCashbackConsent = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'acceptIsaCashbackConsent', method: 'POST', path: '/rest/consents/v1/isa-cashback' },
    options: { isIdempotent: true },
  },
  onDidExecute: () => useGetIsaCashbackDetails.invalidate({}),
});

export const useAcceptSpanishCfdConsent = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'acceptSpanishCfdConsent', method: 'POST', path: '/rest/consents/v1/spain-cfd' },
    options: { isIdempotent: true },
  },
});

export const consentIsaCashbackScreen = registerScreen({
  id: 'consentIsaCashback',
  header: { getLabel: (translate) => translate('consents.isa-cashback.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./consents/ExpressConsentScreenContent').then((module) => module.ExpressConsentScreenContent)),
});

/** Whoever trades CFDs from Spain writes down that they know what these are. */
export const consentSpanishCfdScreen = registerScreen({
  id: 'consentSpanishCfd',
  header: { getTitle: (translate) => translate('consents.spain-cfd.disclaimer.title') },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./consents/SpainCfdConsentScreenContent').then((module) => module.SpainCfdConsentScreenContent)),
});

export const googleAnalyticsConsentScreen = registerScreen({
  id: 'googleAnalyticsConsent',
  header: { getLabel: (translate) => translate('tracking-transparency.title'), headerVisibility: 'never' },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() =>
    import('./consents/GoogleAnalyticsConsentScreenContent').then((module) => module.GoogleAnalyticsConsentScreenContent),
  ),
});
