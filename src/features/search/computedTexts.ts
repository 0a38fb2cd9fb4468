export const computedTexts = {
  // The service names its folders, and sends their captions.
  'search.folder.label.{}': [],
  // The same of its lists.
  'instruments-list.label.{}': [],
  'instruments-list.description.{}': [],
  'instruments-list.group.{}': ['today', 'themes'],
};
