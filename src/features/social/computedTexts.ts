const rules = ['advice', 'holdings', 'respect', 'public'];

export const computedTexts = {
  'social.pie.link-info.{}': ['original-pie-unshared', 'original-pie-deleted'],
  'social.terms.{}': rules,
  'social.terms.{}.title': rules,
};
