import { type ReactNode, useEffect, useState } from 'react';
import { logException } from '@/core/analytics/crashReporter';
import { Prefetch } from '@/core/ui/prefetch';
import { Time, delay } from '@/core/util/time';

async function loadImageAssets({ attempts, pause }: { attempts: number; pause: number }): Promise<void> {
  for (let left = attempts; ; left--) {
    try {
      return await Prefetch.load();
    } catch (error) {
      if (left <= 1) throw error;
      await delay(pause);
    }
  }
}

/** A browser waits minutes for a picture that doesn't come. */
const LONGEST_WAIT = 5 * Time.SECOND;

/** The web build shows nothing before its pictures are there, but doesn't wait for those that can't be had. */
export function WithAssets({ children }: { children: ReactNode }) {
  const [hasLoadedAssets, setHasLoadedAssets] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setHasLoadedAssets(true), LONGEST_WAIT);
    loadImageAssets({ attempts: 2, pause: 200 })
      .catch((error: unknown) => {
        logException(error, { team: 'frontend-core', data: { context: 'loadImagesAndFont' } });
        loadImageAssets({ attempts: 10, pause: Time.SECOND }).catch(() => {});
      })
      .finally(() => setHasLoadedAssets(true));
    return () => clearTimeout(timer);
  }, []);
  return hasLoadedAssets && children;
}
