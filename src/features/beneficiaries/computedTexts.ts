export const computedTexts = {
  'beneficiaries.adjust-allocation.{}': ['complete', 'left', 'too-much', 'somebody-left-out'],
  'beneficiaries.relationship.{}': ['spouse', 'partner', 'child', 'parent', 'sibling', 'grandchild', 'friend', 'other'],
};
