import { isTablet } from '@/platform/device';

/** Most digits before the decimal separator of a typed price. */
export const InstrumentPriceMaxIntegerDigits = 9;

/** Where the page of a share has the buttons that trade it. @public */
export const EquityInstrumentTradeButtonsPosition = isTablet() ? 'header' : 'docked';
