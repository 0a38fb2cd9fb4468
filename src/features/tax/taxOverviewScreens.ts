import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** A year's taxes, for customers of the German dealer. */
export const taxOverviewScreen = registerScreen({
  id: 'taxOverview',
  header: { getTitle: (translate) => translate('tax-exemption.label.tax-overview') },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./overview/TaxOverviewScreenContent').then((module) => module.TaxOverviewScreenContent)),
  onDidOpen: () => AmplitudeLogger.logEvent('tax-overview-screen-open'),
});

export const taxOverviewRequestLossCertificateScreen = registerScreen({
  id: 'taxOverviewRequestLossCertificate',
  header: { getLabel: (translate) => translate('tax-exemption.request-loss-certificate.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() =>
    import('./loss-certificate/LossCertificateScreenContents').then((module) => module.TaxOverviewRequestLossCertificateScreenContent),
  ),
  onDidOpen: () => AmplitudeLogger.logEvent('tax-overview-request-loss-certificate-screen-open'),
});

export const taxOverviewCancelLossCertificateScreen = registerScreen({
  id: 'taxOverviewCancelLossCertificate',
  header: { getLabel: (translate) => translate('tax-exemption.cancel-loss-certificate.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() =>
    import('./loss-certificate/LossCertificateScreenContents').then((module) => module.TaxOverviewCancelLossCertificateScreenContent),
  ),
  onDidOpen: () => AmplitudeLogger.logEvent('tax-overview-cancel-loss-certificate-screen-open'),
});
