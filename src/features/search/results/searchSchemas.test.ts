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
