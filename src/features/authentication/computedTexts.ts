const results = ['activationSuccessful', 'authenticationSuccessful'];

export const computedTexts = { 'TFA.result.{}': results, 'TFA.result.{}.title': results, 'TFA.result.{}.description': results };
