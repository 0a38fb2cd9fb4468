/*
 * Checks what the search service sends and derives the types from the schemas, so that the two
 * can't drift apart. The configuration is also flattened while it is parsed, whereas the filter
 * queries keep their shape.
 */
import { z } from 'zod';

/** How to reach the hosted search in the current language. */
export const SearchBaseConfigSchema = z
  .object({
    credentials: z.object({ applicationId: z.string(), searchApiKey: z.string() }),
    indices: z.object({ instruments: z.object({ primary: z.string() }) }),
    search: z.object({ debounceMs: z.number(), tradableInstrumentPageSize: z.number() }),
  })
  .transform(({ credentials, indices, search }) => ({
    ...credentials,
    index: indices.instruments.primary,
    searchDebounce: search.debounceMs,
    tradableInstrumentPageSize: search.tradableInstrumentPageSize,
  }));
/**
 * Inferred from the output of the transform, so this is the flat form with `index` and
 * `searchDebounce`.
 */
export type SearchBaseConfig = z.infer<typeof SearchBaseConfigSchema>;

const FilterQuerySchema = z.object({ filters: z.string(), optionalFilters: z.array(z.string()) });

export const SearchPresetFilterQueriesResponseSchema = z.object({
  root: FilterQuerySchema,
  /** Finds only what can be traded. */
  strictRoot: FilterQuerySchema,
});
export type SearchPresetFilterQueriesResponse = z.infer<typeof SearchPresetFilterQueriesResponseSchema>;
