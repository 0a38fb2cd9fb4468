import { closeAllAlerts, showAlert } from '@/core/ui/components/alerts';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { changeSession } from './session';
import { delay } from './time';
import { abandonPresses, asPress, continuePress, followPress } from './unansweredPresses';

const read = () => continuePress(delay(10));
const readKept = () => continuePress(Promise.resolve());
const write = () => delay(10);

const stay = () => {};
const goBack = () => asPress(abandonPresses);
const changeAccount = () => void changeSession({ customerId: 1, accountId: 2 });

test.each<[work: string, way: string, isShown: boolean, steps: (() => Promise<unknown>)[], leave: () => void]>([
  ['a read', 'stays', true, [read], stay],
  ['a read', 'goes back', false, [read], goBack],
  ['a read', 'changes the account', false, [read], changeAccount],
  ['a read that a loader shows', 'goes back', false, [() => coverWhileSlow(read())], goBack],
  ['several reads', 'goes back', false, [read, readKept, read], goBack],
  ['a write', 'goes back', true, [write], goBack],
  ['a read and then a write', 'goes back', true, [read, write], goBack],
])('what a press shows after %s, to who %s meanwhile: %s', async (_work, _way, isShown, steps, leave) => {
  changeSession({ customerId: 1, accountId: 1 });
  const open = jest.fn(async () => {});
  const onWillClose = jest.fn();
  const running = asPress(async () => {
    for (const step of steps) await step();
    showAlert({ title: 'Done', onWillClose });
    await followPress(open);
  });
  leave();
  await running;
  expect([open.mock.calls.length > 0, onWillClose.mock.calls.length === 0]).toEqual([isShown, isShown]);
  closeAllAlerts();
});

test('others who wait for the same answer are dealt with as ever', async () => {
  const open = jest.fn(async () => {});
  const answer = delay(10);
  const goOn = () => followPress(open);
  const before = answer.then(goOn);
  const late = asPress(() => continuePress(answer).then(goOn));
  goBack();
  await delay(0);
  await Promise.all([before, late, answer.then(goOn)]);
  expect(open).toHaveBeenCalledTimes(2);
});

test('what failed because its account is gone is told nobody', async () => {
  changeSession({ customerId: 1, accountId: 1 });
  const fail = () => delay(10).then(() => Promise.reject(new Error('The download was stopped')));
  const running = followPress(fail);
  changeAccount();
  expect(await running).toBeUndefined();
  await expect(followPress(fail)).rejects.toThrow('stopped');
});
