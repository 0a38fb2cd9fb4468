import { ComparisonResult } from './result';

const SEMVER = /^\d+\.\d+\.\d+$/;

export const semver = {
  is: (text: string): boolean => SEMVER.test(text),
  compare(a: string, b: string): ComparisonResult {
    const left = a.split('.').map(Number);
    const right = b.split('.').map(Number);
    for (let i = 0; i < 3; i++) {
      const difference = (left[i] ?? 0) - (right[i] ?? 0);
      if (difference !== 0) return difference < 0 ? ComparisonResult.LessThan : ComparisonResult.GreaterThan;
    }
    return ComparisonResult.Equal;
  },
};
