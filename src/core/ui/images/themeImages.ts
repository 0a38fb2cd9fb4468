// Written by scripts/pictures/makePictures.mjs
import type { PictureSource } from '../prefetch';

export type ThemeImageName =
  | 'warningYellow'
  | 'positive'
  | 'negative'
  | 'loading'
  | 'rain_clouds'
  | 'document'
  | 'assessment'
  | 'passport'
  | 'personal_id'
  | 'driving_licence'
  | 'camera'
  | 'contacts'
  | 'email'
  | 'mobile'
  | 'location'
  | 'id_verification'
  | 'id_verification_ok'
  | 'profile_verified'
  | 'short'
  | 'pro'
  | 'vote_vote_negative'
  | 'chat'
  | 'no_posts'
  | 'chart_type_line'
  | 'chart_type_candles'
  | 'earn_interest_type_shares'
  | 'invite_a_friend_tone_down_variant_blue'
  | 'zelvio_logo'
  | 'zelvio_avatar'
  | 'youtube'
  | 'logobadge_type_warning'
  | 'logobadge_type_reset'
  | 'logobadge_type_arrow_in'
  | 'logobadge_type_arrow_out'
  | 'logobadge_type_dividend'
  | 'logobadge_type_x'
  | 'notification_badge_type_alert'
  | 'notification_badge_type_check'
  | 'notification_badge_type_comment'
  | 'notification_badge_type_dividend'
  | 'notification_badge_type_follow'
  | 'notification_badge_type_gift'
  | 'notification_badge_type_info'
  | 'notification_badge_type_join'
  | 'notification_badge_type_pending'
  | 'notification_badge_type_publish'
  | 'notification_badge_type_reset'
  | 'notification_badge_type_stop_loss'
  | 'notification_badge_type_take_profit'
  | 'notification_badge_type_trailing_stop'
  | 'notification_badge_type_update'
  | 'notification_badge_type_volatility'
  | 'notification_badge_type_x';

/** The theme's pictures by name, for each colour of content: `dark` are those of the light theme. */
export const themeImages: Readonly<Record<'light' | 'dark', Readonly<Record<ThemeImageName, PictureSource>>>> = {
  light: {
    get warningYellow() {
      return require('~/assets/pictures/warning_color_yellow_dark.svg');
    },
    get positive() {
      return require('~/assets/pictures/positive_dark.svg');
    },
    get negative() {
      return require('~/assets/pictures/negative_dark.svg');
    },
    get loading() {
      return require('~/assets/pictures/loading_dark.svg');
    },
    get rain_clouds() {
      return require('~/assets/pictures/rain_clouds_dark.svg');
    },
    get document() {
      return require('~/assets/pictures/document_dark.svg');
    },
    get assessment() {
      return require('~/assets/pictures/assessment_dark.svg');
    },
    get passport() {
      return require('~/assets/pictures/passport_dark.svg');
    },
    get personal_id() {
      return require('~/assets/pictures/personal_id_dark.svg');
    },
    get driving_licence() {
      return require('~/assets/pictures/driving_licence_dark.svg');
    },
    get camera() {
      return require('~/assets/pictures/camera_dark.svg');
    },
    get contacts() {
      return require('~/assets/pictures/contacts_dark.svg');
    },
    get email() {
      return require('~/assets/pictures/email_dark.svg');
    },
    get mobile() {
      return require('~/assets/pictures/mobile_dark.svg');
    },
    get location() {
      return require('~/assets/pictures/location_dark.svg');
    },
    get id_verification() {
      return require('~/assets/pictures/id_verification_dark.svg');
    },
    get id_verification_ok() {
      return require('~/assets/pictures/id_verification_ok_dark.svg');
    },
    get profile_verified() {
      return require('~/assets/pictures/profile_verified_dark.svg');
    },
    get short() {
      return require('~/assets/pictures/short_dark.svg');
    },
    get pro() {
      return require('~/assets/pictures/pro_dark.svg');
    },
    get vote_vote_negative() {
      return require('~/assets/pictures/vote_vote_negative_dark.svg');
    },
    get chat() {
      return require('~/assets/pictures/chat_dark.svg');
    },
    get no_posts() {
      return require('~/assets/pictures/no_posts_dark.svg');
    },
    get chart_type_line() {
      return require('~/assets/pictures/chart_type_line_dark.svg');
    },
    get chart_type_candles() {
      return require('~/assets/pictures/chart_type_candles_dark.svg');
    },
    get earn_interest_type_shares() {
      return require('~/assets/pictures/earn_interest_type_shares.svg');
    },
    get invite_a_friend_tone_down_variant_blue() {
      return require('~/assets/pictures/invite_a_friend_tone_down_variant_blue.svg');
    },
    get zelvio_logo() {
      return require('~/assets/pictures/zelvio_logo_dark.svg');
    },
    get zelvio_avatar() {
      return require('~/assets/pictures/zelvio_avatar.svg');
    },
    get youtube() {
      return require('~/assets/pictures/youtube.svg');
    },
    get logobadge_type_warning() {
      return require('~/assets/pictures/logobadge_type_warning.svg');
    },
    get logobadge_type_reset() {
      return require('~/assets/pictures/logobadge_type_reset.svg');
    },
    get logobadge_type_arrow_in() {
      return require('~/assets/pictures/logobadge_type_arrow_in.svg');
    },
    get logobadge_type_arrow_out() {
      return require('~/assets/pictures/logobadge_type_arrow_out.svg');
    },
    get logobadge_type_dividend() {
      return require('~/assets/pictures/logobadge_type_dividend.svg');
    },
    get logobadge_type_x() {
      return require('~/assets/pictures/logobadge_type_x.svg');
    },
    get notification_badge_type_alert() {
      return require('~/assets/pictures/notification_badge_type_alert.svg');
    },
    get notification_badge_type_check() {
      return require('~/assets/pictures/notification_badge_type_check.svg');
    },
    get notification_badge_type_comment() {
      return require('~/assets/pictures/notification_badge_type_comment.svg');
    },
    get notification_badge_type_dividend() {
      return require('~/assets/pictures/logobadge_type_dividend.svg');
    },
    get notification_badge_type_follow() {
      return require('~/assets/pictures/notification_badge_type_follow.svg');
    },
    get notification_badge_type_gift() {
      return require('~/assets/pictures/notification_badge_type_gift.svg');
    },
    get notification_badge_type_info() {
      return require('~/assets/pictures/notification_badge_type_info.svg');
    },
    get notification_badge_type_join() {
      return require('~/assets/pictures/notification_badge_type_join.svg');
    },
    get notification_badge_type_pending() {
      return require('~/assets/pictures/notification_badge_type_pending.svg');
    },
    get notification_badge_type_publish() {
      return require('~/assets/pictures/notification_badge_type_publish.svg');
    },
    get notification_badge_type_reset() {
      return require('~/assets/pictures/logobadge_type_reset.svg');
    },
    get notification_badge_type_stop_loss() {
      return require('~/assets/pictures/notification_badge_type_stop_loss.svg');
    },
    get notification_badge_type_take_profit() {
      return require('~/assets/pictures/notification_badge_type_take_profit.svg');
    },
    get notification_badge_type_trailing_stop() {
      return require('~/assets/pictures/notification_badge_type_trailing_stop.svg');
    },
    get notification_badge_type_update() {
      return require('~/assets/pictures/notification_badge_type_update.svg');
    },
    get notification_badge_type_volatility() {
      return require('~/assets/pictures/notification_badge_type_volatility.svg');
    },
    get notification_badge_type_x() {
      return require('~/assets/pictures/logobadge_type_x.svg');
    },
  },
  dark: {
    get warningYellow() {
      return require('~/assets/pictures/warning_color_yellow_light.svg');
    },
    get positive() {
      return require('~/assets/pictures/positive_light.svg');
    },
    get negative() {
      return require('~/assets/pictures/negative_light.svg');
    },
    get loading() {
      return require('~/assets/pictures/loading_light.svg');
    },
    get rain_clouds() {
      return require('~/assets/pictures/rain_clouds_light.svg');
    },
    get document() {
      return require('~/assets/pictures/document_light.svg');
    },
    get assessment() {
      return require('~/assets/pictures/assessment_light.svg');
    },
    get passport() {
      return require('~/assets/pictures/passport_light.svg');
    },
    get personal_id() {
      return require('~/assets/pictures/personal_id_light.svg');
    },
    get driving_licence() {
      return require('~/assets/pictures/driving_licence_light.svg');
    },
    get camera() {
      return require('~/assets/pictures/camera_light.svg');
    },
    get contacts() {
      return require('~/assets/pictures/contacts_light.svg');
    },
    get email() {
      return require('~/assets/pictures/email_light.svg');
    },
    get mobile() {
      return require('~/assets/pictures/mobile_light.svg');
    },
    get location() {
      return require('~/assets/pictures/location_light.svg');
    },
    get id_verification() {
      return require('~/assets/pictures/id_verification_light.svg');
    },
    get id_verification_ok() {
      return require('~/assets/pictures/id_verification_ok_light.svg');
    },
    get profile_verified() {
      return require('~/assets/pictures/profile_verified_light.svg');
    },
    get short() {
      return require('~/assets/pictures/short_light.svg');
    },
    get pro() {
      return require('~/assets/pictures/pro_light.svg');
    },
    get vote_vote_negative() {
      return require('~/assets/pictures/vote_vote_negative_light.svg');
    },
    get chat() {
      return require('~/assets/pictures/chat_light.svg');
    },
    get no_posts() {
      return require('~/assets/pictures/no_posts_light.svg');
    },
    get chart_type_line() {
      return require('~/assets/pictures/chart_type_line_light.svg');
    },
    get chart_type_candles() {
      return require('~/assets/pictures/chart_type_candles_light.svg');
    },
    get earn_interest_type_shares() {
      return require('~/assets/pictures/earn_interest_type_shares.svg');
    },
    get invite_a_friend_tone_down_variant_blue() {
      return require('~/assets/pictures/invite_a_friend_tone_down_variant_blue.svg');
    },
    get zelvio_logo() {
      return require('~/assets/pictures/zelvio_logo_light.svg');
    },
    get zelvio_avatar() {
      return require('~/assets/pictures/zelvio_avatar.svg');
    },
    get youtube() {
      return require('~/assets/pictures/youtube.svg');
    },
    get logobadge_type_warning() {
      return require('~/assets/pictures/logobadge_type_warning.svg');
    },
    get logobadge_type_reset() {
      return require('~/assets/pictures/logobadge_type_reset.svg');
    },
    get logobadge_type_arrow_in() {
      return require('~/assets/pictures/logobadge_type_arrow_in.svg');
    },
    get logobadge_type_arrow_out() {
      return require('~/assets/pictures/logobadge_type_arrow_out.svg');
    },
    get logobadge_type_dividend() {
      return require('~/assets/pictures/logobadge_type_dividend.svg');
    },
    get logobadge_type_x() {
      return require('~/assets/pictures/logobadge_type_x.svg');
    },
    get notification_badge_type_alert() {
      return require('~/assets/pictures/notification_badge_type_alert.svg');
    },
    get notification_badge_type_check() {
      return require('~/assets/pictures/notification_badge_type_check.svg');
    },
    get notification_badge_type_comment() {
      return require('~/assets/pictures/notification_badge_type_comment.svg');
    },
    get notification_badge_type_dividend() {
      return require('~/assets/pictures/logobadge_type_dividend.svg');
    },
    get notification_badge_type_follow() {
      return require('~/assets/pictures/notification_badge_type_follow.svg');
    },
    get notification_badge_type_gift() {
      return require('~/assets/pictures/notification_badge_type_gift.svg');
    },
    get notification_badge_type_info() {
      return require('~/assets/pictures/notification_badge_type_info.svg');
    },
    get notification_badge_type_join() {
      return require('~/assets/pictures/notification_badge_type_join.svg');
    },
    get notification_badge_type_pending() {
      return require('~/assets/pictures/notification_badge_type_pending.svg');
    },
    get notification_badge_type_publish() {
      return require('~/assets/pictures/notification_badge_type_publish.svg');
    },
    get notification_badge_type_reset() {
      return require('~/assets/pictures/logobadge_type_reset.svg');
    },
    get notification_badge_type_stop_loss() {
      return require('~/assets/pictures/notification_badge_type_stop_loss.svg');
    },
    get notification_badge_type_take_profit() {
      return require('~/assets/pictures/notification_badge_type_take_profit.svg');
    },
    get notification_badge_type_trailing_stop() {
      return require('~/assets/pictures/notification_badge_type_trailing_stop.svg');
    },
    get notification_badge_type_update() {
      return require('~/assets/pictures/notification_badge_type_update.svg');
    },
    get notification_badge_type_volatility() {
      return require('~/assets/pictures/notification_badge_type_volatility.svg');
    },
    get notification_badge_type_x() {
      return require('~/assets/pictures/logobadge_type_x.svg');
    },
  },
};
