// Written by scripts/pictures/makePictures.mjs
import { picture } from '../createImageAssetComponent';

/**
 * The doubled word comes from the file name, `security_security_lock`, and belongs to the name by
 * which this is imported.
 */
export const SecuritySecurityLockImage = picture(
  [180, 180],
  require('~/assets/pictures/security_security_lock_dark.svg'),
  require('~/assets/pictures/security_security_lock_light.svg'),
);
export const SecuritySecurityCompromisedImage = picture(
  [180, 180],
  require('~/assets/pictures/security_security_compromised_dark.svg'),
  require('~/assets/pictures/security_security_compromised_light.svg'),
);
/**
 * The two padlocks have one file each, so they carry the same artwork in either theme, although
 * they are as large as the locks above that come in pairs.
 */
export const PadlockMsImage = picture([180, 180], require('~/assets/pictures/padlock_ms.svg'));
export const PadlockNegativeMsImage = picture([180, 180], require('~/assets/pictures/padlock_negative_ms.svg'));
export const FaceIdOffImage = picture(
  [180, 180],
  require('~/assets/pictures/face_id_off_dark.svg'),
  require('~/assets/pictures/face_id_off_light.svg'),
);
/**
 * This and the fingerprint have a single file, whereas `FaceIdOffImage` has two. Shown side by
 * side, only the latter can change its artwork with the theme.
 */
export const FacialRecognitionSlimImage = picture([180, 180], require('~/assets/pictures/facial_recognition_slim.svg'));
export const FingerprintSlimImage = picture([180, 180], require('~/assets/pictures/fingerprint_slim.svg'));
/**
 * At 60 square this is a third of the size of the other two-factor pictures here, so it cannot
 * take their place without a change of layout.
 */
export const TwoFactorAuthenticationSmallImage = picture(
  [60, 60],
  require('~/assets/pictures/two_factor_authentication_small_dark.svg'),
  require('~/assets/pictures/two_factor_authentication_small_light.svg'),
);
export const TwoFactorAuthenticatorAppImage = picture(
  [180, 180],
  require('~/assets/pictures/two_factor_authenticator_app_dark.svg'),
  require('~/assets/pictures/two_factor_authenticator_app_light.svg'),
);
export const TwoFactorTrustedImage = picture(
  [180, 180],
  require('~/assets/pictures/two_factor_trusted_dark.svg'),
  require('~/assets/pictures/two_factor_trusted_light.svg'),
);
export const TrackingImage = picture(
  [180, 180],
  require('~/assets/pictures/tracking_dark.svg'),
  require('~/assets/pictures/tracking_light.svg'),
);
