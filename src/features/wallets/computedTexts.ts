export const computedTexts = { 'fx-fee.{}': [] };
