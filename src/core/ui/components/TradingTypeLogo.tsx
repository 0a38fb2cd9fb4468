import { memo, useCallback } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { TradingType } from '@/core/schemas/accountKinds';
import { Time } from '@/core/util/time';
import { CoreText } from '../CoreText';
import type { ImageAssetComponent, ImageAssetProps } from '../createImageAssetComponent';
import {
  AccountLogoCashIsaHorizontalBigImage,
  AccountLogoCashIsaHorizontalSmallImage,
  AccountLogoCashIsaShortHorizontalSmallImage,
  AccountLogoCashIsaVerticalSmallImage,
  AccountLogoCfdHorizontalBigImage,
  AccountLogoCfdHorizontalMediumImage,
  AccountLogoCfdHorizontalSmallImage,
  AccountLogoCfdShortHorizontalSmallImage,
  AccountLogoCfdVerticalSmallImage,
  AccountLogoCryptoHorizontalBigImage,
  AccountLogoCryptoHorizontalSmallImage,
  AccountLogoCryptoShortHorizontalSmallImage,
  AccountLogoCryptoVerticalSmallImage,
  AccountLogoInvestHorizontalBigImage,
  AccountLogoInvestHorizontalMediumImage,
  AccountLogoInvestHorizontalSmallImage,
  AccountLogoInvestShortHorizontalSmallImage,
  AccountLogoInvestVerticalSmallImage,
  AccountLogoSippHorizontalBigImage,
  AccountLogoSippHorizontalSmallImage,
  AccountLogoSippShortHorizontalSmallImage,
  AccountLogoSippVerticalSmallImage,
  AccountLogoStocksIsaHorizontalBigImage,
  AccountLogoStocksIsaHorizontalSmallImage,
  AccountLogoStocksIsaShortHorizontalSmallImage,
  AccountLogoStocksIsaVerticalSmallImage,
} from '../images/accountLogoImages';
import { Prefetch } from '../prefetch';

export type LogoSize = 'vertical-small' | 'short-horizontal-small' | 'horizontal-small' | 'horizontal-medium' | 'horizontal-big';

const images: Record<LogoSize, Partial<Record<TradingType, ImageAssetComponent>>> = {
  'vertical-small': {
    EQUITY: AccountLogoInvestVerticalSmallImage,
    ISA: AccountLogoStocksIsaVerticalSmallImage,
    CASH_ISA: AccountLogoCashIsaVerticalSmallImage,
    SIPP: AccountLogoSippVerticalSmallImage,
    CFD: AccountLogoCfdVerticalSmallImage,
    CRYPTO: AccountLogoCryptoVerticalSmallImage,
  },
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
  'horizontal-medium': {
    EQUITY: AccountLogoInvestHorizontalMediumImage,
    CFD: AccountLogoCfdHorizontalMediumImage,
  },
  'horizontal-big': {
    EQUITY: AccountLogoInvestHorizontalBigImage,
    ISA: AccountLogoStocksIsaHorizontalBigImage,
    CASH_ISA: AccountLogoCashIsaHorizontalBigImage,
    SIPP: AccountLogoSippHorizontalBigImage,
    CFD: AccountLogoCfdHorizontalBigImage,
    CRYPTO: AccountLogoCryptoHorizontalBigImage,
  },
};

type Props = ImageAssetProps & { tradingType: TradingType; type: LogoSize };

/** Nothing for a kind of account that this app doesn't know. */
export const TradingTypeLogo = memo(function TradingTypeLogo({ tradingType, type, ...props }: Props) {
  const translate = useTranslate();
  const Image = images[type][tradingType];
  const name = translate(`Account.${tradingType}`);
  // Nobody may wonder whose money it is.
  const Fallback = useCallback(
    () => (
      <CoreText.ContentTitle numberOfLines={1} adjustsFontSizeToFit maxFontSizeMultiplier={1}>
        {name}
      </CoreText.ContentTitle>
    ),
    [name],
  );
  return Image ? <Image aria-label={name} Fallback={Fallback} fallbackTimeout={Time.SECOND} {...props} /> : null;
});

/** Side by side, more than two kinds, or one without a larger logo, have room for small ones only. */
export const shouldRenderCompactTradingTypeTiles = (tradingTypes: readonly TradingType[]): boolean =>
  tradingTypes.length > 2 || tradingTypes.some((tradingType) => !images['horizontal-medium'][tradingType]);

/** For accounts that a list is about to show. */
export function prefetchLogos(tradingTypes: readonly TradingType[]): void {
  for (const tradingType of tradingTypes)
    Object.values(images['horizontal-small'][tradingType]?.asset.images ?? {}).forEach(Prefetch.enqueue);
}
