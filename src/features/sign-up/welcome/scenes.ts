import type { ImageAssetComponent } from '@/core/ui/createImageAssetComponent';
import {
  WelcomeCommunityImage,
  WelcomeCommunitySlimImage,
  WelcomeFractionalSharesImage,
  WelcomeFractionalSharesSlimImage,
  WelcomeLongAndShortImage,
  WelcomeLongAndShortSlimImage,
  WelcomePiesImage,
  WelcomePiesSlimImage,
  WelcomePlanetImage,
  WelcomePlanetSlimImage,
  WelcomeTrustedImage,
  WelcomeTrustedSlimImage,
} from '@/core/ui/images/welcomeImages';

export type SceneName = 'planet' | 'fractional' | 'pie' | 'users' | 'long-and-short' | 'secure';

export type Route = { key: SceneName; hiddenForCountries: readonly string[] };

/** In their order. Some countries don't allow advertising products with leverage. */
export const routes: readonly Route[] = [
  { key: 'planet', hiddenForCountries: [] },
  { key: 'fractional', hiddenForCountries: [] },
  { key: 'pie', hiddenForCountries: [] },
  { key: 'users', hiddenForCountries: [] },
  { key: 'long-and-short', hiddenForCountries: ['BE', 'ES', 'FR'] },
  { key: 'secure', hiddenForCountries: [] },
];

export const SceneImageByName: Readonly<Record<SceneName, { small: ImageAssetComponent; large: ImageAssetComponent }>> = {
  planet: { small: WelcomePlanetImage, large: WelcomePlanetSlimImage },
  fractional: { small: WelcomeFractionalSharesImage, large: WelcomeFractionalSharesSlimImage },
  pie: { small: WelcomePiesImage, large: WelcomePiesSlimImage },
  users: { small: WelcomeCommunityImage, large: WelcomeCommunitySlimImage },
  'long-and-short': { small: WelcomeLongAndShortImage, large: WelcomeLongAndShortSlimImage },
  secure: { small: WelcomeTrustedImage, large: WelcomeTrustedSlimImage },
};

/** Where each picture leaves room for the coin: from the middle of its drawing, in the drawing's units. */
export const coins: Readonly<Record<SceneName, { x: number; y: number; radius: number }>> = {
  planet: { x: 128, y: -128, radius: 34 },
  fractional: { x: -144, y: 128, radius: 32 },
  pie: { x: 0, y: 0, radius: 44 },
  users: { x: 0, y: -92, radius: 54 },
  'long-and-short': { x: -80, y: -120, radius: 38 },
  secure: { x: 0, y: 6, radius: 42 },
};
/** In the pictures for phones the drawing lies lower, beneath the text. */
export const drawings = {
  small: { offset: 78, scale: 1 },
  large: { offset: 0, scale: 1.22 },
};
