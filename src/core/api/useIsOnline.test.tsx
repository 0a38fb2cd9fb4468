import { act, render } from '@testing-library/react';
import { Text } from 'react-native';
import { withHasConnection } from './useIsOnline';

test('a component follows the connection, unless its caller says otherwise', () => {
  const Send = withHasConnection(({ hasConnection }: { hasConnection?: boolean }) => <Text>{hasConnection ? 'on' : 'off'}</Text>);
  const view = render(
    <>
      <Send />
      <Send hasConnection />
    </>,
  );
  expect(view.container.textContent).toBe('onon');
  jest.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  act(() => void window.dispatchEvent(new Event('offline')));
  expect(view.container.textContent).toBe('offon');
});
