/** What the community's pages lead on to, within the same stack. */
export const SocialScreenIds = [
  'socialProfile',
  'socialProfileFollowers',
  'socialEditProfile',
  'socialCommunity',
  'socialPost',
  'sharedPie',
  'socialPieComments',
  'communitiesList',
  'instrumentSocialFeed',
] as const;
