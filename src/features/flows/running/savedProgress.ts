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
  const key = getKey(state.flow);
  void storage.update('flowsProgress', ({ value }) => void Object.assign(value, { [key]: saved }));
}

export function clearProgress(flow: FlowId): void {
  const key = getKey(flow);
  if (storage.get('flowsProgress')[key]) void storage.update('flowsProgress', ({ value }) => void delete value[key]);
}

/** Called once at start-up. */
export const startForgettingProgress = (): unknown => onLogOut(() => storage.resetToDefault('flowsProgress'));
