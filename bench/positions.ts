/*
 * Compares the time for messages about 20 positions when 500 are held with the time when only
 * those 20 are. A measurement empties the store, fills it, subscribes 20 listeners and then times
 * 50 messages, each parsed by the schema and written to the store. The store is shared between
 * measurements, so each has to clear it and drop its listeners.
 */
import { AccountWebSocketResponseCfdSchema } from '@/core/socket/portfolioRooms';
import { getPosition, setPositions, usePositionsStore } from '@/store/account/positions';

const ROUNDS = 40;
const MESSAGES_A_ROUND = 50;
/** As many as a screen shows. */
const ROWS = 20;

const cash = { ppl: 1, result: 2, total: 3, margin: 4, free: 5, indicator: 100 };
const describe = (index: number, ppl: number) => ({
  code: `T${index}`,
  created: '2026-01-01T10:00:00Z',
  positionId: `p${index}`,
  humanId: `p${index}`,
  ppl,
  quantity: 1,
  value: 100 + ppl,
  averagePrice: 100,
  margin: 5,
});

/** What a long portfolio costs: a room message about the rows on display, read, written and shown. */
export async function run(): Promise<{ name: string; ratio: number; aim: number }> {
  let drawn = 0;
  const measure = (held: number) => {
    setPositions([]);
    const take = (from: number, count: number, ppl: number) => {
      const items = Array.from({ length: count }, (_, index) => describe(from + index, ppl));
      const message = {
        request: items.map(({ code }) => code),
        data: { cash, open: { items }, limitStop: { items: [] }, ifThen: { items: [] } },
      };
      const { request, data } = AccountWebSocketResponseCfdSchema.parse(message);
      setPositions(data.open.items, request);
    };
    // Filled with a `ppl` of 0 before anybody listens; the timed messages carry 1 to 50, so each
    // changes the value of each row.
    take(0, held, 0);
    const rows = Array.from({ length: ROWS }, (_, index) => {
      let shown: number | undefined;
      return usePositionsStore.subscribe(() => {
        const ppl = getPosition(`p${index}`)?.ppl;
        if (ppl !== shown) drawn += 1;
        shown = ppl;
      });
    });
    const start = performance.now();
    for (let message = 1; message <= MESSAGES_A_ROUND; message++) take(0, ROWS, message);
    const time = performance.now() - start;
    // Listeners left behind would slow down the measurements that follow.
    for (const leave of rows) leave();
    return time;
  };

  const ratios: number[] = [];
  // Five rounds to warm up, which leave no ratio.
  for (let round = -5; round < ROUNDS; round++) {
    const ratio = measure(500) / measure(ROWS);
    if (round >= 0) ratios.push(ratio);
  }
  if (drawn === 0) throw new Error('Nothing was drawn');
  // Of 40 sorted ratios, index 20 is the upper of the middle two. ROUNDS has to stay even, or the
  // index would be a fraction.
  return {
    name: 'a message about 20 positions of 500, against 20 of 20',
    ratio: ratios.sort((a, b) => a - b)[ROUNDS / 2]!,
    aim: 4,
  };
}
