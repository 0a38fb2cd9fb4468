/*
 * Checks when awaitDialog gives up on a dialog: at a press on the page, but not once a file was
 * chosen.
 */
import { fireEvent } from '@testing-library/react';
import { awaitDialog } from './fileDialogs';

test('a dialog that never answers has ended with the next press on the page', async () => {
  const answer = awaitDialog(new Promise<string>(() => {}));
  fireEvent.pointerDown(document.body);
  expect(await answer).toBeUndefined();
});

test('a press while the chosen file is read doesn’t lose it', async () => {
  let read = (_file: string) => {};
  const answer = awaitDialog(new Promise<string>((resolve) => (read = resolve)));
  // The change event removes the listeners without settling anything, so the press after it goes
  // unheard.
  fireEvent.change(document.body.appendChild(document.createElement('input')));
  fireEvent.pointerDown(document.body);
  read('photo.jpg');
  expect(await answer).toBe('photo.jpg');
});
