/*
 * Declares the four read-only GET requests that the search depends on: its config, its preset
 * filter queries, its folders and its groups of automated lists. Each one joins a path, the Zod
 * schemas of its parameters and the Zod schema of its answer in one object. The objects stand
 * alone, share no state and set no order among themselves.
 */
import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { DealerSchema, SubSystemSchema, TradingTypeSchema } from '@/core/schemas/accountKinds';
import { InstrumentCategorySchema } from '@/core/schemas/instrumentCategory';
import { AutomatedInstrumentsGroupResponseSchema, AutomatedListComputedDataSchema } from '@/core/schemas/instrumentLists';
import { SearchFoldersResponseSchema } from '@/core/schemas/searchFolders';
import { SearchBaseConfigSchema, SearchPresetFilterQueriesResponseSchema } from './query/searchSchemas';

/**
 * The language is part of the path, so a change of language means another request. The schema
 * takes any string, an empty one too; the caller has to pass a language that makes sense.
 */
export const getSearchConfig = createEndpoint({
  access: 'read',
  route: {
    name: 'getSearchConfig',
    method: 'GET',
    path: '/rest/instrument-search/v1/config/:language',
    payload: { path: { language: z.string() } },
    response: SearchBaseConfigSchema,
  },
});

/**
 * The suffix keeps this request apart from the selector `getSearchPresetFilterQueries` in the
 * slice, which reads what is already stored. Category, env and dealer must be given; only
 * `countryCode` may be left out.
 */
export const getSearchPresetFilterQueriesCall = createEndpoint({
  access: 'read',
  route: {
    name: 'getSearchPresetFilterQueries',
    method: 'GET',
    path: '/rest/instrument-search/v1/preset-filters/:language',
    payload: {
      path: { language: z.string() },
      query: { category: TradingTypeSchema, env: SubSystemSchema, dealer: DealerSchema, countryCode: z.string().optional() },
    },
    response: SearchPresetFilterQueriesResponseSchema,
  },
});

/** Answers nothing to whoever has the current version; version "0" is nobody's. */
export const getSearchFolders = createEndpoint({
  access: 'read',
  route: {
    name: 'getSearchFolders',
    method: 'GET',
    path: '/rest/instrument-search/v1/folders/:type/:version',
    payload: { path: { type: InstrumentCategorySchema, version: z.string() }, query: { dealer: DealerSchema } },
    response: SearchFoldersResponseSchema.nullable(),
  },
});

/** The lists that the search begins with. */
export const getAutomatedListGroups = createEndpoint({
  access: 'read',
  route: {
    name: 'getAutomatedListGroups',
    method: 'GET',
    path: '/rest/watchlists/v6/automated-lists/groups',
    payload: { query: { collectionName: z.string(), selectedAutomatedListId: z.number().optional() } },
    response: z.object({ data: z.array(AutomatedInstrumentsGroupResponseSchema), computedData: AutomatedListComputedDataSchema }),
  },
});
