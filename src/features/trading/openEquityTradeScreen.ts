import { dispatch } from '@/core/centralStore/centralStore';
import { type OpenEquityTrade, equityTradeSlice } from './equityTradeSlice';

/** The ticket of Invest, ISA and pension accounts. */
export const openEquityTradeScreen = (params: OpenEquityTrade): void => dispatch(equityTradeSlice.actions.open(params));
