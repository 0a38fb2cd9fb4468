/**
 * Lists, for text keys with a {} in them, the parts that can fill it: 'cfd.allocation.{}' with
 * 'freeFunds' gives 'cfd.allocation.freeFunds'.
 */
const cfdParts = ['profit-loss', 'fx-fee', 'dividend-adjustments', 'overnight-interest'];

/**
 * Two keys share cfdParts, so a part added there needs both a title and a description.
 */
export const computedTexts = {
  'cfd.result-breakdown.{}.title': cfdParts,
  'cfd.result-breakdown.{}.description': cfdParts,
  'cfd.allocation.{}': ['freeFunds', 'others'],
  'margin-health.{}': ['sufficient', 'marginCall', 'closePositions'],
  'portfolio-analysis.label.loading-{}': ['0', '1', '2', '3', '4'],
  'portfolio.filter.{}': ['manual', 'pies'],
  'portfolio.sorting.{}': ['alphabetical', 'value', 'ppl', 'investment-date'],
};
