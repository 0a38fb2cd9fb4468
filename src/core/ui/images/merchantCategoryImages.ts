// Written by scripts/pictures/makePictures.mjs
import { createImageAssetComponent } from '../createImageAssetComponent';

export const TwemojiIconAirlinesImage = createImageAssetComponent({
  width: 50,
  height: 50,
  images: { light: require('~/assets/pictures/twemoji_icon_airlines.svg'), dark: require('~/assets/pictures/twemoji_icon_airlines.svg') },
});
export const TwemojiIconAutomobileImage = createImageAssetComponent({
  width: 50,
  height: 50,
  images: {
    light: require('~/assets/pictures/twemoji_icon_automobile.svg'),
    dark: require('~/assets/pictures/twemoji_icon_automobile.svg'),
  },
});
export const TwemojiIconAutomobileRentalImage = createImageAssetComponent({
  width: 50,
  height: 50,
  images: {
    light: require('~/assets/pictures/twemoji_icon_automobile_rental.svg'),
    dark: require('~/assets/pictures/twemoji_icon_automobile_rental.svg'),
  },
});
export const TwemojiIconBusinessServicesImage = createImageAssetComponent({
  width: 50,
  height: 50,
  images: {
    light: require('~/assets/pictures/twemoji_icon_business_services.svg'),
    dark: require('~/assets/pictures/twemoji_icon_business_services.svg'),
  },
});
export const TwemojiIconCashImage = createImageAssetComponent({
  width: 50,
  height: 50,
  images: { light: require('~/assets/pictures/twemoji_icon_cash.svg'), dark: require('~/assets/pictures/twemoji_icon_cash.svg') },
});
export const TwemojiIconClothingStoresImage = createImageAssetComponent({
  width: 50,
  height: 50,
  images: {
    light: require('~/assets/pictures/twemoji_icon_clothing_stores.svg'),
    dark: require('~/assets/pictures/twemoji_icon_clothing_stores.svg'),
  },
});
export const TwemojiIconContractedServicesImage = createImageAssetComponent({
  width: 50,
  height: 50,
  images: {
    light: require('~/assets/pictures/twemoji_icon_contracted_services.svg'),
    dark: require('~/assets/pictures/twemoji_icon_contracted_services.svg'),
  },
});
export const TwemojiIconEntertainmentImage = createImageAssetComponent({
  width: 50,
  height: 50,
  images: {
    light: require('~/assets/pictures/twemoji_icon_entertainment.svg'),
    dark: require('~/assets/pictures/twemoji_icon_entertainment.svg'),
  },
});
export const TwemojiIconGovernmentServicesImage = createImageAssetComponent({
  width: 50,
  height: 50,
  images: {
    light: require('~/assets/pictures/twemoji_icon_government_services.svg'),
    dark: require('~/assets/pictures/twemoji_icon_government_services.svg'),
  },
});
export const TwemojiIconHotelsImage = createImageAssetComponent({
  width: 50,
  height: 50,
  images: { light: require('~/assets/pictures/twemoji_icon_hotels.svg'), dark: require('~/assets/pictures/twemoji_icon_hotels.svg') },
});
export const TwemojiIconMailOrTelephoneOrderImage = createImageAssetComponent({
  width: 50,
  height: 50,
  images: {
    light: require('~/assets/pictures/twemoji_icon_mail_or_telephone_order.svg'),
    dark: require('~/assets/pictures/twemoji_icon_mail_or_telephone_order.svg'),
  },
});
export const TwemojiIconMembershipsImage = createImageAssetComponent({
  width: 50,
  height: 50,
  images: {
    light: require('~/assets/pictures/twemoji_icon_memberships.svg'),
    dark: require('~/assets/pictures/twemoji_icon_memberships.svg'),
  },
});
export const TwemojiIconMiscellaneousImage = createImageAssetComponent({
  width: 50,
  height: 50,
  images: {
    light: require('~/assets/pictures/twemoji_icon_miscellaneous.svg'),
    dark: require('~/assets/pictures/twemoji_icon_miscellaneous.svg'),
  },
});
export const TwemojiIconPersonalServicesImage = createImageAssetComponent({
  width: 50,
  height: 50,
  images: {
    light: require('~/assets/pictures/twemoji_icon_personal_services.svg'),
    dark: require('~/assets/pictures/twemoji_icon_personal_services.svg'),
  },
});
export const TwemojiIconRestaurantsImage = createImageAssetComponent({
  width: 50,
  height: 50,
  images: {
    light: require('~/assets/pictures/twemoji_icon_restaurants.svg'),
    dark: require('~/assets/pictures/twemoji_icon_restaurants.svg'),
  },
});
export const TwemojiIconRetailStoresImage = createImageAssetComponent({
  width: 50,
  height: 50,
  images: {
    light: require('~/assets/pictures/twemoji_icon_retail_stores.svg'),
    dark: require('~/assets/pictures/twemoji_icon_retail_stores.svg'),
  },
});
export const TwemojiIconServiceProvidersImage = createImageAssetComponent({
  width: 50,
  height: 50,
  images: {
    light: require('~/assets/pictures/twemoji_icon_service_providers.svg'),
    dark: require('~/assets/pictures/twemoji_icon_service_providers.svg'),
  },
});
export const TwemojiIconTransportImage = createImageAssetComponent({
  width: 50,
  height: 50,
  images: { light: require('~/assets/pictures/twemoji_icon_transport.svg'), dark: require('~/assets/pictures/twemoji_icon_transport.svg') },
});
export const TwemojiIconUtilitiesImage = createImageAssetComponent({
  width: 50,
  height: 50,
  images: { light: require('~/assets/pictures/twemoji_icon_utilities.svg'), dark: require('~/assets/pictures/twemoji_icon_utilities.svg') },
});
