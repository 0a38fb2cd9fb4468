import { z } from 'zod';
import { createUsePaginatedEndpoint } from '@/core/api/createUsePaginatedEndpoint';
import { tolerantArray } from '@/core/schemas/tolerant';
import { DocumentCentralDocumentSchema } from '@/features/history/documentCentral';

const pageSize = 15;

export const useGetDocumentCentralNamedCategoryDocuments = createUsePaginatedEndpoint({
  endpoint: {
    route: {
      name: 'getDocumentCentralNamedCategoryDocuments',
      method: 'GET',
      path: '/rest/document-central/v3/documents/categories/by-name/:categoryName',
      payload: {
        meta: { path: { categoryName: z.enum(['ANNUAL_STATEMENT']) } },
        pagination: { query: { page: z.number(), pageSize: z.number() } },
      },
      response: z.object({ documents: tolerantArray(DocumentCentralDocumentSchema), pagination: z.object({ hasMore: z.boolean() }) }),
    },
  },
  pagination: {
    firstPagePayload: { query: { page: 1, pageSize } },
    getNextPagePayload: ({ pagination: { hasMore } }, { query: { page } }) => (hasMore ? { query: { page: page + 1, pageSize } } : null),
  },
  entities: { extractEntitiesFromResponse: ({ documents }) => documents, extractEntityId: ({ id }) => id },
});
