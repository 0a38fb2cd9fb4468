import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { fetchAllPies, fetchPie } from '@/features/pies/fetchPies';
import { usePersonalisePie } from '@/features/pies/pieEndpoints';
import { getAllPies, getPie } from '@/features/pies/pieStore';
import { pies } from '@/features/pies/registerPies';
import { social } from '@/features/social/registerSocial';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { pieDuplicateScreen, piePersonaliseScreen } from '../pieIdentityScreens';
import { pieCreation } from '../registerPieCreation';

jest.mock('@/platform/finePointer', () => ({ hasFinePointer: () => true }));

setUpSession({ features: [pies, pieCreation, social] });
const SOMEDAY = 1013;

test('a pie is duplicated once, with its shares and its icon', async () => {
  await fetchAllPies(true);
  const before = getAllPies().length;
  renderInApp(<></>);
  await pieDuplicateScreen.open({ pieId: SOMEDAY, sourceUI: '' }, { strategy: 'modal' });
  const button = await screen.findByRole('button', { name: 'Duplicate' });
  // At a computer its name can be typed at once.
  await waitFor(() => expect(document.activeElement).toBe(screen.getByTestId('pie-name')));
  await new Promise((resolve) => setTimeout(resolve, 500));
  fireEvent.click(button);
  fireEvent.click(button);
  await waitFor(() => expect(getAllPies()).toHaveLength(before + 1));
  const copy = getAllPies().find(({ settings }) => settings.name === 'Copy of Someday')!;
  const getShares = (id: number) => getPie(id)!.instruments.map(({ ticker, expectedShare }) => [ticker, expectedShare]);
  expect(getShares(copy.id)).toEqual(getShares(SOMEDAY));
  expect(copy.settings.icon).toBe('Boat');
});

test('a new icon doesn’t bring back the name that a pie had before another device renamed it', async () => {
  await fetchAllPies(true);
  renderInApp(<></>);
  await act(async () => void (await piePersonaliseScreen.open({ pieId: SOMEDAY, sourceUI: '' }, { strategy: 'modal' })));
  await press('choose-pie-icon');
  await press(await screen.findByLabelText('Comet'));
  await usePersonalisePie.endpoint.execute({ path: { pieId: SOMEDAY }, body: { name: 'One day' } });
  await act(() => fetchPie(SOMEDAY, true));
  await press('submit-identity');
  await waitFor(() => expect(screen.queryByTestId('submit-identity')).toBeNull());
  expect(getPie(SOMEDAY)?.settings).toMatchObject({ name: 'One day', icon: 'Comet' });
});
