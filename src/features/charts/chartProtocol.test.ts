/*
 * Checks what the schemas refuse and how they hand on a missing selection.
 */
import { AdvancedChartEventSchema, EquityPortfolioChartEventSchema, LightweightChartEventSchema } from './chartProtocol';

// Each message breaks a single rule: needsConfirmation is missing, the price isn't above zero, or
// the type is unknown.
test.each([
  ['closes a position without saying whether to ask', { type: 'closePosition', data: { positionId: '1' } }],
  ['buys without saying whether to ask', { type: 'createCfdMarketOrder', data: { ticker: 'A', direction: 'buy', quantity: 1 } }],
  ['orders at no price', { type: 'createEquityLimitBuyOrder', data: { ticker: 'A', initialPrice: 0 } }],
  ['asks for what nobody knows', { type: 'transferMoney', data: {} }],
])('a page that %s isn’t heard', (_, message) => {
  expect(AdvancedChartEventSchema.safeParse(message).success).toBe(false);
});

test('no selection is told in several ways', () => {
  for (const data of [null, 'none', 3])
    expect(LightweightChartEventSchema.parse({ type: 'candleSelected', data })).toHaveProperty('data', data);
  // The interval chart's null time is turned into undefined, whereas the candle chart's values
  // pass unchanged.
  expect(EquityPortfolioChartEventSchema.parse({ type: 'selectionChange', data: { time: null } })).toHaveProperty('data', undefined);
});
