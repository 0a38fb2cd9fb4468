/*
 * Describes the requests of the document centre, checks their answers with Zod and registers the
 * two screens that a category can lead to. A category's isOnDemand decides the path: true leads to
 * a view where the customer asks for a paper, false to a paged list of documents. One categories
 * request serves both the top level, with DocumentCentralMainCategory as its id, and the tabs
 * inside a category, with that category's id. Each document gets an id made from its name, by
 * which the paginated endpoint and the list tell documents apart.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUsePaginatedEndpoint } from '@/core/api/createUsePaginatedEndpoint';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { safeStringUnion } from '@/core/schemas/tolerant';
import { type CalendarDate, readCalendarDate } from '@/core/util/calendarDate';
import { writeOutCode } from '@/core/util/text';
import { DocumentCentralScreenIds } from './documentCentralScreen';
import { getDocumentCentralLocalizationKey } from './documentNames';
import { createRecordsReader } from './historyRecords';

/**
 * The top screen passes this as categoryId to get the outermost categories. Zero is a real id
 * here, so a check for a missing category has to compare with undefined rather than test for
 * truth.
 */
export const DocumentCentralMainCategory = 0;

/** Documents that are made when the customer asks for them. */
export const DocumentCentralOnDemandTabNameSchema = safeStringUnion([
  'CONFIRMATION_OF_HOLDINGS',
  'CARD_STATEMENTS',
  'TRANSACTIONS_STATEMENT',
  'MONTHLY_STATEMENT',
  'ACCOUNT_STATEMENTS',
]);
export type DocumentCentralOnDemandTabName = z.output<typeof DocumentCentralOnDemandTabNameSchema>;

/**
 * Once isOnDemand has been checked, TypeScript knows whether name is one of the on-demand tab
 * names or free text. The screens rely on this when they hand name on to the on-demand view.
 */
export const DocumentCentralCategorySchema = z.discriminatedUnion('isOnDemand', [
  z.object({ id: z.number(), isOnDemand: z.literal(true), name: DocumentCentralOnDemandTabNameSchema }),
  z.object({ id: z.number(), isOnDemand: z.literal(false), name: z.string() }),
]);
export type DocumentCentralCategory = z.output<typeof DocumentCentralCategorySchema>;

/**
 * Entries named 'UNKNOWN' are dropped as the answer is read. CARD_STATEMENTS and UNKNOWN thus
 * arrive as one category, and UNKNOWN alone as an empty array, for which the screens have an empty
 * state.
 */
export const useGetDocumentCentralSubcategories = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getDocumentCentralCategories',
      method: 'GET',
      path: '/rest/document-central/v2/categories/:categoryId/subcategories',
      payload: { path: { categoryId: z.number() } },
      response: z.array(DocumentCentralCategorySchema).transform((categories) => categories.filter(({ name }) => name !== 'UNKNOWN')),
    },
  },
});

/** A text of the app with its values (`formatServiceValues`). */
const TextSchema = z.object({ key: z.string(), params: z.record(z.string(), z.unknown()).optional() });
/**
 * Spread into all three variants below, so name is there whatever the contentType, and the id can
 * be made from it.
 */
const common = { name: TextSchema, description: TextSchema.optional(), icon: z.string().optional() };

/**
 * The id is the name's key, followed by its params as JSON if there are any. The key "statement"
 * with month "2024-03" gives statement {"month":"2024-03"}, and without params just statement.
 * Documents with the same key and params share an id.
 */
export const DocumentCentralDocumentSchema = z
  .discriminatedUnion('contentType', [
    z.object({ ...common, contentType: z.literal('URL'), content: z.string() }),
    /** Held by the app */
    z.object({ ...common, contentType: z.literal('LOCALIZED'), content: TextSchema }),
    /** With the reason */
    z.object({ ...common, contentType: z.literal('NOT_AVAILABLE'), information: TextSchema }),
  ])
  // One text may name many: "Statement of {month}".
  .transform(({ name, ...document }) => ({ ...document, name, id: name.params ? `${name.key} ${JSON.stringify(name.params)}` : name.key }));
export type DocumentCentralDocument = z.infer<typeof DocumentCentralDocumentSchema>;

/**
 * Gives the endpoint its input and output types. The endpoint replaces the documents field with
 * unknown values and leaves the reading of them to readDocuments.
 */
const PageSchema = z.object({ documents: z.array(DocumentCentralDocumentSchema), pagination: z.object({ hasMore: z.boolean() }) });
type Page = z.output<typeof PageSchema>;
const readDocuments = createRecordsReader(DocumentCentralDocumentSchema, 'document centre');

/**
 * Sent with the first page and with each later one; page numbers only line up while the size stays
 * the same.
 */
const pageSize = 15;

/**
 * Zod lets the documents through unread, and readDocuments applies their schema afterwards; with
 * the strict array in its place, one odd document would fail the whole page. The cast is there
 * because the schema's input type is then an array of unknown.
 */
export const useGetDocumentsForDocumentCentralCategory = createUsePaginatedEndpoint({
  endpoint: {
    route: {
      name: 'getDocumentsForDocumentCentralCategory',
      method: 'GET',
      path: '/rest/document-central/v3/documents/categories/:categoryId',
      payload: {
        meta: { path: { categoryId: z.number() } },
        pagination: { query: { page: z.number(), pageSize: z.number() } },
      },
      response: PageSchema.extend({ documents: z.array(z.unknown()) }).transform((page): Page => ({
        ...page,
        documents: readDocuments(page.documents),
      })) as unknown as z.ZodType<Page, z.input<typeof PageSchema>>,
    },
  },
  pagination: {
    firstPagePayload: { query: { page: 1, pageSize } },
    // Pages count from 1. After page 1 with hasMore true comes page 2 of the same size; with
    // hasMore false the null says that there is no next page.
    getNextPagePayload: ({ pagination: { hasMore } }, { query: { page } }) => (hasMore ? { query: { page: page + 1, pageSize } } : null),
  },
  entities: { extractEntitiesFromResponse: ({ documents }) => documents, extractEntityId: ({ id }) => id },
});

/**
 * A customDates that is null or absent becomes null, so a view can simply test it for truth.
 */
export const useGetCardStatementPredefinedOptions = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCardStatementPredefinedOptions',
      method: 'GET',
      path: '/rest/document-central/v1/card-statements/predefined-options',
      response: z.array(
        z.object({
          nameKey: z.string(),
          url: z.string(),
          /** It takes a period of the customer's choice. */
          customDates: z
            .boolean()
            .nullish()
            .transform((value) => value ?? null),
        }),
      ),
    },
  },
});

/** The first day of "2024-03", or "2024-3". */
const MonthSchema = z.string().transform((text, context): CalendarDate => {
  // Pads a month of one digit: "2024-3" becomes "2024-03" and then "2024-03-01". "2024-03" stays
  // as it is, since its last digit doesn't follow the hyphen directly.
  const date = readCalendarDate(`${text.replace(/-(\d)$/, '-0$1')}-01`);
  if (date) return date;
  // Reports a Zod issue instead of throwing, so a union that holds this schema can still try its
  // next variant.
  context.addIssue({ code: 'custom', message: 'Not a month' });
  return z.NEVER;
});

/**
 * The order of the union matters. An object with two readable months takes the first variant; any
 * other object, such as an empty one, falls through to the second and becomes null, which the
 * views take as no months. The other way round, each object would become null.
 */
export const useGetAllowedMonthsForMonthlyStatement = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getAllowedMonthsForMonthlyStatement',
      method: 'GET',
      path: '/rest/document-central/v1/monthly-statement/allowed-months',
      response: z.union([z.object({ from: MonthSchema, to: MonthSchema }), z.object({}).transform(() => null)]),
    },
  },
  options: { staleAfterMs: 0 },
});

/**
 * The tabName is plain text here, as the names of categories that aren't on demand are free.
 */
export type DocumentCentralListParams = { tabName: string; categoryId: number };

/** The documents of one category. */
export const documentCentralListScreen = registerScreen<DocumentCentralListParams>({
  id: 'documentCentralList',
  header: { getTitle: (translate, { tabName }) => translate([getDocumentCentralLocalizationKey(tabName)]) ?? writeOutCode(tabName) },
  layouts: LayoutPresets.SingleColumn(DocumentCentralScreenIds),
  content: lazy(() => import('./documents/DocumentCentralList').then((module) => module.DocumentCentralList)),
});

/**
 * Only ACCOUNT_STATEMENTS needs categoryId, to fetch its tabs; without it that view stays blank.
 */
export type DocumentCentralOnDemandParams = { tabName: DocumentCentralOnDemandTabName; categoryId?: number };

export const documentCentralOnDemandTabScreen = registerScreen<DocumentCentralOnDemandParams>({
  id: 'documentCentralOnDemand',
  header: { getTitle: (translate, { tabName }) => translate([getDocumentCentralLocalizationKey(tabName)]) ?? writeOutCode(tabName) },
  layouts: LayoutPresets.SingleColumn(DocumentCentralScreenIds),
  content: lazy(() => import('./documents/DocumentCentralOnDemandViewContent').then((module) => module.DocumentCentralOnDemandViewContent)),
});
