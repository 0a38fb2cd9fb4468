/*
 * Reads, creates and deletes the tokens of the public API, and keeps the consent to the risks of
 * trading through it. Queries hold what the service has said, and each successful mutation writes
 * its outcome into the cache of the matching query, so readers of the list, the details or the
 * consent see it without another request. Creation and deletion both rebuild the cached list, so a
 * change to its shape has to reach both.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { describeException } from '@/core/api/endpointErrors';
import { TwoFactorAuthenticationRequired } from '@/core/api/TwoFactorAuthenticationRequired';
import { translate } from '@/core/l10n/translate';
import { DealerSchema } from '@/core/schemas/accountKinds';
import { showAlert } from '@/core/ui/components/alerts';
import { ServerTime } from '@/core/util/serverTime';

// Keys with which a customer's own programs reach their account

const path = '/rest/public-api/v0/tokens';
const id = { id: z.string() };

/**
 * Among these endpoints the number only fills in the message. The refusal itself comes from the
 * service as TokensLimitReached, so the two have to agree.
 */
export const MaxPublicApiTokensCount = 10;

export const explainTokensLimit = (): void =>
  showAlert({ message: translate('PublicApiException.tokensLimitReached', { maxTokensCount: MaxPublicApiTokensCount }) });

/** The last ones were made on another device. */
const TokensLimitReached = describeException(['TokensLimitReached'], {
  // A refusal suggests that the cached list is behind, so it is invalidated before the message
  // appears. The query is declared further down, which works because this runs only after the
  // module has loaded.
  handle() {
    useGetPublicApiTokens.invalidate({});
    explainTokensLimit();
  },
});

export const PublicApiTokenSchema = z.object({ id: z.string(), name: z.string(), created: z.string() });
export type PublicApiToken = z.infer<typeof PublicApiTokenSchema>;

/** By name, whether the key has them. */
export const PublicApiTokenPermissionsSchema = z.record(z.string(), z.boolean());
export type PublicApiTokenPermissions = z.infer<typeof PublicApiTokenPermissionsSchema>;

export const OrderExecutePermission = 'orders:execute';

/**
 * Gives undefined rather than false when the record has no such name, so callers can tell a
 * permission that is absent from one that is switched off.
 */
export const extractPublicApiOrderExecutePermissionEnabled = (permissions: PublicApiTokenPermissions): boolean | undefined =>
  permissions[OrderExecutePermission];

export const PublicApiTokenDetailsSchema = z.object({
  id: z.string(),
  accountId: z.number(),
  /** Only in the answer that creates the key. */
  secret: z.string().optional(),
  dealer: DealerSchema,
  permissions: PublicApiTokenPermissionsSchema,
  /** From where it may be used: from anywhere without any. */
  ipAllowlist: z.array(z.string()).optional(),
  legacy: z.boolean().optional(),
});

/**
 * The service may answer null instead of an empty list, so whoever reads tokens has to allow for
 * it, as both mutations below do.
 */
export const useGetPublicApiTokens = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPublicApiTokens',
      method: 'GET',
      path,
      response: z.object({ version: z.number(), tokens: z.array(PublicApiTokenSchema).nullable() }),
    },
  },
  options: { garbageCollectAfterMs: 0 },
});

export const useGetPublicApiTokenDetails = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPublicApiTokenDetails',
      method: 'GET',
      path: `${path}/:id`,
      payload: { path: id },
      response: PublicApiTokenDetailsSchema,
    },
  },
  options: { garbageCollectAfterMs: 'never' },
});

/** Those that a key can be given. */
export const useGetPublicApiAvailableTokenPermissions = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPublicApiAvailableTokenPermissions',
      method: 'GET',
      path: '/rest/public-api/v0/permissions',
      response: PublicApiTokenPermissionsSchema,
    },
  },
  options: { garbageCollectAfterMs: 'never' },
});

/**
 * Permissions go out as a list of names, such as ['orders:execute'], but come back as a record,
 * such as { 'orders:execute': true }.
 */
export const useGeneratePublicApiToken = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'generatePublicApiTokenDetails',
      method: 'POST',
      path,
      payload: { body: z.object({ name: z.string(), permissions: z.array(z.string()), ipAllowlist: z.array(z.string()).optional() }) },
      response: PublicApiTokenDetailsSchema,
      errors: { TwoFactorAuthenticationRequired, TokensLimitReached },
    },
  },
  onDidExecute(answer, { body: { name } }) {
    // It is for the customer's eyes, and kept nowhere.
    const { secret: _, ...details } = answer;
    // The answer carries neither a name nor a creation time, which a list entry needs. The name is
    // taken from the request and the time from the server clock, as an ISO string.
    const created = ServerTime.date().toISOString();
    useGetPublicApiTokens.updateData({}, ({ version, tokens }) => ({
      version,
      tokens: [...(tokens ?? []), { id: details.id, name, created }],
    }));
    // The details are a copy without the secret, so answer itself stays whole while later reads of
    // this cache find no secret.
    useGetPublicApiTokenDetails.setData({ path: { id: details.id } }, details);
  },
});

export const useDeletePublicApiToken = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'deletePublicApiToken', method: 'DELETE', path: `${path}/:id`, payload: { path: id } },
    options: { isIdempotent: true },
  },
  // Asks for the list afresh, since a cached one could still hold the token. A failed request
  // counts as not done. A null list counts as done, because the optional chain gives undefined and
  // the negation turns that into true.
  async isDone({ path }) {
    const now = await useGetPublicApiTokens.execute({}, { staleAfterMs: 0 });
    return now.ok && !now.data?.tokens?.some((token) => token.id === path.id);
  },
  // With tokens a, b and c, deleting b leaves a and c in their order. A null list stays null, and
  // the version is carried over.
  onDidExecute: (_data, payload) =>
    void useGetPublicApiTokens.updateData({}, ({ version, tokens }) => ({
      version,
      tokens: tokens?.filter((token) => token.id !== payload.path.id) ?? null,
    })),
});

const consentPath = '/rest/consents/v1/public-api-risks';

/** To the risks of programs that trade. */
export const useGetRisksOfApiTradingConsent = createUseEndpoint({
  endpoint: {
    route: { name: 'getRisksOfApiTradingConsent', method: 'GET', path: consentPath, response: z.object({ accepted: z.boolean() }) },
  },
  options: { garbageCollectAfterMs: 'never' },
});

export const useAcceptRisksOfApiTradingConsent = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'acceptRisksOfApiTradingConsent',
      method: 'PUT',
      path: consentPath,
      payload: { body: z.object({ accepted: z.literal(true) }) },
    },
    options: { isIdempotent: true },
  },
  // The body can only be { accepted: true }, which is also the shape that the query answers with,
  // so it is stored as it stands.
  onDidExecute: (_data, { body }) => useGetRisksOfApiTradingConsent.setData({}, body),
});
