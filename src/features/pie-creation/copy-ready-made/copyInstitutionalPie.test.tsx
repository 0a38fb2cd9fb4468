/*
 * Takes the copying of a ready-made pie from its disclaimer to the created pie, and checks which
 * source wins when the store was given several. Some steps press rendered buttons, others call the
 * store's actions directly.
 */
import { act, screen, waitFor } from '@testing-library/react';
import { closeLayers } from '@/core/layout/layers';
import { getOpenScreens } from '@/core/layout/places';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { instruments } from '@/features/instruments/registerInstruments';
import { CopyInstitutionalPieScreenId } from '@/features/pies/createPieScreenIds';
import { fetchAllPies } from '@/features/pies/fetchPies';
import { useGetInstitutionalPieGroup } from '@/features/pies/institutionalPieEndpoints';
import type { InstitutionalPieGroup } from '@/features/pies/pieSchemas';
import { getAllPies } from '@/features/pies/pieStore';
import { pies } from '@/features/pies/registerPies';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { useCopyInstitutionalPie } from '../createPieEndpoints';
import { findSuggestedGroup } from '../institutionalPieGroups';
import { createPie } from '../new-pie/createPie';
import { CreatePieActions, getCreatePieValue } from '../new-pie/createPieStore';
import { openCreatePie } from '../new-pie/openCreatePie';
import { takeSlices } from '../new-pie/prepareCreatePieScreens';
import { InstitutionalPieGroupTile } from '../ready-made/InstitutionalPieGroupTile';
import { pieCreation } from '../registerPieCreation';

const session = setUpSession({ features: [instruments, pies, pieCreation] });
const [WORLD, CAUTIOUS, BALANCED] = [1, 11, 12];
const group = { id: WORLD, selectedPieId: BALANCED };
const isOpen = () => getOpenScreens().some(({ screenId }) => screenId === CopyInstitutionalPieScreenId.overview);
/**
 * Starts from the balanced variant, so that choosing the cautious one is a visible change.
 */
const open = () => openCreatePie({ mode: 'copy-institutional-pie', institutionalPieGroup: group });

test('a ready-made pie opens once its disclaimer was accepted and its data is there', async () => {
  renderInApp(<></>);
  // Not awaited yet: the promise settles only once the disclaimer is answered, so waiting here
  // would block the test.
  const refused = open();
  await screen.findByText('Before you choose a pie');
  // Closing the disclaimer without agreeing counts as a refusal, and the screen stays closed.
  closeLayers({ maxZIndex: 0 });
  expect([await refused, isOpen()]).toEqual([false, false]);

  const accepted = open();
  await press(await screen.findByText('I understand'));
  expect([await accepted, isOpen()]).toEqual([true, true]);
  expect(appLocalStorage.get('hasSeenReadyMadePiesDisclaimer_v2')).toBe(true);
  closeLayers({ maxZIndex: 0 });
  // Closing the flow also empties the store, but not necessarily at once, hence the wait.
  await waitFor(() => expect(getCreatePieValue('institutionalPieGroup')).toBeUndefined());

  // The opening above has already loaded this group. The reset keeps that result from standing in
  // for the failing answer that follows.
  useGetInstitutionalPieGroup.reset();
  const path = '/rest/pies/templates/v1/institutional/groups/';
  await session.service.control('answer', { path, status: 500, body: {} });
  // The disclaimer was accepted above, so what keeps the screen closed now is the answer with
  // status 500.
  expect([await open(), isOpen()]).toEqual([false, false]);
  await session.service.control('answer', { path });
  closeAllAlerts();
});

test('the variant on display is what gets copied, and a lost answer makes no second copy', async () => {
  // With the disclaimer accepted beforehand, opening can be awaited without pressing anything.
  await appLocalStorage.set('hasSeenReadyMadePiesDisclaimer_v2', true);
  renderInApp(<></>);
  await open();
  // The return on display tells the variants apart: 8.1% for the balanced one, 4.1% after the
  // cautious one is pressed.
  await screen.findAllByText('+8.1%');
  await press(screen.getByTestId('pie-variant-cautious'));
  await screen.findAllByText('+4.1%');
  expect(getCreatePieValue('institutionalPieGroup')?.selectedPieId).toBe(CAUTIOUS);
  await press(screen.getByTestId('select-pie-button'));
  await press(await screen.findByTestId('copy-pie-button'));
  expect(await screen.findByText(/your capital is at risk/)).toBeTruthy();
  // Slices, name and plan are set directly in place of walking through the remaining screens.
  await takeSlices();
  CreatePieActions.setName('Quiet');
  CreatePieActions.setInvestingPlanType('MANUAL');

  const execute = jest.spyOn(useCopyInstitutionalPie, 'execute');
  // Taken before the spy is installed, so that the replacement calls the real function and not
  // itself.
  const { fetch } = globalThis;
  const spy = jest.spyOn(globalThis, 'fetch').mockImplementation(async (input, init) => {
    // The request goes through before the error is thrown, so the service has handled it although
    // the app sees a failure. Other requests get their answers unchanged.
    const answer = await fetch(input, init);
    if (init?.method === 'POST' && String(input).endsWith('/institutional-pies')) throw new TypeError('Network request failed');
    return answer;
  });
  // Both calls report success, yet the endpoint is executed once between them, so the second sends
  // no new order to copy.
  expect(await createPie(() => true)).toBe('created');
  expect(await createPie(() => true)).toBe('created');
  spy.mockRestore();
  expect(execute).toHaveBeenCalledTimes(1);
  await fetchAllPies(true);
  // The name singles out this test's pie, and a second copy would show up here as a second
  // element.
  const copies = getAllPies().filter(({ settings }) => settings.name === 'Quiet');
  expect(copies).toMatchObject([{ institutionalPieId: CAUTIOUS }]);
  // The shares add up to the whole pie: 0.55 + 0.35 + 0.1 = 1. The order of the instruments is
  // checked too.
  expect(copies[0]!.instruments.map(({ ticker, expectedShare }) => [ticker, expectedShare])).toEqual([
    ['GILT_EQ', 0.55],
    ['WRLD_EQ', 0.35],
    ['MEMSH_EQ', 0.1],
  ]);
  closeLayers({ maxZIndex: 0 });
});

test('a tile counts its variants', async () => {
  const result = await useGetInstitutionalPieGroup.execute({ path: { groupId: WORLD }, query: {} });
  if (!result.ok) throw new Error('No group');
  const show = (shown: InstitutionalPieGroup) =>
    renderInApp(<InstitutionalPieGroupTile group={shown} isSuggested={false} buttonMode="forward-arrow" onPress={() => {}} />);
  show(result.data);
  expect(screen.getByText('2 variants · costs 0.18% a year')).toBeTruthy();
  // Keeping one of the two variants brings out the singular, while the cost stays the same.
  show({ ...result.data, pieVariants: result.data.pieVariants.slice(0, 1) });
  expect(screen.getByText('1 variant · costs 0.18% a year')).toBeTruthy();
});

test('who couldn’t open a ready-made pie and puts together their own gets their own', async () => {
  renderInApp(<></>);
  await appLocalStorage.set('hasSeenReadyMadePiesDisclaimer_v2', true);
  expect(await act(() => openCreatePie({ mode: 'choose-pie-type', initialTab: 'custom' }))).toBe(true);
  // One slice with a share of 1 fills the pie, so the allocation can be submitted.
  const slices = [{ ticker: 'GILT_EQ', expectedShare: 1, issues: [] }];
  act(() => {
    CreatePieActions.setCustomPieSlices(slices);
    // Leaves a ready-made group in the store beside the custom slices, as an opening that failed
    // would. Submitting has to drop it for the custom slices to be taken.
    CreatePieActions.setInstitutionalPieGroup(group);
  });
  await press('submit-allocation');
  await waitFor(() => expect(getCreatePieValue('slices')).toEqual(slices));
  closeLayers({ maxZIndex: 0 });
});

test('who chooses a ready-made pie after a community’s couldn’t be opened copies the ready-made one', () => {
  // The later choice displaces the earlier one, so at most one of these two sources remains.
  CreatePieActions.setSocialPie({ id: 'a', name: 'Somebody’s', slices: [] });
  CreatePieActions.setInstitutionalPieGroup(group);
  expect([getCreatePieValue('socialPie'), getCreatePieValue('institutionalPieGroup')]).toEqual([undefined, group]);
});

test('a pension suggests one pie to who would rather not choose: the service’s, or the first', async () => {
  const result = await useGetInstitutionalPieGroup.execute({ path: { groupId: WORLD }, query: {} });
  if (!result.ok) throw new Error('No group');
  // The highlighted group comes second, so that picking it can't be mistaken for picking the
  // first.
  const groups = [result.data, { ...result.data, highlightType: 'default-pie' as const }];
  // The same single group gives no suggestion before the login below and is itself suggested after
  // it, so the result depends on the account and not only on the list.
  expect(findSuggestedGroup(groups.slice(0, 1))).toBeUndefined();
  await session.logIn('ansel@example.com');
  expect(findSuggestedGroup(groups.slice(0, 1))).toBe(groups[0]);
  expect(findSuggestedGroup(groups)).toBe(groups[1]);
});
