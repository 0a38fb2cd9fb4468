import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { changeTaxExemption, getPresentTaxYear } from './exemption/taxExemptionStore';
import { useGetCustomerTaxExemption, useGetCustomerTaxExemptionStatus } from './taxExemptionEndpoints';

export type TaxExemptionDetailsParams = {
  sourceUI: 'tax-exemption-intro' | 'tax-overview-exemption-section-header' | 'tax-overview-exemption-section-promo';
};

/** The order by which what the customer earns stays free of tax up to an amount. */
export const taxExemptionDetailsScreen = registerScreen<TaxExemptionDetailsParams>({
  id: 'taxExemptionDetails',
  header: {
    getTitle: (translate) => translate('tax-exemption.label.tax-overview'),
    buttons: {
      use: ({ sourceUI }) => (sourceUI === 'tax-exemption-intro' ? [] : [TaxExemptionDetailsScreenHeaderInfoButton]),
    },
  },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./exemption/TaxExemptionDetailsScreenContent').then((module) => module.TaxExemptionDetailsScreenContent)),
  async onWillOpen({ sourceUI }) {
    const status = await coverWhileSlow(useGetCustomerTaxExemptionStatus.execute({}));
    if (!status.ok) {
      status.error.handle();
      return { continue: false };
    }
    if (!status.data.hasExemption && sourceUI === 'tax-overview-exemption-section-promo') {
      // Whoever has no order yet goes another way, which has this screen in it. Nothing waits for its end.
      void taxExemptionIntroScreen.open({}, { strategy: 'modal' });
      return { continue: false };
    }
    changeTaxExemption({ type: 'opened', taxYear: getPresentTaxYear() });
    const exemption = await coverWhileSlow(useGetCustomerTaxExemption.execute({}, { staleAfterMs: 0 }));
    if (!exemption.ok) exemption.error.handle();
    return { continue: exemption.ok };
  },
  onDidOpen: (params) => AmplitudeLogger.logEvent('tax-overview-details-opened', params),
});

const TaxExemptionDetailsScreenHeaderInfoButton = lazy(() =>
  import('./exemption/TaxExemptionDetailsScreenHeaderInfoButton').then((module) => module.TaxExemptionDetailsScreenHeaderInfoButton),
);

/** What the order is good for, before the first one. */
export const taxExemptionIntroScreen = registerScreen({
  id: 'taxExemptionIntro',
  header: { getLabel: (translate) => translate('tax-exemption.intro.title') },
  layouts: LayoutPresets.ShortModal(['taxExemptionDetails', 'taxExemptionSuccess']),
  content: lazy(() => import('./exemption/TaxExemptionNotices').then((module) => module.TaxExemptionIntroScreenContent)),
  onDidOpen: () => AmplitudeLogger.logEvent('tax-overview-intro-screen-opened'),
});

export const taxExemptionSuccessScreen = registerScreen({
  id: 'taxExemptionSuccess',
  header: { getLabel: (translate) => translate('tax-exemption.success.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./exemption/TaxExemptionNotices').then((module) => module.TaxExemptionSuccessScreenContent)),
  onDidOpen: () => AmplitudeLogger.logEvent('tax-overview-success-screen-opened'),
});

export const taxExemptionInfoScreen = registerScreen({
  id: 'taxExemptionInfo',
  header: { getLabel: (translate) => translate('tax-exemption.label') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./exemption/TaxExemptionNotices').then((module) => module.TaxExemptionInfoScreenContent)),
  onDidOpen: () => AmplitudeLogger.logEvent('tax-overview-info-screen-opened'),
});

export const taxExemptionAutoRenewalFlyout = registerFlyout({
  id: 'taxExemptionAutoRenewal',
  header: { getTitle: (translate) => translate('tax-exemption.auto-renewal.title') },
  content: lazy(() => import('./exemption/TaxExemptionNotices').then((module) => module.TaxExemptionAutoRenewalFlyout)),
});
