export const computedTexts = { 'BusinessException.{}': ['invalidCredentials', 'invalidPassword'] };
