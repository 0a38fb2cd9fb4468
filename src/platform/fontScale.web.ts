import type * as phone from './fontScale';

/** Of the page's font, unless the browser's settings say otherwise. */
const USUAL_SIZE = 16;

let scale: number | undefined;
let stopWatching: (() => void) | undefined;
const listeners = new Set<() => void>();

const read = (): number =>
  (typeof document === 'object' && parseFloat(getComputedStyle(document.documentElement).fontSize) / USUAL_SIZE) || 1;

export const getFontScale: typeof phone.getFontScale = () => (scale ??= read());

/** Nothing tells when the setting changes but the size of something that is measured by it. */
function watch(): () => void {
  const probe = document.createElement('div');
  probe.style.cssText = 'position: absolute; visibility: hidden; width: 10rem';
  document.body.append(probe);
  const observer = new ResizeObserver(() => {
    const before = scale;
    scale = read();
    if (scale !== before) for (const listener of [...listeners]) listener();
  });
  observer.observe(probe);
  return () => {
    observer.disconnect();
    probe.remove();
  };
}

export const listenToFontScale: typeof phone.listenToFontScale = (listener) => {
  listeners.add(listener);
  stopWatching ??= watch();
  return () => {
    listeners.delete(listener);
    if (listeners.size > 0) return;
    stopWatching?.();
    stopWatching = undefined;
  };
};

/** The browser follows its setting by itself where a size is given in the page's own unit. */
export const growWithFontScale: typeof phone.growWithFontScale = (style, most) => {
  const grown = { ...style };
  for (const name of ['fontSize', 'lineHeight', 'letterSpacing'] as const) {
    const size = style[name];
    if (typeof size !== 'number') continue;
    const length = `${size / USUAL_SIZE}rem`;
    // A negative spacing would be the smaller one at any scale.
    grown[name] = most && size > 0 ? `min(${length}, ${size * most}px)` : length;
  }
  return grown;
};
