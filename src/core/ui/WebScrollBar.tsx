import { useEffect, useRef } from 'react';
import type { ViewInstance } from 'react-native';
import { CoreView } from './CoreView';
import { getScrollBarStyle } from './scrollBar';
import { useColors } from './theme';
import { useWebScroller } from './webScroller';

/** Placed in or after what scrolls, shows its scroll bar in the web build. */
export function WebScrollBar() {
  const element = useRef<ViewInstance>(null);
  const scroller = useWebScroller(element);
  const colors = useColors();
  useEffect(() => void Object.assign(scroller?.style ?? {}, getScrollBarStyle(colors)), [scroller, colors]);
  return __WEB_BUNDLE__ ? <CoreView ref={element} display="none" /> : null;
}
