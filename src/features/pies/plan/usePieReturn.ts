import type { PieId } from '@/core/schemas/pies';
import { calculatePieAar } from '../pieProjection';
import { useAnnualReturnRates } from '../piesSlice';
import { usePieHoldings } from '../pieStore';

/** In percent a year; nothing while the return of one of its instruments is unknown. */
export const usePieReturn = (pieId: PieId): number | undefined => calculatePieAar(useAnnualReturnRates(), usePieHoldings(pieId) ?? []);
