import { screen } from '@testing-library/react';
import { renderInApp, setUpSession } from '@/store/testing';
import { ReviewPieFooter } from './ReviewPieFooter';

setUpSession();

test('a pie’s button that stays busy says that this takes longer', async () => {
  renderInApp(<ReviewPieFooter onPress={() => {}} testID="submit-button" loading />);
  expect(await screen.findByText('This takes longer than usual.', {}, { timeout: 8000 })).toBeTruthy();
});
