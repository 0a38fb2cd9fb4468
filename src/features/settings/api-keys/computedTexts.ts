export const computedTexts = {
  'public-api.permission.{}': [
    'account',
    'metadata',
    'portfolio',
    'history:orders',
    'pies:read',
    'pies:write',
    'orders:read',
    'orders:execute',
  ],
};
