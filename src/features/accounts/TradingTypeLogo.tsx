/*
 * Finds the picture for a kind of account in one of two sizes and draws it. The table is the only
 * place that ties a trading type to its images, and the header's logo goes through the same lookup
 * with the type of the account on display.
 */
import { memo } from 'react';
import type { TradingType } from '@/core/schemas/accountKinds';
import type { ImageAssetComponent, ImageAssetProps } from '@/core/ui/createImageAssetComponent';
import {
  AccountLogoCashIsaHorizontalSmallImage,
  AccountLogoCashIsaShortHorizontalSmallImage,
  AccountLogoCfdHorizontalSmallImage,
  AccountLogoCfdShortHorizontalSmallImage,
  AccountLogoCryptoHorizontalSmallImage,
  AccountLogoCryptoShortHorizontalSmallImage,
  AccountLogoInvestHorizontalSmallImage,
  AccountLogoInvestShortHorizontalSmallImage,
  AccountLogoSippHorizontalSmallImage,
  AccountLogoSippShortHorizontalSmallImage,
  AccountLogoStocksIsaHorizontalSmallImage,
  AccountLogoStocksIsaShortHorizontalSmallImage,
} from '@/core/ui/images/accountLogoImages';
import { useAccountTradingType } from '@/store/customer/customer';

/**
 * The names are also the keys of the table below, so a new size needs a set of images there.
 */
type LogoSize = 'horizontal-small' | 'short-horizontal-small';

/**
 * Both sizes must be present, but a size may lack a trading type. A new type therefore compiles
 * without an image and shows no logo until it has one in both sets.
 */
const images: Record<LogoSize, Partial<Record<TradingType, ImageAssetComponent>>> = {
  'horizontal-small': {
    EQUITY: AccountLogoInvestHorizontalSmallImage,
    ISA: AccountLogoStocksIsaHorizontalSmallImage,
    CASH_ISA: AccountLogoCashIsaHorizontalSmallImage,
    SIPP: AccountLogoSippHorizontalSmallImage,
    CFD: AccountLogoCfdHorizontalSmallImage,
    CRYPTO: AccountLogoCryptoHorizontalSmallImage,
  },
  /** Without the brand's sign. */
  'short-horizontal-small': {
    EQUITY: AccountLogoInvestShortHorizontalSmallImage,
    ISA: AccountLogoStocksIsaShortHorizontalSmallImage,
    CASH_ISA: AccountLogoCashIsaShortHorizontalSmallImage,
    SIPP: AccountLogoSippShortHorizontalSmallImage,
    CFD: AccountLogoCfdShortHorizontalSmallImage,
    CRYPTO: AccountLogoCryptoShortHorizontalSmallImage,
  },
};

/**
 * What the image itself accepts can be given as well and is passed on to it.
 */
type Props = ImageAssetProps & { tradingType: TradingType; type: LogoSize };

/** Nothing for a kind of account that this app doesn't know. */
export const TradingTypeLogo = memo(function TradingTypeLogo({ tradingType, type, ...props }: Props) {
  // For SIPP in the short size this gives AccountLogoSippShortHorizontalSmallImage; a type without
  // an entry gives undefined, and nothing is drawn.
  const Image = images[type][tradingType];
  return Image ? <Image {...props} /> : null;
});

/** Of the account on display. */
export function HeaderLogo({ type = 'horizontal-small' }: { type?: LogoSize }) {
  // Undefined while there is no account type to show, and then the logo is left out.
  const tradingType = useAccountTradingType();
  return tradingType ? <TradingTypeLogo tradingType={tradingType} type={type} /> : null;
}
