// Written by scripts/pictures/makePictures.mjs
import { picture } from '../createImageAssetComponent';

export const ChatImage = picture([180, 180], require('~/assets/pictures/chat_dark.svg'), require('~/assets/pictures/chat_light.svg'));
export const NoPostsImage = picture(
  [180, 180],
  require('~/assets/pictures/no_posts_dark.svg'),
  require('~/assets/pictures/no_posts_light.svg'),
);
export const CommunitiesImage = picture(
  [180, 180],
  require('~/assets/pictures/communities_dark.svg'),
  require('~/assets/pictures/communities_light.svg'),
);
export const PieWithPeopleImage = picture(
  [390, 390],
  require('~/assets/pictures/pie_with_people_dark.svg'),
  require('~/assets/pictures/pie_with_people_light.svg'),
);
export const PresentImage = picture(
  [180, 180],
  require('~/assets/pictures/present_dark.svg'),
  require('~/assets/pictures/present_light.svg'),
);
export const PresentSmallVariant_1Image = picture(
  [60, 60],
  require('~/assets/pictures/present_small_variant_1_dark.svg'),
  require('~/assets/pictures/present_small_variant_1_light.svg'),
);
export const GiftSmallImage = picture(
  [250.00048828125, 223.2060546875],
  require('~/assets/pictures/gift_small_dark.svg'),
  require('~/assets/pictures/gift_small_light.svg'),
);
export const WaitListColorBlueImage = picture(
  [180, 180],
  require('~/assets/pictures/communities_dark.svg'),
  require('~/assets/pictures/communities_light.svg'),
);
export const EventsMsImage = picture([390, 390], require('~/assets/pictures/events_ms.svg'));
export const InviteAFriendToneDownVariantBlueImage = picture(
  [390, 300],
  require('~/assets/pictures/invite_a_friend_tone_down_variant_blue.svg'),
);
export const SociallogosXImage = picture(
  [20, 20],
  require('~/assets/pictures/sociallogos_x_dark.svg'),
  require('~/assets/pictures/sociallogos_x_light.svg'),
);
