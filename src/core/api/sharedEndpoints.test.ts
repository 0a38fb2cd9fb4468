import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { setCommonErrorReaction } from './endpointErrors';
import { useValidateCoolOffPeriod } from './sharedEndpoints';
import { startTestServer } from './testServer';
import { adjustServerTime } from './useGetServerTimestamp';
import { handleInvalidTaxException, useValidateTaxIdMutation } from './useValidateTaxIdMutation';

jest.mock('~/assets/texts/en/errors.json', () => ({
  'BusinessException.invalidTaxException.tax-id': 'general',
  'BusinessException.invalidTaxException.nino': 'nino',
  'BusinessException.invalidTaxException.nino.LENGTH': 'too long',
}));

let server: Awaited<ReturnType<typeof startTestServer>>;
beforeAll(async () => void (server = await startTestServer()));
afterAll(() => server.stop());

const reaction = jest.fn();
setCommonErrorReaction(reaction);

test.each([
  ['LENGTH', 'nino', 'too long'],
  ['OTHER', 'nino', 'nino'],
  [undefined, 'nino', 'nino'],
  ['LENGTH', 'ppsn', 'general'],
  ['LENGTH', undefined, 'general'],
])('a tax id refused for %s as %s says "%s"', (reason, contextKey, text) => {
  handleInvalidTaxException({ code: 'BusinessException', context: { type: 'InvalidTaxException', reason } }, contextKey);
  expect(reaction).toHaveBeenLastCalledWith({ text });
});

test('refusals carry what the account set-up needs, and the tax id’s says what is wrong', async () => {
  const context = { type: 'CoolingOffPeriodException', coolingOffDeadline: '2027-01-01', reason: 'KNOWLEDGE_TEST_FAILED' };
  server.answer = () => [400, { code: 'BusinessException', context }];
  expect(await useValidateCoolOffPeriod.execute({})).toMatchObject({ error: { type: 'CoolingOffPeriodException', info: { context } } });

  server.answer = () => [400, { code: 'BusinessException', context: { type: 'InvalidTaxException' } }];
  const body = { category: 'NATIONALITY', birthday: '2000-01-01', countryCode: 'GB', taxId: '1', type: 'nino' } as const;
  const result = await useValidateTaxIdMutation.execute({ query: { dealer: 'KORAUK' }, body });
  if (!result.ok) result.error.handle();
  expect(reaction).toHaveBeenLastCalledWith({ text: 'general' });
});

test('the service’s clock is followed', async () => {
  server.answer = () => [200, Date.now() + Time.HOUR];
  await adjustServerTime();
  expect(Math.abs(ServerTime.now() - Date.now() - Time.HOUR)).toBeLessThan(Time.SECOND);
});
