import type { EdgeInsets } from 'react-native-safe-area-context';
import type { ModalContentStyle } from '../layoutModel';
import type { Size } from '../windowThresholds';

const resolve = (length: number | string, whole: number): number =>
  typeof length === 'number' ? length : length.endsWith('%') ? (parseInt(length, 10) / 100) * whole : whole;

const isUsable = (length: number): boolean => Number.isFinite(length) && length > 0;

type ModalBox = Size & {
  left: number;
  top: number;
  /** Where it reaches under the system's bars. */
  insets: EdgeInsets;
  maxHeight: number;
  isValid: boolean;
};

/** The place of a modal in the window: in the middle of what its margins and the system's bars leave free. */
export function getModalBox(style: ModalContentStyle, window: Size, insets: EdgeInsets, contentHeight?: number): ModalBox {
  const { margin } = style;
  // Without a margin it goes to the very edges.
  const kept = margin > 0 ? insets : { top: 0, right: 0, bottom: 0, left: 0 };
  const free = {
    width: window.width - kept.left - kept.right - 2 * margin,
    height: window.height - kept.top - kept.bottom - 2 * margin,
  };
  const fit = (side: 'width' | 'height', most: number | string, content?: number) => {
    const largest = Math.min(resolve(most, window[side]), free[side]);
    const wanted = resolve(style[side], window[side]);
    const isValid = isUsable(wanted) && isUsable(largest);
    return { isValid, largest, length: isValid ? Math.min(largest, content ?? wanted) : window[side] };
  };
  const width = fit('width', style.maxWidth);
  const height = fit('height', style.maxHeight, style.height === 'auto' ? contentHeight : undefined);
  const left = kept.left + margin + (free.width - width.length) / 2;
  const top = kept.top + margin + (free.height - height.length) / 2;
  return {
    width: width.length,
    height: height.length,
    left,
    top,
    insets: {
      top: Math.max(0, insets.top - top),
      right: Math.max(0, insets.right - (window.width - left - width.length)),
      bottom: Math.max(0, insets.bottom - (window.height - top - height.length)),
      left: Math.max(0, insets.left - left),
    },
    maxHeight: height.largest,
    isValid: width.isValid && height.isValid,
  };
}
