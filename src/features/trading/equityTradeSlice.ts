import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import type { LoaderId } from '@/core/centralStore/loaders';
import type { EquityOrderTimeValidity } from '@/core/schemas/pendingOrders';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import type { EquityValueOrderLimits } from './equity/equityOrderCosts';
import {
  type EquityOrderType,
  type EquityTicket,
  type MaxFundsStep,
  applyCosts,
  applyMaxFundsStep,
  applyMaxFundsValue,
  applyQuantity,
  applyQuantityOrderLimits,
  applyValue,
  applyValueOrderLimits,
  changeCurrency,
  changeMeasure,
  equityOrderTypes,
  getCurrentData,
} from './equity/equityTicket';
import type { OrderCosts } from './place-order/orderMachine';

export type OpenEquityTrade = {
  ticker: string;
  direction: TradingDirection;
  sourceUI: string;
  /** Runs until the ticket is shown. */
  loaderName?: LoaderId;
  initialTab?: EquityOrderType;
  initialLimitPrice?: number;
  initialStopPrice?: number;
};

type NewTicket = Omit<EquityTicket, 'open' | 'opening' | 'dataByOrderType' | 'valueOrderLimitsByCurrency'> & { isValueOrder: boolean };
type Costs = { currency: string; costs: OrderCosts };
/** While no ticket is open nothing stands there but how many there were. */
export type EquityTradeState = { open: false; opening: number } | EquityTicket;

/** For what changes an open ticket alone. */
const ofTicket =
  <Payload>(change: (ticket: EquityTicket, payload: Payload) => void) =>
  (state: EquityTradeState, { payload }: PayloadAction<Payload>): void => {
    if (state.open) change(state, payload);
  };

/** The ticket of Invest, ISA and pension accounts. From the review on the order itself lies in the order's own slice. */
export const equityTradeSlice = createSlice({
  name: 'equityTrade',
  initialState: { open: false, opening: 0 } as EquityTradeState,
  reducers: {
    // For the workflow
    open(_state, _action: PayloadAction<OpenEquityTrade>) {},
    openWithSearch(_state, _action: PayloadAction<{ sourceUI: string }>) {},
    /** With a ticker: what its ticket will need. */
    maybePrefetchRequiredData(_state, _action: PayloadAction<string>) {},
    reviewOrder() {},
    createOrder() {},
    /** Now and then. Whatever else is still missing is asked for again, too. */
    refreshOrderCosts() {},
    /** Keeps the costs fresh for as long as the review is shown. */
    restartOrderCostsPolling() {},
    changeCurrency(_state, _action: PayloadAction<string>) {},
    switchExtendedMarketHoursToggle() {},
    setExtendedMarketHoursTradingEnabled() {},
    /** More or less of it can be sold now. */
    holdingDidUpdate() {},

    opened({ opening }, { payload: { isValueOrder, ...ticket } }: PayloadAction<NewTicket>) {
      const createData = (isByValue: boolean) => ({
        quantity: 0,
        value: 0,
        dropdownSelectedType: { isValueOrder: isByValue, maxFundsStepByCurrency: {} },
        orderCostsByCurrency: {},
        quantityLimitsByCurrency: {},
      });
      return {
        ...ticket,
        open: true,
        opening: opening + 1,
        dataByOrderType: {
          MARKET: createData(isValueOrder),
          LIMIT: createData(false),
          STOP: createData(false),
          STOP_LIMIT: createData(false),
        },
        valueOrderLimitsByCurrency: {},
      };
    },
    closed: ({ opening }) => ({ open: false, opening }),

    // What the customer does
    setOrderType: ofTicket<EquityOrderType>((ticket, orderType) => void (ticket.orderType = orderType)),
    setQuantity: ofTicket<number>(applyQuantity),
    setValue: ofTicket<number>(applyValue),
    setIsValueOrderSelectedFromDropdown: ofTicket<boolean>(changeMeasure),
    setTimeValidity: ofTicket<EquityOrderTimeValidity>((ticket, timeValidity) => void (ticket.timeValidity = timeValidity)),
    setLimitPrice: ofTicket<number>((ticket, price) => void (ticket.limitPrice = price)),
    setStopPrice: ofTicket<number>((ticket, price) => void (ticket.stopPrice = price)),
    /** Absent when the gesture ends. */
    setFocusedInputOrderType: ofTicket<EquityOrderType | undefined>((ticket, type) => void (ticket.focusedInputOrderType = type)),
    setSlidingForOrderType: ofTicket<EquityOrderType | undefined>((ticket, type) => void (ticket.slidingForOrderType = type)),

    // What the service tells
    setOrderCosts: ofTicket<Costs>((ticket, { currency, costs }) => {
      getCurrentData(ticket).orderCostsByCurrency[currency] = costs;
    }),
    setOrderCostsWithOrderAltValueUpdate: ofTicket<Costs>((ticket, { currency, costs }) => applyCosts(ticket, currency, costs)),
    setOrderCostsForAllOrderTypesIfMissing: ofTicket<Costs>((ticket, { currency, costs }) => {
      for (const orderType of equityOrderTypes) ticket.dataByOrderType[orderType].orderCostsByCurrency[currency] ??= costs;
      // What was entered before they came has no other measure yet.
      applyQuantity(ticket);
      applyValue(ticket);
    }),
    setMaxFundsQuantityStep: ofTicket<{ stepData: MaxFundsStep; currency: string }>((ticket, { stepData, currency }) =>
      applyMaxFundsStep(ticket, currency, stepData),
    ),
    updateValueForMaxFundsQuantityStep: ofTicket<number>(applyMaxFundsValue),
    valueOrderLimitsDidUpdate: ofTicket<{ currency: string; limits: EquityValueOrderLimits }>((ticket, { currency, limits }) => {
      ticket.valueOrderLimitsByCurrency[currency] = limits;
      if (currency === ticket.orderCurrency) applyValueOrderLimits(ticket, limits);
    }),
    quantityOrderLimitsDidUpdate: ofTicket(applyQuantityOrderLimits),
    freeFundsDidUpdate: ofTicket<Record<string, number>>((ticket, freeFunds) => void (ticket.freeFundsByCurrency = freeFunds)),
    setOrderCurrency: ofTicket<string>(changeCurrency),
    setIsCurrencyChanging: ofTicket<boolean>((ticket, isChanging) => void (ticket.isCurrencyChanging = isChanging)),
    setCurrencySelectionType: ofTicket<EquityTicket['currencySelectionType']>((ticket, type) => void (ticket.currencySelectionType = type)),
  },
});

export type EquityTradeRoot = { equityTrade: EquityTradeState };
