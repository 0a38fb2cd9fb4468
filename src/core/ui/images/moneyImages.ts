// Written by scripts/pictures/makePictures.mjs
import { picture } from '../createImageAssetComponent';

/**
 * Order matters where two files are passed: the `_dark` one comes first and the `_light` one
 * second, as in the calls of `both` in themeImages. Swapped, they would still compile, and each
 * theme would get the artwork drawn for the other.
 */
export const PaymentImage = picture(
  [180, 180],
  require('~/assets/pictures/payment_dark.svg'),
  require('~/assets/pictures/payment_light.svg'),
);
/**
 * The small picture has files of its own and is not `PaymentImage` scaled down, though 60 is a
 * third of 180. A change to the artwork has to be made in both sets of files.
 */
export const PaymentSmallImage = picture(
  [60, 60],
  require('~/assets/pictures/payment_small_dark.svg'),
  require('~/assets/pictures/payment_small_light.svg'),
);
export const BankImage = picture([390, 390], require('~/assets/pictures/bank_dark.svg'), require('~/assets/pictures/bank_light.svg'));
export const CompanyDepositSmallImage = picture(
  [60, 60],
  require('~/assets/pictures/company_deposit_small_dark.svg'),
  require('~/assets/pictures/company_deposit_small_light.svg'),
);
export const CompanyDepositTypeCompanyDepositImage = picture(
  [180, 180],
  require('~/assets/pictures/company_deposit_type_company_deposit_dark.svg'),
  require('~/assets/pictures/company_deposit_type_company_deposit_light.svg'),
);
/**
 * The height is left unrounded because the two numbers give the proportions of the artwork, about
 * 1.135 to 1. At half the width, 125, the height that keeps them is 110.1416015625; a rounded 220
 * would be slightly off.
 */
export const CoinsSmallImage = picture(
  [250, 220.283203125],
  require('~/assets/pictures/coins_small_dark.svg'),
  require('~/assets/pictures/coins_small_light.svg'),
);
/**
 * Yellow and gray are two exports with one file each, not the two variants of one picture, so it
 * is the caller who chooses the colour.
 */
export const AvatarMoneyYellowImage = picture([200, 200], require('~/assets/pictures/avatar_money_yellow.svg'));
export const AvatarMoneyGrayImage = picture([200, 200], require('~/assets/pictures/avatar_money_gray.svg'));
export const InterestOnCashImage = picture(
  [390, 390],
  require('~/assets/pictures/interest_on_cash_dark.svg'),
  require('~/assets/pictures/interest_on_cash_light.svg'),
);
/**
 * Unlike `InterestOnCashImage`, which has the same size, this one has a single file. Replacing one
 * by the other keeps the layout but changes whether the artwork can follow the theme.
 */
export const InterestOnCashMsImage = picture([390, 390], require('~/assets/pictures/interest_on_cash_ms.svg'));
export const InterestOnCashSmallImage = picture(
  [160, 160],
  require('~/assets/pictures/interest_on_cash_small_dark.svg'),
  require('~/assets/pictures/interest_on_cash_small_light.svg'),
);
export const EarnInterestImage = picture(
  [130, 130],
  require('~/assets/pictures/earn_interest_dark.svg'),
  require('~/assets/pictures/earn_interest_light.svg'),
);
export const LendingInterestImage = picture([200, 200], require('~/assets/pictures/lending_interest.svg'));
export const ShareLendingMsImage = picture([390, 390], require('~/assets/pictures/share_lending_ms.svg'));
export const ShareLendingHiwEnImage = picture([390, 257], require('~/assets/pictures/share_lending_hiw_en.svg'));
/**
 * Export names follow the file name, with each part capitalised and `Image` added, which is why
 * this one is so long. Renaming the file therefore means renaming the export and its imports too.
 */
export const ImagesShareLendingEnTypeEnFullyAutomaticImage = picture(
  [350, 250],
  require('~/assets/pictures/images_share_lending_en_type_en_fully_automatic.svg'),
);
export const ImagesShareLendingEnTypeEnNoRestrictionsToYourTradingImage = picture(
  [350, 250],
  require('~/assets/pictures/images_share_lending_en_type_en_no_restrictions_to_your_trading.svg'),
);
/**
 * The four pictures of this group are all 350 wide but differ in height: 250, 250, 360 and 290. A
 * view that swaps one for another has to allow for up to 110 more.
 */
export const ImagesShareLendingEnTypeEnCompleteTransparencyImage = picture(
  [350, 360],
  require('~/assets/pictures/images_share_lending_en_type_en_complete_transparency.svg'),
);
export const ImagesShareLendingEnTypeEnNoCommitmentsImage = picture(
  [350, 290],
  require('~/assets/pictures/images_share_lending_en_type_en_no_commitments.svg'),
);
export const CollateralMsImage = picture([390, 390], require('~/assets/pictures/collateral_ms.svg'));
export const SecureCollateralVariantCapitolImage = picture(
  [144.12, 144.12],
  require('~/assets/pictures/secure_collateral_variant_capitol.svg'),
);
export const TransferinImage = picture([390, 390], require('~/assets/pictures/transferin.svg'));
export const TransferoutImage = picture([390, 390], require('~/assets/pictures/transferout.svg'));
/**
 * Mind the capital: `TransferInSmallImage` comes from `transfer_in_small`, while `TransferinImage`
 * comes from `transferin`, written as one word.
 */
export const TransferInSmallImage = picture(
  [160, 160],
  require('~/assets/pictures/transfer_in_small_dark.svg'),
  require('~/assets/pictures/transfer_in_small_light.svg'),
);
export const TransferToPotMsImage = picture([390, 390], require('~/assets/pictures/transfer_to_pot_ms.svg'));
export const ReplaceableFundsMsImage = picture([390, 390], require('~/assets/pictures/replaceable_funds_ms.svg'));
export const IsaTaxInfoImage = picture([390, 390], require('~/assets/pictures/isa_tax_info.svg'));
export const CashIsaCroppedImage = picture([390, 390], require('~/assets/pictures/cash_isa_cropped.svg'));
export const TaxExemptionMsImage = picture([390, 390], require('~/assets/pictures/tax_exemption_ms.svg'));
export const LossCertificateImage = picture(
  [180, 180],
  require('~/assets/pictures/loss_certificate_dark.svg'),
  require('~/assets/pictures/loss_certificate_light.svg'),
);
export const CardColorTranslucentImage = picture(
  [390, 390],
  require('~/assets/pictures/card_color_translucent_dark.svg'),
  require('~/assets/pictures/card_color_translucent_light.svg'),
);
export const PromoCashbackBlueImage = picture(
  [390, 390],
  require('~/assets/pictures/promo_cashback_blue_dark.svg'),
  require('~/assets/pictures/promo_cashback_blue_light.svg'),
);
export const PromoCashbackStocksMsImage = picture([390, 390], require('~/assets/pictures/promo_cashback_stocks_ms.svg'));
/**
 * The `dark` in this name is not half of a pair. It is the only file passed, so no light
 * counterpart is chosen from here.
 */
export const RoundUpsMsCardDarkImage = picture([390, 390], require('~/assets/pictures/round_ups_ms_card_dark.svg'));
