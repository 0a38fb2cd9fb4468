import { useDebouncedValue } from '@/core/util/hooks';
import { fetchPaymentDay } from '@/features/payments/paymentDay';
import { useGetPieInvestLimitsFromSlices } from './pieOrderEndpoints';
import { useGetPieAutoInvestLimitsFromSlices } from './piePlanEndpoints';
import { getPieHoldings, getPieRecurringPayment } from './pieStore';

type Slices = readonly { expectedShare: number }[];

/** It decides how much a pie takes at least. Removed slices have none; nothing comes out where no slice has one. */
export function findSmallestSliceByShare(slices: Slices): number | undefined {
  const shares = slices.map(({ expectedShare }) => expectedShare).filter((share) => share > 0);
  return shares.length > 0 ? Math.min(...shares) : undefined;
}

const toPayload = (share: number | undefined) => (share === undefined ? undefined : { body: { percent: share } });

/** Nothing for a pie without slices. Screens that show the minimum fetch it before they open. */
export async function fetchPieMinInvestmentFromSlices(slices: Slices) {
  const payload = toPayload(findSmallestSliceByShare(slices));
  return payload && useGetPieInvestLimitsFromSlices.execute(payload);
}

/** Follows slices that are being edited. */
export function usePieMinInvestmentFromSlices(slices: Slices) {
  const share = findSmallestSliceByShare(slices);
  const settledShare = useDebouncedValue(share, 150);
  const query = useGetPieInvestLimitsFromSlices(toPayload(settledShare) ?? null, { keepPreviousPayloadData: true });
  return { ...query, isLoading: query.isLoading || share !== settledShare };
}

/** What the plan of a pie may pay in, and for a new one from which day on. Nothing for a pie without slices. */
export async function fetchPieInvestmentPlanDepositLimits(source: { type: 'id'; pieId: number } | { type: 'slices'; slices: Slices }) {
  const payload = toPayload(findSmallestSliceByShare(source.type === 'id' ? (getPieHoldings(source.pieId) ?? []) : source.slices));
  if (!payload) return undefined;
  const hasPlan = source.type === 'id' && getPieRecurringPayment(source.pieId) !== undefined;
  const [limits, day] = await Promise.all([useGetPieAutoInvestLimitsFromSlices.execute(payload), hasPlan ? undefined : fetchPaymentDay()]);
  return day?.ok === false ? day : limits;
}

export type PieInvestmentPlanDepositLimits = NonNullable<ReturnType<typeof useGetPieAutoInvestLimitsFromSlices.getData>>;
/** As they were fetched before the screen opened, until those of slices that have changed since are there. */
export const usePieInvestmentPlanDepositLimits = (slices: Slices): PieInvestmentPlanDepositLimits | null =>
  useGetPieAutoInvestLimitsFromSlices(toPayload(findSmallestSliceByShare(slices)) ?? null, { keepPreviousPayloadData: true }).data;
