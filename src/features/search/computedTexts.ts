export const computedTexts = {
  // The service names its folders, and sends their captions.
  'search.folder.label.{}': [],
};
