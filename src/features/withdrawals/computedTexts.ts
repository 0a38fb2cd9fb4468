export const computedTexts = {
  'withdrawal.verification-status.{}': ['UNVERIFIED', 'VERIFYING'],
};
