export const computedTexts = {
  // The service names these, and may know more.
  'watchlist.label.{}': ['favourites', 'most-traded'],
};
