// Written by scripts/pictures/makePictures.mjs
import { createImageAssetComponent } from '../createImageAssetComponent';

export const DocumentImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/document_dark.svg'), dark: require('~/assets/pictures/document_light.svg') },
});
export const AssessmentImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/assessment_dark.svg'), dark: require('~/assets/pictures/assessment_light.svg') },
});
export const PassportImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/passport_dark.svg'), dark: require('~/assets/pictures/passport_light.svg') },
});
export const PassportSmallOrientationStraightImage = createImageAssetComponent({
  width: 60,
  height: 60,
  images: {
    light: require('~/assets/pictures/passport_small_orientation_straight_dark.svg'),
    dark: require('~/assets/pictures/passport_small_orientation_straight_light.svg'),
  },
});
export const PersonalIdImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/personal_id_dark.svg'), dark: require('~/assets/pictures/personal_id_light.svg') },
});
export const DrivingLicenceImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/driving_licence_dark.svg'), dark: require('~/assets/pictures/driving_licence_light.svg') },
});
export const CameraImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/camera_dark.svg'), dark: require('~/assets/pictures/camera_light.svg') },
});
export const ContactsImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/contacts_dark.svg'), dark: require('~/assets/pictures/contacts_light.svg') },
});
export const EmailImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/email_dark.svg'), dark: require('~/assets/pictures/email_light.svg') },
});
export const MobileImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/mobile_dark.svg'), dark: require('~/assets/pictures/mobile_light.svg') },
});
export const MobileVerifiedMsImage = createImageAssetComponent({
  width: 390,
  height: 390,
  images: { light: require('~/assets/pictures/mobile_verified_ms.svg'), dark: require('~/assets/pictures/mobile_verified_ms.svg') },
});
export const BrowserImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/browser_dark.svg'), dark: require('~/assets/pictures/browser_light.svg') },
});
export const LocationImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/location_dark.svg'), dark: require('~/assets/pictures/location_light.svg') },
});
export const IdVerificationImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/id_verification_dark.svg'), dark: require('~/assets/pictures/id_verification_light.svg') },
});
export const IdVerificationOkImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: {
    light: require('~/assets/pictures/id_verification_ok_dark.svg'),
    dark: require('~/assets/pictures/id_verification_ok_light.svg'),
  },
});
export const IdVerificationVerifiedFalseImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: {
    light: require('~/assets/pictures/id_verification_verified_false_dark.svg'),
    dark: require('~/assets/pictures/id_verification_verified_false_light.svg'),
  },
});
export const ProfileSelfieImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/profile_selfie_dark.svg'), dark: require('~/assets/pictures/profile_selfie_light.svg') },
});
export const ProfileVerifiedImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/profile_verified_dark.svg'), dark: require('~/assets/pictures/profile_verified_light.svg') },
});
export const ProfileCompleteImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/profile_verified_dark.svg'), dark: require('~/assets/pictures/profile_verified_light.svg') },
});
export const ProfileProfileCompleteImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: { light: require('~/assets/pictures/profile_verified_dark.svg'), dark: require('~/assets/pictures/profile_verified_light.svg') },
});
export const ProfileProfileIncompleteImage = createImageAssetComponent({
  width: 180,
  height: 180,
  images: {
    light: require('~/assets/pictures/profile_profile_incomplete_dark.svg'),
    dark: require('~/assets/pictures/profile_profile_incomplete_light.svg'),
  },
});
export const ProfileSignUpPhaseCompleteImage = createImageAssetComponent({
  width: 60,
  height: 60,
  images: {
    light: require('~/assets/pictures/profile_sign_up_phase_complete_dark.svg'),
    dark: require('~/assets/pictures/profile_sign_up_phase_complete_light.svg'),
  },
});
export const ProfileSignUpPhaseIncompleteImage = createImageAssetComponent({
  width: 60,
  height: 60,
  images: {
    light: require('~/assets/pictures/profile_sign_up_phase_incomplete_dark.svg'),
    dark: require('~/assets/pictures/profile_sign_up_phase_incomplete_light.svg'),
  },
});
