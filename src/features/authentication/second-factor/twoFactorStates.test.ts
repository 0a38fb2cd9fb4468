import { type TwoFactorEvent, type TwoFactorState, getNextTwoFactorState } from './twoFactorStates';

const events: TwoFactorEvent[] = ['answered', 'refused', 'failed', 'accepted', 'left'];

test.each<[from: TwoFactorState, ...to: TwoFactorState[]]>([
  //            answered    refused    failed    accepted  left
  ['asking', /**/ 'checking', 'refused', 'asking', 'passed', 'left'],
  ['checking', /**/ 'checking', 'refused', 'asking', 'passed', 'left'],
  ['refused', /**/ 'checking', 'refused', 'asking', 'passed', 'left'],
  ['passed', /**/ 'passed', 'passed', 'passed', 'passed', 'passed'],
  ['left', /**/ 'left', 'left', 'left', 'left', 'left'],
])('from "%s"', (from, ...to) => {
  expect(events.map((event) => getNextTwoFactorState(from, event))).toEqual(to);
});
