import { render } from '@testing-library/react';
import { getLimitsDisplayedProgress, getLimitsProgressBarColorName } from './limitsProgress';
import { ProgressBar, StackedProgressBar } from './ProgressBar';

const readWidths = (bar: React.ReactElement) => {
  const { container } = render(bar);
  return [...container.firstElementChild!.children].map((part) => {
    const { left, width } = getComputedStyle(part);
    return left === 'auto' || !left ? width : `${left} ${width}`;
  });
};

test('a bar is never longer than its track', () => {
  expect(readWidths(<ProgressBar progress={130} />)).toEqual(['100%']);
  const segments = [-10, 60, 60, 5].map((progress) => ({ progress }));
  expect(readWidths(<StackedProgressBar segments={segments} />)).toEqual(['0% 0%', '0% 60%', '60% 40%', '100% 0%']);
});

test.each([
  [0, 1000, 0, 'positive'],
  [1, 1000, 0.5, 'positive'],
  [250, 1000, 25, 'positive'],
  [750, 1000, 75, 'amber'],
  [1500, 1000, 100, 'negative'],
  [5, 0, 0, 'positive'],
  [5, undefined, 0, 'positive'],
])('%s of a limit of %s shows as %s %%, %s', (used, limit, progress, color) => {
  expect(getLimitsDisplayedProgress(used, limit)).toBe(progress);
  expect(getLimitsProgressBarColorName(progress)).toBe(color);
});
