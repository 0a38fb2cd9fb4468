import { useEffect } from 'react';
import { useGetAnnualAverageReturnRates } from '@/features/pies/annualReturnRates';
import { calculatePieAar } from '@/features/pies/pieProjection';
import { useAnnualReturnRates } from '@/features/pies/piesSlice';
import type { EditedSlice } from '../createPieStore';

/** In percent; nothing while an instrument's rate is unknown. */
export function usePieAverageAnnualReturnFromSlices(slices: readonly EditedSlice[]): { data: number | undefined } {
  const rates = useAnnualReturnRates();
  const tickers = slices.map(({ ticker }) => ticker).join();
  useEffect(() => {
    // Only those that nobody has asked for yet are asked for.
    if (tickers) void useGetAnnualAverageReturnRates.execute({ body: { tickers: tickers.split(',') } });
  }, [tickers]);
  return { data: calculatePieAar(rates, slices) };
}
