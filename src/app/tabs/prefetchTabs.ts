import { preload } from '@/core/layout/lazy';
import { registry } from '@/core/layout/registry';
import { type TabHandle, getTabFromTabId } from '@/core/layout/tabs';
import { keepTrying } from '@/core/util/keepTrying';
import { spawnSafe } from '@/core/util/spawnSafe';
import { Time } from '@/core/util/time';
import { ensureHasInstruments } from '@/features/instruments/instrumentsStore';
import { canScriptsBeMissing } from '@/platform/appScripts';

/** What the first tab still fetches goes first, and the catalogue, without which it shows no price. */
const PAUSE = 3 * Time.SECOND;

/** A browser has the other tabs' code by the time that they are pressed, also without a network. Gives what stops it. */
export function prefetchTabs(tabs: readonly TabHandle[]): (() => void) | undefined {
  if (!canScriptsBeMissing) return undefined;
  let isStopped = false;
  const timer = setTimeout(async () => {
    await ensureHasInstruments();
    if (isStopped) return;
    for (const { id } of tabs) {
      const { screens = [] } = registry.getLayout(getTabFromTabId(id)?.layoutId ?? '')?.links ?? {};
      // In a wide window the second stands beside the first.
      const parts = screens.slice(0, 2).flatMap((screenId) => {
        const { content, header } = registry.getScreen(screenId) ?? {};
        return [content, header?.HeaderComponent, header?.TitleComponent];
      });
      spawnSafe(`Code of the tab ${id}`, () => keepTrying(`Code of the tab ${id}`, () => Promise.all(parts.map(preload))));
    }
  }, PAUSE);
  return () => {
    isStopped = true;
    clearTimeout(timer);
  };
}
