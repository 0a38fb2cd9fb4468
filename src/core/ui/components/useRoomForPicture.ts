import { useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { useContainerDimensions } from '@/core/layout/container';

/** Whether a flyout has room for its picture: better none than words that nobody sees. */
export function useRoomForPicture() {
  const room = useContainerDimensions().height;
  const [heights, setHeights] = useState({ content: 0, footer: 0 });
  const hasRoom = heights.content + heights.footer <= room;
  return {
    hasRoom,
    /** Of all that scrolls, with the picture. */
    onContentLayout: ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
      hasRoom && setHeights(({ footer }) => ({ content: layout.height, footer })),
    onFooterLayout: ({ nativeEvent: { layout } }: LayoutChangeEvent) => setHeights(({ content }) => ({ content, footer: layout.height })),
  };
}
