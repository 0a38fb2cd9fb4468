export const computedTexts = {
  'reset-hints.item.description.count.{}': ['single', 'plural'],
  'settings.stop-out-strategy.{}.title': ['HIGHEST_MARGIN_FIRST', 'LOWEST_RESULT_FIRST'],
};
