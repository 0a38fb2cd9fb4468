/*
 * Draws a component that always throws, twice in a row, and follows the boundary from its
 * automatic restart to its notice with a button.
 */
import { render, screen, waitFor } from '@testing-library/react';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { AppNativeModule } from '@/platform/shell';
import { ErrorBoundary } from './ErrorBoundary';

const Broken = () => {
  throw new Error('broken on purpose');
};

test('what cannot be drawn starts the app afresh, but not for ever', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const reload = jest.spyOn(AppNativeModule, 'reloadScriptBundle').mockResolvedValue();
  await initLocalStorage();
  const draw = () =>
    render(
      <ErrorBoundary>
        <Broken />
      </ErrorBoundary>,
    );
  const { container, unmount } = draw();
  await waitFor(() => expect(reload).toHaveBeenCalledTimes(1));
  // Nothing is drawn while the restart is under way.
  expect(container.textContent).toBe('');
  unmount();

  // A new boundary, but the crash time stored by the first still counts.
  draw();
  screen.getByRole('button', { name: 'Try again' }).click();
  // One automatic restart and one from the button; the second crash itself caused none.
  expect(reload).toHaveBeenCalledTimes(2);
});
