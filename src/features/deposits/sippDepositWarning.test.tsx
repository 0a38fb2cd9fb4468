import { screen } from '@testing-library/react';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { confirmSippDeposit } from './sippDepositWarning';

setUpSession({ features: [], email: 'percy@example.com' });

test.each([
  [4880, 'GBP', /£4,880\.00 is left, less/, false],
  [9000, 'GBP', /£4,120\.00 beyond that/, true],
  [9000, 'PLN', /£4,880\.00 is left, less/, false],
])('who may pay in less than others reads what is left before %d %s go into their pension', async (amount, currency, text, isBeyond) => {
  renderInApp(<></>);
  const isConfirmed = confirmSippDeposit(amount, currency);
  const rest = await screen.findByTestId('sipp-warning-rest');
  expect(rest.textContent).toMatch(text);
  expect(rest.textContent?.includes('beyond')).toBe(isBeyond);
  await press('sipp-warning-confirm');
  expect(await isConfirmed).toBe(true);
});
