import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

export const DocumentCentralMainCategory = 0;

export const useGetDocumentCentralSubcategories = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getDocumentCentralCategories',
      method: 'GET',
      path: '/rest/document-central/v2/categories/:categoryId/subcategories',
      payload: { path: { categoryId: z.number() } },
      response: z.array(z.object({ id: z.number(), name: z.string() })),
    },
  },
});

/** A text of the app with its values. */
const TextSchema = z.object({ key: z.string(), params: z.record(z.string(), z.string()).optional() });
const common = { name: TextSchema, description: TextSchema.optional(), icon: z.string().optional() };

export const DocumentCentralDocumentSchema = z
  .discriminatedUnion('contentType', [
    z.object({ ...common, contentType: z.literal('URL'), content: z.string() }),
    /** Held by the app */
    z.object({ ...common, contentType: z.literal('LOCALIZED'), content: TextSchema }),
    /** With the reason */
    z.object({ ...common, contentType: z.literal('NOT_AVAILABLE'), information: TextSchema }),
  ])
  .transform((document) => ({ ...document, id: document.name.key }));
export type DocumentCentralDocument = z.infer<typeof DocumentCentralDocumentSchema>;

export const documentCentralScreen = notBuiltScreen('documentCentral');
/** The documents of one category. */
export const documentCentralListScreen = notBuiltScreen<{ tabName: string; categoryId: number }>('documentCentralList');
/** Documents that are made when the customer asks for them. */
export const documentCentralOnDemandTabScreen = notBuiltScreen<{ tabName: string; categoryId?: number }>('documentCentralOnDemand');
