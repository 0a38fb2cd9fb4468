/*
 * Runs the menu's entries against a test session with the pies feature registered: deleting,
 * exporting and investing. Each test loads the pies first, draws the menu alone with a close that
 * does nothing, and presses an entry by its test ID, which is "pie-menu-" and the entry's id. What
 * follows is read from the screen, the stores or a mocked share call.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { getReduxState } from '@/core/centralStore/centralStore';
import { useIsPressCovered } from '@/core/util/unansweredPresses';
import * as platformShare from '@/platform/share';
import { holdAnswer, renderInApp, setUpSession } from '@/store/testing';
import { fetchAllPies } from '../fetchPies';
import { selectPieInvestWithdraw } from '../invest-withdraw/pieInvestWithdrawSlice';
import { useDeletePie } from '../pieEndpoints';
import { PiesActions, getHasPie, getPie } from '../pieStore';
import { pies } from '../registerPies';
import { PieContextMenuContent } from './PieContextMenuContent';

const session = setUpSession({ features: [pies] });
const SOMEDAY = 1013;
/**
 * Whether presses are covered at this moment, read straight from the store so that waitFor can
 * poll it.
 */
const isMasked = () => useIsPressCovered.getState();

test('a pie without shares isn’t deleted while its first orders run', async () => {
  await fetchAllPies(true);
  // Changes the pie in the store alone, so the menu sees a pending action that the service knows
  // nothing about.
  PiesActions.updatePie(SOMEDAY, (pie) => void (pie.action = { id: 1, type: 'INVEST', status: 'PENDING', progress: 0 }));
  renderInApp(<PieContextMenuContent pieId={SOMEDAY} close={() => {}} />);
  fireEvent.click(await screen.findByTestId('pie-menu-delete'));
  expect(await screen.findByText(/Money is being invested in this pie/)).toBeTruthy();
});

test('a pie that has gone already leaves the list when it is deleted, without an error, and isn’t asked for twice meanwhile', async () => {
  await fetchAllPies(true);
  const pie = getPie(SOMEDAY)!;
  // Deletes the pie on the service first and then puts the saved copy back into the store, which
  // leaves the app believing in a pie that no longer exists.
  await useDeletePie.execute({ path: { pieId: SOMEDAY } });
  PiesActions.setPie(pie);
  renderInApp(<PieContextMenuContent pieId={SOMEDAY} close={() => {}} />);
  fireEvent.click(await screen.findByTestId('pie-menu-delete'));
  await screen.findByText(/Someday/);
  // The menu's entry and the button of the alert carry the same text, so the last match is pressed
  // further down.
  const buttons = await screen.findAllByText('Delete pie');
  await new Promise((resolve) => setTimeout(resolve, 500));
  // The slow answer keeps the work going well past the 500 that the loader is given as its delay;
  // a quick one could end before the cover is ever seen.
  await session.service.control('delay', { path: '/rest/autoinvest/bucket-results', ms: 1500 });
  fireEvent.click(buttons.at(-1)!);
  await waitFor(() => expect(isMasked()).toBe(true));
  await waitFor(() => expect(getHasPie(SOMEDAY)).toBe(false));
  await waitFor(() => expect(isMasked()).toBe(false));
  expect(screen.queryByText(/went wrong/)).toBeNull();
});

test('a pie is exported under its name, which the address of a browser’s file doesn’t tell', async () => {
  await fetchAllPies(true);
  // The browser's object addresses are replaced by a fixed blob address, which has no file name in
  // it. The expected .csv name can therefore only come from the second argument.
  Object.assign(URL, { createObjectURL: () => 'blob:https://zelvio.com/5f1d', revokeObjectURL: () => {} });
  const shareAddress = jest.spyOn(platformShare, 'shareAddress').mockResolvedValue({ type: 'shared' });
  renderInApp(<PieContextMenuContent pieId={1012} close={() => {}} />);
  fireEvent.click(await screen.findByTestId('pie-menu-csv'));
  await waitFor(() => expect(shareAddress).toHaveBeenCalledWith(expect.stringMatching(/^blob:/), expect.stringMatching(/\.csv$/)));
});

test('the customer sees that the way to invest is being prepared, though the menu has closed', async () => {
  await fetchAllPies(true);
  // Holding this answer back keeps the preparation unfinished for as long as the test needs to see
  // the cover.
  const limits = holdAnswer('/rest/autoinvest/v1/actions/fund/limits/review');
  renderInApp(<PieContextMenuContent pieId={1012} close={() => {}} />);
  fireEvent.click(await screen.findByTestId('pie-menu-invest'));
  await waitFor(() => expect(isMasked()).toBe(true));
  await limits.isHeld();
  limits.letThrough();
  await waitFor(() => expect(getReduxState(selectPieInvestWithdraw).open).toBe(true));
  // The cover has to be gone by the time the invest flow is open, so this is checked at once and
  // not waited for.
  expect(isMasked()).toBe(false);
});
