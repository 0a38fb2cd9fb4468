import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { FormDataFile } from '@/core/api/requestBody';
import { DealerSchema } from '@/core/schemas/accountKinds';
import { safeStringUnion } from '@/core/schemas/tolerant';
import { getCustomerDealer } from '@/store/customer/customer';

export const SourceTypeSchema = z.enum([
  'EMPLOYMENT_INCOME',
  'PENSION',
  'SOCIAL_BENEFITS',
  'INVESTMENTS',
  'INHERITANCE',
  'PROPERTY_OWNERSHIP',
  'COMPANY_OWNERSHIP',
  'PRIZES',
  'GAMBLING',
  'GIFT',
  'SALARY',
  'LOAN',
  'OTHER',
  'RENTAL_INCOME',
  'DIVIDENDS',
  'SAVINGS',
  'FAMILY_GIFTS',
  'PROPERTY_SALE',
  'PRIVATE_COMPANY_SALE',
  'PRIZES_AND_COMPETITIONS',
]);

const SectionSchema = z.object({
  sectionType: z.string(),
  documents: z.array(
    z.object({
      status: safeStringUnion(['NONE', 'PROVIDED', 'FEEDBACK', 'VERIFIED']),
      /** The service's own name, also of one that only newer versions know: the upload says it again. */
      type: z.string(),
      /** Why it was refused, with the values of that text. */
      feedbackKey: z.string().optional(),
      feedbackContext: z.record(z.string(), z.string()).optional(),
    }),
  ),
  requiredDocumentsCount: z.number(),
});
export type SourceOfWealthSection = z.infer<typeof SectionSchema>;
export type SourceOfWealthDocument = SourceOfWealthSection['documents'][number];

/** Whether enough of its documents are there. */
export const getIsSectionValid = ({ documents, requiredDocumentsCount }: SourceOfWealthSection): boolean =>
  documents.filter(({ status }) => status === 'PROVIDED' || status === 'VERIFIED').length >= requiredDocumentsCount;

export const useGetSOWSections = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSOWSections',
      method: 'GET',
      path: '/rest/source-of-money/sections',
      payload: { query: { dealer: DealerSchema } },
      response: z.object({ sections: z.array(SectionSchema), sourceType: SourceTypeSchema }),
    },
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

const QuestionSchema = z.object({
  type: safeStringUnion(['STRING', 'NUMBER', 'DATE']),
  id: z.string(),
  /** On record. */
  answer: z.string().optional(),
});
export type SourceOfWealthQuestion = z.infer<typeof QuestionSchema>;

export const useGetSOWQuestions = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSOWQuestions',
      method: 'GET',
      path: '/rest/source-of-money/questions',
      payload: { query: { dealer: DealerSchema } },
      response: z.object({ shouldRequireDocuments: z.boolean(), questions: z.array(QuestionSchema) }),
    },
  },
});

export const useSubmitSOWAnswers = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'submitSOWAnswers',
      method: 'POST',
      path: '/rest/v1/source-of-money/sources/answers',
      payload: { body: z.object({ questionsAnswers: z.array(z.object({ id: z.string(), value: z.string() })) }) },
    },
    options: { isIdempotent: true },
  },
});

/** Whether all is there that the service needs. */
export const useGetCanSubmitSOW = createUseEndpoint({
  endpoint: {
    route: { name: 'getCanSubmitSOW', method: 'GET', path: '/rest/v1/source-of-money/submission-eligibility', response: z.boolean() },
  },
  options: { staleAfterMs: 0 },
});

export const useSubmitSOW = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'submitSOW', method: 'POST', path: '/rest/v2/source-of-money', payload: { query: { dealer: DealerSchema } } },
    options: { isIdempotent: true },
  },
});

/** The sections aren't fetched again for it. */
export function handleSuccessfulSOWDocumentUpload(uploaded: string): void {
  const dealer = getCustomerDealer();
  if (!dealer) return;
  useGetSOWSections.updateData({ query: { dealer } }, ({ sections }) => {
    for (const document of sections.flatMap(({ documents }) => documents)) {
      if (document.type !== uploaded) continue;
      document.status = 'PROVIDED';
      delete document.feedbackKey;
    }
  });
}

const createUpload = (name: string, method: 'POST' | 'PUT') =>
  createUseMutationEndpoint({
    endpoint: {
      route: {
        name,
        method,
        path: '/rest/v2/source-of-money/documents',
        payload: { query: { sourceFileType: z.string() }, multipartFormData: { file: FormDataFile() } },
      },
      options: { isIdempotent: true },
    },
    onDidExecute: (_data, { query }) => handleSuccessfulSOWDocumentUpload(query.sourceFileType),
  });

export const useUploadSOWDocument = createUpload('uploadSOWDocument', 'POST');
/** In place of one that was sent before. */
export const useReuploadSOWDocument = createUpload('reuploadSOWDocument', 'PUT');
