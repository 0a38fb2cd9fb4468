/*
 * Draws an info icon button that starts the share lending flow through the store, in its 'info'
 * mode and limited to the steps from 'how-it-works' to 'no-commitments'.
 */
import { useReduxAction } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { shareLendingSlice } from '../opt-in/shareLendingSlice';
import { shareLendingSteps } from '../opt-in/shareLendingSteps';

const { toStepId } = shareLendingSteps;
/**
 * Built once when the module loads, since nothing here depends on props or state; `as const` keeps
 * 'info' a literal type instead of widening it to string.
 */
const startingParams = {
  customFlowData: { mode: 'info' },
  firstStep: toStepId('how-it-works'),
  lastStep: toStepId('no-commitments'),
  sourceUI: 'share-lending-dashboard-info',
} as const;

/** Explains how it works. */
export function ShareLendingDashboardTabHeaderInfoButton() {
  const start = useReduxAction(shareLendingSlice.actions.maybeStartShareLendingFlow);
  return (
    <CoreButton.Icon
      icon="info"
      iconSize={24}
      aria-label={useTranslate()('UIControls.howItWorks')}
      onPress={() => start({ startingParams })}
      testID="share-lending-info-button"
    />
  );
}
