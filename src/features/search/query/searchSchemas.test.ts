/*
 * Checks two conversions: the nested search configuration into one flat object, and a raw hit into
 * a row whose name can be read as it stands.
 */
import { searchTransformItems } from './searchHits';
import { SearchBaseConfigSchema } from './searchSchemas';

test('reads the search configuration', () => {
  const received = {
    credentials: { applicationId: 'A', searchApiKey: 'K' },
    search: { debounceMs: 300, tradableInstrumentPageSize: 20 },
    indices: { instruments: { primary: 'I' } },
  };
  expect(SearchBaseConfigSchema.parse(received)).toEqual({
    applicationId: 'A',
    searchApiKey: 'K',
    index: 'I',
    searchDebounce: 300,
    tradableInstrumentPageSize: 20,
  });
});

test('a company’s name has no references to characters in it', () => {
  const texts = { shortName: 'LOR', name: 'L&#x27;Or &amp; Fils', fullName: 'L&apos;Or', exchangeName: 'Paris' };
  const marked = Object.fromEntries(Object.entries(texts).map(([key, value]) => [key, { value }]));
  const hit = { objectID: 'LOR_EQ', __position: 1, ...texts, exchangeKey: 'exchange.paris', type: 'STOCK', category: 'EQUITY' };
  // The expected text is `name` with its numeric and named references decoded. `fullName` would
  // give only "L'Or", so the test also fixes which field the row's name comes from.
  expect(searchTransformItems([{ ...hit, _highlightResult: marked }])).toMatchObject([{ fullName: "L'Or & Fils" }]);
});
