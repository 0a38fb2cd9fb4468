/*
 * Shows the app's portfolio list with 500 made-up holdings, which come in through the app's own
 * stores. These are filled while the module loads, before the root is registered: first the
 * account, then the instruments, then the positions. After that, each call of the global `receive`
 * brings new cash and new values for up to twelve neighbouring holdings.
 */
import { registerRootComponent } from 'expo';
import { View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { createCentralStore } from '@/core/centralStore/createCentralStore';
import { core } from '@/core/registerCore';
import type { OpenPosition } from '@/core/schemas/openPosition';
import { parseInstruments, updateInstruments } from '@/features/instruments/instrumentsStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { useEquityPortfolioTabStore } from '@/features/portfolio/equityPortfolioTabStore';
import { useEquityPortfolioInvestmentItems } from '@/features/portfolio/holdings/investmentItems';
import { PortfolioList } from '@/features/portfolio/holdings/PortfolioList';
import { setCash } from '@/store/account/cash';
import { setPositions } from '@/store/account/positions';
import { startTellingCustomerFacts, useCustomerStore } from '@/store/customer/customer';
import { store } from '@/store/registerStore';

const COUNT = 500;
/**
 * Padded to three digits, so that the alphabetical order is also that of the numbers: `T002` comes
 * before `T010`. More than 1000 holdings would need a fourth digit.
 */
const tickers = Array.from({ length: COUNT }, (_, index) => `T${String(index).padStart(3, '0')}`);
let turn = 0;

/**
 * The gain stays between 1 and 90.9. Index 2 in turn 1 has (74 + 11) % 900 / 10 = 8.5, so a value
 * of 1009.5 and a gain of 9.5. The next turn always gives a holding another value.
 */
const createPosition = (code: string, index: number): OpenPosition => {
  // Never nothing gained: a result that turns green is drawn anew for good reason.
  const manualValue = 1001 + ((index * 37 + turn * 11) % 900) / 10;
  const common = { category: 'open-position', positionId: code, humanId: code, code, created: '2026-01-02T10:00:00Z' } as const;
  return {
    ...common,
    quantity: 3,
    averagePrice: 300,
    ppl: manualValue - 1000,
    manualValue,
    manualPpl: manualValue - 1000,
    manualInvestment: 1000,
  };
};

const provider = createCentralStore(core, store, instruments);
startTellingCustomerFacts();
useCustomerStore.setState({
  currencyCode: 'GBP',
  currentAccount: { id: 1, type: 'LIVE', tradingType: 'EQUITY', createdDate: '' },
} as never);
updateInstruments(
  parseInstruments(
    tickers.map((ticker) => ({
      ticker,
      shortName: ticker,
      fullName: `Company ${ticker}`,
      type: 'STOCK',
      category: 'EQUITY',
      exchangeId: 1,
      tradable: true,
      currency: 'GBP',
      digitsPrecision: 2,
      quantityPrecision: 4,
    })),
  ),
);
setPositions(tickers.map(createPosition));
// In their own order, so that it is known who is in view.
useEquityPortfolioTabStore.getState().setSelectedSortingOption('alphabetical');

/** What the room tells: the cash, and some of the holdings that are in view. */
function receive(first: number): void {
  // Raised first, because `createPosition` reads it.
  turn += 1;
  // Near the end there are fewer: from 495 on, five.
  const codes = tickers.slice(first, first + 12);
  setCash({ ppl: turn, result: 0, total: 500_000 + turn, investPot: 10, stockInvestment: 500_000 });
  // The index counts from the start of the whole list, so that a holding keeps its own place in
  // the formula.
  setPositions(
    codes.map((code, index) => createPosition(code, first + index)),
    codes,
  );
}
// Lets a script outside this module call it on the page.
Object.assign(globalThis, { receive });

const Portfolio = () => <PortfolioList items={useEquityPortfolioInvestmentItems().investments} />;

registerRootComponent(() => (
  <Provider store={provider}>
    <SafeAreaProvider>
      <View style={{ height: 800 }}>
        <Portfolio />
      </View>
    </SafeAreaProvider>
  </Provider>
));
