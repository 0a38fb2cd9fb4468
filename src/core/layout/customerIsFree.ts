import { getCurrentAppState, registerAppStatusChangeListener } from '@/core/util/appState';
import { type SessionStamp, isCurrentSession } from '@/core/util/session';
import { delayUntilInteractionsFinished } from './interactions';
import { ROOT_LAYER_ID, admitNext, getTopmostLayer, isAnyLayerWaiting, setIsCustomerFree, useLayersStore } from './layers';
import { canGoBack, getFocusedPlaces, getTopLayout, subscribeToOpenScreens } from './places';
import { useTabsStore } from './tabs';

/** A main tab is on display as it began: nobody is in the middle of an order, or of anything else. */
export function isCustomerFree(): boolean {
  if (getTopmostLayer()?.id !== ROOT_LAYER_ID || getCurrentAppState() !== 'active') return false;
  const [place] = getFocusedPlaces();
  return place?.tabId !== undefined && !canGoBack(getTopLayout(place));
}

function subscribeToMoves(listener: () => void): () => void {
  const removers = [subscribeToOpenScreens, useLayersStore.subscribe, useTabsStore.subscribe, registerAppStatusChangeListener].map(
    (subscribe) => subscribe(() => listener()),
  );
  return () => removers.forEach((remove) => remove());
}

/** For what is only looked up, or may have been settled, by then. Answers whether the customer is still there. */
export async function waitUntilCustomerIsFree(stamp: SessionStamp, { afterAllThatWaits = false } = {}): Promise<boolean> {
  for (;;) {
    await delayUntilInteractionsFinished();
    if (!isCurrentSession(stamp)) return false;
    if (isCustomerFree() && !(afterAllThatWaits && isAnyLayerWaiting())) return true;
    await new Promise<void>((resolve) => {
      const stop = subscribeToMoves(() => {
        stop();
        resolve();
      });
    });
  }
}

let stopFollowing: (() => void) | undefined;

/** Called at start-up: layers with the schedule "when-free" wait by this rule. */
export function startWaitingForFreeCustomers(): void {
  setIsCustomerFree(isCustomerFree);
  stopFollowing?.();
  stopFollowing = subscribeToMoves(() => {
    if (isAnyLayerWaiting()) void delayUntilInteractionsFinished().then(admitNext);
  });
}
