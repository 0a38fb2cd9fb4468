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

export const documentCentralScreen = notBuiltScreen('documentCentral');
/** The documents of one category. */
export const documentCentralListScreen = notBuiltScreen<{ tabName: string; categoryId: number }>('documentCentralList');
/** Documents that are made when the customer asks for them. */
export const documentCentralOnDemandTabScreen = notBuiltScreen<{ tabName: string; categoryId?: number }>('documentCentralOnDemand');
