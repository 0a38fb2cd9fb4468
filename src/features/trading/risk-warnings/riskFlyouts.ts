/*
 * Registers the two risk warnings with contents that are imported lazily, which also keeps the
 * modules from importing each other in a circle at load: `riskConfirmations` needs these flyouts,
 * and their contents need its endpoints.
 */
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

// Ask them: they answer true when the customer accepts the risk, and nothing however else they close.

export const instrumentCryptoFundFinalRiskConfirmationFlyout = registerFlyout<{ customerName: string }, boolean>({
  id: 'instrumentCryptoFundFinalRiskConfirmation',
  header: {},
  content: lazy(() =>
    import('./InstrumentCryptoFundFinalRiskConfirmationFlyoutContent').then(
      (module) => module.InstrumentCryptoFundFinalRiskConfirmationFlyoutContent,
    ),
  ),
  getLabel: (translate) => translate('crypto-etn.final-risk.title'),
});

/**
 * The ticker is there for the content's logging; the text of the warning doesn't name the
 * instrument.
 */
export const volatileInstrumentWarningFlyout = registerFlyout<{ ticker: string }, boolean>({
  id: 'volatileInstrumentWarningFlyout',
  header: {},
  content: lazy(() => import('./VolatileInstrumentWarningFlyoutContent').then((module) => module.VolatileInstrumentWarningFlyoutContent)),
  getLabel: (translate) => translate('InstrumentVolatilityWarning.title'),
});
