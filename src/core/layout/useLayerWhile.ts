import { useEffect } from 'react';
import { useEventCallback } from '@/core/util/hooks';
import { type LayerDescriptor, addLayer } from './layers';

/** Keeps the layer on display for as long as the condition holds, also when a log-out or a link clears the others. */
export function useLayerWhile(isWanted: boolean, layer: Omit<LayerDescriptor, 'onRemoved'>, onGone?: () => void): void {
  const open = useEventCallback((onRemoved: () => void) => addLayer({ ...layer, onRemoved }));
  const gone = useEventCallback(() => onGone?.());
  useEffect(() => {
    if (!isWanted) return;
    let isOver = false;
    let close: () => void;
    const keepOpen = () => {
      if (isOver) gone();
      else close = open(keepOpen);
    };
    keepOpen();
    return () => {
      isOver = true;
      close();
    };
  }, [isWanted, open, gone]);
}
