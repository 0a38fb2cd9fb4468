// Written by scripts/pictures/makePictures.mjs
import { createImageAssetComponent } from '../createImageAssetComponent';

export const ChatImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/chat_dark.svg'), dark: require('~/assets/pictures/chat_light.svg') },
});
export const NoPostsImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/no_posts_dark.svg'), dark: require('~/assets/pictures/no_posts_light.svg') },
});
export const CommunitiesImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/communities_dark.svg'), dark: require('~/assets/pictures/communities_light.svg') },
});
export const PieWithPeopleImage = createImageAssetComponent({
  width: 390,
  height: 390,
  images: { light: require('~/assets/pictures/pie_with_people_dark.svg'), dark: require('~/assets/pictures/pie_with_people_light.svg') },
});
export const PresentImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/present_dark.svg'), dark: require('~/assets/pictures/present_light.svg') },
});
export const PresentSmallVariant_1Image = createImageAssetComponent({
  width: 60,
  height: 60,
  images: {
    light: require('~/assets/pictures/present_small_variant_1_dark.svg'),
    dark: require('~/assets/pictures/present_small_variant_1_light.svg'),
  },
});
export const GiftSmallImage = createImageAssetComponent({
  width: 250.00048828125,
  height: 223.2060546875,
  images: { light: require('~/assets/pictures/gift_small_dark.svg'), dark: require('~/assets/pictures/gift_small_light.svg') },
});
export const WaitListColorBlueImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/communities_dark.svg'), dark: require('~/assets/pictures/communities_light.svg') },
});
export const EventsMsImage = createImageAssetComponent({
  width: 390,
  height: 390,
  images: { light: require('~/assets/pictures/events_ms.svg'), dark: require('~/assets/pictures/events_ms.svg') },
});
export const InviteAFriendToneDownVariantBlueImage = createImageAssetComponent({
  width: 390,
  height: 300,
  images: {
    light: require('~/assets/pictures/invite_a_friend_tone_down_variant_blue.svg'),
    dark: require('~/assets/pictures/invite_a_friend_tone_down_variant_blue.svg'),
  },
});
