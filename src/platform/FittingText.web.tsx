import { useLayoutEffect, useRef } from 'react';
import { Text, type TextInstance, type TextProps, type TextStyle } from 'react-native';

/** The text of each place, and the place of each text. */
const partners = new WeakMap<Element, { place: HTMLElement; text: HTMLElement }>();
let observer: ResizeObserver | undefined;

/** Called between layout and paint, where sizes are known: to ask for them earlier would lay the page out for each text. */
function fit(entries: readonly ResizeObserverEntry[]): void {
  for (const { place, text } of new Set(entries.flatMap(({ target }) => partners.get(target) ?? []))) {
    // Its layout is that of the full size, however it is drawn.
    const scale = Math.min(1, place.clientWidth / text.offsetWidth);
    text.style.transform = scale < 1 ? `scale(${scale})` : '';
  }
}

/** Browsers don't shrink a text to its place. */
export function FittingText({ minimumFontScale, children, ...props }: TextProps) {
  const outer = useRef<TextInstance>(null);
  const inner = useRef<TextInstance>(null);
  useLayoutEffect(() => {
    const [place, text] = [outer.current, inner.current] as unknown as [HTMLElement, HTMLElement];
    const pair = { place, text };
    observer ??= new ResizeObserver(fit);
    for (const element of [place, text]) {
      partners.set(element, pair);
      observer.observe(element);
    }
    return () => [place, text].forEach((element) => observer?.unobserve(element));
  }, []);
  const style = {
    display: 'inline-block',
    verticalAlign: 'top',
    textDecorationLine: 'inherit',
    textDecorationColor: 'inherit',
    transformOrigin: 'left',
    // As small as it may get, it ends in dots.
    ...(minimumFontScale && { maxWidth: `${100 / minimumFontScale}%`, overflow: 'hidden', textOverflow: 'ellipsis' }),
  };
  return (
    <Text {...props} ref={outer} numberOfLines={1}>
      <Text ref={inner} style={style as unknown as TextStyle}>
        {children}
      </Text>
    </Text>
  );
}
