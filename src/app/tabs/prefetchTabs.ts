import { prefetch } from '@/core/layout/lazy';
import { registry } from '@/core/layout/registry';
import { type TabHandle, getTabFromTabId } from '@/core/layout/tabs';
import { keepTrying } from '@/core/util/keepTrying';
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
    for (const { id } of tabs) {
      const { screens = [] } = registry.getLayout(getTabFromTabId(id)?.layoutId ?? '')?.links ?? {};
      // In a wide window the second stands beside the first.
      for (const screenId of screens.slice(0, 2)) {
        const { content, header } = registry.getScreen(screenId) ?? {};
        for (const part of [content, header?.HeaderComponent, header?.TitleComponent]) {
          if (isStopped) return;
          await keepTrying(`Code of the tab ${id}`, () => prefetch(part));
        }
      }
    }
  }, PAUSE);
  return () => {
    isStopped = true;
    clearTimeout(timer);
  };
}
