/*
 * Builds the Firebase settings of each app variant from environment variables. Both variants share
 * one project and differ in their app and measurement ids.
 */
import type { AppVariant } from '@/core/util/buildSettings';

/** The project of app analytics, the tag manager and remote configuration. Without a key they stay silent. */
const project = {
  apiKey: process.env.EXPO_PUBLIC_FIREBASE_API_KEY ?? '',
  authDomain: process.env.EXPO_PUBLIC_FIREBASE_AUTH_DOMAIN ?? '',
  databaseURL: process.env.EXPO_PUBLIC_FIREBASE_DATABASE_URL ?? '',
  projectId: process.env.EXPO_PUBLIC_FIREBASE_PROJECT_ID ?? '',
  storageBucket: process.env.EXPO_PUBLIC_FIREBASE_STORAGE_BUCKET ?? '',
  messagingSenderId: process.env.EXPO_PUBLIC_FIREBASE_MESSAGING_SENDER_ID ?? '',
};

/**
 * Expo replaces these variables by their literal names when it bundles, so they can't be looked up
 * by a computed name. A new AppVariant without an entry here fails the type check.
 */
export const FirebaseConfigs = {
  public: {
    ...project,
    appId: process.env.EXPO_PUBLIC_FIREBASE_APP_ID ?? '',
    measurementId: process.env.EXPO_PUBLIC_FIREBASE_MEASUREMENT_ID ?? '',
  },
  internal: {
    ...project,
    appId: process.env.EXPO_PUBLIC_INTERNAL_FIREBASE_APP_ID ?? '',
    measurementId: process.env.EXPO_PUBLIC_INTERNAL_FIREBASE_MEASUREMENT_ID ?? '',
  },
} satisfies Record<AppVariant, Record<string, string>>;
