import type { MainTabId } from '@/core/layout/mainTabIds';
import { getCurrentTabId } from '@/core/layout/tabs';
import { spawnSafe } from '@/core/util/spawnSafe';

type Load = () => unknown;
const loadsByTab = new Map<string, Load[]>();

/** For a feature's register file: what it fetches as soon as an account opens on that tab, before the tab asks for it. */
export function prefetchWithTab(tabId: MainTabId, load: Load): void {
  loadsByTab.set(tabId, [...(loadsByTab.get(tabId) ?? []), load]);
}

export function prefetchSelectedMainTabRelatedData(): void {
  for (const load of loadsByTab.get(getCurrentTabId() ?? '') ?? []) spawnSafe('Prefetching a tab', load);
}
