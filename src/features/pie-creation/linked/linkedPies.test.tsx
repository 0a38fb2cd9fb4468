/*
 * Exercises linked pies and the slice editor through the rendered app, against a test service
 * whose answers, delays and originals can be changed from here. Copies are made through the
 * endpoints, originals are altered at the service, and the results are read from the pie store and
 * the open screens. One session serves all the tests, so they close their layers and lift their
 * delays before the next one starts.
 */
import { act, screen, waitFor } from '@testing-library/react';
import { closeLayers } from '@/core/layout/layers';
import { getOpenScreens } from '@/core/layout/places';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { ServerTime } from '@/core/util/serverTime';
import { Time, delay } from '@/core/util/time';
import { useGetCustomerCloseOnlyReason } from '@/features/customer-details/closeOnlyReason';
import { instruments } from '@/features/instruments/registerInstruments';
import { fetchAllPies } from '@/features/pies/fetchPies';
import { useGetInstitutionalPie } from '@/features/pies/institutionalPieEndpoints';
import { useDeletePie, useUpdatePieSlices } from '@/features/pies/pieEndpoints';
import { getPie } from '@/features/pies/pieStore';
import { pies } from '@/features/pies/registerPies';
import { social } from '@/features/social/registerSocial';
import { useGetOwnPie } from '@/features/social/socialPieEndpoints';
import { setCustomerActivationStatus } from '@/store/customer/customer';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { noteSocialPieCopy } from '../copy-social/startCopyingSocialPie';
import { useCopyInstitutionalPie, useCreateCustomPie } from '../createPieEndpoints';
import { pieCreation } from '../registerPieCreation';
import { updatePieSlicesScreen } from '../updatePieSlicesScreen';
import { getIsPieUpdateAvailable } from './linkedPies';
import { PieLinkInfoPreview } from './PieLinkInfoPreview';
import { PieOrigin } from './PieOrigin';

const session = setUpSession({ features: [instruments, pies, pieCreation, social] });
/**
 * Turns a pie in the store into a map from ticker to target share. The pie has to be in the store
 * already, or this throws.
 */
const getTargets = (pieId: number) =>
  Object.fromEntries(getPie(pieId)!.instruments.map(({ ticker, expectedShare }) => [ticker, expectedShare]));

/** From the row that names the original to the pie as the customer wants it. */
async function takeOver(pieId: number, changes: readonly string[]): Promise<void> {
  await press(await screen.findByTestId('pie-link-info'));
  await press(await screen.findByTestId('view-pie-update'));
  const save = await screen.findByTestId('submit-allocation');
  // These texts are checked before saving, while the editor still compares the old shares with the
  // new ones.
  for (const text of changes) expect(screen.getByText(text)).toBeTruthy();
  await press(save);
  // Saving is asynchronous, and the closing of the editor marks its end. Checking for an update
  // earlier could still see the old slices.
  await waitFor(() => expect(getOpenScreens().some(({ screenId }) => screenId === 'updatePieSlicesScreen')).toBe(false));
  expect(await getIsPieUpdateAvailable(pieId)).toBe(false);
  closeLayers({ maxZIndex: 0 });
}

test('a copy of a ready-made pie is offered what changes there, and takes it over once the customer has looked', async () => {
  const holdings = { GILT_EQ: 0.55, WRLD_EQ: 0.35, MEMSH_EQ: 0.1 };
  const copy = await useCopyInstitutionalPie.execute({
    body: { name: 'Quiet', instrumentShares: holdings, institutionalPieId: 11, institutionalPieVersion: 1, currencyCode: 'GBP' },
  });
  if (!copy.ok) throw new Error('No copy');
  const { id } = copy.data;
  renderInApp(<PieLinkInfoPreview pieId={id} />);
  // The copy was made with the original's own slices, so there is nothing to offer yet.
  expect(await getIsPieUpdateAvailable(id)).toBe(false);

  // GILT_EQ goes from 0.55 to 0.5 and WRLD_EQ from 0.35 to 0.4, while MEMSH_EQ stays at 0.1. The
  // sum remains 1.
  const changed = { GILT_EQ: 0.5, WRLD_EQ: 0.4, MEMSH_EQ: 0.1 };
  await session.service.control('original', { id: '11', slices: changed });
  // The change was made at the service, behind the client's back. Without this the cached original
  // could go on answering.
  useGetInstitutionalPie.invalidate({ path: { pieId: 11 }, query: {} });
  await waitFor(async () => expect(await getIsPieUpdateAvailable(id)).toBe(true));
  // The texts name the copy's former shares, 0.55 and 0.35, of the two slices that change.
  await takeOver(id, ['55% so far', '35% so far']);
  expect(getTargets(id)).toEqual(changed);
});

test('who gives their copy slices of their own isn’t told that the original has changed', async () => {
  const holdings = { WRLD_EQ: 0.4, MAMSH_EQ: 0.25, GILT_EQ: 0.2, MEMSH_EQ: 0.15 };
  const copy = await useCopyInstitutionalPie.execute({
    body: { name: 'Own way', instrumentShares: holdings, institutionalPieId: 12, institutionalPieVersion: 1, currencyCode: 'GBP' },
  });
  if (!copy.ok) throw new Error('No copy');
  const { id } = copy.data;
  renderInApp(<PieOrigin pieId={id} isBelowBanners={false} />);
  await act(
    async () => void (await updatePieSlicesScreen.open({ pieId: id, updateMode: 'manual', sourceUI: 'test' }, { strategy: 'modal' })),
  );
  // Four slices shared equally get 0.25 each, so WRLD_EQ falls from 0.4 to the 0.25 awaited below.
  await press('share-equally');
  await press('submit-allocation');
  await waitFor(() => expect(getTargets(id)).toMatchObject({ WRLD_EQ: 0.25 }));
  // The copy now differs from its original, which counts as an available update although the
  // original hasn't moved. The banner therefore has to be kept away by a recorded dismissal.
  expect(await getIsPieUpdateAvailable(id)).toBe(true);
  // Awaited because the dismissal is recorded only after the original has been fetched.
  await waitFor(() => expect(screen.queryByText(/Your pie differs from its original/)).toBeNull());
  closeLayers({ maxZIndex: 0 });
});

test('a copy of a community pie as it was earlier is offered what has changed since, also when the service was busy', async () => {
  const copy = await useCreateCustomPie.execute({ body: { name: 'Older', instrumentShares: { WRLD_EQ: 0.8, GILT_EQ: 0.2 } } });
  if (!copy.ok) throw new Error('No copy');
  const path = '/rest/social/v4/pies/90004/copies';
  // Set before the copy is noted, so that the first attempt to report it meets the 503.
  await session.service.control('answer', { path, status: 503, body: {} });
  // The original changed three days ago.
  noteSocialPieCopy('90004', copy.data.id, ServerTime.now() - 5 * Time.DAY);
  // Leaves time for that attempt to fail before the service answers normally again.
  await delay(500);
  await session.service.control('answer', { path });
  // The copy is dated five days back and the original changed three days ago, so the change came
  // after the copy and has to be offered once the report gets through.
  await waitFor(async () => expect(await getIsPieUpdateAvailable(copy.data.id)).toBe(true));
});

test('a copy of a community pie is offered only changes that came after it', async () => {
  const copy = await useCreateCustomPie.execute({ body: { name: 'Decade', instrumentShares: { WRLD_EQ: 0.8, GILT_EQ: 0.2 } } });
  if (!copy.ok) throw new Error('No copy');
  const { id } = copy.data;
  // Undefined, not false: the pie isn't linked to anything yet, so there is no answer to give.
  expect(await getIsPieUpdateAvailable(id)).toBeUndefined();
  // No time is passed here, unlike in the test before, so what the original went through earlier
  // isn't offered.
  noteSocialPieCopy('90003', id);
  await waitFor(async () => expect(await getIsPieUpdateAvailable(id)).toBe(false));

  await session.service.control('original', { id: '90003', slices: { WRLD_EQ: 0.9, MEMSH_EQ: 0.1 } });
  // The cached original is filed under the id of the copy, not under that of the community pie.
  useGetOwnPie.invalidate({ path: { id: String(id) }, query: {} });
  await waitFor(async () => expect(await getIsPieUpdateAvailable(id)).toBe(true));
  renderInApp(<PieLinkInfoPreview pieId={id} />);
  expect(await screen.findByText('Follows a pie of oakandbarley')).toBeTruthy();
  // WRLD_EQ had 80%, MEMSH_EQ is new to the copy, and GILT_EQ had 20% and is dropped by the
  // original.
  await takeOver(id, ['80% so far', 'New', '20% so far']);
  // An exact match, so it also proves that GILT_EQ is gone.
  expect(getTargets(id)).toEqual({ WRLD_EQ: 0.9, MEMSH_EQ: 0.1 });
});

test('who left while their slices were being saved isn’t asked to rebalance over what they do now', async () => {
  const HOME = 1012;
  await fetchAllPies(true);
  // Mounts an app without content of its own, so that the screens opened below have somewhere to
  // appear.
  renderInApp(<></>);
  const open = () => updatePieSlicesScreen.open({ pieId: HOME, updateMode: 'manual', sourceUI: 'test' }, { strategy: 'modal' });
  await open();
  await press(await screen.findByTestId('share-equally'));
  const path = `/rest/autoinvest/buckets/${HOME}`;
  // Holds the save back for 1.5 seconds, long enough to leave the editor and open it again while
  // it is under way.
  await session.service.control('delay', { path, ms: 1500 });
  await press(screen.getByTestId('submit-allocation'));
  closeLayers({ maxZIndex: 0 });
  await open();
  // Shows that the save from the abandoned editor still went through. An equal split into three
  // can't be even in four decimals: 0.3334 + 0.3333 + 0.3333 = 1.
  await waitFor(() => expect(getTargets(HOME)).toMatchObject({ BRKL_EQ: 0.3334 }));
  // Gives an unwanted follow-up screen time to open; checking at once would pass even if it came a
  // moment later.
  await new Promise((resolve) => setTimeout(resolve, 500));
  expect(getOpenScreens().map(({ screenId }) => screenId)).toEqual(['updatePieSlicesScreen']);
  await session.service.control('delay', { path, ms: 0 });
  closeLayers({ maxZIndex: 0 });
});

test('slices that another device has changed are read again before they are edited', async () => {
  const HOME = 1012;
  await fetchAllPies(true);
  renderInApp(<></>);
  const instrumentShares = { BRKL_EQ: 0.75, GILT_EQ: 0.25 };
  // Calling the endpoint directly changes the pie at the service but not in the store, just as
  // another device would. The next line confirms that the store is still behind.
  await useUpdatePieSlices.endpoint.execute({ path: { pieId: HOME }, body: { instrumentShares } });
  expect(getTargets(HOME)).not.toMatchObject(instrumentShares);
  const path = `/rest/autoinvest/v1/bucket-results/${HOME}`;
  // A slow read makes sure that opening really waits for it and doesn't carry on with the old
  // slices.
  await session.service.control('delay', { path, ms: 3200 });
  await updatePieSlicesScreen.open({ pieId: HOME, updateMode: 'manual', sourceUI: 'test' }, { strategy: 'modal' });
  // Checked without waitFor on purpose: the fresh targets must be there as soon as open resolves.
  expect(getTargets(HOME)).toMatchObject(instrumentShares);
  await session.service.control('delay', { path, ms: 0 });
  closeLayers({ maxZIndex: 0 });
});

test('what another device has set since is replaced only if the customer wants that, and crypto notes come in only with their warning', async () => {
  const HOME = 1012;
  await fetchAllPies(true);
  renderInApp(<></>);
  const suggestedSlices = [
    { ticker: 'BRKL_EQ', expectedShare: 0.9, issues: [] },
    { ticker: 'NVCF_EQ', expectedShare: 0.1, issues: [] },
  ];
  const review = { updateMode: 'review-update', suggestedSlices, reviewedUpdate: undefined } as const;
  // The editor opens before the other device's change, so its idea of the current slices is out of
  // date by the time of saving.
  await updatePieSlicesScreen.open({ pieId: HOME, sourceUI: 'test', ...review }, { strategy: 'modal' });
  const elsewhere = { BRKL_EQ: 0.6, GILT_EQ: 0.4 };
  await useUpdatePieSlices.endpoint.execute({ path: { pieId: HOME }, body: { instrumentShares: elsewhere } });
  await press(await screen.findByTestId('submit-allocation'));
  await press(await screen.findByText('Cancel'));
  // The button stops being busy when the cancelled attempt is over. Only then does it mean
  // something that the other device's slices are still in place.
  await waitFor(() => expect(screen.getByTestId('submit-allocation').getAttribute('aria-busy')).not.toBe('true'));
  expect(getTargets(HOME)).toMatchObject(elsewhere);
  // The second attempt agrees to the replacement, and then meets the risk warning before NVCF_EQ
  // can come in.
  await press('submit-allocation');
  await press(await screen.findByText('Replace them'));
  await press(await screen.findByText('I understand the risk'));
  await waitFor(() => expect(getTargets(HOME)).toMatchObject({ BRKL_EQ: 0.9, NVCF_EQ: 0.1 }));
  closeLayers({ maxZIndex: 0 });
});

test('the editor of a pie that another device deletes goes with it, unasked', async () => {
  const pie = await useCreateCustomPie.execute({ body: { name: 'Short-lived', instrumentShares: { WRLD_EQ: 0.8, GILT_EQ: 0.2 } } });
  const pieId = pie.ok ? pie.data.id : 0;
  renderInApp(<></>);
  await updatePieSlicesScreen.open({ pieId, updateMode: 'manual', sourceUI: 'test' }, { strategy: 'modal' });
  await press(await screen.findByTestId('share-equally'));
  // Deleted through the endpoint, so the open editor learns of it only when it tries to save.
  await useDeletePie.endpoint.execute({ path: { pieId } });
  await press(screen.getByTestId('submit-allocation'));
  await waitFor(() => expect(getOpenScreens()).toEqual([]));
  expect(screen.getByText('This pie doesn’t exist any more.')).toBeTruthy();
  // The editor has closed by itself, but its alert is still open and would carry over into the
  // next test.
  closeAllAlerts();
});

// The cases share one pie, so each saves a different share: a target left by the case before can't
// pass for a successful save. Only an active customer without a restriction is led on to
// rebalancing.
test.each([
  { status: 'ACTIVE', restriction: null, next: ['pieSuggestRebalance'], share: 0.9 },
  { status: 'REJECTED', restriction: null, next: [], share: 0.8 },
  { status: 'ACTIVE', restriction: 'RISK_TOLERANCE', next: [], share: 0.7 },
] as const)('once the slices are saved, who is $status, and may only sell for $restriction, sees $next', async (one) => {
  const { status, restriction, next, share } = one;
  const HOME = 1012;
  await fetchAllPies(true);
  renderInApp(<></>);
  setCustomerActivationStatus({ activationStatus: status });
  // Drops the reason cached by an earlier case, so that this case's answer is the one that counts.
  useGetCustomerCloseOnlyReason.reset();
  const path = '/rest/trading/v1/customers/close-only-reason';
  if (restriction) await session.service.control('answer', { path, status: 200, body: restriction });
  // The second slice takes the rest, such as 0.3 beside 0.7, so the two make up the whole pie.
  const suggestedSlices = [
    { ticker: 'BRKL_EQ', expectedShare: share, issues: [] },
    { ticker: 'GILT_EQ', expectedShare: 1 - share, issues: [] },
  ];
  const review = { updateMode: 'review-update', suggestedSlices, reviewedUpdate: undefined } as const;
  await updatePieSlicesScreen.open({ pieId: HOME, sourceUI: 'test', ...review }, { strategy: 'modal' });
  await press(await screen.findByTestId('submit-allocation'));
  // The list has to match exactly, which also proves that the editor has closed.
  await waitFor(() => expect(getOpenScreens().map(({ screenId }) => screenId)).toEqual(next));
  expect(getTargets(HOME)).toMatchObject({ BRKL_EQ: share });
  closeLayers({ maxZIndex: 0 });
  // The status and the service's answer outlive the test, so both are put back for whatever runs
  // next.
  setCustomerActivationStatus({ activationStatus: 'ACTIVE' });
  await session.service.control('answer', { path });
});
