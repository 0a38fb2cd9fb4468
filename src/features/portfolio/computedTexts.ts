export const computedTexts = {
  'cfd.result-breakdown.{}.title': ['profit-loss', 'fx-fee', 'dividend-adjustments', 'overnight-interest'],
  'cfd.result-breakdown.{}.description': ['profit-loss', 'fx-fee', 'dividend-adjustments', 'overnight-interest'],
  'margin-health.{}': ['sufficient', 'marginCall', 'closePositions'],
};
