// Written by scripts/pictures/makePictures.mjs
import { createImageAssetComponent } from '../createImageAssetComponent';

export const StocksBulkSmallImage = createImageAssetComponent({
  width: 160,
  height: 160,
  images: {
    light: require('~/assets/pictures/stocks_bulk_small_dark.svg'),
    dark: require('~/assets/pictures/stocks_bulk_small_light.svg'),
  },
});
export const ReadyMadeSmallImage = createImageAssetComponent({
  width: 160,
  height: 160,
  images: { light: require('~/assets/pictures/ready_made_small_dark.svg'), dark: require('~/assets/pictures/ready_made_small_light.svg') },
});
export const CommoditiesSmallImage = createImageAssetComponent({
  width: 160,
  height: 160,
  images: {
    light: require('~/assets/pictures/commodities_small_dark.svg'),
    dark: require('~/assets/pictures/commodities_small_light.svg'),
  },
});
export const ForexSmallImage = createImageAssetComponent({
  width: 160,
  height: 160,
  images: { light: require('~/assets/pictures/forex_small_dark.svg'), dark: require('~/assets/pictures/forex_small_light.svg') },
});
export const IndicesSmallImage = createImageAssetComponent({
  width: 160,
  height: 160,
  images: { light: require('~/assets/pictures/indices_small_dark.svg'), dark: require('~/assets/pictures/indices_small_light.svg') },
});
export const FinancialsImage = createImageAssetComponent({
  width: 118,
  height: 130,
  images: { light: require('~/assets/pictures/financials_dark.svg'), dark: require('~/assets/pictures/financials_light.svg') },
});
export const PriceVolatilityImage = createImageAssetComponent({
  width: 200,
  height: 200,
  images: { light: require('~/assets/pictures/price_volatility_dark.svg'), dark: require('~/assets/pictures/price_volatility_light.svg') },
});
export const PriceAlertBigImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/price_alert_big_dark.svg'), dark: require('~/assets/pictures/price_alert_big_light.svg') },
});
export const PieStackMsImage = createImageAssetComponent({
  width: 390,
  height: 390,
  images: { light: require('~/assets/pictures/pie_stack_ms.svg'), dark: require('~/assets/pictures/pie_stack_ms.svg') },
});
export const CustomPieMsImage = createImageAssetComponent({
  width: 310,
  height: 90,
  images: { light: require('~/assets/pictures/custom_pie_ms.svg'), dark: require('~/assets/pictures/custom_pie_ms.svg') },
});
export const CryptoEtnOnboardingHeroImage = createImageAssetComponent({
  width: 1243,
  height: 462.7392578125,
  images: {
    light: require('~/assets/pictures/crypto_etn_onboarding_hero.svg'),
    dark: require('~/assets/pictures/crypto_etn_onboarding_hero.svg'),
  },
});
export const EmhArrowsImage = createImageAssetComponent({
  width: 500,
  height: 500,
  images: { light: require('~/assets/pictures/emh_arrows.svg'), dark: require('~/assets/pictures/emh_arrows.svg') },
});
export const ShortImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/short_dark.svg'), dark: require('~/assets/pictures/short_light.svg') },
});
export const ProImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/pro_dark.svg'), dark: require('~/assets/pictures/pro_light.svg') },
});
export const VoteVoteNegativeImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: {
    light: require('~/assets/pictures/vote_vote_negative_dark.svg'),
    dark: require('~/assets/pictures/vote_vote_negative_light.svg'),
  },
});
export const ChartTypeLineImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: { light: require('~/assets/pictures/chart_type_line_dark.svg'), dark: require('~/assets/pictures/chart_type_line_light.svg') },
});
export const ChartTypeCandlesImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: {
    light: require('~/assets/pictures/chart_type_candles_dark.svg'),
    dark: require('~/assets/pictures/chart_type_candles_light.svg'),
  },
});
