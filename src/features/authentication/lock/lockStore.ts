import { createAppStore } from '@/core/util/stores';
import type { Lock, getCover } from './lockStates';

type LockStore = { lock: Lock; cover: ReturnType<typeof getCover> };

/** Only `passcodeLock` writes it. */
export const useLockStore = createAppStore<LockStore>('It guards the app from whoever comes next, too', () => ({
  lock: 'shut',
  cover: 'none',
}));

export const isAuthenticateWithPasscodeOpen = (): boolean => useLockStore.getState().cover === 'question';
