// Written by scripts/pictures/makePictures.mjs
import { createImageAssetComponent } from '../createImageAssetComponent';

export const LogobadgeTypeWarningImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: { light: require('~/assets/pictures/logobadge_type_warning.svg'), dark: require('~/assets/pictures/logobadge_type_warning.svg') },
});
export const LogobadgeTypeResetImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: { light: require('~/assets/pictures/logobadge_type_reset.svg'), dark: require('~/assets/pictures/logobadge_type_reset.svg') },
});
export const LogobadgeTypeArrowInImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: {
    light: require('~/assets/pictures/logobadge_type_arrow_in.svg'),
    dark: require('~/assets/pictures/logobadge_type_arrow_in.svg'),
  },
});
export const LogobadgeTypeArrowOutImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: {
    light: require('~/assets/pictures/logobadge_type_arrow_out.svg'),
    dark: require('~/assets/pictures/logobadge_type_arrow_out.svg'),
  },
});
export const LogobadgeTypeDividendImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: {
    light: require('~/assets/pictures/logobadge_type_dividend.svg'),
    dark: require('~/assets/pictures/logobadge_type_dividend.svg'),
  },
});
export const LogobadgeTypeXImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: { light: require('~/assets/pictures/logobadge_type_x.svg'), dark: require('~/assets/pictures/logobadge_type_x.svg') },
});
export const NotificationBadgeTypeAlertImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: {
    light: require('~/assets/pictures/notification_badge_type_alert.svg'),
    dark: require('~/assets/pictures/notification_badge_type_alert.svg'),
  },
});
export const NotificationBadgeTypeCheckImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: {
    light: require('~/assets/pictures/notification_badge_type_check.svg'),
    dark: require('~/assets/pictures/notification_badge_type_check.svg'),
  },
});
export const NotificationBadgeTypeCommentImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: {
    light: require('~/assets/pictures/notification_badge_type_comment.svg'),
    dark: require('~/assets/pictures/notification_badge_type_comment.svg'),
  },
});
export const NotificationBadgeTypeDividendImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: {
    light: require('~/assets/pictures/logobadge_type_dividend.svg'),
    dark: require('~/assets/pictures/logobadge_type_dividend.svg'),
  },
});
export const NotificationBadgeTypeFollowImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: {
    light: require('~/assets/pictures/notification_badge_type_follow.svg'),
    dark: require('~/assets/pictures/notification_badge_type_follow.svg'),
  },
});
export const NotificationBadgeTypeGiftImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: {
    light: require('~/assets/pictures/notification_badge_type_gift.svg'),
    dark: require('~/assets/pictures/notification_badge_type_gift.svg'),
  },
});
export const NotificationBadgeTypeInfoImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: {
    light: require('~/assets/pictures/notification_badge_type_info.svg'),
    dark: require('~/assets/pictures/notification_badge_type_info.svg'),
  },
});
export const NotificationBadgeTypeJoinImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: {
    light: require('~/assets/pictures/notification_badge_type_join.svg'),
    dark: require('~/assets/pictures/notification_badge_type_join.svg'),
  },
});
export const NotificationBadgeTypePendingImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: {
    light: require('~/assets/pictures/notification_badge_type_pending.svg'),
    dark: require('~/assets/pictures/notification_badge_type_pending.svg'),
  },
});
export const NotificationBadgeTypePublishImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: {
    light: require('~/assets/pictures/notification_badge_type_publish.svg'),
    dark: require('~/assets/pictures/notification_badge_type_publish.svg'),
  },
});
export const NotificationBadgeTypeResetImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: { light: require('~/assets/pictures/logobadge_type_reset.svg'), dark: require('~/assets/pictures/logobadge_type_reset.svg') },
});
export const NotificationBadgeTypeStopLossImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: {
    light: require('~/assets/pictures/notification_badge_type_stop_loss.svg'),
    dark: require('~/assets/pictures/notification_badge_type_stop_loss.svg'),
  },
});
export const NotificationBadgeTypeTakeProfitImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: {
    light: require('~/assets/pictures/notification_badge_type_take_profit.svg'),
    dark: require('~/assets/pictures/notification_badge_type_take_profit.svg'),
  },
});
export const NotificationBadgeTypeTrailingStopImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: {
    light: require('~/assets/pictures/notification_badge_type_trailing_stop.svg'),
    dark: require('~/assets/pictures/notification_badge_type_trailing_stop.svg'),
  },
});
export const NotificationBadgeTypeUpdateImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: {
    light: require('~/assets/pictures/notification_badge_type_update.svg'),
    dark: require('~/assets/pictures/notification_badge_type_update.svg'),
  },
});
export const NotificationBadgeTypeVolatilityImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: {
    light: require('~/assets/pictures/notification_badge_type_volatility.svg'),
    dark: require('~/assets/pictures/notification_badge_type_volatility.svg'),
  },
});
export const NotificationBadgeTypeXImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: { light: require('~/assets/pictures/logobadge_type_x.svg'), dark: require('~/assets/pictures/logobadge_type_x.svg') },
});
export const XImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: { light: require('~/assets/pictures/logobadge_type_x.svg'), dark: require('~/assets/pictures/logobadge_type_x.svg') },
});
export const RejectedImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: { light: require('~/assets/pictures/rejected.svg'), dark: require('~/assets/pictures/rejected.svg') },
});
export const ExpiredImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: { light: require('~/assets/pictures/expired.svg'), dark: require('~/assets/pictures/expired.svg') },
});
export const InfoIconBlackImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: { light: require('~/assets/pictures/info_icon_black.svg'), dark: require('~/assets/pictures/info_icon_black.svg') },
});
export const ArrowInImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: {
    light: require('~/assets/pictures/logobadge_type_arrow_in.svg'),
    dark: require('~/assets/pictures/logobadge_type_arrow_in.svg'),
  },
});
export const GiftImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: {
    light: require('~/assets/pictures/notification_badge_type_gift.svg'),
    dark: require('~/assets/pictures/notification_badge_type_gift.svg'),
  },
});
export const EarnInterestCashImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: { light: require('~/assets/pictures/earn_interest_cash.svg'), dark: require('~/assets/pictures/earn_interest_cash.svg') },
});
export const EarnInterestTypeSharesImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: {
    light: require('~/assets/pictures/earn_interest_type_shares.svg'),
    dark: require('~/assets/pictures/earn_interest_type_shares.svg'),
  },
});
export const MoneyTypeInvestImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: { light: require('~/assets/pictures/money_type_invest.svg'), dark: require('~/assets/pictures/money_type_invest.svg') },
});
export const MoneyTypeWithdrawImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: { light: require('~/assets/pictures/money_type_withdraw.svg'), dark: require('~/assets/pictures/money_type_withdraw.svg') },
});
export const OpenChartsImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: { light: require('~/assets/pictures/open_charts.svg'), dark: require('~/assets/pictures/open_charts.svg') },
});
export const DebitCardImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: { light: require('~/assets/pictures/debit_card.svg'), dark: require('~/assets/pictures/debit_card.svg') },
});
export const DebitCardDotImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: { light: require('~/assets/pictures/debit_card.svg'), dark: require('~/assets/pictures/debit_card.svg') },
});
export const PortfolioImage = createImageAssetComponent({
  width: 32,
  height: 32,
  images: { light: require('~/assets/pictures/portfolio.svg'), dark: require('~/assets/pictures/portfolio.svg') },
});
