import type { PayloadAction } from '@reduxjs/toolkit';
import { call } from '@/core/centralStore/effects';
import type { ActivationTrigger } from '@/store/customer/customerCallbacks';
import { fetchAndConsumeCustomerDueDiligenceState } from './dueDiligence';

export function* onDueDiligenceRequested({ payload: { trigger } }: PayloadAction<{ trigger: string }>) {
  yield* call(fetchAndConsumeCustomerDueDiligenceState, { trigger: trigger as ActivationTrigger });
}
