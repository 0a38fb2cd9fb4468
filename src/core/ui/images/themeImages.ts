// Written by scripts/pictures/makePictures.mjs
import type { PictureSource } from '../prefetch';

/**
 * The parameters are named for the theme that gets the picture, not for the file: `positive()`
 * passes `positive_dark.svg` first and so returns it under `light`, with `positive_light.svg`
 * under `dark`. With one argument the default puts the same source under both keys, so a caller
 * can read either without checking whether a variant exists. The default also steps in when the
 * second argument is `undefined`.
 */
const both = (light: PictureSource, dark = light) => ({ light, dark });

/** The theme's pictures by name, for each colour of content: `dark` are those of the light theme. */
export const themeImages = {
  // Entries are functions, so a `require` runs when its entry is called and not when this module
  // loads. Each call builds a new object: two results of the same entry are not identical, which
  // matters where one is compared by reference, for example as a dependency of a hook. The key is
  // in camel case, unlike `rain_clouds` and the others of several words, and has to be looked up
  // exactly so.
  warningYellow: () =>
    both(require('~/assets/pictures/warning_color_yellow_dark.svg'), require('~/assets/pictures/warning_color_yellow_light.svg')),
  positive: () => both(require('~/assets/pictures/positive_dark.svg'), require('~/assets/pictures/positive_light.svg')),
  negative: () => both(require('~/assets/pictures/negative_dark.svg'), require('~/assets/pictures/negative_light.svg')),
  loading: () => both(require('~/assets/pictures/loading_dark.svg'), require('~/assets/pictures/loading_light.svg')),
  // The outcome pictures above and this one use the same files as the components in outcomeImages.
  // Removing or renaming such a file breaks both modules.
  rain_clouds: () => both(require('~/assets/pictures/rain_clouds_dark.svg'), require('~/assets/pictures/rain_clouds_light.svg')),
  document: () => both(require('~/assets/pictures/document_dark.svg'), require('~/assets/pictures/document_light.svg')),
  assessment: () => both(require('~/assets/pictures/assessment_dark.svg'), require('~/assets/pictures/assessment_light.svg')),
  passport: () => both(require('~/assets/pictures/passport_dark.svg'), require('~/assets/pictures/passport_light.svg')),
  personal_id: () => both(require('~/assets/pictures/personal_id_dark.svg'), require('~/assets/pictures/personal_id_light.svg')),
  driving_licence: () =>
    both(require('~/assets/pictures/driving_licence_dark.svg'), require('~/assets/pictures/driving_licence_light.svg')),
  camera: () => both(require('~/assets/pictures/camera_dark.svg'), require('~/assets/pictures/camera_light.svg')),
  contacts: () => both(require('~/assets/pictures/contacts_dark.svg'), require('~/assets/pictures/contacts_light.svg')),
  email: () => both(require('~/assets/pictures/email_dark.svg'), require('~/assets/pictures/email_light.svg')),
  mobile: () => both(require('~/assets/pictures/mobile_dark.svg'), require('~/assets/pictures/mobile_light.svg')),
  location: () => both(require('~/assets/pictures/location_dark.svg'), require('~/assets/pictures/location_light.svg')),
  id_verification: () =>
    both(require('~/assets/pictures/id_verification_dark.svg'), require('~/assets/pictures/id_verification_light.svg')),
  // The verified state is an entry of its own and not an option of `id_verification`, so the
  // caller picks the key by state and then calls it.
  id_verification_ok: () =>
    both(require('~/assets/pictures/id_verification_ok_dark.svg'), require('~/assets/pictures/id_verification_ok_light.svg')),
  profile_verified: () =>
    both(require('~/assets/pictures/profile_verified_dark.svg'), require('~/assets/pictures/profile_verified_light.svg')),
  short: () => both(require('~/assets/pictures/short_dark.svg'), require('~/assets/pictures/short_light.svg')),
  pro: () => both(require('~/assets/pictures/pro_dark.svg'), require('~/assets/pictures/pro_light.svg')),
  vote_vote_negative: () =>
    both(require('~/assets/pictures/vote_vote_negative_dark.svg'), require('~/assets/pictures/vote_vote_negative_light.svg')),
  chat: () => both(require('~/assets/pictures/chat_dark.svg'), require('~/assets/pictures/chat_light.svg')),
  no_posts: () => both(require('~/assets/pictures/no_posts_dark.svg'), require('~/assets/pictures/no_posts_light.svg')),
  chart_type_line: () =>
    both(require('~/assets/pictures/chart_type_line_dark.svg'), require('~/assets/pictures/chart_type_line_light.svg')),
  chart_type_candles: () =>
    both(require('~/assets/pictures/chart_type_candles_dark.svg'), require('~/assets/pictures/chart_type_candles_light.svg')),
  // From here on, most entries pass a single file. For this one `light` and `dark` are the same
  // source, and a change of theme leaves the picture as it is. To give it a variant, pass the
  // light-coloured file as the second argument; callers need no change.
  earn_interest_type_shares: () => both(require('~/assets/pictures/earn_interest_type_shares.svg')),
  invite_a_friend_tone_down_variant_blue: () => both(require('~/assets/pictures/invite_a_friend_tone_down_variant_blue.svg')),
  // This one has two files, between entries that have one. The order is again dark file first,
  // because the first argument is what the light theme shows.
  zelvio_logo: () => both(require('~/assets/pictures/zelvio_logo_dark.svg'), require('~/assets/pictures/zelvio_logo_light.svg')),
  zelvio_avatar: () => both(require('~/assets/pictures/zelvio_avatar.svg')),
  youtube: () => both(require('~/assets/pictures/youtube.svg')),
  logobadge_type_warning: () => both(require('~/assets/pictures/logobadge_type_warning.svg')),
  logobadge_type_reset: () => both(require('~/assets/pictures/logobadge_type_reset.svg')),
  logobadge_type_arrow_in: () => both(require('~/assets/pictures/logobadge_type_arrow_in.svg')),
  logobadge_type_arrow_out: () => both(require('~/assets/pictures/logobadge_type_arrow_out.svg')),
  logobadge_type_dividend: () => both(require('~/assets/pictures/logobadge_type_dividend.svg')),
  logobadge_type_x: () => both(require('~/assets/pictures/logobadge_type_x.svg')),
  notification_badge_type_alert: () => both(require('~/assets/pictures/notification_badge_type_alert.svg')),
  notification_badge_type_check: () => both(require('~/assets/pictures/notification_badge_type_check.svg')),
  notification_badge_type_comment: () => both(require('~/assets/pictures/notification_badge_type_comment.svg')),
  // The file is the one of `logobadge_type_dividend`, not one named after this key. Both entries
  // change together when that artwork is replaced, and the file has to stay as long as either is
  // in use.
  notification_badge_type_dividend: () => both(require('~/assets/pictures/logobadge_type_dividend.svg')),
  notification_badge_type_follow: () => both(require('~/assets/pictures/notification_badge_type_follow.svg')),
  notification_badge_type_gift: () => both(require('~/assets/pictures/notification_badge_type_gift.svg')),
  notification_badge_type_info: () => both(require('~/assets/pictures/notification_badge_type_info.svg')),
  notification_badge_type_join: () => both(require('~/assets/pictures/notification_badge_type_join.svg')),
  notification_badge_type_pending: () => both(require('~/assets/pictures/notification_badge_type_pending.svg')),
  notification_badge_type_publish: () => both(require('~/assets/pictures/notification_badge_type_publish.svg')),
  // This badge too borrows its file, from `logobadge_type_reset`. A path worked out from the key
  // would miss it, so keep the table as the one place that links keys to files.
  notification_badge_type_reset: () => both(require('~/assets/pictures/logobadge_type_reset.svg')),
  notification_badge_type_stop_loss: () => both(require('~/assets/pictures/notification_badge_type_stop_loss.svg')),
  notification_badge_type_take_profit: () => both(require('~/assets/pictures/notification_badge_type_take_profit.svg')),
  notification_badge_type_trailing_stop: () => both(require('~/assets/pictures/notification_badge_type_trailing_stop.svg')),
  notification_badge_type_update: () => both(require('~/assets/pictures/notification_badge_type_update.svg')),
  notification_badge_type_volatility: () => both(require('~/assets/pictures/notification_badge_type_volatility.svg')),
  // The third borrowed file, that of `logobadge_type_x`. The other notification badges have files
  // that match their keys.
  notification_badge_type_x: () => both(require('~/assets/pictures/logobadge_type_x.svg')),
};
