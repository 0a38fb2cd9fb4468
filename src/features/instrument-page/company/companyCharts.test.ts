import { range } from '@/core/util/collections';
import { type CompanyDetailsBarChart, type CompanyDetailsSankeyChart, useGetCompanyGeneralInfo } from '../companyDetails';
import { getChartValueLimits, getInnerSpace, layOutBarChart } from './barChartLayout';
import { getHasMoreThanTwoLayers, getLabelX, getLabelY, layOutSankey } from './sankeyLayout';

const createBars = (values: (number | null)[], type: 'number' | 'percent' = 'number'): CompanyDetailsBarChart => ({
  labels: ['company.revenue'],
  dataValueFormat: { type, precision: 2 },
  data: values.map((value, index) => ({ label: String(index), bars: [value] })),
});

test.each([
  [[10, 12, 500], undefined, 110],
  [[5, -100], -50, undefined],
  [[1, 2, 50], undefined, 15],
  [[3, 4], undefined, undefined],
  [[0, null, 7], undefined, undefined],
  [[12.5, 13.7, 900, -880], undefined, undefined],
])('outliers among %j are cut off', (values, lower, upper) => {
  expect(getChartValueLimits(createBars(values))).toEqual([lower, upper]);
});

test('a figure of an unknown kind costs none of the others', () => {
  const known = { title: 'known', value: { type: 'text', value: 'Leeds' } };
  const unknown = { title: 'unknown', value: { type: 'map', value: 'Leeds' } };
  const rows = [unknown, { ...known, rows: [known, unknown] }];
  const response = useGetCompanyGeneralInfo.endpoint.route.response!;
  expect(response.parse({ rows })).toEqual({ rows: [{ ...known, rows: [known] }] });
});

test('percentages are cut off at whole hundredths', () => {
  expect(getChartValueLimits(createBars([0.001, 0.002, 0.5], 'percent'))).toEqual([undefined, 0.01]);
});

test('bars stand on the zero line, and one that goes on beyond the limit fades', () => {
  const layout = layOutBarChart(createBars([10, 12, 500]), 350, 224)!;
  expect(layout.ticks.map(({ value }) => value)).toEqual([110, 82.5, 55, 27.5, 0]);
  expect(layout.bars.map(({ shouldFade }) => shouldFade)).toEqual([false, false, true]);
  expect([layout.zeroY, layout.bars[2]!.end < 0]).toEqual([199, true]);

  const loss = layOutBarChart(createBars([5, -100]), 350, 224)!;
  expect(loss.bars[1]).toMatchObject({ end: 199, isNegative: true, shouldFade: true });
  expect(loss.ticks.map(({ value }) => value)).toEqual([5, 0, -50]);
});

test.each([
  [310, 3, 0.4],
  [388, 3, 0.5],
  [389, 3, 0.6],
  [389, 1, 0.8],
  [389, 4, 0.5],
])('a drawing %i wide with %i bars a group leaves %f free', (width, count, space) => {
  expect(getInnerSpace(count, width)).toBeCloseTo(space);
});

test.each([[[]], [[0, 0]], [[null, null]], [[-1, -2]]])('bars of %j are drawn without a fault', (values) => {
  const layout = layOutBarChart(createBars(values), 350, 224);
  expect(JSON.stringify(layout) ?? '').not.toContain('null');
});

test.each([
  [350, ['Q1', 'Q2', 'Q3', 'Q4', 'Q5', 'Q6']],
  [320, ['Q2', 'Q4', 'Q6']],
])('in a drawing %i wide no quarter runs into the next', (width, shown) => {
  const chart = createBars([1, 2, 3, 4, 5, 6]);
  chart.data.forEach((group, index) => (group.label = `Q${index + 1} 2026`));
  expect(layOutBarChart(chart, width, 224)!.groups.map(({ label }) => label)).toEqual(shown.map((quarter) => `${quarter} 2026`));
});

test('a first period without figures hides none of the others', () => {
  const chart = createBars([7, 8]);
  chart.data[0]!.bars = [];
  expect(layOutBarChart(chart, 350, 224)?.bars).toHaveLength(1);
});

type Link = [source: number, target: number, value?: number];

const createFlow = (links: Link[]): CompanyDetailsSankeyChart => ({
  id: '2025',
  dataValueFormat: { type: 'number', precision: 0 },
  nodes: range(1, 9).map((id) => ({ id, type: 'neutral', title: 'company.revenue' })),
  links: links.map(([source, target, value = 1]) => ({ source, target, value, type: 'neutral' })),
});

test.each<[Link[], boolean]>([
  [
    [
      [1, 3],
      [2, 3],
    ],
    false,
  ],
  [
    [
      [1, 2],
      [2, 3],
    ],
    true,
  ],
  [
    [
      [2, 3],
      [1, 2],
    ],
    true,
  ],
  [[[4, 4]], true],
])('links %j have a column in the middle: %s', (links, expected) => {
  expect(getHasMoreThanTwoLayers(createFlow(links))).toBe(expected);
});

test('labels stand on, under or beside their node', () => {
  const node = { x0: 100, x1: 114, y0: 50, y1: 90, layer: 1 };
  expect([getLabelX(node, 14, true), getLabelX(node, 14, false), getLabelX({ ...node, layer: 0 }, 14, false)]).toEqual([66.5, 119, 0]);
  expect([getLabelY(node, false, false), getLabelY(node, true, true), getLabelY(node, true, false)]).toEqual([40, -10, 90]);
});

test.each<[string, Link[], number | undefined]>([
  ['nothing', [], undefined],
  [
    'a circle',
    [
      [1, 2],
      [2, 3],
      [3, 1],
    ],
    undefined,
  ],
  ['only zeros', [[1, 2, 0]], undefined],
  [
    'a node that there is not, and less than nothing',
    [
      [1, 2],
      [1, 9],
      [1, 3, -5],
    ],
    1,
  ],
])('a flow of %s leaves out what cannot be drawn', (_name, links, drawn) => {
  const chart = createFlow(links);
  // Answers in the cache are frozen in development.
  for (const part of [...chart.nodes, ...chart.links, chart.nodes, chart.links]) Object.freeze(part);
  expect(layOutSankey(chart, 350, 254)?.links.length).toBe(drawn);
});

test.each([
  [2, 44],
  [3, 44],
  // With a single line for each title.
  [6, 30],
])('%i bars in a column stand %i apart, for the labels between them, and are still seen', (count, gap) => {
  const targets = range(3, 3 + count);
  const { nodes } = layOutSankey(createFlow([[1, 2, count], ...targets.map((id): Link => [2, id])]), 350, 254)!;
  const column = nodes.filter(({ id }) => targets.includes(id)).map(({ y0 = 0, y1 = 0 }) => [y0, y1] as const);
  column.sort(([a], [b]) => a - b);
  expect(Math.min(...column.map(([top, bottom]) => bottom - top))).toBeGreaterThan(4);
  expect(Math.min(...column.slice(1).map(([top], index) => top - column[index]![1]))).toBeGreaterThanOrEqual(gap);
});
