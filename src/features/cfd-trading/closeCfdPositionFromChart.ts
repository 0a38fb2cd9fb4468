import { appArch } from '@/core/util/appArch';
import { notBuilt } from '@/core/util/notBuilt';

/** However it ends, "onTradeResult" says so. */
export async function closeCfdPositionFromChart(_positionId: string, _sourceUI: string): Promise<void> {
  appArch.emit('onTradeResult', { success: notBuilt('closing a CFD position', false) });
}
