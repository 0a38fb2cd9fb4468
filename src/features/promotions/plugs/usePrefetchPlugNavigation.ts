import { useEffect } from 'react';
import { type PlugNavigation, isStoryPlugParams } from '../plugSchemas';
import { maybePrefetchStoryPageMedia } from '../story/storyMedia';

/** A story that the customer may open next has its picture at hand by then. */
export function usePrefetchPlugNavigation(navigation: PlugNavigation | undefined): void {
  const { screen, payload } = navigation ?? {};
  useEffect(() => {
    if (screen !== 'story' || !isStoryPlugParams(payload)) return;
    const [page] = payload.pages;
    if (page) void maybePrefetchStoryPageMedia(page);
  }, [screen, payload]);
}
