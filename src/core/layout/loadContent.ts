import { startGlobalLoaderDebounced } from '@/core/ui/components/globalLoader';
import { reportError } from '@/core/util/reportError';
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

async function load(components: readonly (object | undefined)[], isAsked: boolean): Promise<boolean> {
  try {
    await Promise.all([loadFeatures(), ...components.map(preload)]);
    return true;
  } catch (error) {
    reportError(error, 'Loading what opens');
    void explainMissingCode({ isAsked });
    return false;
  }
}
