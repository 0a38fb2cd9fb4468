/*
 * Keeps the screens stacked in a modal in local storage and opens them again later. While a modal
 * is open, a subscription to its top layout writes the stack whenever its routes change. On
 * restoring, the stack is read back, every screen above the root is checked and loaded, and only
 * then are they placed. Writing and reading meet through the bottom screen's id together with the
 * persister's key.
 */
import { z } from 'zod';
import { LocalStorageClient, createLocalStorageMap } from '@/core/storage/localStorageClient';
import { type Result, err, ok } from '@/core/util/result';
import { getSessionStamp, onCustomerReset } from '@/core/util/session';
import { askGate } from './askGate';
import { loadContent } from './loadContent';
import { type Place, enterStack, getTopLayout } from './places';
import { registry } from './registry';
import type { OpenInfo } from './screenProps';

/**
 * Parameter values pass as `unknown`, so a screen gets them back without a check of their shape.
 */
const PersistedScreenEntrySchema = z.object({ screenId: z.string(), screenParams: z.record(z.string(), z.unknown()) });
/** From the root of the modal to the screen on top. */
export type PersistedStack = readonly z.infer<typeof PersistedScreenEntrySchema>[];

const storage = new LocalStorageClient({
  navigationStateByScreenIdAndPersistenceKey: createLocalStorageMap(
    'document-dir',
    z.record(z.string(), z.array(PersistedScreenEntrySchema)),
  ),
});
// The next customer has other pies and messages.
onCustomerReset(() => {
  // A reset that still has a customer id in the session stamp leaves the stacks alone.
  if (getSessionStamp().customerId === null) void storage.resetToDefault('navigationStateByScreenIdAndPersistenceKey');
});

/** Keeps how far the customer had come in a modal, for each of its root screens and each key. */
export class LocalStorageNavigationStackPersister {
  constructor(private readonly key: string | (() => string)) {}

  getKey(): string {
    // A function is asked anew on each access, so one persister can move between stacks while it
    // lives.
    return typeof this.key === 'function' ? this.key() : this.key;
  }

  getPersistedState(screenId: string): PersistedStack | undefined {
    return storage.get('navigationStateByScreenIdAndPersistenceKey')[screenId]?.[this.getKey()];
  }

  persistState(screenId: string, stack: PersistedStack): void {
    const key = this.getKey();
    void storage.update('navigationStateByScreenIdAndPersistenceKey', (draft) => {
      // Only this key is replaced: with stacks under "a" and "b", writing "b" leaves "a" as it
      // was.
      draft.value[screenId] = { ...draft.value[screenId], [key]: [...stack] };
    });
  }

  clearPersistedState(screenId: string): boolean {
    // The result tells whether there was a stack to remove, so a second call in a row gives false.
    if (!this.getPersistedState(screenId)) return false;
    const key = this.getKey();
    void storage.update('navigationStateByScreenIdAndPersistenceKey', (draft) => void delete draft.value[screenId]?.[key]);
    return true;
  }
}

/** Of the parameters only those that the screen names as harmless. */
function toPersistedStack(place: Place): PersistedStack {
  return getTopLayout(place)
    .screens.getState()
    .routes.map(({ screenId, params }) => {
      // A screen that names nothing, or is no longer registered, keeps its place in the stack with
      // empty parameters.
      const names = registry.getScreen(screenId)?.persistableParams ?? [];
      // With `['number']`, `{ number: 1, card: '4111' }` becomes `{ number: 1 }`. A name missing
      // from the parameters is left out rather than stored as undefined.
      return { screenId, screenParams: Object.fromEntries(names.filter((name) => name in params).map((name) => [name, params[name]])) };
    });
}

/** Until the returned function is called. What was kept before stays until the customer goes on. */
export function startPersistingStack(place: Place, persister: LocalStorageNavigationStackPersister): () => void {
  const { screens } = getTopLayout(place);
  return screens.subscribe((state, previous) => {
    // The layout's store also holds `detachedIds`, and a change of those alone needs no writing.
    // Changed parameters do come through, since they make a new routes array.
    if (state.routes === previous.routes) return;
    const stack = toPersistedStack(place);
    if (stack[0]) persister.persistState(stack[0].screenId, stack);
  });
}

/** Opens the screens again that lay above the modal's first one, if every one of them agrees. */
export async function maybeRestoreNavigationStack(
  place: Place,
  persister: LocalStorageNavigationStackPersister | undefined,
  info: OpenInfo,
): Promise<Result<{ topmostScreenId: string }, 'RestorationNotAvailable' | 'CancelledByOnWillOpen' | 'NavigationFailed'>> {
  if (!persister) return err('RestorationNotAvailable');
  const target = getTopLayout(place);
  // Each change of routes makes a new array, so comparing this reference later shows whether
  // anything moved during the awaits.
  const atStart = target.screens.getState().routes;
  const rootScreenId = atStart[0]?.screenId ?? '';
  if (info.strategy !== 'modal') {
    console.warn(
      `[layout-manager] Stack navigation restoration is only available for modal strategy but got ${info.strategy} for screen ${rootScreenId}`,
    );
    return err('RestorationNotAvailable');
  }
  const stack = persister.getPersistedState(rootScreenId) ?? [];
  // The first entry is the root, which is open already. A stack of the root alone therefore leaves
  // nothing to restore.
  const entries = stack.slice(1);
  const last = entries.at(-1);
  if (!last) return err('RestorationNotAvailable');

  // One at a time from the bottom up, and nothing is placed in this loop, so a refusal or a failed
  // load at any entry leaves the root alone on display.
  for (const [index, { screenId, screenParams }] of entries.entries()) {
    const screen = registry.getScreen(screenId);
    // A stack can outlive the layout it was made in, so each screen must still be registered and
    // linked from this one.
    if (!screen || !target.layout.links.screens.includes(screenId)) {
      console.warn(`[layout-manager] ${rootScreenId} can't show the kept screen ${screenId} (${persister.getKey()})`);
      return err('NavigationFailed');
    }
    // Both numbers count the root: for a stack of three, the restored screens get index 1 and 2
    // with a count of 3.
    const navigationStackPersistence = { isRestoring: true, screensCount: stack.length, screenIndex: index + 1 };
    if (!(await askGate(screen, screenParams, { ...info, navigationStackPersistence }))) return err('CancelledByOnWillOpen');
    if (!(await loadContent(screen.content, screen.header?.HeaderComponent, screen.guard))) return err('NavigationFailed');
  }
  // The customer didn't wait.
  if (target.screens.getState().routes !== atStart) return err('NavigationFailed');
  // Pushed in the kept order, so two entries of the same screen become two routes. Parameters that
  // weren't kept come from the screen's defaults, where it has them.
  for (const { screenId, screenParams } of entries)
    enterStack(target, screenId, screenParams, { disableAnimation: screenId !== last.screenId });
  return ok({ topmostScreenId: last.screenId });
}
