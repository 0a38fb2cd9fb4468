// Written by scripts/pictures/makePictures.mjs
import { picture } from '../createImageAssetComponent';

export const DocumentImage = picture(
  [180, 180],
  require('~/assets/pictures/document_dark.svg'),
  require('~/assets/pictures/document_light.svg'),
);
export const AssessmentImage = picture(
  [180, 180],
  require('~/assets/pictures/assessment_dark.svg'),
  require('~/assets/pictures/assessment_light.svg'),
);
export const PassportImage = picture(
  [180, 180],
  require('~/assets/pictures/passport_dark.svg'),
  require('~/assets/pictures/passport_light.svg'),
);
export const PassportSmallOrientationStraightImage = picture(
  [60, 60],
  require('~/assets/pictures/passport_small_orientation_straight_dark.svg'),
  require('~/assets/pictures/passport_small_orientation_straight_light.svg'),
);
export const PersonalIdImage = picture(
  [180, 180],
  require('~/assets/pictures/personal_id_dark.svg'),
  require('~/assets/pictures/personal_id_light.svg'),
);
export const DrivingLicenceImage = picture(
  [180, 180],
  require('~/assets/pictures/driving_licence_dark.svg'),
  require('~/assets/pictures/driving_licence_light.svg'),
);
export const CameraImage = picture([180, 180], require('~/assets/pictures/camera_dark.svg'), require('~/assets/pictures/camera_light.svg'));
export const ContactsImage = picture(
  [180, 180],
  require('~/assets/pictures/contacts_dark.svg'),
  require('~/assets/pictures/contacts_light.svg'),
);
export const EmailImage = picture([180, 180], require('~/assets/pictures/email_dark.svg'), require('~/assets/pictures/email_light.svg'));
export const MobileImage = picture([180, 180], require('~/assets/pictures/mobile_dark.svg'), require('~/assets/pictures/mobile_light.svg'));
export const MobileVerifiedMsImage = picture([390, 390], require('~/assets/pictures/mobile_verified_ms.svg'));
export const BrowserImage = picture(
  [180, 180],
  require('~/assets/pictures/browser_dark.svg'),
  require('~/assets/pictures/browser_light.svg'),
);
export const LocationImage = picture(
  [180, 180],
  require('~/assets/pictures/location_dark.svg'),
  require('~/assets/pictures/location_light.svg'),
);
export const IdVerificationImage = picture(
  [180, 180],
  require('~/assets/pictures/id_verification_dark.svg'),
  require('~/assets/pictures/id_verification_light.svg'),
);
export const IdVerificationOkImage = picture(
  [180, 180],
  require('~/assets/pictures/id_verification_ok_dark.svg'),
  require('~/assets/pictures/id_verification_ok_light.svg'),
);
export const IdVerificationVerifiedFalseImage = picture(
  [180, 180],
  require('~/assets/pictures/id_verification_verified_false_dark.svg'),
  require('~/assets/pictures/id_verification_verified_false_light.svg'),
);
export const ProfileSelfieImage = picture(
  [180, 180],
  require('~/assets/pictures/profile_selfie_dark.svg'),
  require('~/assets/pictures/profile_selfie_light.svg'),
);
export const ProfileVerifiedImage = picture(
  [180, 180],
  require('~/assets/pictures/profile_verified_dark.svg'),
  require('~/assets/pictures/profile_verified_light.svg'),
);
export const ProfileCompleteImage = picture(
  [180, 180],
  require('~/assets/pictures/profile_verified_dark.svg'),
  require('~/assets/pictures/profile_verified_light.svg'),
);
export const ProfileProfileCompleteImage = picture(
  [180, 180],
  require('~/assets/pictures/profile_verified_dark.svg'),
  require('~/assets/pictures/profile_verified_light.svg'),
);
export const ProfileProfileIncompleteImage = picture(
  [180, 180],
  require('~/assets/pictures/profile_profile_incomplete_dark.svg'),
  require('~/assets/pictures/profile_profile_incomplete_light.svg'),
);
export const ProfileSignUpPhaseCompleteImage = picture(
  [60, 60],
  require('~/assets/pictures/profile_sign_up_phase_complete_dark.svg'),
  require('~/assets/pictures/profile_sign_up_phase_complete_light.svg'),
);
export const ProfileSignUpPhaseIncompleteImage = picture(
  [60, 60],
  require('~/assets/pictures/profile_sign_up_phase_incomplete_dark.svg'),
  require('~/assets/pictures/profile_sign_up_phase_incomplete_light.svg'),
);
