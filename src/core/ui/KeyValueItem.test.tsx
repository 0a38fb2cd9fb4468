import { fireEvent, render, screen } from '@testing-library/react';
import { copyText } from '@/platform/clipboard';
import { KeyValueItem } from './KeyValueItem';

jest.mock('@/platform/clipboard', () => ({ copyText: jest.fn(async () => {}), isCopyConfirmedBySystem: () => true }));

test('a pill copies its value, and nothing else', () => {
  render(<KeyValueItem.Tag keyText="ISIN" valueText="GB00B0000001" />);
  fireEvent.click(screen.getByText('GB00B0000001'));
  expect(copyText).toHaveBeenCalledWith('GB00B0000001');
});

test.each(['Horizontal', 'HorizontalV2', 'Vertical'] as const)('%s shows a value as somebody wrote it, and none while it loads', (name) => {
  const Item = KeyValueItem[name];
  const { container, rerender } = render(<Item keyText="<b>Name</b>" valueText="<b>Ada</b>" />);
  expect(container.textContent).toBe('Name<b>Ada</b>');
  rerender(<Item keyText="Name" valueText="Ada" loading />);
  expect(container.textContent).toBe('');
});

test.each(['HorizontalV2', 'Vertical'] as const)('%s is no button without a name while its value loads', (name) => {
  const Item = KeyValueItem[name];
  const { rerender } = render(<Item keyText="Shares" valueText="12" loadingValue onValueAreaPress={jest.fn()} />);
  expect(screen.queryByRole('button')).toBeNull();
  rerender(<Item keyText="Shares" valueText="12" onValueAreaPress={jest.fn()} />);
  expect(screen.getByRole('button', { name: '12' })).toBeTruthy();
});
