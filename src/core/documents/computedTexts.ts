/** The service names them, and has their texts. */
export const computedTexts = { 'documents.categories.{}': [] };
