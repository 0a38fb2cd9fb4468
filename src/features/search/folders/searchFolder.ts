type CommonFolder = {
  id: number;
  parentFolderId?: number;
  localizationKey: string;
  icon?: string;
  /** Shown while the key has no text. */
  fallbackText: string;
};

/** What customers look through instead of typing. */
export type SearchFolder =
  | (CommonFolder & {
      type: 'preset';
      subfolderIds: number[];
      tickers: string[];
      instrumentsCountIncludingSubfoldersRecursive: number;
    })
  /** A slice of the hosted search: its instruments have a value of the first facet, and can be narrowed down by the others. */
  | (CommonFolder & {
      type: 'browsing';
      algoliaFacets: string[];
      initialRefinement: Record<string, string[]>;
      instrumentsCountIncludingSubfoldersRecursive?: undefined;
    });

export type SearchFoldersById = Readonly<Record<number, SearchFolder>>;
export type PresetSearchFolder = Extract<SearchFolder, { type: 'preset' }>;
