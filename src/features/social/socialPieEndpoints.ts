/*
 * Declares the calls to the service about pies: reading one, changing, saving and sharing it, and
 * loading lists. The mutations also write their effect into the cached answers of useGetOwnPie or
 * useGetSharedPieById, so a page on display follows without being loaded again. Those updates find
 * the answer by its payload, which must therefore match that of the read. The plain endpoints at
 * the end touch no cache; what comes of them is up to their callers.
 */
import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { SocialPieLinkDataSchema, SocialPieSchema } from '@/core/schemas/socialPies';
import { OwnProfileSchema } from '@/core/schemas/socialProfiles';
import { ServerTime } from '@/core/util/serverTime';
import { EnsureProfileExistsInterceptor } from './edit-profile/ensureProfileExistsInterceptor';

/**
 * The same for all three reads of a single pie, whether it is the customer's own or found by
 * either kind of id.
 */
const SocialPieAnswerSchema = z.object({
  data: SocialPieSchema,
  ownProfile: OwnProfileSchema.optional(),
  /** Only of a pie that was copied from another of the community. */
  linkData: SocialPieLinkDataSchema.optional(),
});
export type SocialPieAnswer = z.output<typeof SocialPieAnswerSchema>;

/**
 * Callers can leave it out and it becomes true; false isn't accepted.
 */
const includeLinkData = z.literal(true).default(true);
const id = z.string();
/**
 * Serves four calls: two reads, told apart by whether the query has `id` or `publicId`, then
 * sharing by POST and unsharing by DELETE.
 */
const sharedPath = '/rest/social/v4/pies/shared';

// One pie

/** One of the customer's own, as the community would see it. */
export const useGetOwnPie = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getOwnPie',
      method: 'GET',
      path: '/rest/social/v4/pies/:id',
      payload: { path: { id }, query: { includeLinkData } },
      response: SocialPieAnswerSchema,
    },
    // On the page of a copy nothing offers another try.
    options: { retryAttempts: 2 },
  },
});

/**
 * Votes and saves are written into this answer under the payload `{ query: { id } }`, so reads
 * that should show them have to ask with the same one.
 */
export const useGetSharedPieById = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSharedPieById',
      method: 'GET',
      path: sharedPath,
      payload: { query: { id, includeLinkData } },
      response: SocialPieAnswerSchema,
    },
  },
});

/** By the id in its link. */
export const useGetSharedPieByPublicId = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSharedPieByPublicId',
      method: 'GET',
      path: sharedPath,
      payload: { query: { publicId: z.string(), includeLinkData } },
      response: SocialPieAnswerSchema,
    },
  },
});

// What customers do with them

const optionalText = z.string().nullish();

/**
 * Either text may be null or left out. The interceptor is there because editing needs a social
 * profile, as sharing does.
 */
export const useEditPie = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'editPie',
      method: 'PUT',
      path: '/rest/social/v4/pies/:id',
      payload: { path: { id }, body: z.object({ name: optionalText, description: optionalText }) },
      response: z.object({ data: SocialPieSchema }),
    },
    interceptors: [EnsureProfileExistsInterceptor],
    options: { isIdempotent: true },
  },
  // Takes name and description from the answer, not from the request, so the page shows what the
  // service has made of them. The empty query matches a read that leaves includeLinkData to its
  // default.
  onDidExecute({ data: { name, description } }, { path }) {
    useGetOwnPie.updateData({ path, query: {} }, ({ data }) => void Object.assign(data, { name, description }));
  },
});

const savedPath = '/rest/social/v3/pies/saved';
const pieId = z.object({ pieId: z.string() });
/**
 * Changes only the cached answer for that id; undefined stands for a pie that isn't saved.
 */
const setSavedAt = (of: string, savedAt: number | undefined): void =>
  void useGetSharedPieById.updateData({ query: { id: of } }, ({ data }) => void (data.savedAt = savedAt));

/**
 * Saving twice comes to the same as saving once, hence idempotent.
 */
export const useSavePie = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'savePie', method: 'POST', path: savedPath, payload: { body: pieId } },
    options: { isIdempotent: true },
  },
  // No response is declared for this call, so the time of saving is taken from ServerTime.
  onDidExecute: (_answer, { body }) => setSavedAt(body.pieId, ServerTime.now()),
});

export const useUnsavePie = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'unsavePie', method: 'DELETE', path: savedPath, payload: { body: pieId } },
    options: { isIdempotent: true },
  },
  onDidExecute: (_answer, { body }) => setSavedAt(body.pieId, undefined),
});

/**
 * Sharing can't be shown before the answer, as the pie's public address comes only with it.
 */
export const useSharePie = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'sharePie',
      method: 'POST',
      path: sharedPath,
      payload: { body: z.object({ id }) },
      /** Its address for everybody. */
      response: z.object({ data: z.string() }),
    },
    options: { isIdempotent: true },
    interceptors: [EnsureProfileExistsInterceptor],
  },
  // The request's body is `{ id }`, just what the path of useGetOwnPie takes, so it can be passed
  // on as it is.
  onDidExecute: ({ data: publicUrl }, { body }) =>
    void useGetOwnPie.updateData({ path: body, query: {} }, ({ data }) => void Object.assign(data, { isShared: true, publicUrl })),
});

export const useUnsharePie = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'unsharePie', method: 'DELETE', path: sharedPath, payload: { body: z.object({ id }) } },
    options: { isIdempotent: true },
  },
  // Runs before the request, since nothing from the answer is needed. The change is returned
  // because it carries an undo, with which it can be taken back. The address stays; only isShared
  // turns false.
  onWillExecute: ({ body }) => useGetOwnPie.updateData({ path: body, query: {} }, ({ data }) => void (data.isShared = false)),
});

// Lists, and what workflows call

const PageSchema = z.object({ data: z.array(SocialPieSchema), pagination: z.object({ hasNext: z.boolean() }) });
/**
 * The page says whether there is more, but names no cursor: callers have to make `olderThan` or
 * `below` from what they have received.
 */
export type SocialPiesPage = z.output<typeof PageSchema>;
const limit = z.number();

/**
 * Continues by `olderThan`, unlike the other two lists, which go on by `below`. Leaving it out
 * asks for the first page.
 */
export const getLibrarySavedPies = createEndpoint({
  access: 'read',
  route: {
    name: 'getLibrarySavedPies',
    method: 'GET',
    path: '/rest/social/v4/pies/library/saved',
    payload: { query: { limit, olderThan: z.string().optional() } },
    response: PageSchema,
  },
});

/**
 * A category is required, so each category is a list with its own pages.
 */
export const getLibraryTopPies = createEndpoint({
  access: 'read',
  route: {
    name: 'getLibraryTopPies',
    method: 'GET',
    path: '/rest/social/v4/pies/library/top',
    payload: { query: { limit, category: z.string(), below: z.string().optional() } },
    response: PageSchema,
  },
});

/**
 * Lists what one profile has, by the customer's uuid in the path.
 */
export const getProfilePies = createEndpoint({
  access: 'read',
  route: {
    name: 'getProfilePies',
    method: 'GET',
    path: '/rest/social/v4/pies/profiles/:customerUuid',
    payload: { path: { customerUuid: z.string() }, query: { limit, below: z.string().optional() } },
    response: PageSchema,
  },
});

/** Answers how often it has been copied by now. */
export const registerPieCopy = createEndpoint({
  access: 'write',
  route: {
    name: 'registerPieCopy',
    method: 'POST',
    path: '/rest/social/v4/pies/:id/copies',
    payload: { path: { id }, query: { newPieId: z.string() } },
    response: z.object({ data: z.number() }),
  },
});

/** `id` is that of the copy, which then follows nothing any more. */
export const unlinkPieCall = createEndpoint({
  access: 'write',
  route: { name: 'unlinkPie', method: 'DELETE', path: '/rest/social/v4/pies/:id/link', payload: { path: { id } } },
  options: { isIdempotent: true },
});

/**
 * Sends only the pie's id; there is no field for a reason.
 */
export const reportPieCall = createEndpoint({
  access: 'write',
  route: { name: 'reportPie', method: 'POST', path: '/rest/social/v4/pies/:id/reports', payload: { path: { id } } },
  options: { isIdempotent: true },
});
