import { useLayoutEffect, useRef, useState } from 'react';
import { Text, type TextInstance, type TextProps } from 'react-native';

/** Browsers don't shrink a text to its place. */
export function FittingText({ style, ...props }: TextProps) {
  const text = useRef<TextInstance>(null);
  const [scale, setScale] = useState(1);
  useLayoutEffect(() => {
    const element = text.current as unknown as HTMLElement;
    const fit = () => setScale(element.scrollWidth > element.clientWidth ? element.clientWidth / element.scrollWidth : 1);
    fit();
    const observer = new ResizeObserver(fit);
    observer.observe(element);
    return () => observer.disconnect();
  }, [props.children]);
  return (
    <Text
      {...props}
      ref={text}
      numberOfLines={1}
      style={[style, scale < 1 && { overflow: 'visible', transform: [{ scale }], transformOrigin: 'left' }]}
    />
  );
}
