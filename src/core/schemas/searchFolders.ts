import { z } from 'zod';

export const BackendSearchFolderSchema = z.object({
  id: z.number(),
  /** The folder that it lies in. */
  baseFolderId: z.number().optional(),
  localizationKey: z.string(),
  readableCaption: z.string(),
  icon: z.string().optional(),
  initialFacetValue: z.string().optional(),
  algoliaFacets: z.array(z.string()).optional(),
});
export type BackendSearchFolder = z.infer<typeof BackendSearchFolderSchema>;

export const SearchFoldersResponseSchema = z.object({
  folders: z.array(BackendSearchFolderSchema),
  /** Tickers by folder id. */
  instrumentsByFolder: z.record(z.string(), z.array(z.string())),
  version: z.number(),
});
export type SearchFoldersResponse = z.infer<typeof SearchFoldersResponseSchema>;

/** How many instruments each category has. */
export const SearchMetadataResponseSchema = z
  .object({
    instruments: z.object({ type: z.object({ category: z.object({ EQUITY: z.number(), CFD: z.number() }).optional() }) }),
  })
  .transform(({ instruments }) => instruments.type.category);
