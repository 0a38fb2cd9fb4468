import type { ImageAssetComponent } from '@/core/ui/createImageAssetComponent';
import {
  TwemojiIconAirlinesImage,
  TwemojiIconAutomobileImage,
  TwemojiIconAutomobileRentalImage,
  TwemojiIconBusinessServicesImage,
  TwemojiIconCashImage,
  TwemojiIconClothingStoresImage,
  TwemojiIconContractedServicesImage,
  TwemojiIconEntertainmentImage,
  TwemojiIconGovernmentServicesImage,
  TwemojiIconHotelsImage,
  TwemojiIconMailOrTelephoneOrderImage,
  TwemojiIconMembershipsImage,
  TwemojiIconMiscellaneousImage,
  TwemojiIconPersonalServicesImage,
  TwemojiIconRestaurantsImage,
  TwemojiIconRetailStoresImage,
  TwemojiIconServiceProvidersImage,
  TwemojiIconTransportImage,
  TwemojiIconUtilitiesImage,
} from '@/core/ui/images/merchantCategoryImages';
import type { MerchantCategory } from './cardSchemas';

const pictures: Record<MerchantCategory, ImageAssetComponent> = {
  AIRLINES: TwemojiIconAirlinesImage,
  AUTOMOBILE: TwemojiIconAutomobileImage,
  AUTOMOBILE_RENTAL: TwemojiIconAutomobileRentalImage,
  BUSINESS_SERVICES: TwemojiIconBusinessServicesImage,
  CASH: TwemojiIconCashImage,
  CLOTHING_STORES: TwemojiIconClothingStoresImage,
  CONTRACTED_SERVICES: TwemojiIconContractedServicesImage,
  ENTERTAINMENT: TwemojiIconEntertainmentImage,
  GOVERNMENT_SERVICES: TwemojiIconGovernmentServicesImage,
  HOTELS: TwemojiIconHotelsImage,
  MAIL_OR_TELEPHONE_ORDER: TwemojiIconMailOrTelephoneOrderImage,
  MEMBERSHIPS: TwemojiIconMembershipsImage,
  MISCELLANEOUS: TwemojiIconMiscellaneousImage,
  PERSONAL_SERVICES: TwemojiIconPersonalServicesImage,
  RESTAURANTS: TwemojiIconRestaurantsImage,
  RETAIL_STORES: TwemojiIconRetailStoresImage,
  SERVICE_PROVIDERS: TwemojiIconServiceProvidersImage,
  TRANSPORT: TwemojiIconTransportImage,
  UTILITIES: TwemojiIconUtilitiesImage,
};

type Props = { category: MerchantCategory; size: number };

/** What a merchant sells, beside a text. */
export function MerchantCategoryImage({ category, size }: Props) {
  const Picture = pictures[category];
  return <Picture forceDimensions={{ width: size, height: size }} />;
}

/** The same as the picture that leads a row. */
export function MerchantCategoryAvatar({ category, size }: Props) {
  const Picture = pictures[category];
  return <Picture forceDimensions={{ width: size, height: size }} style={{ borderRadius: getMerchantRadius(size) }} />;
}

export const getMerchantRadius = (size: number): number => Math.round(size / 3);
