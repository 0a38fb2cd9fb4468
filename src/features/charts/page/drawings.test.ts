/*
 * Applies one template, a level of 220 drawn at a price of 200, to several charts and checks which
 * levels `fitTemplate` adds.
 */
import { fitTemplate } from './drawings';

const level = (value: number, timestamp = 1) => ({ name: 'horizontalStraightLine', points: [{ timestamp, value }] });
const template = [{ ...level(220), drawnOn: { ticker: 'DEAR', price: 200 } }];

// At a price of 10 the level becomes 220 × 10 / 200 = 11; at 10.05 it is 11.055, which the 11
// already there matches within 1%.
test.each([
  ['keeps its distance from another instrument’s price', { ticker: 'CHEAP', price: 10 }, [], [level(11)]],
  ['isn’t drawn twice there, though the price has moved meanwhile', { ticker: 'CHEAP', price: 10.05 }, [level(11)], []],
  ['stays where it was drawn', { ticker: 'DEAR', price: 100 }, [], [level(220)]],
  ['isn’t drawn over itself', { ticker: 'DEAR', price: 100 }, [level(220)], []],
  ['comes beside others that are close to it', { ticker: 'DEAR', price: 100 }, [level(220.1), level(220, 2)], [level(220)]],
])('a template’s level %s', (_, place, drawn, added) => {
  const drawings = fitTemplate(template, place, drawn);
  expect(drawings.map(({ points }) => points?.[0]?.value)).toEqual(added.map(({ points }) => expect.closeTo(points[0]!.value)));
});
