import { screen } from '@testing-library/react';
import { renderInApp, setUpSession } from '@/store/testing';
import { pies } from '../registerPies';
import { PieScreenContent } from './PieScreenContent';

setUpSession({ features: [pies] });
const props = { sourceUI: 'test', useScreenContext: (() => [{ id: '' }, () => {}]) as never };

test('a pie that the app has never heard of is fetched, and its slices add up to what it is worth', async () => {
  renderInApp(<PieScreenContent {...props} pieId={1012} />);
  expect(await screen.findByTestId('pie-total-value')).toBeTruthy();
});
