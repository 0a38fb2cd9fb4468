import { render, screen } from '@testing-library/react';
import { lazy } from './lazy';

test('what is on display appears by itself once its code can be loaded', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const load = jest
    .fn()
    .mockRejectedValueOnce(new TypeError('No network'))
    .mockResolvedValue(() => 'Settings');
  const Screen = lazy(load);
  render(<Screen />);
  expect(await screen.findByText('Settings')).toBeTruthy();
  expect(load).toHaveBeenCalledTimes(2);
});
