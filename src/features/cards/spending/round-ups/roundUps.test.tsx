/*
 * Runs round-ups through the rendered app against a test service: switching on, editing, changing
 * the pie, deleting it and switching off, also where answers are late or lost. The tests share one
 * session and build on each other: the first creates the settings that later ones read with
 * getData, and the multiplier set in the second is still expected further down. Run alone or in
 * another order, many of them would find no settings. What a test changes in the service or in
 * fetch has to be put back before the next one.
 */
import { act, renderHook, screen, waitFor } from '@testing-library/react';
import { closeAllFlyouts } from '@/core/layout/flyouts/registerFlyout';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { Time, delay } from '@/core/util/time';
import { useGetCustomerCloseOnlyReason } from '@/features/customer-details/closeOnlyReason';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { fetchAllPies } from '@/features/pies/fetchPies';
import { pieContextMenu } from '@/features/pies/pieContextMenu';
import { useDuplicatePie, useGetPiesInfoByIds } from '@/features/pies/pieEndpoints';
import { getAllPies } from '@/features/pies/pieStore';
import { pies } from '@/features/pies/registerPies';
import { wallets } from '@/features/wallets/registerWallets';
import { passTime, press, pressButton, renderInApp, setUpSession } from '@/store/testing';
import { cards } from '../../registerCards';
import {
  CreateOrEditRoundUpsSettingsSchema,
  type RoundUpsSettings,
  useEditRoundUpsSettings,
  useGetEstimatedEarnings,
  useGetRoundUpsSettings,
  useGetRoundUpsTransactions,
} from '../../roundUpsEndpoints';
import { InstrumentSpendAndInvestSection } from './InstrumentSpendAndInvestSection';
import { loadRoundUpsTerms } from './loadRoundUpsTerms';
import { cashbackInvestingSettingsScreen, roundUpsDashboardScreen, spareChangeInvestingSettingsScreen } from './roundUpsScreens';
import { isRoundUpsTargetChanged } from './roundUpsTarget';
import { useGetRoundUpsTransactionsWithPies } from './useGetRoundUpsTransactionsWithPies';
import { useRoundUpsSettingsStatusForTicker } from './useSpendAndInvest';

const session = setUpSession({ features: [instruments, wallets, pies, cards], email: 'bea@example.com' });
afterEach(closeAllAlerts);
/**
 * Creating posts to exactly this path, while an edit carries more after it. That is why one fetch
 * mock below compares the end and the other looks for it anywhere.
 */
const path = '/rest/cards/v2/round-ups/settings';
/**
 * For steps that wait for the service, which can take longer than the library's default of one
 * second.
 */
const wait = { timeout: 60_000 };

test('they are switched on once, though the answer is lost, and invest what the next payment leaves over', async () => {
  await fetchAllPies(true);
  renderInApp(<></>);
  // Taken before the spy is in place; the mock would otherwise call itself.
  const send = globalThis.fetch;
  let sent = 0;
  // The service does it, and nobody hears.
  const line = jest.spyOn(globalThis, 'fetch').mockImplementation(async (url, init) => {
    // The request really goes out and is answered first, so the settings exist in the service when
    // the error is thrown. Throwing before this would test a request that never arrived.
    const answer = await send(url, init);
    // Everything but the creating POST gets through, so the app can still read the settings and
    // find out that they were made.
    if (!String(url).endsWith(path) || init?.method !== 'POST') return answer;
    sent++;
    throw new TypeError('Failed to fetch');
  });
  await spareChangeInvestingSettingsScreen.open({ sourceUI: 'test' }, { strategy: 'modal' });
  // Pressed before a pie is chosen. The count of one further down shows that this press sends no
  // request of its own.
  await press('save-round-ups-button');
  await press('roundups-target-section-choose-button');
  await press(/^round-ups-pie-/);
  await press('multiplier-section-x5');
  await press('save-round-ups-button');
  await press('accept-round-ups-terms');
  expect(await screen.findByText('From your next payment on, 5 times the change goes into House by the sea.', {}, wait)).toBeTruthy();
  // Two would mean that the app had repeated a request that had already taken effect.
  expect(sent).toBe(1);
  line.mockRestore();

  const [settings, ...others] = useGetRoundUpsSettings.getData({}) as RoundUpsSettings[];
  // The limit of 50 wasn't chosen above, so it is what the page starts with. The empty rest shows
  // that there is a single entry.
  expect([settings, others]).toEqual([expect.objectContaining({ multiplier: 5, limitAmount: 50, enabled: true }), []]);
  await press('spare-change-success-close-button');
  // Rounding 4.20 up to 5.00 leaves 0.80, and 5 times that is the 4.00 expected below.
  await roundUpsDashboardScreen.open({ sourceUI: 'test', roundUpsSettings: settings! }, { strategy: 'modal' });
  // A coffee for £4.20.
  expect(await screen.findByText('+£4.00', {}, wait)).toBeTruthy();
  // A string has to match the whole text, so the +£4.00 found before isn't among these four.
  await waitFor(() => expect(screen.getAllByText('£4.00')).toHaveLength(4), wait);
});

test('what another device has set for them stays when only the limit is changed', async () => {
  renderInApp(<></>);
  // Still has the multiplier of 5 from the first test. It is put back into the cache later as the
  // outdated state.
  const [before] = useGetRoundUpsSettings.getData({}) as [RoundUpsSettings];
  await spareChangeInvestingSettingsScreen.open({ sourceUI: 'test' }, { strategy: 'modal' });
  await press('round-ups-monthly-limit');
  await press(await screen.findByText(/^£250 a month/));
  // The other device's edit, made while the page is open with a new limit that isn't saved yet.
  await useEditRoundUpsSettings.endpoint.execute({ path: { id: before.id }, body: { multiplier: 2 } });
  // The update has to arrive before the old entry is put back, or it could come in late and hide
  // what is tested.
  await waitFor(() => expect(useGetRoundUpsSettings.getData({})).toEqual([expect.objectContaining({ multiplier: 2 })]), wait);
  // As if this device hadn't heard of it.
  act(() => useGetRoundUpsSettings.setData({}, [before]));
  await press('save-round-ups-button');
  // Had the page sent everything it knew, the old 5 would have replaced the 2.
  expect(await screen.findByText(/2 times the change goes into/, {}, wait)).toBeTruthy();
  // Reads again whatever the age of the cached entry, so that the service's own state is compared.
  await useGetRoundUpsSettings.execute({}, { staleAfterMs: 0 });
  expect(useGetRoundUpsSettings.getData({})).toEqual([expect.objectContaining({ multiplier: 2, limitAmount: 250 })]);
});

test('their answer is read without a pie, but not with half of one', () => {
  const { pie } = CreateOrEditRoundUpsSettingsSchema.shape;
  // A failed parse has no data. So null means read as no pie, and undefined means refused, as for
  // the object that has nothing but an id.
  expect([undefined, null, '', '{"id":1}'].map((text) => pie.safeParse(text).data)).toEqual([null, null, null, undefined]);
});

test('nobody waits long for an estimate before they can change them', async () => {
  const estimate = '/rest/cards/v1/round-ups/estimated-earnings';
  // With an estimate still in the cache the delay below might never be met.
  useGetEstimatedEarnings.reset();
  await session.service.control('delay', { path: estimate, ms: 8000 });
  const startedAt = Date.now();
  expect(await loadRoundUpsTerms()).toEqual({ continue: true });
  // The estimate takes 8000 ms, so staying under 7000 is possible only by going on without it.
  expect(Date.now() - startedAt).toBeLessThan(7000);
  await session.service.control('delay', { path: estimate, ms: 0 });
});

test('the investments on display stay when a further page names a pie that has been deleted', async () => {
  const [{ id: settingsId }] = useGetRoundUpsSettings.getData({}) as [RoundUpsSettings];
  const shown: unknown[] = [];
  // Notes the length at every render. A list that vanishes for a single render is caught too,
  // which a look at the final state would miss.
  renderHook(() => shown.push(useGetRoundUpsTransactionsWithPies({ settingsId }).data?.length));
  await waitFor(() => expect([shown.at(-1), useGetPiesInfoByIds.getData({ body: [] })]).toEqual([1, []]));
  // From here on only renders after the new entry count; those of the first load may well have
  // been undefined.
  shown.length = 0;
  act(() => {
    useGetRoundUpsTransactions.updateEntities(
      () => true,
      (transactions) => void transactions.push({ ...transactions[0]!, id: -1, pieId: 987_654 }),
    );
  });
  await act(() => delay(500));
  // Without a render the next check would pass on an empty array and prove nothing.
  expect(shown.length).toBeGreaterThan(0);
  expect(shown).not.toContain(undefined);
});

test('for one instrument a pie of its own is made, after the customer has agreed to leave the other one', async () => {
  closeAllAlerts();
  const selectedTarget = { type: 'INSTRUMENT', id: 'ALDR_EQ' } as const;
  const { result: status } = renderHook(() => useRoundUpsSettingsStatusForTicker('ALDR_EQ', 'SPARE_CHANGE'));
  // Round-ups may be set for another pie at this point; the status is about this one instrument.
  expect(status.current).toBe('off');
  renderInApp(<></>);
  await spareChangeInvestingSettingsScreen.open({ sourceUI: 'test', selectedTarget }, { strategy: 'modal' });
  await press('save-round-ups-button');
  // Two questions follow one another: whether a pie for the one instrument is wanted, then whether
  // the present pie may be left.
  await press('confirm-single-pie');
  await press('confirm-pie-change');
  expect(await screen.findByText(/2 times the change goes into .* round-ups\.$/, {}, wait)).toBeTruthy();
  await waitFor(() => expect(status.current).toBe('on'));
  // The existing settings got a new target; no second entry was added.
  expect(useGetRoundUpsSettings.getData({})).toHaveLength(1);
});

test('nothing goes into a crypto fund before its risk was acknowledged', async () => {
  renderInApp(<></>);
  spareChangeInvestingSettingsScreen.closeAllModals();
  // The page of the test before has to be gone, or the button pressed below could be the old one.
  await waitFor(() => expect(screen.queryByTestId('save-round-ups-button')).toBeNull());
  const before = useGetRoundUpsSettings.getData({});
  const selectedTarget = { type: 'INSTRUMENT', id: 'NVCF_EQ' } as const;
  await spareChangeInvestingSettingsScreen.open({ sourceUI: 'test', selectedTarget }, { strategy: 'modal' });
  await press('save-round-ups-button');
  await press('confirm-single-pie');
  await press('confirm-pie-change');
  await screen.findByText('I understand the risk');
  // The question about the risk is still open here, and nothing has been saved yet.
  expect(useGetRoundUpsSettings.getData({})).toEqual(before);
  closeAllFlyouts();
});

test('they are offered only for what a pie can buy', async () => {
  // Whole warrants only; a share that the customer's dealer doesn't offer.
  const tickers = ['PLMW_EQ', 'JADE_EQ', 'ALDR_EQ'];
  // The sections read their instruments from the store, so these have to be there before
  // rendering.
  await fetchInstrumentsByTickers(tickers);
  const sections = tickers.map((ticker) => (
    <div key={ticker} data-testid={ticker}>
      <InstrumentSpendAndInvestSection instrument={getInstrument(ticker)!} />
    </div>
  ));
  renderInApp(<>{sections}</>);
  // Once the third section shows its content, the zeros for the other two mean more than not
  // rendered yet.
  await screen.findByTestId('spend-and-invest-cashback');
  expect(tickers.map((ticker) => screen.getByTestId(ticker).childElementCount)).toEqual([0, 0, 1]);
});

// Target ids are text and pie ids are numbers, so '7' and 7 must count as the same pie. No target
// is no change, and an undefined pie id stands for having no settings at all.
test.each([
  [undefined, 7, false],
  [{ type: 'PIE', id: '7' }, 7, false],
  [{ type: 'PIE', id: '8' }, 7, true],
  [{ type: 'PIE', id: '8' }, undefined, true],
  [{ type: 'INSTRUMENT', id: 'ALDR_EQ' }, 7, true],
] as const)('a target %o is a change from pie %s: %s', (target, pieId, expected) =>
  expect(isRoundUpsTargetChanged(target, pieId === undefined ? null : ({ pieId } as RoundUpsSettings))).toBe(expected),
);

test('they end with the pie that they went into, and go on only once the customer has chosen another one', async () => {
  closeAllAlerts();
  renderInApp(<></>);
  spareChangeInvestingSettingsScreen.closeAllModals();
  await waitFor(() => expect(screen.queryByTestId('save-round-ups-button')).toBeNull());
  // A copy is deleted, so the pies that were there before stay.
  const copy = await useDuplicatePie.execute({ path: { pieId: getAllPies()[0]!.id }, body: { name: 'Short-lived' } });
  const { id: pieId } = (copy as { data: { id: number } }).data;
  const [{ id }] = useGetRoundUpsSettings.getData({}) as [RoundUpsSettings];
  await useEditRoundUpsSettings.execute({ path: { id }, body: { target: { type: 'PIE', id: String(pieId) } } });
  await pieContextMenu.open({ pieId });
  await press('pie-menu-delete');
  expect(await screen.findByText(/Your spare change is invested in it: that ends/)).toBeTruthy();
  await pressButton('Delete pie');
  await pressButton('Another pie for my change');
  // The settings outlive the pie: they keep its id and are merely switched off.
  await waitFor(() => expect(useGetRoundUpsSettings.getData({})).toEqual([expect.objectContaining({ pieId, enabled: false })]));
  expect(await screen.findByTestId('roundups-target-section-choose-button')).toBeTruthy();
});

test('who may only sell is told so before they choose where it goes', async () => {
  const reason = '/rest/trading/v1/customers/close-only-reason';
  await session.service.control('answer', { path: reason, status: 200, body: 'RISK_TOLERANCE' });
  // Drops the reason known so far, so that the new answer is asked for.
  useGetCustomerCloseOnlyReason.reset({});
  renderInApp(<></>);
  spareChangeInvestingSettingsScreen.closeAllModals();
  await waitFor(() => expect(screen.queryByTestId('save-round-ups-button')).toBeNull());
  // Both types are off by now, which matters: ensureCanBeInvested lets settings that are on open
  // without asking about trading.
  for (const settings of [spareChangeInvestingSettingsScreen, cashbackInvestingSettingsScreen]) {
    expect(await settings.open({ sourceUI: 'test' }, { strategy: 'modal' })).toMatchObject({ ok: false });
    expect((await screen.findByTestId('presentation-description')).textContent).toMatch(/can sell/);
    await pressButton('Got it');
    // Otherwise the second round could find the message of the first.
    await waitFor(() => expect(screen.queryByTestId('presentation-description')).toBeNull());
  }
  await session.service.control('answer', { path: reason });
});

test('who switches them off sees that also where its answer is lost', async () => {
  renderInApp(<></>);
  spareChangeInvestingSettingsScreen.closeAllModals();
  await waitFor(() => expect(screen.queryByTestId('save-round-ups-button')).toBeNull());
  const [{ id }] = useGetRoundUpsSettings.getData({}) as [RoundUpsSettings];
  await useEditRoundUpsSettings.execute({ path: { id }, body: { enabled: true } });
  // The page offers switching off for what is on, so the cache must know of the edit before it
  // opens.
  await useGetRoundUpsSettings.execute({}, { staleAfterMs: 0 });
  await spareChangeInvestingSettingsScreen.open({ sourceUI: 'test' }, { strategy: 'modal' });
  // The edit is answered with a 504, so the success message below can't rest on a good reply.
  await session.service.control('lose-answer', { path, status: 504 });
  await press('switch-off-round-ups-button');
  await pressButton('Stop');
  expect(await screen.findByText('Your change is no longer invested')).toBeTruthy();
  await session.service.control('lose-answer', { path });
  await pressButton('Close');
});

test('a change to another instrument that never left isn’t told as done, and keeps nobody from switching them off', async () => {
  closeAllAlerts();
  renderInApp(<></>);
  spareChangeInvestingSettingsScreen.closeAllModals();
  // This button is expected to be absent later, so one left over from an earlier test would spoil
  // the check.
  await waitFor(() => expect(screen.queryByTestId('spare-change-success-close-button')).toBeNull());
  const [{ id }] = useGetRoundUpsSettings.getData({}) as [RoundUpsSettings];
  await useEditRoundUpsSettings.execute({ path: { id }, body: { enabled: true } });
  await useGetRoundUpsSettings.execute({}, { staleAfterMs: 0 });
  const before = useGetRoundUpsSettings.getData({});
  const send = globalThis.fetch;
  let sent = 0;
  const line = jest.spyOn(globalThis, 'fetch').mockImplementation((url, init) => {
    // Unlike in the first test the edit is refused before it is sent, so the service never learns
    // of it.
    if (!String(url).includes(path) || init?.method !== 'PUT') return send(url, init);
    sent++;
    return Promise.reject(new TypeError('Failed to fetch'));
  });
  const selectedTarget = { type: 'INSTRUMENT', id: 'BRKL_EQ' } as const;
  await spareChangeInvestingSettingsScreen.open({ sourceUI: 'test', selectedTarget }, { strategy: 'modal' });
  await press('save-round-ups-button');
  await press('confirm-single-pie');
  await pressButton('Change it');
  await waitFor(() => expect(sent).toBe(1), wait);
  // Absence can't be waited for, so a wrong success page gets time to turn up.
  await act(() => delay(1500));
  // Switching off is an edit as well and has to reach the service.
  line.mockRestore();
  expect(screen.queryByTestId('spare-change-success-close-button')).toBeNull();
  expect(screen.getByTestId('save-round-ups-button')).toBeTruthy();
  expect(useGetRoundUpsSettings.getData({})).toEqual(before);
  await screen.findByText(/: no answer yet\.$/, {}, wait);
  await press('switch-off-round-ups-button');
  await pressButton('Stop');
  expect(await screen.findByText('Your change is no longer invested')).toBeTruthy();
  passTime(Time.MINUTE);
  expect(await screen.findByText('Round up what you pay, into Brackley Motors', {}, wait)).toBeTruthy();
});
