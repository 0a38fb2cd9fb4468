/** The search and what it leads to, for the layouts that link them. */
export const SearchScreenIds = ['search', 'instrumentsRecents', 'instrumentsList', 'searchFolders', 'searchResults'] as const;
