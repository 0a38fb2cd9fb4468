import { logException } from '@/core/analytics/crashReporter';
import { addLayer } from '@/core/layout/layers';
import { Time, delay } from '@/core/util/time';
import { followPress } from '@/core/util/unansweredPresses';
import { getImageDimensions } from '@/platform/images';
import { getIsOnline } from '@/platform/network';
import { showSomethingWentWrongAlert } from './alerts';
import { FullScreenImageViewer, type FullScreenImageViewerProps } from './FullScreenImageViewer';
import { startGlobalLoader, stopGlobalLoader } from './globalLoader';

type Options = Pick<FullScreenImageViewerProps, 'url' | 'HeaderComponent'> & { width?: number | null; height?: number | null };

/** Shows a picture on black. Without its size it has to be loaded first. */
export async function openFullScreenImageViewer({ url, width, height, HeaderComponent }: Options): Promise<void> {
  const size = width && height ? { width, height } : await readSize(url);
  if (!size?.width || !size.height) return;
  addLayer({ component: FullScreenImageViewer, props: { url, ...size, HeaderComponent }, getMaskColor: ({ black }) => black });
}

/** Phones wait for a picture without end, and nothing can be pressed meanwhile. */
const PATIENCE = 15 * Time.SECOND;

/** Nothing for whoever has gone on meanwhile: a return to the app ends the loader. */
async function readSize(url: string) {
  const giveUp = () => Promise.reject(new Error('The size of a picture took too long'));
  startGlobalLoader('with-mask');
  try {
    return await followPress(() => Promise.race([getImageDimensions(url), delay(PATIENCE).then(giveUp)]));
  } catch (error) {
    if (getIsOnline() && (error instanceof Error || typeof error === 'string')) logException(error);
    showSomethingWentWrongAlert();
    return undefined;
  } finally {
    stopGlobalLoader('with-mask');
  }
}
