import { waitFor } from '@testing-library/react';
import { delay } from '@/core/util/time';
import { getKind } from '@/store/intents/intentKinds';
import { setUpSession } from '@/store/testing';
import { fetchAllPies, fetchPie } from './fetchPies';
import { useExecutePieInvest, useExecutePieWithdraw, useGetPieRebalanceSnapshot, useRebalancePie } from './pieOrderEndpoints';
import { getIsPieActionInProgress, getPieActionId, getPieActionType, getPieHoldings } from './pieStore';
import { pies } from './registerPies';
import { sendPieAction } from './sendPieAction';

const session = setUpSession({ features: [pies] });
const pieId = 1012;
const path = { pieId };
const query = { distributionType: 'BY_TARGETS' } as const;

const isFree = () =>
  waitFor(async () => {
    await fetchPie(pieId, true);
    expect(getIsPieActionInProgress(pieId)).toBe(false);
  });

test.each([
  [
    'INVEST',
    async () => () => useExecutePieInvest.execute({ path, query, body: { amount: 100, orders: [{ ticker: 'WRLD_EQ', change: 100 }] } }),
  ],
  [
    'REBALANCE',
    async () => {
      const snapshot = await useGetPieRebalanceSnapshot.execute({ path });
      return () => useRebalancePie.execute({ path: { pieId, snapshotId: snapshot.ok ? snapshot.data.id : 0 } });
    },
  ],
  ['WITHDRAW', async () => () => useExecutePieWithdraw.execute({ path, query, body: { all: false, amount: 20, orders: [] } })],
] as const)('of the pie’s action %s its own records tell when the answer is lost', async (type, prepare) => {
  await fetchAllPies(true);
  const execute = await prepare();
  await session.service.control('lose-answer', { path: '/rest/autoinvest', status: 500 });
  expect(await sendPieAction({ pieId, type }, () => true, execute)).toMatchObject({ ok: true });
  await session.service.control('lose-answer', { path: '/rest/autoinvest' });
  expect(getPieActionType(pieId)).toBe(type);
  await isFree();
});

test('money out of a pie that waits for a market counts from its first sale on', async () => {
  await fetchAllPies(true);
  const held = getPieHoldings(pieId)!.filter(({ ownedQuantity }) => ownedQuantity > 0);
  const orders = held.slice(0, 2).map(({ ticker }) => ({ ticker, change: 10, allShares: false }));
  for (const afterMs of [0, 5000]) await session.service.control('fate', { of: 'pie-order', status: 'FILLED', afterMs });
  const startedAt = Date.now();
  await useExecutePieWithdraw.execute({ path, query, body: { all: false, amount: 62.5, orders } });
  await delay(4000);
  const traces = await getKind('pie-action')?.findTraces({ pieId, type: 'WITHDRAW', amount: 62.5 }, { since: startedAt, earlierIds: [] });
  expect(traces?.find(({ id }) => id === String(getPieActionId(pieId)))?.at).toBeLessThan(startedAt + 4000);
  await isFree();
});

test.each([
  [
    'INVEST',
    'fund',
    (amount: number) =>
      useExecutePieInvest.endpoint.execute({ path, query, body: { amount, orders: [{ ticker: 'WRLD_EQ', change: amount }] } }),
  ],
  [
    'WITHDRAW',
    'draw',
    (amount: number) =>
      useExecutePieWithdraw.endpoint.execute({
        path,
        query,
        body: { all: false, amount, orders: [{ ticker: 'WRLD_EQ', change: amount, allShares: false }] },
      }),
  ],
] as const)('%s of another device isn’t taken for one that never arrived', async (type, address, execute) => {
  await fetchAllPies(true);
  const refused = `/rest/autoinvest/buckets/1012/${address}`;
  const result = await sendPieAction(
    { pieId, type, amount: 40 },
    () => true,
    async () => {
      expect(await execute(75)).toMatchObject({ ok: true });
      await session.service.control('answer', { path: refused, status: 500, body: {} });
      return execute(40);
    },
  );
  await session.service.control('answer', { path: refused });
  expect(result).toMatchObject({ ok: false, error: { type: 'unclear' } });
});
