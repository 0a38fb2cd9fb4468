import { getSliderRawValue, getSliderStepsFromRanges } from './sliderSteps';

const tens = { to: 100, step: 10 };

test.each([
  [
    {
      min: 100,
      max: 50000,
      ranges: [
        { to: 1000, step: 100 },
        { to: 10000, step: 1000 },
        { to: 20000, step: 5000 },
        { to: 100000, step: 10000 },
      ],
    },
    '100 200 300 400 500 600 700 800 900 1000 2000 3000 4000 5000 6000 7000 8000 9000 10000 15000 20000 30000 40000 50000',
  ],
  [
    {
      min: 3,
      max: 30,
      ranges: [
        { to: 10, step: 4 },
        { to: 30, step: 10 },
      ],
    },
    '3 4 8 10 20 30',
  ],
  [{ min: -7, max: 10, ranges: [{ to: 10, step: 5 }] }, '-7 0 5 10'],
  [{ min: 0, max: 100, ranges: [tens], requiredValues: [55, 17, 15, 20, 200] }, '0 10 15 17 20 30 40 50 55 60 70 80 90 100'],
  [{ min: 0, max: 100, ranges: [{ to: 45, step: 20 }], requiredValues: [50] }, '0 20 40 50 100'],
  [{ min: 0, max: 100, ranges: [{ to: 30, step: 10 }], requiredValues: [80] }, '0 10 20 30 80 100'],
  [{ min: 1, max: 2.5, ranges: [] }, '1 2.5'],
  [{ min: 5, max: 5, ranges: [tens] }, '5'],
  [{ min: 10, max: 5, ranges: [tens] }, ''],
  [{ min: 0, max: 20, ranges: [{ to: 20, step: 0 }] }, '0 20'],
  [{ min: 0, max: Infinity, ranges: [{ to: Infinity, step: 1 }] }, ''],
  [{ min: 0, max: NaN, ranges: [tens] }, ''],
])('%j gives the steps %s', (request, steps) => {
  expect(
    getSliderStepsFromRanges(request)
      .map(({ value }) => value)
      .join(' '),
  ).toBe(steps);
});

test.each([
  [30, 2.5],
  [10, 1],
  [-1, 0],
  [40, 3],
  [99, 3],
  [undefined, 0],
])('a slider of 0, 10, 20 and 40 stands for %s at %s', (value, position) => {
  expect(
    getSliderRawValue(
      [0, 10, 20, 40].map((step) => ({ value: step })),
      value,
    ),
  ).toBe(position);
});
