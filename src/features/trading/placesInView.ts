import { useState } from 'react';
import { range } from '@/core/util/collections';
import { useDebouncedEventCallback } from '@/core/util/hooks';
import { PortfolioListsViewableItemsChangedDebounceConfig } from './tradingConstants';

/** At least as many as a screen shows: they are followed from the start. */
const firstPlaces: ReadonlySet<number> = new Set(range(0, 15));

type Info = { viewableItems: readonly { index: number | null }[] };

/** Where a list's rows in view stand. It tells when other places come into view, but not when other rows come into the same ones. */
export function usePlacesInView(): [ReadonlySet<number>, (info: Info) => void] {
  const [places, setPlaces] = useState(firstPlaces);
  const handleChange = useDebouncedEventCallback(
    ({ viewableItems }: Info) => setPlaces(new Set(viewableItems.flatMap(({ index }) => index ?? []))),
    PortfolioListsViewableItemsChangedDebounceConfig,
  );
  return [places, handleChange];
}
