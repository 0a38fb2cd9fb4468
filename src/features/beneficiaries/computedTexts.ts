export const computedTexts = {
  'beneficiaries.relationship.{}': ['spouse', 'partner', 'child', 'parent', 'sibling', 'grandchild', 'friend', 'other'],
};
