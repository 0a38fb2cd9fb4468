import { dispatch } from '@/core/centralStore/centralStore';
import { shareLendingSlice } from './opt-in/shareLendingSlice';

/** What lending brings; who never agreed to it reads first what it means. */
export const openShareLending = (sourceUI: string): void => void dispatch(shareLendingSlice.actions.openOptInFlowOrDashboard({ sourceUI }));
