import { registerCellController } from './cellOverrides';

/** The column beside the home's table: what opens a pie or a post there unfolds it first. */
export const homeAdvancedInstrumentColumn = registerCellController({ id: 'homeAdvancedInstrumentColumn' });
