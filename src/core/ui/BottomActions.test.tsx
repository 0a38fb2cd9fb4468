/*
 * Draws the panel twice with the same button: a description without a colour stays plain text,
 * while one with a colour becomes an alert and is also read as the button's accessible
 * description.
 */
import { render, screen } from '@testing-library/react';
import { BottomActions } from './BottomActions';

test('what a press still needs is told when it appears, and again with the button', () => {
  const button = { text: 'Withdraw', onPress: () => {} };
  const { rerender } = render(<BottomActions primaryButton={button} description="No fee." />);
  expect(screen.queryByRole('alert')).toBeNull();
  rerender(<BottomActions primaryButton={button} description="At most £20.00" descriptionColor="#ff0000" />);
  expect(screen.getByRole('alert').textContent).toBe('At most £20.00');
  expect(screen.getByRole('button', { name: 'Withdraw', description: 'At most £20.00' })).toBeTruthy();
});
