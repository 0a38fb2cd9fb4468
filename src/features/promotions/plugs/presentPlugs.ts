/*
 * Opens a modal or flyout plug that nobody asked for, at most one a visit. The search takes the
 * unseen plug of highest priority, gets contents and picture ready, waits until the customer is
 * free, then chooses again and opens it. It starts with a new visit or when the shown plugs are
 * worked out anew, and the session stamp keeps two searches from running side by side.
 */
import { waitUntilCustomerIsFree } from '@/core/layout/customerIsFree';
import { isNewVisit } from '@/core/util/appState';
import { reportError } from '@/core/util/reportError';
import { type SessionStamp, getSessionStamp } from '@/core/util/session';
import { createCustomerStore } from '@/core/util/stores';
import { delay, Time } from '@/core/util/time';
import { getPlugNavigationHandler } from '../plugNavigation';
import type { Plug } from '../plugSchemas';
import { plugsGlobalConfigStore } from '../plugsConfiguration';
import { usePlugsStore } from '../plugStore';
import { maybePrefetchStoryPageMedia } from '../story/storyMedia';
import { plugFlyout, plugScreen, storyScreen } from './plugScreens';
import { isPlugSeen, maybeMarkPlugAsSeen } from './seenPlugs';

/** One a visit is enough of what nobody asked for. */
const useVisit = createCustomerStore(() => ({ hasSeenOne: false }));

export function maybeBeginVisit(): void {
  if (!isNewVisit()) return;
  useVisit.setState({ hasSeenOne: false });
  void presentNextPlug();
}

/**
 * Priorities 1, 5 and 3 are tried as 5, 3, 1, and equal ones keep the store's order. Banners and
 * promos are passed over even at these locations, since present has no way to open them.
 */
function findNextPlug(seen: Record<string, unknown>): Plug | undefined {
  const isNew = (plug: Plug) => {
    const { name, location, type } = plug;
    // A story is known by its first page.
    const names = type === 'story' ? [name, ...plug.params.pages.slice(0, 1).map((page) => page.name)] : [name];
    // One seen name is enough: a story is old if either its own name or that of its first page was
    // seen at this location.
    return !names.some((each) => isPlugSeen(seen, each, location));
  };
  return usePlugsStore
    .getState()
    .plugs.filter(({ location, type }) => (location === 'modal' || location === 'flyout') && type !== 'banner' && type !== 'promo')
    .toSorted((one, other) => other.priority - one.priority)
    .find(isNew);
}

async function present(plug: Plug): Promise<void> {
  const priority = { schedule: 'when-free', id: `plug-${plug.location}-${plug.name}` } as const;
  const options = { strategy: 'modal', modalLayerPriority: priority } as const;
  if (plug.type === 'story') await storyScreen.open(plug.params, options);
  else if (plug.type === 'generic' && plug.location === 'flyout') await plugFlyout.open({ plug }, { priority });
  else if (plug.type === 'generic') await plugScreen.open({ plug }, options);
  else if (plug.type === 'navigation') {
    // No registered screen marks this type on opening, so it is done here, before the handler
    // runs.
    void maybeMarkPlugAsSeen(plug.name, plug.location);
    await getPlugNavigationHandler(plug.params)?.();
  }
}

/** Longer than that nobody waits for a story's picture. */
const PICTURE_TIMEOUT = 5 * Time.SECOND;

/**
 * A stamp rather than a flag, so that a new session can search while the old one's search still
 * waits.
 */
let running: SessionStamp | undefined;

/** Of those that stand at no place of a page, each once, and only when the customer is free for it. */
export async function presentNextPlug(): Promise<void> {
  const stamp = getSessionStamp();
  // With an empty record only the plugs seen since the log-in are ruled out. If even that leaves
  // none, the persisted state needn't be read.
  if (running === stamp || useVisit.getState().hasSeenOne || !findNextPlug({})) return;
  // Nothing is awaited between the check and this line, so two calls in a row can't both get
  // through.
  running = stamp;
  try {
    const seen = await plugsGlobalConfigStore.get().getPersistedPlugSeenState();
    // Rather later than twice.
    if (!seen) return;
    // Only a guess at what to prepare; the real choice comes after the wait.
    const expected = findNextPlug(seen);
    // By then it opens at once, before the customer has gone on.
    await Promise.all([import('./PlugScreenContent'), import('./PlugFlyoutContent'), import('../story/StoryScreenContent')]);
    const [page] = expected?.type === 'story' ? expected.params.pages : [];
    if (page) await Promise.race([maybePrefetchStoryPageMedia(page), delay(PICTURE_TIMEOUT)]);
    if (!(await waitUntilCustomerIsFree(stamp))) return;
    // Plugs may have come, gone or been seen during the wait. If none is left, the visit stays
    // unused for a later one.
    const plug = findNextPlug(seen);
    if (!plug) return;
    // Set before opening, so the visit counts as used even when the opening fails.
    useVisit.setState({ hasSeenOne: true });
    await present(plug);
  } catch (error) {
    reportError(error, 'Presenting a plug');
  } finally {
    // A later session may have put its own stamp here; clearing that would let a second search in
    // beside it.
    if (running === stamp) running = undefined;
  }
}
