import { z } from 'zod';
import { LocalStorageClient, createLocalStorageMap } from '@/core/storage/localStorageClient';
import { getAccountId } from '@/store/customer/customer';
import { onLogOut } from '@/store/session/logOut';
import { type FlowId, FlowVersions } from '../flowDefinitions';
import type { OpenFlowState } from '../flowState';

const SavedSchema = z.object({ version: z.string(), state: z.custom<OpenFlowState>((value) => value !== null) });

/** Income and tax ids are in there. */
const storage = new LocalStorageClient({
  flowsProgress: createLocalStorageMap('secure', SavedSchema),
});

/** A customer may be on their way with several accounts. */
const getKey = (flow: FlowId): string => `${flow} ${getAccountId()}`;

/** How far this account came, in the flow as it is today. */
export function getSavedProgress(flow: FlowId): OpenFlowState | undefined {
  const saved = storage.get('flowsProgress')[getKey(flow)];
  return saved?.version === FlowVersions[flow] ? saved.state : undefined;
}

export function saveProgress(state: OpenFlowState): void {
  if (getAccountId() === undefined) return;
  // What was fetched is fetched again.
  const customFlowData = 'external' in state.customFlowData ? { ...state.customFlowData, external: {} } : state.customFlowData;
  const saved = { version: FlowVersions[state.flow], state: { ...state, customFlowData } as OpenFlowState };
  void storage.set('flowsProgress', { ...storage.get('flowsProgress'), [getKey(state.flow)]: saved });
}

export function clearProgress(flow: FlowId): void {
  const { [getKey(flow)]: done, ...others } = storage.get('flowsProgress');
  if (done) void storage.set('flowsProgress', others);
}

/** Called once at start-up. */
export const startForgettingProgress = (): unknown => onLogOut(() => storage.resetToDefault('flowsProgress'));
