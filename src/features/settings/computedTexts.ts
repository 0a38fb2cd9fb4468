export const computedTexts = { 'marketing-consent.{}': ['email', 'push'] };
