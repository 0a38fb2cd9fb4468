import { useLayerId } from '@/core/layout/LayerHost';
import { ROOT_LAYER_ID, getLayerWithKeyboard } from '@/core/layout/layers';
import { useFocusEffect } from '@/core/layout/screenFocus';

/** For a computer's keys. What somebody types under an alert or a flyout isn't meant for the screen. */
export function useTypedKeys<Key>(listen: (listener: (key: Key) => void) => () => void, press: (key: Key) => void): void {
  const layerId = useLayerId() ?? ROOT_LAYER_ID;
  useFocusEffect(() => listen((key) => void ((getLayerWithKeyboard()?.id ?? layerId) === layerId && press(key))));
}
