import { createAction } from '@reduxjs/toolkit';
import { dispatch } from '@/core/centralStore/centralStore';
import type { LoaderId } from '@/core/centralStore/loaders';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { getTradeTitleLocalizationKey } from '@/core/util/tradingDirection';
import { getInstrument } from '@/features/instruments/instrumentsStore';

export type OpenCryptoTrade = {
  direction: TradingDirection;
  ticker: string;
  sourceUI: string;
  /** Runs until the ticket is shown. */
  loaderName?: LoaderId;
  initialOrderType?: 'MARKET' | 'LIMIT';
  initialLimitPrice?: number;
  /** To sell all that there is. */
  shouldPrefillMaxSellQuantity?: boolean;
};

export const openCryptoTrade = createAction<OpenCryptoTrade>('cryptoTrade/open');

const screen = registerScreen<Pick<OpenCryptoTrade, 'direction' | 'ticker'>>({
  id: 'cryptoTrade',
  header: {
    getTitle: (translate, { direction, ticker }) =>
      translate(getTradeTitleLocalizationKey(direction), { name: getInstrument(ticker)?.fullName ?? '' }),
  },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./crypto/CryptoTradeScreenContent').then((module) => module.CryptoTradeScreenContent)),
});

/** The ticket of crypto accounts. `open` leaves it to its workflow, which prepares the ticket first and then shows it. */
export const cryptoTradeScreen = {
  ...screen,
  show: screen.open,
  open: (request: OpenCryptoTrade): void => dispatch(openCryptoTrade(request)),
};
