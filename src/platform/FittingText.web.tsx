import { useLayoutEffect, useRef, useState } from 'react';
import { Text, type TextInstance, type TextProps, type TextStyle } from 'react-native';

/** Browsers don't shrink a text to its place. */
export function FittingText({ minimumFontScale, children, ...props }: TextProps) {
  const outer = useRef<TextInstance>(null);
  const inner = useRef<TextInstance>(null);
  const [scale, setScale] = useState(1);
  useLayoutEffect(() => {
    const [place, text] = [outer.current, inner.current] as unknown as [HTMLElement, HTMLElement];
    // Its layout is that of the full size, however it is drawn.
    const fit = () => setScale(text.offsetWidth > place.clientWidth ? place.clientWidth / text.offsetWidth : 1);
    fit();
    const observer = new ResizeObserver(fit);
    observer.observe(place);
    observer.observe(text);
    return () => observer.disconnect();
  }, []);
  const style = {
    display: 'inline-block',
    verticalAlign: 'top',
    textDecorationLine: 'inherit',
    textDecorationColor: 'inherit',
    // As small as it may get, it ends in dots.
    ...(minimumFontScale && { maxWidth: `${100 / minimumFontScale}%`, overflow: 'hidden', textOverflow: 'ellipsis' }),
    ...(scale < 1 && { transform: [{ scale }], transformOrigin: 'left' }),
  };
  return (
    <Text {...props} ref={outer} numberOfLines={1}>
      <Text ref={inner} style={style as unknown as TextStyle}>
        {children}
      </Text>
    </Text>
  );
}
