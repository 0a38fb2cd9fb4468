/*
 * Works out where a popup goes next to its anchor, in window coordinates. It measures the room on
 * the four sides, settles on one, limits the height to what is there, aligns along the other axis
 * and at last pushes the result back inside the margins. It only calculates; the caller applies
 * the position and maxHeight.
 */
import type { EdgeInsets } from 'react-native-safe-area-context';
import type { Point } from '../touches';
import type { Size } from '../windowThresholds';

export type Rectangle = Point & Size;

export type AnchorOptions = {
  preferredSide?: 'top' | 'bottom' | 'right';
  preferredAlignment?: 'start' | 'center' | 'end';
  spaceBetweenAnchorAndContent?: number;
  minWindowOffset?: number;
};

export type AnchoredPlacement = Point & { side: 'top' | 'bottom' | 'left' | 'right'; maxHeight: number };

/** Less room than this beside the anchor isn't worth keeping clear of it. */
const LEAST_HEIGHT = 160;

/**
 * Points on the edge count as inside.
 */
export const isPointInRectangle = ({ x, y }: Point, rectangle: Rectangle): boolean =>
  x >= rectangle.x && x <= rectangle.x + rectangle.width && y >= rectangle.y && y <= rectangle.y + rectangle.height;

const clamp = (value: number, min: number, max: number): number => Math.max(min, Math.min(value, max));

/**
 * Left can't be asked for; it is reached only as the opposite of right.
 */
const opposites = { top: 'bottom', bottom: 'top', left: 'right', right: 'left' } as const;

/** On the preferred side when it fits there or nowhere better, always within the window. */
export function positionRectNextToAnchor(
  content: Size,
  anchor: Rectangle,
  window: Size & { insets: EdgeInsets },
  options: AnchorOptions = {},
): AnchoredPlacement {
  const { preferredSide = 'bottom', preferredAlignment = 'center' } = options;
  const { spaceBetweenAnchorAndContent: space = 10, minWindowOffset: offset = 10 } = options;
  const { insets } = window;
  const [left, top] = [insets.left + offset, insets.top + offset];
  const [right, bottom] = [window.width - insets.right - offset, window.height - insets.bottom - offset];
  // Negative where the anchor lies too near that edge or beyond it.
  const room = {
    top: anchor.y - space - top,
    bottom: bottom - (anchor.y + anchor.height + space),
    left: anchor.x - space - left,
    right: right - (anchor.x + anchor.width + space),
  };
  const isBeside = preferredSide === 'right';
  // Too wide for either side, it is placed below or above instead. That call isn't beside, so it
  // goes no deeper.
  if (isBeside && Math.max(room.left, room.right) < content.width) {
    return positionRectNextToAnchor(content, anchor, window, { ...options, preferredSide: 'bottom' });
  }
  const needed = isBeside ? content.width : content.height;
  const other = opposites[preferredSide];
  // With 106 below, 560 above and 300 needed, it goes above. On equal room the preferred side
  // stays.
  const side = room[preferredSide] >= needed || room[preferredSide] >= room[other] ? preferredSide : other;

  const align = (start: number, length: number, own: number) =>
    preferredAlignment === 'start' ? start : preferredAlignment === 'end' ? start + length - own : start + (length - own) / 2;
  // Beside the anchor the whole window height is free. Above or below, less than 160, or than a
  // lower content needs, lets it cover the anchor.
  const maxHeight = isBeside || room[side] < Math.min(content.height, LEAST_HEIGHT) ? bottom - top : room[side];
  const height = Math.min(content.height, maxHeight);

  const x = isBeside
    ? side === 'right'
      ? anchor.x + anchor.width + space
      : anchor.x - space - content.width
    : align(anchor.x, anchor.width, content.width);
  const y = isBeside
    ? align(anchor.y, anchor.height, height)
    : side === 'bottom'
      ? anchor.y + anchor.height + space
      : anchor.y - space - height;
  // The inner max keeps content larger than the window at the left and top margins.
  return { x: clamp(x, left, Math.max(left, right - content.width)), y: clamp(y, top, Math.max(top, bottom - height)), side, maxHeight };
}
