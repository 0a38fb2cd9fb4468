import type { PieId } from '@/core/schemas/pies';
import { createArch } from '@/core/util/arch';

/** How the parts of the pies' screens tell each other. */
export const pieArch = createArch<{
  /** The making of a pie has ended, without a new one where no id is given. */
  createPieFlowFinished: { pieId?: PieId };
  /** Something was refused because the pie's action still runs: whatever shows that action shakes. */
  shakePieAction: { pieId: PieId };
  switchPieTab: { pieId: PieId; tab: 'holdings'; options?: { scrollToInstrumentSectionInHoldingsTab?: boolean } };
}>();
