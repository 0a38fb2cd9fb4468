import { startGlobalLoaderDebounced } from '@/core/ui/components/globalLoader';
import { keepTrying } from '@/core/util/keepTrying';
import { reportError } from '@/core/util/reportError';
import { createAppStore } from '@/core/util/stores';
import { explainMissingCode } from './explainMissingCode';
import type { LayerPriority } from './layers';
import { preload } from './lazy';

let loadFeatures = async (): Promise<void> => {};
/** What opens may need features that the app's first screen does without. */
export const setFeaturesLoader = (next: typeof loadFeatures): void => void (loadFeatures = next);

/** Loads the code of what is about to open. Shows that it takes long, and says when it can't be had; the press must not just do nothing. */
export async function loadContent(...components: (object | undefined)[]): Promise<boolean> {
  const stopLoader = startGlobalLoaderDebounced('without-mask', 400);
  return loadOnDisplay(...components).finally(stopLoader);
}

/** The same for what has a loader of its own. */
export const loadOnDisplay = (...components: (object | undefined)[]): Promise<boolean> => load(components, true);

/** What comes by itself loads behind whatever the customer does: nobody waits for it. */
export const getContentLoader = (priority: LayerPriority | undefined): typeof loadContent =>
  priority?.schedule === 'when-free' ? (...components) => load(components, false) : loadContent;

/** How many columns have waited so long for their code that they should show it. */
export const useLateFillings = createAppStore('Each has its code in the end', () => 0);

/** Neither covers the list beside the column that it is for, nor leaves that empty when the network was gone. */
export const loadFilling: typeof loadContent = async (...components) => {
  let isLate = false;
  const timer = setTimeout(() => {
    isLate = true;
    useLateFillings.setState((count) => count + 1);
  }, 300);
  await keepTrying('Loading what fills a column', () => loadAll(components));
  clearTimeout(timer);
  if (isLate) useLateFillings.setState((count) => count - 1);
  return true;
};

const loadAll = (components: readonly (object | undefined)[]) => Promise.all([loadFeatures(), ...components.map(preload)]);

async function load(components: readonly (object | undefined)[], isAsked: boolean): Promise<boolean> {
  try {
    await loadAll(components);
    return true;
  } catch (error) {
    reportError(error, 'Loading what opens');
    void explainMissingCode({ isAsked });
    return false;
  }
}
