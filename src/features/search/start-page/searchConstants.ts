/** Shows results while the field has the focus, with prices, in place of those that lie over the start page. */
export const SearchV2Enabled: boolean = false;

/** Of the folder that holds the customer's watchlists. The service's folders count from 1. */
export const WatchlistRootSearchFolderId = 0;

/** From here on recently viewed instruments have a column of their own. */
export const SearchScreenThirdColumnMinWidth = 1200;
