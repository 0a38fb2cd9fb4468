// Written by scripts/pictures/makePictures.mjs
import { picture } from '../createImageAssetComponent';

/**
 * This runs once, when the module is first loaded. Only one SVG is passed, without the dark and
 * light pair that `PaymentImage` gets, so artwork that differs by theme would need a second file
 * and a second `require` here.
 */
export const TwemojiIconAirlinesImage = picture([50, 50], require('~/assets/pictures/twemoji_icon_airlines.svg'));
export const TwemojiIconAutomobileImage = picture([50, 50], require('~/assets/pictures/twemoji_icon_automobile.svg'));
/**
 * Nothing but the path ties a name to its artwork: with this path and the one above swapped, the
 * code would still compile and the wrong icon would show.
 */
export const TwemojiIconAutomobileRentalImage = picture([50, 50], require('~/assets/pictures/twemoji_icon_automobile_rental.svg'));
export const TwemojiIconBusinessServicesImage = picture([50, 50], require('~/assets/pictures/twemoji_icon_business_services.svg'));
export const TwemojiIconCashImage = picture([50, 50], require('~/assets/pictures/twemoji_icon_cash.svg'));
export const TwemojiIconClothingStoresImage = picture([50, 50], require('~/assets/pictures/twemoji_icon_clothing_stores.svg'));
export const TwemojiIconContractedServicesImage = picture([50, 50], require('~/assets/pictures/twemoji_icon_contracted_services.svg'));
export const TwemojiIconEntertainmentImage = picture([50, 50], require('~/assets/pictures/twemoji_icon_entertainment.svg'));
export const TwemojiIconGovernmentServicesImage = picture([50, 50], require('~/assets/pictures/twemoji_icon_government_services.svg'));
export const TwemojiIconHotelsImage = picture([50, 50], require('~/assets/pictures/twemoji_icon_hotels.svg'));
/**
 * The path has to stay a literal string, however long. The bundler finds assets by reading the
 * `require` calls, so a path put together at run time would not be resolved.
 */
export const TwemojiIconMailOrTelephoneOrderImage = picture(
  [50, 50],
  require('~/assets/pictures/twemoji_icon_mail_or_telephone_order.svg'),
);
export const TwemojiIconMembershipsImage = picture([50, 50], require('~/assets/pictures/twemoji_icon_memberships.svg'));
export const TwemojiIconMiscellaneousImage = picture([50, 50], require('~/assets/pictures/twemoji_icon_miscellaneous.svg'));
export const TwemojiIconPersonalServicesImage = picture([50, 50], require('~/assets/pictures/twemoji_icon_personal_services.svg'));
export const TwemojiIconRestaurantsImage = picture([50, 50], require('~/assets/pictures/twemoji_icon_restaurants.svg'));
export const TwemojiIconRetailStoresImage = picture([50, 50], require('~/assets/pictures/twemoji_icon_retail_stores.svg'));
export const TwemojiIconServiceProvidersImage = picture([50, 50], require('~/assets/pictures/twemoji_icon_service_providers.svg'));
export const TwemojiIconTransportImage = picture([50, 50], require('~/assets/pictures/twemoji_icon_transport.svg'));
/**
 * The icons of this list share one size, 50 by 50, so one can take another's place without moving
 * what stands beside it. A new one should keep to that size.
 */
export const TwemojiIconUtilitiesImage = picture([50, 50], require('~/assets/pictures/twemoji_icon_utilities.svg'));
