const rules = ['advice', 'holdings', 'respect', 'public'];

const kinds = ['post', 'comment', 'reply'];
const followed = ['post', 'comment'];

export const computedTexts = {
  'social.{}.delete.confirmation-message': [...kinds, 'repost'],
  'social.{}.arrived-before': followed,
  'social.{}.reported': kinds,
  'social.{}.enable-notifications': followed,
  'social.{}.disable-notifications': followed,
  'social.{}.notifications-enabled': followed,
  'social.{}.notifications-disabled': followed,
  'social.pie.link-info.{}': ['original-pie-unshared', 'original-pie-deleted'],
  'social.profiles.list.empty.{}': ['followers', 'following', 'blocked'],
  'social.terms.{}': rules,
  'social.terms.{}.title': rules,
};
