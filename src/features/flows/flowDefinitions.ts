import { z } from 'zod';
import type { FlowBehaviour, FlowStepBehaviours } from './flowBehaviour';

export const FlowSchema = z.enum(['account-setup', 'identity-verification', 'pro-upgrade', 'deposit-funds', 'share-lending']);
export type FlowId = z.infer<typeof FlowSchema>;
/** "deposit-funds-step-methods": unique in all flows. */
export type FlowStepId = `${FlowId}-step-${string}`;

/** Of the steps and what they hold: progress that was saved under another tag isn't resumed. */
export const FlowVersions: Readonly<Record<FlowId, string>> = {
  'account-setup': '932f0a96bbdec37b635fd51931f0e4e8',
  'identity-verification': '77b492dcced851014ce0473a7a47d032',
  'pro-upgrade': '27c7feb03155f07a25d4b321b7e656a7',
  'deposit-funds': '967a128c70b9622c4eb6ee427b73075b',
  'share-lending': 'd9af3ad56e1410fb04850707ba3d5a41',
};

export type FlowDefinition<Id extends FlowId = FlowId> = {
  id: Id;
  /** Every step stands before each that it can lead to. */
  steps: readonly FlowStepId[];
  /** From each step to all that may follow it. */
  connections: Readonly<Partial<Record<FlowStepId, readonly FlowStepId[]>>>;
  /** Called when the flow starts. */
  load: () => Promise<{ behaviour: FlowBehaviour; steps: FlowStepBehaviours }>;
};

const definitions = new Map<FlowId, FlowDefinition>();

/** Each flow calls it in its feature's register file. */
export const registerFlow = (definition: FlowDefinition): void => void definitions.set(definition.id, definition);

export const getFlowDefinition = (flow: FlowId): FlowDefinition | undefined => definitions.get(flow);

export const hasFlowStep = (flow: FlowId, step: string): step is FlowStepId =>
  getFlowDefinition(flow)?.steps.includes(step as FlowStepId) ?? false;

/** Both ends included; 0 when no way leads there. */
function getShortestPathLength(connections: FlowDefinition['connections'], from: FlowStepId, to: FlowStepId): number {
  const seen = new Set([from]);
  let reached = [from];
  for (let length = 1; reached.length > 0; length++) {
    if (reached.includes(to)) return length;
    reached = reached.flatMap((step) => connections[step] ?? []).filter((step) => !seen.has(step) && seen.add(step));
  }
  return 0;
}

/** How many steps a customer probably takes from the one to the other: nearer to the longest way than to the shortest. */
export function getLikelyPathLength(flow: FlowId, from: FlowStepId, to: FlowStepId): number {
  const { steps = [], connections = {} } = getFlowDefinition(flow) ?? {};
  const [start, end] = [steps.indexOf(from), steps.indexOf(to)];
  if (start < 0 || end <= start) return 0;
  const longestFrom = new Map<FlowStepId, number>();
  for (const step of steps.slice(start, end + 1).toReversed()) {
    longestFrom.set(step, 1 + Math.max(0, ...(connections[step] ?? []).map((next) => longestFrom.get(next) ?? 1)));
  }
  const longest = longestFrom.get(from) ?? 0;
  const shortest = getShortestPathLength(connections, from, to);
  if (shortest === 0 || longest === shortest) return longest;
  return Math.floor((3 * longest + shortest) / Math.max(4, Math.min(8, (4 * longest) / shortest)));
}

/** As analytics knows it: "methods" for "deposit-funds-step-methods". */
export const extractFlowStepIdFromStep = (step: FlowStepId): string => step.slice(step.indexOf('-step-') + '-step-'.length);

/** Of one run of a flow. */
export const generateUniqueFlowId = (flow: FlowId, sessionId: string): string => `${flow}/${sessionId}`;

/** For a step that looks its successor up. @public */
export const createNextStepConfig = (_from: FlowStepId, to: FlowStepId): Partial<Record<FlowStepId, boolean>> => ({ [to]: true });
