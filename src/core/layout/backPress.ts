import { useEffect } from 'react';
import { sortByDescending } from '@/core/util/collections';
import { useEventCallback } from '@/core/util/hooks';
import { asPress } from '@/core/util/unansweredPresses';
import { listenToBackButton } from '@/platform/backButton';
import { useLayerId } from './LayerHost';
import { ROOT_LAYER_ID, getLayersInOrder } from './layers';
import { useIsFocused } from './screenFocus';

/** Answers whether it dealt with the press. */
type BackHandler = () => boolean;
type Entry = { handler: BackHandler; layerId: string };

let entries: readonly Entry[] = [];

function addBackPressHandler(handler: BackHandler, layerId: string): () => void {
  const entry = { handler, layerId };
  entries = [...entries, entry];
  return () => {
    entries = entries.filter((other) => other !== entry);
  };
}

/**
 * The phone's back button, and Escape in a browser. The topmost layer is asked first, and in it who came last: what lies beneath an
 * alert comes anew whenever the app returns from the background.
 */
export const handleBackPress = (): boolean =>
  asPress(() => {
    const layers = getLayersInOrder();
    const getLevel = ({ layerId }: Entry) => layers.findIndex(({ id }) => id === layerId);
    // What is on its way out has had its press.
    return sortByDescending(entries.toReversed(), getLevel).some((entry) => layers[getLevel(entry)]?.isClosing || entry.handler());
  });

/** Called once at start-up. */
export const startListeningToBackButton = (): (() => void) => listenToBackButton(handleBackPress);

export function useBackPressHandler(handler: BackHandler, isActive = true): void {
  const call = useEventCallback(handler);
  const layerId = useLayerId() ?? ROOT_LAYER_ID;
  useEffect(() => (isActive ? addBackPressHandler(call, layerId) : undefined), [call, layerId, isActive]);
}

/** Closes with the back button while the screen has the focus. With `shouldBubble` false the press goes on to what lies beneath. @public */
export function useCloseOnBackPress(close: () => void, { shouldBubble = true }: { shouldBubble?: boolean } = {}): void {
  useBackPressHandler(() => {
    close();
    return shouldBubble;
  }, useIsFocused());
}
