export const computedTexts = { 'identity-check.stand-in.{}': ['done', 'left', 'camera-refused', 'failed'] };
