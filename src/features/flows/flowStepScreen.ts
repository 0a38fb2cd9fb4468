/*
 * Registers the one screen on which the steps of all flows are shown. Its title comes from the
 * behaviour of the step and its label from the flow's part of the step id, while header and
 * content are loaded lazily.
 */
import { getReduxState } from '@/core/centralStore/centralStore';
import type { Translate } from '@/core/l10n/translate';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { FlowStepBehaviourById } from './flowBehaviour';
import type { FlowId, FlowStepId } from './flowDefinitions';
import { selectOpenFlow } from './flowsSlice';

/** An empty title that keeps the title bar. */
export const SimulatedFlowEmptyTitle = ' ';

/**
 * Gives undefined while the step's behaviour isn't loaded. A blank title is returned untranslated,
 * so a single space survives, and a key without a translation is shown itself. A title function
 * needs the step's entry on the open flow's path; without one there is no title.
 */
export function getFlowStepTitle(translate: Translate, step: FlowStepId | undefined): string | undefined {
  const title = step && FlowStepBehaviourById[step]?.screenHeaderTitle;
  if (typeof title !== 'function') return title?.trim() ? (translate(title) ?? title) : title;
  const entry = getReduxState(selectOpenFlow)?.graphPath.find((other) => other.step === step);
  return entry && title(entry);
}

const labels = {
  'account-setup': 'account-progress.step.SETUP.title',
  'identity-verification': 'identity-check.label',
  'pro-upgrade': 'pro-upgrade.title',
  'deposit-funds': 'Deposit.navTitle',
  'share-lending': 'UIControls.shareLending',
} as const satisfies Record<FlowId, string>;

/**
 * "deposit-funds-step-methods" gives "deposit-funds".
 */
const getFlowId = (step: FlowStepId) => step.split('-step-')[0] as FlowId;

/** Any step of any flow. Without one, the flow is starting. */
export const flowStepScreen = registerScreen<{ step?: FlowStepId; input?: unknown }>({
  id: 'flowStep',
  header: {
    getTitle: (translate, { step }) => getFlowStepTitle(translate, step),
    getLabel: (translate, { step }) => step && translate(labels[getFlowId(step)]),
    HeaderComponent: lazy(() => import('./running/FlowNavigationHeader').then((module) => module.FlowNavigationHeader)),
  },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./running/FlowStepScreenContent').then((module) => module.FlowStepScreenContent)),
});
