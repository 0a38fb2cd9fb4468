/*
 * Defines four actions whose reducers are empty, so dispatching one leaves the state at null and
 * only gives a workflow something to react to. registerShareLending.ts pairs each action with a
 * workflow whose code is loaded on demand.
 */
import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import type { LoaderId } from '@/core/centralStore/loaders';
import type { LayerPriority } from '@/core/layout/layers';
import type { FlowStartParams } from '@/features/flows/flowState';
import type { ShareLendingStatus } from '../shareLendingEndpoints';

type Source = { sourceUI: string };
/**
 * The five omitted fields are no part of what a caller passes in, while a layer priority may be
 * added.
 */
export type ShareLendingStart = Omit<
  FlowStartParams<'share-lending'>,
  'flow' | 'isUserInitiated' | 'sessionId' | 'displaysProgress' | 'customFlowSaveableData'
> & { layerDescriptor?: { priority?: LayerPriority } };

/** The ways into share lending. It holds nothing: its workflows answer. */
export const shareLendingSlice = createSlice({
  name: 'shareLending',
  initialState: null,
  reducers: {
    updateStatus(_state, _action: PayloadAction<Source & { status: ShareLendingStatus; loader?: LoaderId }>) {},
    /** `forceOpen`: whatever the customer decided before. */
    openOptInFlow(_state, _action: PayloadAction<Source & { forceOpen?: boolean }>) {},
    openOptInFlowOrDashboard(_state, _action: PayloadAction<Source>) {},
    maybeStartShareLendingFlow(_state, _action: PayloadAction<{ startingParams: ShareLendingStart }>) {},
  },
});
