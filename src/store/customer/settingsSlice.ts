import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import type { BeneficialOwnerStatus } from '@/core/schemas/identityVerification';

type State = { beneficialOwnerStatus?: BeneficialOwnerStatus };

/** What changes nothing starts a workflow of the settings. */
export const settingsSlice = createSlice({
  name: 'settings',
  initialState: {} as State,
  reducers: {
    fetchBeneficialOwnerStatus() {},
    changeBeneficialOwnerStatus(_state, _action: PayloadAction<BeneficialOwnerStatus>) {},
    setBeneficialOwnerStatus(state, { payload }: PayloadAction<BeneficialOwnerStatus | undefined>) {
      state.beneficialOwnerStatus = payload;
    },
    maybeFetchPrivacyAndSecurityItems() {},
    openPrivacyAndSecurityScreen(_state, _action: PayloadAction<unknown>) {},
    resetState: (): State => ({}),
  },
  selectors: { getBeneficialOwner: (state) => state.beneficialOwnerStatus },
});
export const { getBeneficialOwner } = settingsSlice.selectors;
