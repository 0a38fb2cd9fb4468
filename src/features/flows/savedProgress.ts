/*
 * Keeps the progress of flows in one secure storage entry, a map with at most one saved state per
 * flow. Each record carries the customer and the flow version it belongs to, and reading passes
 * over a record when either differs. Writing replaces the whole map, so both saving and clearing
 * start from what is stored.
 */
import { z } from 'zod';
import { LocalStorageClient, createLocalStorageEntry } from '@/core/storage/localStorageClient';
import { getCustomerId } from '@/store/customer/customer';
import { onLogOut } from '@/store/session/logOut';
import { type FlowId, FlowSchema, FlowVersions } from './flowDefinitions';
import type { OpenFlowState } from './flowState';

/**
 * Of the state, only null is refused here; its shape isn't looked into. The version decides
 * whether it can still be used.
 */
const SavedSchema = z.object({ customerId: z.number(), version: z.string(), state: z.custom<OpenFlowState>((value) => value !== null) });
type Saved = z.infer<typeof SavedSchema>;

/** Income and tax ids are in there. */
const storage = new LocalStorageClient({
  flowsProgress: createLocalStorageEntry<Partial<Record<FlowId, Saved>>>({
    location: 'secure',
    schema: z.partialRecord(FlowSchema, SavedSchema),
    defaultValue: {},
  }),
});

/** How far this customer came, in the flow as it is today. */
export function getSavedProgress(flow: FlowId): OpenFlowState | undefined {
  const saved = storage.get('flowsProgress')[flow];
  return saved?.version === FlowVersions[flow] && saved.customerId === getCustomerId() ? saved.state : undefined;
}

export function saveProgress(state: OpenFlowState): void {
  const customerId = getCustomerId();
  // Without a customer the record would belong to nobody, so nothing is written.
  if (customerId === undefined) return;
  // What was fetched is fetched again.
  const customFlowData = 'external' in state.customFlowData ? { ...state.customFlowData, external: {} } : state.customFlowData;
  const saved = { customerId, version: FlowVersions[state.flow], state: { ...state, customFlowData } as OpenFlowState };
  // The spread keeps the other flows; an earlier record of this flow is replaced.
  void storage.set('flowsProgress', { ...storage.get('flowsProgress'), [state.flow]: saved });
}

export function clearProgress(flow: FlowId): void {
  const { [flow]: _done, ...others } = storage.get('flowsProgress');
  // Saves a write when there was nothing to remove.
  if (_done) void storage.set('flowsProgress', others);
}

/** Called once at start-up. */
export const startForgettingProgress = (): unknown => onLogOut(() => storage.resetToDefault('flowsProgress'));
