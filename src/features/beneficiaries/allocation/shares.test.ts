import type { AccountBeneficiary } from '../beneficiarySchemas';
import { getSharesState, shareOut } from './shares';

const toSlices = (shares: readonly number[]) => shares.map((allocation, id) => ({ id, allocation }) as AccountBeneficiary);

test.each([
  ['as fractions these are not 1', [0.06, 0.57, 0.37], 'complete'],
  ['thirds as they are typed', [0.3333, 0.3333, 0.3333], 'left'],
  ['one more than all', [0.5, 0.5001], 'too-much'],
  ['nobody may get nothing', [1, 0], 'somebody-left-out'],
])('%s', (_, shares, state) => expect(getSharesState(toSlices(shares))).toBe(state));

test.each([
  ['three equal thirds, of which one takes the rest', [0.3333, 0.3333, 0.3333], [0.3334, 0.3333, 0.3333]],
  ['all of it to the only one', [0], [1]],
  ['what is left to who has nothing yet', [0, 0.5, 0.35], [0.15, 0.5, 0.35]],
  ['as much as the others on average where nothing is left', [0, 0.5, 0.5], [0.3334, 0.3333, 0.3333]],
  ['too much is taken back by weight', [0.9, 0.3], [0.75, 0.25]],
])('shares out: %s', (_, before, after) => {
  const slices = shareOut(toSlices(before));
  expect(slices.map(({ allocation }) => allocation)).toEqual(after);
  expect(getSharesState(slices)).toBe('complete');
});
