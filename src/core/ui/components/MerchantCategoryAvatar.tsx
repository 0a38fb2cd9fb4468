import type { MerchantCategory } from '@/core/schemas/merchantCategory';
import { CoreView } from '../CoreView';
import type { ImageAssetComponent } from '../createImageAssetComponent';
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
} from '../images/merchantCategoryImages';

// The inks of the pictures.
const blue = '#4A86E8';
const red = '#E5587A';
const orange = '#E58E1A';
const violet = '#7268F0';
const green = '#1FA67C';
const purple = '#A06BDB';

const pictures: Record<MerchantCategory, [Picture: ImageAssetComponent, ink: `#${string}`]> = {
  AIRLINES: [TwemojiIconAirlinesImage, blue],
  AUTOMOBILE: [TwemojiIconAutomobileImage, red],
  AUTOMOBILE_RENTAL: [TwemojiIconAutomobileRentalImage, orange],
  BUSINESS_SERVICES: [TwemojiIconBusinessServicesImage, violet],
  CASH: [TwemojiIconCashImage, green],
  CLOTHING_STORES: [TwemojiIconClothingStoresImage, purple],
  CONTRACTED_SERVICES: [TwemojiIconContractedServicesImage, orange],
  ENTERTAINMENT: [TwemojiIconEntertainmentImage, red],
  GOVERNMENT_SERVICES: [TwemojiIconGovernmentServicesImage, violet],
  HOTELS: [TwemojiIconHotelsImage, blue],
  MAIL_OR_TELEPHONE_ORDER: [TwemojiIconMailOrTelephoneOrderImage, orange],
  MEMBERSHIPS: [TwemojiIconMembershipsImage, green],
  MISCELLANEOUS: [TwemojiIconMiscellaneousImage, violet],
  PERSONAL_SERVICES: [TwemojiIconPersonalServicesImage, purple],
  RESTAURANTS: [TwemojiIconRestaurantsImage, red],
  RETAIL_STORES: [TwemojiIconRetailStoresImage, purple],
  SERVICE_PROVIDERS: [TwemojiIconServiceProvidersImage, blue],
  TRANSPORT: [TwemojiIconTransportImage, green],
  UTILITIES: [TwemojiIconUtilitiesImage, orange],
};

type Props = { category: MerchantCategory; size: number };

/** What a merchant sells, beside a text. */
export function MerchantCategoryImage({ category, size }: Props) {
  const [Picture] = pictures[category];
  return <Picture forceDimensions={{ width: size, height: size }} />;
}

/** The same as the picture that leads a row. */
export function MerchantCategoryAvatar({ category, size }: Props) {
  const [Picture, ink] = pictures[category];
  const side = Math.round(0.7 * size);
  return (
    <CoreView
      width={size}
      height={size}
      borderRadius={getMerchantRadius(size)}
      backgroundColor={`${ink}20`}
      alignItems="center"
      justifyContent="center"
    >
      <Picture forceDimensions={{ width: side, height: side }} />
    </CoreView>
  );
}

export const getMerchantRadius = (size: number): number => Math.round(size / 3);
