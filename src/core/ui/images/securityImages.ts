// Written by scripts/pictures/makePictures.mjs
import { createImageAssetComponent } from '../createImageAssetComponent';

export const SecuritySecurityLockImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: {
    light: require('~/assets/pictures/security_security_lock_dark.svg'),
    dark: require('~/assets/pictures/security_security_lock_light.svg'),
  },
});
export const SecuritySecurityCompromisedImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: {
    light: require('~/assets/pictures/security_security_compromised_dark.svg'),
    dark: require('~/assets/pictures/security_security_compromised_light.svg'),
  },
});
export const PadlockMsImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/padlock_ms.svg'), dark: require('~/assets/pictures/padlock_ms.svg') },
});
export const PadlockNegativeMsImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/padlock_negative_ms.svg'), dark: require('~/assets/pictures/padlock_negative_ms.svg') },
});
export const FaceIdOffImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/face_id_off_dark.svg'), dark: require('~/assets/pictures/face_id_off_light.svg') },
});
export const FacialRecognitionSlimImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: {
    light: require('~/assets/pictures/facial_recognition_slim.svg'),
    dark: require('~/assets/pictures/facial_recognition_slim.svg'),
  },
});
export const FingerprintSlimImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/fingerprint_slim.svg'), dark: require('~/assets/pictures/fingerprint_slim.svg') },
});
export const TwoFactorAuthenticationSmallImage = createImageAssetComponent({
  width: 60,
  height: 60,
  images: {
    light: require('~/assets/pictures/two_factor_authentication_small_dark.svg'),
    dark: require('~/assets/pictures/two_factor_authentication_small_light.svg'),
  },
});
export const TwoFactorAuthenticatorAppImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: {
    light: require('~/assets/pictures/two_factor_authenticator_app_dark.svg'),
    dark: require('~/assets/pictures/two_factor_authenticator_app_light.svg'),
  },
});
export const TwoFactorTrustedImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: {
    light: require('~/assets/pictures/two_factor_trusted_dark.svg'),
    dark: require('~/assets/pictures/two_factor_trusted_light.svg'),
  },
});
export const TrackingImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/tracking_dark.svg'), dark: require('~/assets/pictures/tracking_light.svg') },
});
