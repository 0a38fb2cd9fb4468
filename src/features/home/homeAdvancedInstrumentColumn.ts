import { registerCellController } from '@/core/layout/cellOverrides';

/** The column beside the home's table: what opens a pie or a post folds it away first. */
export const homeAdvancedInstrumentColumn = registerCellController({ id: 'homeAdvancedInstrumentColumn' });
