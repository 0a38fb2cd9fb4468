/** The search and what it leads to, for the layouts that link them. */
export const SearchScreenIds = ['search', 'instrumentsRecents', 'instrumentsList', 'searchFolders', 'searchResults'] as const;

/** What stands beside each other in a wide window. */
export const SearchWideLayoutScreenIds = [
  'instrumentsList',
  'instrumentsRecents',
  'searchFolders',
  'searchResults',
  'searchListsColumn',
] as const;
