import type { AppVariant } from '@/core/api/settings';

/** Fixed for each build. */
export const buildRecord = {
  variant: (process.env.EXPO_PUBLIC_APP_VARIANT === 'internal' ? 'internal' : 'public') as AppVariant,
  version: '8.8.0',
  releaseChannel: '8.8-live',
} as const;
