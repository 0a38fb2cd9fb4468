const results = ['activationSuccessful', 'authenticationSuccessful'];

export const computedTexts = {
  'password-rules.{}': ['length', 'lower-case', 'upper-case', 'digit'],
  'TFA.result.{}': results,
  'TFA.result.{}.title': results,
  'TFA.result.{}.description': results,
};
