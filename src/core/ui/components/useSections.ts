import { useMemo } from 'react';

export type Section<Item> = { headerText: string; data: Item[] };

/** A text begins a new section before the item; without one the item belongs to the section before. */
export type GetSectionHeaderText<Item> = (previous: Item | undefined, item: Item) => string | null | undefined;

export function useSections<Item>(items: readonly Item[], getSectionHeaderText: GetSectionHeaderText<Item>): Section<Item>[] {
  return useMemo(() => {
    const sections: Section<Item>[] = [];
    items.forEach((item, index) => {
      const headerText = getSectionHeaderText(items[index - 1], item);
      if (headerText || index === 0) sections.push({ headerText: headerText ?? '', data: [] });
      sections.at(-1)!.data.push(item);
    });
    return sections;
  }, [items, getSectionHeaderText]);
}
