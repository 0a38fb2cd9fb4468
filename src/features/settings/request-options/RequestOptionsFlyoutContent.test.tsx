import { fireEvent, render } from '@testing-library/react';
import { getRoutes } from '@/core/api/createEndpoint';
import '@/core/api/sessionCalls';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { RequestOptionsFlyoutContent } from './RequestOptionsFlyoutContent';

test('inputs take whole numbers within their limits, which are kept when the flyout closes', () => {
  const view = render(<RequestOptionsFlyoutContent />);
  const last = getRoutes().length - 1;
  const type = (label: string, texts: string[]) =>
    texts.map((text) => {
      const input = view.getAllByLabelText(label)[last] as HTMLInputElement;
      fireEvent.change(input, { target: { value: text } });
      return input.value;
    });
  expect(type('Delay', ['250 ms', '-1', 'a', '300', ''])).toEqual(['250', '250', '250', '300', '0']);
  expect(type('Error chance', ['20', '101', '12.7'])).toEqual(['20', '20', '12']);
  view.unmount();
  expect(appLocalStorage.get('featureAppDevOptions').requests).toEqual([{ name: getRoutes()[last]!.name, delayMs: 0, errorChance: 12 }]);
});
