import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { ComplexInstrumentsTestScreenIds } from './complexInstrumentsScreenIds';
import type { ComplexInstrumentsTestMetadata } from './complexInstrumentsTestMetadata';

type Params = { testMetadata: ComplexInstrumentsTestMetadata };

const RestrictedInvestorScreenId = 'cryptoETNRestrictedInvestorScreen';

export const cryptoETNIntroScreen = registerScreen<Params>({
  id: 'cryptoETNIntro',
  header: {
    getLabel: (translate) => translate('complex-instrument.crypto-etn-title'),
    getNavigationButtonsColor: ({ white }) => white,
    BackgroundComponent: lazy(() => import('./CryptoETNIntroScreenContent').then((module) => module.CryptoETNIntroHeaderBackground)),
  },
  layouts: LayoutPresets.SingleColumn([RestrictedInvestorScreenId, ...ComplexInstrumentsTestScreenIds]),
  onDidOpen: () => AmplitudeLogger.logEvent('crypto-etn-intro-shown'),
  content: lazy(() => import('./CryptoETNIntroScreenContent').then((module) => module.CryptoETNIntroScreenContent)),
});

export const cryptoETNRestrictedInvestorScreen = registerScreen<Params>({
  id: RestrictedInvestorScreenId,
  header: { getLabel: (translate) => translate('crypto-etn.restricted-investor.title') },
  layouts: LayoutPresets.SingleColumn(ComplexInstrumentsTestScreenIds),
  onDidOpen: () => AmplitudeLogger.logEvent('crypto-etn-restricted-investor-shown'),
  content: lazy(() =>
    import('./CryptoETNRestrictedInvestorScreenContent').then((module) => module.CryptoETNRestrictedInvestorScreenContent),
  ),
});

export const cryptoETNUnlockAccessConsentScreen = registerScreen<Params>({
  id: 'cryptoETNUnlockAccessConsent',
  header: { headerVisibility: 'never', getLabel: (translate) => translate('crypto-etn.end-of-reflection-period.success.title') },
  layouts: LayoutPresets.SingleColumn([], [], { type: 'modal', staticHeight: true, maxHeight: 560 }),
  onDidOpen: () => AmplitudeLogger.logEvent('crypto-etn-unlock-access-consent-shown'),
  content: lazy(() =>
    import('./CryptoETNUnlockAccessConsentScreenContent').then((module) => module.CryptoETNUnlockAccessConsentScreenContent),
  ),
});

/** The customer has to think it over for a while. */
export const cryptoETNActiveReflectionPeriodFlyout = registerFlyout<Params>({
  id: 'cryptoETNActiveReflectionPeriod',
  layout: { type: 'modal' },
  header: { headerVisibility: 'never' },
  getLabel: (translate) => translate('crypto-etn.active-reflection-period.title'),
  onDidOpen: () => AmplitudeLogger.logEvent('crypto-etn-active-reflection-period-shown'),
  content: lazy(() => import('./CryptoETNReflectionPeriodFlyoutContent').then((module) => module.CryptoETNReflectionPeriodFlyoutContent)),
});
