import type { TradingType } from '@/core/schemas/accountKinds';
import { round } from '@/core/util/rounding';
import type { Instrument } from '@/features/instruments/instrument';

/** Elsewhere one price counts, and nobody chooses a side. */
export const shouldShowPriceAlertDirection = (instrument: Instrument | undefined, tradingType: TradingType | undefined): boolean =>
  tradingType === 'CFD' && instrument?.category === 'CFD';

/** A hundredth of a per cent. */
export const roundPriceAlertDeviation = (deviation: number): number => round(deviation, 4);

export const priceAlertKeyExtractor = ({ id }: { id: string }): string => id;
