export const computedTexts = {
  // The service says which countries there are.
  'Country.{}': [],
};
