import { fireEvent, screen, waitFor } from '@testing-library/react';
import { fetchAllPies } from '@/features/pies/fetchPies';
import { getAllPies, getPie } from '@/features/pies/pieStore';
import { pies } from '@/features/pies/registerPies';
import { renderInApp, setUpSession } from '@/store/testing';
import { pieDuplicateScreen } from '../pieIdentityScreens';
import { pieCreation } from '../registerPieCreation';

setUpSession({ features: [pies, pieCreation] });
const SOMEDAY = 1013;

test('a pie is duplicated once, with its shares and its icon', async () => {
  await fetchAllPies(true);
  const before = getAllPies().length;
  renderInApp(<></>);
  await pieDuplicateScreen.open({ pieId: SOMEDAY, sourceUI: '' }, { strategy: 'modal' });
  const button = await screen.findByRole('button', { name: 'Duplicate' });
  await new Promise((resolve) => setTimeout(resolve, 500));
  fireEvent.click(button);
  fireEvent.click(button);
  await waitFor(() => expect(getAllPies()).toHaveLength(before + 1));
  const copy = getAllPies().find(({ settings }) => settings.name === 'Copy of Someday')!;
  const getShares = (id: number) => getPie(id)!.instruments.map(({ ticker, expectedShare }) => [ticker, expectedShare]);
  expect(getShares(copy.id)).toEqual(getShares(SOMEDAY));
  expect(copy.settings.icon).toBe('Boat');
});
