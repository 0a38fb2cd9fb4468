import { fireEvent, screen, waitFor } from '@testing-library/react';
import { renderInApp, setUpSession } from '@/store/testing';
import { fetchAllPies } from '../fetchPies';
import { useDeletePie } from '../pieEndpoints';
import { PiesActions, getHasPie, getPie } from '../pieStore';
import { pies } from '../registerPies';
import { PieContextMenuContent } from './PieContextMenuContent';

setUpSession({ features: [pies] });
const SOMEDAY = 1013;

test('a pie that has gone already leaves the list when it is deleted, without an error', async () => {
  await fetchAllPies(true);
  const pie = getPie(SOMEDAY)!;
  await useDeletePie.execute({ path: { pieId: SOMEDAY } });
  PiesActions.setPie(pie);
  renderInApp(<PieContextMenuContent pieId={SOMEDAY} close={() => {}} />);
  fireEvent.click(await screen.findByTestId('pie-menu-delete'));
  await screen.findByText(/Someday/);
  const buttons = await screen.findAllByText('Delete pie');
  await new Promise((resolve) => setTimeout(resolve, 500));
  fireEvent.click(buttons.at(-1)!);
  await waitFor(() => expect(getHasPie(SOMEDAY)).toBe(false));
  expect(screen.queryByText(/went wrong/)).toBeNull();
});
