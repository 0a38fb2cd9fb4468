import { sortByTradingTypeSignificance, sortTradingTypesBySignificance } from './tradingTypes';

test('the most significant trading type comes first, after one that this app does not know', () => {
  expect(sortTradingTypesBySignificance(['SIPP', 'CFD', 'UNKNOWN', 'EQUITY'])).toEqual(['UNKNOWN', 'EQUITY', 'CFD', 'SIPP']);
  expect(sortByTradingTypeSignificance([{ tradingType: 'ISA' }, { tradingType: 'CRYPTO' }])[0]).toEqual({ tradingType: 'CRYPTO' });
});
