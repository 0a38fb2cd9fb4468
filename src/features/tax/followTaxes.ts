import { replaceEqualDeep } from '@tanstack/query-core';
import { useGetIsaAllowance } from '@/features/payments/isaAllowance';
import { paymentsWsClient } from '@/features/payments/paymentsWsClient';
import { useGetSippContributions } from '@/features/payments/sippContributions';
import { useGetCashIsaChartSnapshots, useGetCashIsaSummary } from '@/features/wallets/cashIsaEndpoints';
import { getAccountTradingType } from '@/store/customer/customer';
import { changeTaxExemption } from './exemption/taxExemptionStore';
import { useGetIsaCashbackDetails } from './isaCashback';
import { useGetIsaDelayedPaymentsAmount } from './isaDelayedPayments';
import { portfolioTransfersWsClient } from './portfolioTransfersWsClient';
import { useGetCustomerTaxExemption, useGetCustomerTaxExemptionStatus } from './taxExemptionEndpoints';
import { useGetTaxOverview, useGetTaxOverviewEligibility } from './taxOverviewEndpoints';

let isFollowing = false;

/** What one answer, or the service by itself, says of another. */
function follow(): void {
  if (isFollowing) return;
  isFollowing = true;
  portfolioTransfersWsClient.subscribe('isa-allowance-updated', () => {
    useGetIsaAllowance.invalidate({});
    useGetIsaDelayedPaymentsAmount.invalidate({});
    useGetIsaCashbackDetails.invalidate({});
  });
  // Whatever changes the allowance has moved money: the answer before is still there.
  useGetIsaAllowance.onDataUpdated((allowance) => {
    const before = useGetIsaAllowance.getData({});
    if (!before || replaceEqualDeep(before, allowance) === before) return;
    useGetCashIsaSummary.invalidate({});
    useGetCashIsaChartSnapshots.invalidate(() => true);
  });
  paymentsWsClient.subscribe('sipp-details-updated', ({ payload }) => {
    if (getAccountTradingType() === 'SIPP') useGetSippContributions.setData({}, payload.details);
  });

  useGetCustomerTaxExemption.onDataUpdated(({ exemptionByYear }) => {
    const hasExemption = useGetCustomerTaxExemptionStatus.getData({})?.hasExemption;
    changeTaxExemption({ type: 'loaded', exemptionByYear, hasExemption });
  });
  useGetTaxOverview.onDataUpdated(({ exemption }) =>
    useGetCustomerTaxExemptionStatus.setData({}, { hasExemption: Boolean(exemption?.limit) }),
  );
}

/** With every log-in. */
export async function loadTaxes(): Promise<void> {
  follow();
  await Promise.all([useGetIsaAllowance.execute({}), useGetTaxOverviewEligibility.execute({})]);
}

/** Whoever was away may have paid in elsewhere, and hasn't heard what the service told meanwhile. */
export function refreshTaxes(): void {
  useGetIsaAllowance.invalidate({});
  useGetSippContributions.invalidate({});
  useGetTaxOverviewEligibility.invalidate({});
}
