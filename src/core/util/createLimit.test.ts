/*
 * Runs four works through a limit of two, ending each by hand to see when the next may begin.
 */
import { createLimit } from './createLimit';

test('no more run at once, in their order, and one that fails makes room', async () => {
  const run = createLimit(2);
  const ends: (() => void)[] = [];
  const works = ['a', 'b', 'c', 'd'].map((name) =>
    run(
      () =>
        new Promise<string>((resolve, reject) => {
          ends.push(() => (name === 'a' ? reject(new Error(name)) : resolve(name)));
        }),
    ),
  );
  const results = Promise.allSettled(works);
  expect(ends).toHaveLength(2);
  ends[0]!();
  await works[0]!.catch(() => {});
  // The rejection of `a` gave its place to `c`: three have begun, two still run, and `d` waits.
  expect(ends).toHaveLength(3);
  ends[1]!();
  ends[2]!();
  await works[2];
  expect(ends).toHaveLength(4);
  ends[3]!();
  expect((await results).map(({ status }) => status)).toEqual(['rejected', 'fulfilled', 'fulfilled', 'fulfilled']);
});
