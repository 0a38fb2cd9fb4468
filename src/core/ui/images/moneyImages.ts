// Written by scripts/pictures/makePictures.mjs
import { createImageAssetComponent } from '../createImageAssetComponent';

export const PaymentImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/payment_dark.svg'), dark: require('~/assets/pictures/payment_light.svg') },
});
export const PaymentSmallImage = createImageAssetComponent({
  width: 60,
  height: 60,
  images: { light: require('~/assets/pictures/payment_small_dark.svg'), dark: require('~/assets/pictures/payment_small_light.svg') },
});
export const BankImage = createImageAssetComponent({
  width: 390,
  height: 390,
  images: { light: require('~/assets/pictures/bank_dark.svg'), dark: require('~/assets/pictures/bank_light.svg') },
});
export const CompanyDepositSmallImage = createImageAssetComponent({
  width: 60,
  height: 60,
  images: {
    light: require('~/assets/pictures/company_deposit_small_dark.svg'),
    dark: require('~/assets/pictures/company_deposit_small_light.svg'),
  },
});
export const CompanyDepositTypeCompanyDepositImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: {
    light: require('~/assets/pictures/company_deposit_type_company_deposit_dark.svg'),
    dark: require('~/assets/pictures/company_deposit_type_company_deposit_light.svg'),
  },
});
export const CoinsSmallImage = createImageAssetComponent({
  width: 250,
  height: 220.283203125,
  images: { light: require('~/assets/pictures/coins_small_dark.svg'), dark: require('~/assets/pictures/coins_small_light.svg') },
});
export const AvatarMoneyYellowImage = createImageAssetComponent({
  width: 200,
  height: 200,
  images: { light: require('~/assets/pictures/avatar_money_yellow.svg'), dark: require('~/assets/pictures/avatar_money_yellow.svg') },
});
export const AvatarMoneyGrayImage = createImageAssetComponent({
  width: 200,
  height: 200,
  images: { light: require('~/assets/pictures/avatar_money_gray.svg'), dark: require('~/assets/pictures/avatar_money_gray.svg') },
});
export const InterestOnCashImage = createImageAssetComponent({
  width: 390,
  height: 390,
  images: { light: require('~/assets/pictures/interest_on_cash_dark.svg'), dark: require('~/assets/pictures/interest_on_cash_light.svg') },
});
export const InterestOnCashMsImage = createImageAssetComponent({
  width: 390,
  height: 390,
  images: { light: require('~/assets/pictures/interest_on_cash_ms.svg'), dark: require('~/assets/pictures/interest_on_cash_ms.svg') },
});
export const InterestOnCashSmallImage = createImageAssetComponent({
  width: 160,
  height: 160,
  images: {
    light: require('~/assets/pictures/interest_on_cash_small_dark.svg'),
    dark: require('~/assets/pictures/interest_on_cash_small_light.svg'),
  },
});
export const EarnInterestImage = createImageAssetComponent({
  width: 130,
  height: 130,
  images: { light: require('~/assets/pictures/earn_interest_dark.svg'), dark: require('~/assets/pictures/earn_interest_light.svg') },
});
export const LendingInterestImage = createImageAssetComponent({
  width: 200,
  height: 200,
  images: { light: require('~/assets/pictures/lending_interest.svg'), dark: require('~/assets/pictures/lending_interest.svg') },
});
export const ShareLendingMsImage = createImageAssetComponent({
  width: 390,
  height: 390,
  images: { light: require('~/assets/pictures/share_lending_ms.svg'), dark: require('~/assets/pictures/share_lending_ms.svg') },
});
export const ShareLendingHiwEnImage = createImageAssetComponent({
  width: 390,
  height: 257,
  images: { light: require('~/assets/pictures/share_lending_hiw_en.svg'), dark: require('~/assets/pictures/share_lending_hiw_en.svg') },
});
export const ImagesShareLendingEnTypeEnFullyAutomaticImage = createImageAssetComponent({
  width: 350,
  height: 250,
  images: {
    light: require('~/assets/pictures/images_share_lending_en_type_en_fully_automatic.svg'),
    dark: require('~/assets/pictures/images_share_lending_en_type_en_fully_automatic.svg'),
  },
});
export const ImagesShareLendingEnTypeEnNoRestrictionsToYourTradingImage = createImageAssetComponent({
  width: 350,
  height: 250,
  images: {
    light: require('~/assets/pictures/images_share_lending_en_type_en_no_restrictions_to_your_trading.svg'),
    dark: require('~/assets/pictures/images_share_lending_en_type_en_no_restrictions_to_your_trading.svg'),
  },
});
export const ImagesShareLendingEnTypeEnCompleteTransparencyImage = createImageAssetComponent({
  width: 350,
  height: 360,
  images: {
    light: require('~/assets/pictures/images_share_lending_en_type_en_complete_transparency.svg'),
    dark: require('~/assets/pictures/images_share_lending_en_type_en_complete_transparency.svg'),
  },
});
export const ImagesShareLendingEnTypeEnNoCommitmentsImage = createImageAssetComponent({
  width: 350,
  height: 290,
  images: {
    light: require('~/assets/pictures/images_share_lending_en_type_en_no_commitments.svg'),
    dark: require('~/assets/pictures/images_share_lending_en_type_en_no_commitments.svg'),
  },
});
export const CollateralMsImage = createImageAssetComponent({
  width: 390,
  height: 390,
  images: { light: require('~/assets/pictures/collateral_ms.svg'), dark: require('~/assets/pictures/collateral_ms.svg') },
});
export const SecureCollateralVariantCapitolImage = createImageAssetComponent({
  width: 144.12,
  height: 144.12,
  images: {
    light: require('~/assets/pictures/secure_collateral_variant_capitol.svg'),
    dark: require('~/assets/pictures/secure_collateral_variant_capitol.svg'),
  },
});
export const TransferinImage = createImageAssetComponent({
  width: 390,
  height: 390,
  images: { light: require('~/assets/pictures/transferin.svg'), dark: require('~/assets/pictures/transferin.svg') },
});
export const TransferoutImage = createImageAssetComponent({
  width: 390,
  height: 390,
  images: { light: require('~/assets/pictures/transferout.svg'), dark: require('~/assets/pictures/transferout.svg') },
});
export const TransferInSmallImage = createImageAssetComponent({
  width: 160,
  height: 160,
  images: {
    light: require('~/assets/pictures/transfer_in_small_dark.svg'),
    dark: require('~/assets/pictures/transfer_in_small_light.svg'),
  },
});
export const TransferToPotMsImage = createImageAssetComponent({
  width: 390,
  height: 390,
  images: { light: require('~/assets/pictures/transfer_to_pot_ms.svg'), dark: require('~/assets/pictures/transfer_to_pot_ms.svg') },
});
export const ReplaceableFundsMsImage = createImageAssetComponent({
  width: 390,
  height: 390,
  images: { light: require('~/assets/pictures/replaceable_funds_ms.svg'), dark: require('~/assets/pictures/replaceable_funds_ms.svg') },
});
export const IsaTaxInfoImage = createImageAssetComponent({
  width: 390,
  height: 390,
  images: { light: require('~/assets/pictures/isa_tax_info.svg'), dark: require('~/assets/pictures/isa_tax_info.svg') },
});
export const CashIsaCroppedImage = createImageAssetComponent({
  width: 390,
  height: 390,
  images: { light: require('~/assets/pictures/cash_isa_cropped.svg'), dark: require('~/assets/pictures/cash_isa_cropped.svg') },
});
export const TaxExemptionMsImage = createImageAssetComponent({
  width: 390,
  height: 390,
  images: { light: require('~/assets/pictures/tax_exemption_ms.svg'), dark: require('~/assets/pictures/tax_exemption_ms.svg') },
});
export const LossCertificateImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/loss_certificate_dark.svg'), dark: require('~/assets/pictures/loss_certificate_light.svg') },
});
export const CardColorTranslucentImage = createImageAssetComponent({
  width: 390,
  height: 390,
  images: {
    light: require('~/assets/pictures/card_color_translucent_dark.svg'),
    dark: require('~/assets/pictures/card_color_translucent_light.svg'),
  },
});
export const PromoCashbackBlueImage = createImageAssetComponent({
  width: 390,
  height: 390,
  images: {
    light: require('~/assets/pictures/promo_cashback_blue_dark.svg'),
    dark: require('~/assets/pictures/promo_cashback_blue_light.svg'),
  },
});
export const PromoCashbackStocksMsImage = createImageAssetComponent({
  width: 390,
  height: 390,
  images: {
    light: require('~/assets/pictures/promo_cashback_stocks_ms.svg'),
    dark: require('~/assets/pictures/promo_cashback_stocks_ms.svg'),
  },
});
export const RoundUpsMsCardDarkImage = createImageAssetComponent({
  width: 390,
  height: 390,
  images: { light: require('~/assets/pictures/round_ups_ms_card_dark.svg'), dark: require('~/assets/pictures/round_ups_ms_card_dark.svg') },
});
