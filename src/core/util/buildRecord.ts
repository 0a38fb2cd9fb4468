import type { AppVariant } from '@/core/util/buildSettings';
import { expo } from '~/app.json';

const { version } = expo;

/** Fixed for each build. */
export const buildRecord = {
  variant: (process.env.EXPO_PUBLIC_APP_VARIANT === 'internal' ? 'internal' : 'public') as AppVariant,
  version,
  releaseChannel: `${version.replace(/\.\d+$/, '')}-live`,
} as const;
