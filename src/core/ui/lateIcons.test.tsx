import { render, waitFor } from '@testing-library/react';
import { Icon } from './Icon';
import { icons } from './iconDrawings';

// As somebody has it who is quicker than the features.
jest.mock('./iconDrawings', () => jest.requireActual('@/core/ui/firstIconDrawings'));

test('an icon that the form to log in with lacks comes by itself', async () => {
  expect(Object.keys(icons)).not.toContain('copy');
  jest.dontMock('./iconDrawings');
  const { container } = render([<Icon key="first" name="back" size={16} />, <Icon key="late" name="copy" size={16} />]);
  expect(container.querySelectorAll('path')).toHaveLength(1);
  await waitFor(() => expect(container.querySelectorAll('path')).toHaveLength(2));
});
