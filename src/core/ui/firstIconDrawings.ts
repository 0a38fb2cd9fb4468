// Written by scripts/icons/makeIcons.mjs. Most outlines are of Phosphor Icons: assets/icons/LICENSE.txt
import type { ColorName } from './palettes';

/** Outlines in a square of 256 units. */
export const iconPaths: Readonly<Record<string, string>> = {
  'caret-left-bold': 'M168.5 199.5a12 12 0 0 1-17 17l-80-80a12 12 0 0 1 0-17l80-80a12 12 0 0 1 17 17L97 128Z',
  'arrow-left-light':
    'M222 128a6 6 0 0 1-6 6H54.5l61.7 61.8a6 6 0 1 1-8.4 8.4l-72-72a6 6 0 0 1 0-8.4l72-72a6 6 0 0 1 8.4 8.4L54.5 122H216A6 6 0 0 1 222 128Z',
  'check-bold': 'M232.5 80.5l-128 128a12 12 0 0 1-17 0l-56-56a12 12 0 1 1 17-17L96 183 215.5 63.5a12 12 0 0 1 17 17Z',
  'x-light':
    'M204.2 195.8a6 6 0 1 1-8.4 8.4L128 136.5 60.2 204.2a6 6 0 0 1-8.4-8.4L119.5 128 51.8 60.2a6 6 0 0 1 8.4-8.4L128 119.5l67.8-67.7a6 6 0 0 1 8.4 8.4L136.5 128Z',
  'x-bold':
    'M208.5 191.5a12 12 0 0 1-17 17L128 145 64.5 208.5a12 12 0 0 1-17-17L111 128 47.5 64.5a12 12 0 0 1 17-17L128 111l63.5-63.5a12 12 0 0 1 17 17L145 128Z',
  'x-circle-fill':
    'M128 24A104 104 0 1 0 232 128 104.1 104.1 0 0 0 128 24Zm37.7 130.3a8 8 0 0 1-11.4 11.4L128 139.3l-26.3 26.4a8 8 0 0 1-11.4-11.4L116.7 128 90.3 101.7a8 8 0 0 1 11.4-11.4L128 116.7l26.3-26.4a8 8 0 0 1 11.4 11.4L139.3 128Z',
};

/** By the icon's name: its outline, how much is cut off on each side, and the colour that it has when it is given none. */
export const icons: Readonly<Record<string, readonly [path: string, inset?: number, color?: ColorName]>> = {
  back: ['arrow-left-light'],
  'clear-size-default-strength-strong': ['x-circle-fill'],
  'close-size-medium': ['x-bold', 24],
  'direction-direction-back-thickness-default': ['caret-left-bold', 24],
  ic_close: ['x-light'],
  tick: ['check-bold', -56],
};
