/*
 * Registers the pension acknowledgement as a modal where the tablet constraint holds and as a
 * flyout elsewhere, and loads its content only when needed.
 */
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import { TabletLayoutDimensionsConstraint } from '@/core/layout/windowThresholds';

/** Ask it: it answers true when the customer has acknowledged what a pension is. */
export const sippAcknowledgementConsentScreen = registerFlyout<{}, boolean>({
  id: 'sippAcknowledgementConsent',
  header: {},
  layout: {
    type: 'condition',
    if: TabletLayoutDimensionsConstraint,
    then: { type: 'modal', staticHeight: true },
    else: { type: 'flyout', staticHeight: true },
  },
  // The same key as the heading in the content, so label and heading stay alike.
  getLabel: (translate) => translate('account-setup.terms-and-policies.sipp.acknowledgement.title'),
  content: lazy(() => import('./SippAcknowledgementContent').then((module) => module.SippAcknowledgementConsentScreenContent)),
});
