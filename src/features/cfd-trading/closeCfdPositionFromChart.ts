/*
 * Closes one position and emits the outcome from `finally`, so a close that throws is still
 * reported, with `success` left false, before the error reaches the caller.
 */
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { appArch } from '@/core/util/appArch';
import { closeCfdPosition } from '@/features/trading/closeCfdPositions';

/** However it ends, "onTradeResult" says so. */
export async function closeCfdPositionFromChart(positionId: string, sourceUI: string): Promise<void> {
  let success = false;
  try {
    success = await coverWhileSlow(closeCfdPosition(positionId, sourceUI));
  } finally {
    appArch.emit('onTradeResult', { success });
  }
}
