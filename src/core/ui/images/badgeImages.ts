// Written by scripts/pictures/makePictures.mjs
import { picture } from '../createImageAssetComponent';

export const LogobadgeTypeWarningImage = picture([32, 32], require('~/assets/pictures/logobadge_type_warning.svg'));
export const LogobadgeTypeResetImage = picture([32, 32], require('~/assets/pictures/logobadge_type_reset.svg'));
export const LogobadgeTypeArrowInImage = picture([32, 32], require('~/assets/pictures/logobadge_type_arrow_in.svg'));
export const LogobadgeTypeArrowOutImage = picture([32, 32], require('~/assets/pictures/logobadge_type_arrow_out.svg'));
export const LogobadgeTypeDividendImage = picture([32, 32], require('~/assets/pictures/logobadge_type_dividend.svg'));
export const LogobadgeTypeXImage = picture([32, 32], require('~/assets/pictures/logobadge_type_x.svg'));
export const NotificationBadgeTypeAlertImage = picture([32, 32], require('~/assets/pictures/notification_badge_type_alert.svg'));
export const NotificationBadgeTypeCheckImage = picture([32, 32], require('~/assets/pictures/notification_badge_type_check.svg'));
export const NotificationBadgeTypeCommentImage = picture([32, 32], require('~/assets/pictures/notification_badge_type_comment.svg'));
export const NotificationBadgeTypeDividendImage = picture([32, 32], require('~/assets/pictures/logobadge_type_dividend.svg'));
export const NotificationBadgeTypeFollowImage = picture([32, 32], require('~/assets/pictures/notification_badge_type_follow.svg'));
export const NotificationBadgeTypeGiftImage = picture([32, 32], require('~/assets/pictures/notification_badge_type_gift.svg'));
export const NotificationBadgeTypeInfoImage = picture([32, 32], require('~/assets/pictures/notification_badge_type_info.svg'));
export const NotificationBadgeTypeJoinImage = picture([32, 32], require('~/assets/pictures/notification_badge_type_join.svg'));
export const NotificationBadgeTypePendingImage = picture([32, 32], require('~/assets/pictures/notification_badge_type_pending.svg'));
export const NotificationBadgeTypePublishImage = picture([32, 32], require('~/assets/pictures/notification_badge_type_publish.svg'));
export const NotificationBadgeTypeResetImage = picture([32, 32], require('~/assets/pictures/logobadge_type_reset.svg'));
export const NotificationBadgeTypeStopLossImage = picture([32, 32], require('~/assets/pictures/notification_badge_type_stop_loss.svg'));
export const NotificationBadgeTypeTakeProfitImage = picture([32, 32], require('~/assets/pictures/notification_badge_type_take_profit.svg'));
export const NotificationBadgeTypeTrailingStopImage = picture(
  [32, 32],
  require('~/assets/pictures/notification_badge_type_trailing_stop.svg'),
);
export const NotificationBadgeTypeUpdateImage = picture([32, 32], require('~/assets/pictures/notification_badge_type_update.svg'));
export const NotificationBadgeTypeVolatilityImage = picture([32, 32], require('~/assets/pictures/notification_badge_type_volatility.svg'));
export const NotificationBadgeTypeXImage = picture([32, 32], require('~/assets/pictures/logobadge_type_x.svg'));
export const XImage = picture([32, 32], require('~/assets/pictures/logobadge_type_x.svg'));
export const RejectedImage = picture([32, 32], require('~/assets/pictures/rejected.svg'));
export const ExpiredImage = picture([32, 32], require('~/assets/pictures/expired.svg'));
export const InfoIconBlackImage = picture([32, 32], require('~/assets/pictures/info_icon_black.svg'));
export const ArrowInImage = picture([32, 32], require('~/assets/pictures/logobadge_type_arrow_in.svg'));
export const GiftImage = picture([32, 32], require('~/assets/pictures/notification_badge_type_gift.svg'));
export const EarnInterestCashImage = picture([32, 32], require('~/assets/pictures/earn_interest_cash.svg'));
export const EarnInterestTypeSharesImage = picture([32, 32], require('~/assets/pictures/earn_interest_type_shares.svg'));
export const MoneyTypeInvestImage = picture([32, 32], require('~/assets/pictures/money_type_invest.svg'));
export const MoneyTypeWithdrawImage = picture([32, 32], require('~/assets/pictures/money_type_withdraw.svg'));
export const OpenChartsImage = picture([32, 32], require('~/assets/pictures/open_charts.svg'));
export const DebitCardImage = picture([32, 32], require('~/assets/pictures/debit_card.svg'));
export const DebitCardDotImage = picture([32, 32], require('~/assets/pictures/debit_card.svg'));
export const PortfolioImage = picture([32, 32], require('~/assets/pictures/portfolio.svg'));
