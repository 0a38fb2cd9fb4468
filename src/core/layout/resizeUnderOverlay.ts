import { Keyboard } from 'react-native';
import { AppNativeModule } from '@/platform/shell';
import { delayUntilInteractionsFinished } from './interactions';
import { type WindowMetrics, useWindowMetricsStore } from './windowMetrics';

const drawFrame = () => new Promise(requestAnimationFrame);

/** The shell has covered the window and changed its size: shows what is drawn anew only once it is finished. */
export async function resizeUnderOverlay({
  resizeOperationId,
  ...metrics
}: Partial<WindowMetrics> & { resizeOperationId: number }): Promise<void> {
  Keyboard.dismiss();
  useWindowMetricsStore.getState().setWindowMetrics(metrics);
  for (let frame = 0; frame < 3; frame++) await drawFrame();
  await delayUntilInteractionsFinished();
  AppNativeModule.hideResizeOverlay(resizeOperationId);
}
