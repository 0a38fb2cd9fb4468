import { memo } from 'react';
import type { TradingType } from '@/core/schemas/accountKinds';
import type { ImageAssetComponent, ImageAssetProps } from '@/core/ui/createImageAssetComponent';
import {
  AccountLogoCashIsaHorizontalSmallImage,
  AccountLogoCfdHorizontalSmallImage,
  AccountLogoCryptoHorizontalSmallImage,
  AccountLogoInvestHorizontalSmallImage,
  AccountLogoSippHorizontalSmallImage,
  AccountLogoStocksIsaHorizontalSmallImage,
} from '@/core/ui/images/accountLogoImages';
import { useAccountTradingType } from '@/store/customer';

const images: Record<'horizontal-small', Partial<Record<TradingType, ImageAssetComponent>>> = {
  'horizontal-small': {
    EQUITY: AccountLogoInvestHorizontalSmallImage,
    ISA: AccountLogoStocksIsaHorizontalSmallImage,
    CASH_ISA: AccountLogoCashIsaHorizontalSmallImage,
    SIPP: AccountLogoSippHorizontalSmallImage,
    CFD: AccountLogoCfdHorizontalSmallImage,
    CRYPTO: AccountLogoCryptoHorizontalSmallImage,
  },
};

type Props = ImageAssetProps & { tradingType: TradingType; type: keyof typeof images };

/** Nothing for a kind of account that this app doesn't know. */
export const TradingTypeLogo = memo(function TradingTypeLogo({ tradingType, type, ...props }: Props) {
  const Image = images[type][tradingType];
  return Image ? <Image {...props} /> : null;
});

/** Of the account on display. */
export function HeaderLogo() {
  const tradingType = useAccountTradingType();
  return tradingType ? <TradingTypeLogo tradingType={tradingType} type="horizontal-small" /> : null;
}
