export const computedTexts = { 'share-lending.demand.{}': ['HIGH', 'MEDIUM', 'LOW', 'NONE', 'UNKNOWN'] };
