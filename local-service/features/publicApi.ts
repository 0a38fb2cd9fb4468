import { randomBytes, randomUUID } from 'node:crypto';
import type { z } from 'zod';
import {
  MaxPublicApiTokensCount,
  type PublicApiToken,
  type PublicApiTokenDetailsSchema,
  useAcceptRisksOfApiTradingConsent,
  useDeletePublicApiToken,
  useGeneratePublicApiToken,
  useGetPublicApiAvailableTokenPermissions,
  useGetPublicApiTokenDetails,
  useGetPublicApiTokens,
  useGetRisksOfApiTradingConsent,
} from '@/features/settings/publicApiEndpoints';
import { Refusal, type Service } from '../service';
import { checkSecondFactor } from './twoFactor';

type Details = z.input<typeof PublicApiTokenDetailsSchema>;
type Key = PublicApiToken & { details: Details };

const permissions = ['account', 'metadata', 'portfolio', 'history:orders', 'pies:read', 'pies:write', 'orders:read', 'orders:execute'];

const getPermissions = (given: readonly string[]) => Object.fromEntries(permissions.map((name) => [name, given.includes(name)]));

/** The keys of customers' own programs. */
export function answerPublicApi(service: Service): void {
  const keys = new Map<number, Key[]>();
  const consents = new Set<number>();

  const ada = service.customers.find(({ firstName }) => firstName === 'Ada')!;
  const addKey = (details: Omit<Details, 'id'>, name: string, created: string): Key => {
    const id = randomUUID();
    const key = { id, name, created, details: { ...details, id } };
    keys.set(details.accountId, [...(keys.get(details.accountId) ?? []), key]);
    return key;
  };
  const ofAda = { accountId: ada.accounts[0]!.id, dealer: ada.dealer };
  addKey({ ...ofAda, permissions: getPermissions(['account', 'history:orders']) }, 'Household budget', '2026-02-11T18:20:00.000Z');
  addKey(
    { ...ofAda, permissions: getPermissions(['account', 'portfolio', 'orders:execute']), ipAllowlist: ['192.0.2.10', '198.51.100.0/24'] },
    'Monthly rebalancing',
    '2026-05-03T07:05:00.000Z',
  );

  const getKeys = (accountId: number) => keys.get(accountId) ?? [];
  const findKey = (accountId: number, id: string): Key => {
    const key = getKeys(accountId).find((candidate) => candidate.id === id);
    if (!key) throw new Refusal(404, { code: 'TokenNotFound' });
    return key;
  };

  service.answer(useGetPublicApiTokens, ({ account }) => ({
    version: 1,
    tokens: getKeys(account.id).map(({ id, name, created }) => ({ id, name, created })),
  }));
  service.answer(useGetPublicApiTokenDetails, ({ account, path }) => findKey(account.id, path.id).details);
  service.answer(useGetPublicApiAvailableTokenPermissions, () => getPermissions(permissions));

  service.answer(useGeneratePublicApiToken, (request) => {
    checkSecondFactor(service, request);
    const { account, customer, body } = request;
    if (getKeys(account.id).length >= MaxPublicApiTokensCount)
      throw new Refusal(409, { code: 'PublicApiException', context: { type: 'TokensLimitReached' } });
    const { details } = addKey(
      {
        accountId: account.id,
        dealer: customer.dealer,
        permissions: getPermissions(body.permissions),
        ipAllowlist: body.ipAllowlist,
      },
      body.name,
      new Date(service.now()).toISOString(),
    );
    return { ...details, secret: `zs_${randomBytes(24).toString('base64url')}` };
  });
  service.answer(useDeletePublicApiToken, ({ account, path }) => {
    const key = findKey(account.id, path.id);
    keys.set(
      account.id,
      getKeys(account.id).filter((other) => other !== key),
    );
  });

  service.answer(useGetRisksOfApiTradingConsent, ({ customer }) => ({ accepted: consents.has(customer.id) }));
  service.answer(useAcceptRisksOfApiTradingConsent, ({ customer }) => void consents.add(customer.id));
}
