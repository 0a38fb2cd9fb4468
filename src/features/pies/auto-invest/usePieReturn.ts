/*
 * Gives a pie's average return from its holdings, with the shared empty array standing in for
 * absent ones.
 */
import type { PieId } from '@/core/schemas/pies';
import { EmptyArray } from '@/core/util/empty';
import { type AverageReturn, useAverageReturn } from '../annualReturnRates';
import { usePieHoldings } from '../pieStore';

export const usePieReturn = (pieId: PieId): AverageReturn => useAverageReturn(usePieHoldings(pieId) ?? EmptyArray);
