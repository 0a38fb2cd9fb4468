import { preload } from '@/core/layout/lazy';
import { registry } from '@/core/layout/registry';
import { type TabHandle, getTabFromTabId } from '@/core/layout/tabs';
import { keepTrying } from '@/core/util/keepTrying';
import { spawnSafe } from '@/core/util/spawnSafe';
import { Time } from '@/core/util/time';
import { canScriptsBeMissing } from '@/platform/appScripts';

/** What the first tab still fetches goes first. */
const PAUSE = 3 * Time.SECOND;

/** A browser has the other tabs' code by the time that they are pressed, also without a network. Gives what stops it. */
export function prefetchTabs(tabs: readonly TabHandle[]): (() => void) | undefined {
  if (!canScriptsBeMissing) return undefined;
  const timer = setTimeout(() => {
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
  return () => clearTimeout(timer);
}
