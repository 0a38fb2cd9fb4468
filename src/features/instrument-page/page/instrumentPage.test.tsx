/*
 * Renders parts of the instrument page in the app's test surroundings and checks what the customer
 * can read or press. Answers come from the test session, and a held answer, a mock socket event or
 * an adjusted server time brings about the moments that are hard to time. Sheets, stores and
 * endpoint data are reached as the app reaches them, so several tests compare with a state taken
 * beforehand or put back what they changed.
 */
import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react';
import { AudioModule } from 'expo-audio';
import { useEffect } from 'react';
import { dispatch } from '@/core/centralStore/centralStore';
import { ModalInfoContext } from '@/core/layout/layoutContexts';
import { FocusExtensionProvider } from '@/core/layout/screenFocus';
import { ScreenPropsProvider, type ScreenProps } from '@/core/layout/screenProps';
import { useWindowMetricsStore } from '@/core/layout/windowMetrics';
import type { Dealer } from '@/core/schemas/accountKinds';
import { emitMockWebSocketEvent } from '@/core/socket/connection';
import { equityPortfolioWsClient, getEquityPortfolioWsTickerId } from '@/core/socket/portfolioRooms';
import { CoreText } from '@/core/ui/CoreText';
import { settings } from '@/core/util/buildSettings';
import { ServerTime } from '@/core/util/serverTime';
import { Time, delay } from '@/core/util/time';
import { abandonPresses, asPress, useIsPressCovered } from '@/core/util/unansweredPresses';
import { homeAdvancedModeChartsScreen } from '@/features/charts/homeAdvancedModeChartsScreen';
import {
  LightweightChartContextProvider,
  setLightweightChartInterval,
  setLightweightChartPeriod,
  useSetLightweightChartSelection,
} from '@/features/charts/lightweightChartPreferences';
import { useSetLanguage } from '@/features/customer-details/settingsDetails';
import { getAiSummaryPlayingScreenId, setAiSummaryPlayingScreenId } from '@/features/instruments/aiSummaryScreenStore';
import { useGetEtfFundamentalsAllHoldingsEndpoint } from '@/features/instruments/etfFundamentals';
import { useEtfAllHoldingsPaginated } from '@/features/instruments/etfHoldings';
import type { Instrument, InstrumentType } from '@/features/instruments/instrument';
import { completeSectionsOrder } from '@/features/instruments/instrumentSections';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { useGetSummaryDisclaimerConsent } from '@/features/instruments/instrumentSummary';
import { instruments } from '@/features/instruments/registerInstruments';
import { useGetWorkingScheduleOpenCloseInfo } from '@/features/instruments/tradingHours';
import { search } from '@/features/search/registerSearch';
import { searchSlice } from '@/features/search/searchSlice';
import * as clipboard from '@/platform/clipboard';
import * as device from '@/platform/orientation';
import { getPositions, getPositionsTickers, setPositions } from '@/store/account/positions';
import { getCustomerDealer } from '@/store/customer/customer';
import { holdAnswer, renderInApp, setUpSession } from '@/store/testing';
import { InstrumentStockGeneralInfoSection } from '../company/InstrumentStockGeneralInfoSection';
import { InstrumentAiSummarySection } from '../details/InstrumentAiSummarySection';
import { InstrumentDetailsTags } from '../details/InstrumentDetailsTags';
import { EtfAllocationsScreenContent } from '../funds/EtfAllocationsScreenContent';
import { EtfHoldingTile } from '../funds/EtfAllocationTile';
import { getInstrumentKidDocumentUrl } from '../instrumentDetails';
import { instrumentIssueFlyout } from '../instrumentIssueFlyouts';
import type { InstrumentScreenParams } from '../instrumentScreen';
import { logInstrumentViewedEndpoint } from '../instrumentViewed';
import { EquityInstrumentInvestment } from '../investment/EquityInstrumentInvestment';
import { TradingNoticesList } from '../notices/TradingNoticesList';
import { instrumentPage } from '../registerInstrumentPage';
import { tradingNoticesWsClient } from '../tradingNotices';
import { InstrumentHeader } from './InstrumentHeader';
import { InstrumentScreenMoreActionsButton } from './instrumentHeaderButtons';
import { InstrumentScreenContainer } from './InstrumentScreenContainer';
import { InstrumentSections } from './InstrumentSections';
import { useInstrumentButtonsKind, useTradeButtons } from './TradeButtons';

/**
 * Kept in a constant because the last two tests log in as other customers through it. Neither logs
 * the earlier one back in itself.
 */
const session = setUpSession({ features: [instrumentPage, instruments, search] });

/**
 * Only the screen context is supplied, and the cast hides that; a component that reads another
 * screen prop gets undefined. The id has to differ from the one that takes over the playback
 * further down.
 */
const screenProps = { useScreenContext: () => [{ id: 'this screen' }] } as unknown as ScreenProps;
/**
 * The summary section needs screen props around it, and both summary tests draw it this way.
 */
const SummaryOnScreenContent = () => (
  <ScreenPropsProvider value={screenProps}>
    <InstrumentAiSummarySection instrument={getInstrument('ALDR_EQ')!} />
  </ScreenPropsProvider>
);

test('a press on the name opens the details, with papers and other listings', async () => {
  renderInApp(<InstrumentHeader instrument={getInstrument('ALDR_EQ')!} />);
  fireEvent.click(await screen.findByTestId('instrument-header'));
  expect((await screen.findByTestId('instrument-details-full-name')).textContent).toContain('ordinary shares');
  expect(await screen.findByText('Annual report')).toBeTruthy();
  expect(await screen.findByTestId('instrument-name-ALDR.US_EQ')).toBeTruthy();
});

// The parameter says whether the page still has the focus when the slow answer arrives: with it
// the sheet opens, without it the sheet must stay away.
test.each([true, false])('details that take long leave the page free, and open only over it: %s', async (isOnDisplay) => {
  const schedule = holdAnswer('/rest/working-schedules', true);
  // Resets the endpoint so that opening the details has to wait for the held answer and can't use
  // an earlier one.
  useGetWorkingScheduleOpenCloseInfo.reset();
  const draw = (isFocused: boolean) => (
    <FocusExtensionProvider isFocused={isFocused}>
      <InstrumentHeader instrument={getInstrument('ALDR_EQ')!} />
    </FocusExtensionProvider>
  );
  const { rerender } = renderInApp(draw(true));
  const countSheets = () => screen.queryAllByTestId('instrument-details-full-name').length;
  // Sheets from an earlier test may still be in the document, so only the difference counts: one
  // before and two after make the expected 1.
  const before = countSheets();
  fireEvent.click(await screen.findByTestId('instrument-header'));
  await screen.findByTestId('loader');
  // The wait gives a cover over the page time to appear, and the next line shows that none has.
  await act(() => delay(300));
  expect(useIsPressCovered.getState()).toBe(false);
  rerender(draw(isOnDisplay));
  // The request must really be waiting before it is let through; otherwise the loss of focus could
  // come at the wrong moment.
  await schedule.isHeld();
  schedule.letThrough();
  await waitFor(() => expect(screen.queryByTestId('loader')).toBeNull(), { timeout: 60_000 });
  // That no sheet opens can't be waited for, so the test gives a wrong one time to appear before
  // it counts.
  await act(() => delay(300));
  expect(countSheets() - before).toBe(isOnDisplay ? 1 : 0);
});

// Each row tells what happens between the press and the arrival of the menu's code, and how many
// menus should then be open.
test.each([
  ['doesn’t come over what was gone on to', () => asPress(abandonPresses), 0],
  ['opens for whoever waits', () => {}, 1],
])('what else can be done with an instrument %s', async (_name, goOn, sheets) => {
  const props = { instrument: getInstrument('ALDR_EQ')!, sourceUI: 'test', shouldShowAddPriceAlertAction: false, screenId: '' };
  renderInApp(<InstrumentScreenMoreActionsButton {...props} />);
  fireEvent.click(screen.getByTestId('instrument-more-actions'));
  goOn();
  // Importing the same module waits for the load that the press began; the short delay after it
  // leaves room for the menu to be drawn.
  await import('./moreActions');
  await act(() => delay(100));
  expect(screen.queryAllByText('Share')).toHaveLength(sheets);
});

test('a press on an instrument’s ISIN copies it', () => {
  // The mock keeps the test away from a real clipboard and records the exact text handed over.
  const copy = jest.spyOn(clipboard, 'copyText').mockResolvedValue();
  renderInApp(<InstrumentDetailsTags instrument={getInstrument('GILT_EQ')!} />);
  fireEvent.click(screen.getByTestId('instrument-details-isin'));
  expect(copy).toHaveBeenCalledWith('IE00ZELVGLT7');
});

// The day is named for the period of one day, but for one month only the month and the year.
test.each([
  ['ONE_DAY', '15 June 2026'],
  ['ONE_MONTH', 'June 2026'],
] as const)('a point of %s that is held on the chart tells its price and its date', async (period, date) => {
  setLightweightChartPeriod('ALDR_EQ', period);
  // Date.UTC counts months from 0, so 5 is June, and the division turns milliseconds into seconds.
  // Noon keeps the date at the 15th in time zones from UTC-12 to UTC+11.
  const candle = { timestamp: Date.UTC(2026, 5, 15, 12) / 1000, close: 17.5 };
  // Stands in for a finger on the chart. It has to be drawn inside the provider, next to the
  // header, so that both share one selection.
  const Hold = () => {
    const select = useSetLightweightChartSelection();
    useEffect(() => select({ candle, candleIndex: 0, reference: 14 }), [select]);
    return null;
  };
  renderInApp(
    <LightweightChartContextProvider ticker="ALDR_EQ">
      <InstrumentHeader instrument={getInstrument('ALDR_EQ')!} />
      <Hold />
    </LightweightChartContextProvider>,
  );
  // The change is reckoned from the reference: 17.5 - 14 = 3.50, and 3.50 / 14 = 25 per cent. The
  // parent is read because the change stands beside the date, not in it.
  expect((await screen.findByText(date)).parentElement!.textContent).toContain('3.50 (25');
});

test('the last change is today’s only on a day with trading', async () => {
  const instrument = getInstrument('ALDR_EQ')!;
  // Status and clock change within one act, so the header isn't checked with only one of them
  // moved.
  const tell = (status: string, now: number) =>
    act(() => {
      emitMockWebSocketEvent('working-schedule', { id: instrument.exchangeId, status });
      ServerTime.adjust(now);
    });
  setLightweightChartInterval('ALDR_EQ', 'day');
  tell('OPEN', Date.now());
  renderInApp(<InstrumentHeader instrument={instrument} />);
  await screen.findByText(/today$/);
  // Two days on with the exchange closed, the last change belongs to an earlier day, and the label
  // turns from today into a date that ends in its year.
  tell('CLOSED', Date.now() + 2 * Time.DAY);
  expect(await screen.findByText(/^\d.* 20\d\d$/)).toBeTruthy();
  // Besides checking the way back, this sets the server time to the present again after the jump
  // of two days.
  tell('OPEN', Date.now());
  await screen.findByText(/today$/);
});

test.each<[Dealer, InstrumentType, string | undefined]>([
  ['ZELVAU', 'STOCK', '/legal-documentation/au/cfd/Equity-Key-Information-Document_EN.pdf'],
  ['KORAUK', 'CRYPTO', '/en/kid-documents'],
  ['KORA', 'WARRANT', '/en/kid-documents-bg'],
  ['KORA', 'INDEX', '/legal-documentation-bg/en/Index-Key-Information-Document.pdf'],
])('%s has the key information on CFDs of a %s at %s', (dealer, type, path) => {
  // A copy with another category and type, so the rows need no instruments of their own and the
  // stored one stays as it is.
  const cfd = { ...getInstrument('ALDR_EQ')!, category: 'CFD' as const, type };
  expect(getInstrumentKidDocumentUrl(cfd, null, dealer, 'en', false)?.[0]?.url).toBe(settings.websiteUrl + path);
  // The same call with its last argument true gives no document for any of the rows.
  expect(getInstrumentKidDocumentUrl(cfd, null, dealer, 'en', true)).toBeUndefined();
});

test('a phone that turns while the page is still sliding in opens the large chart', () => {
  useWindowMetricsStore.getState().setWindowMetrics({ dimensions: { width: 390, height: 844 } });
  // Filled by the mock below with the callback that the container passes to the orientation hook.
  // Each render replaces it, so the test calls the latest one.
  let hold = (_orientation: device.Orientation) => {};
  jest.spyOn(device, 'useHeldOrientation').mockImplementation((report) => void (hold = report));
  // Mocked to resolve at once: what matters is that the chart was asked for, not that its screen
  // is drawn.
  const open = jest.spyOn(homeAdvancedModeChartsScreen, 'open').mockResolvedValue(undefined as never);
  const first = { ...screenProps, navigation: { indexInStack: 0 } } as unknown as ScreenProps<InstrumentScreenParams>;
  renderInApp(
    <ModalInfoContext.Provider value={{ type: 'full-screen-modal' } as never}>
      <ScreenPropsProvider value={first as ScreenProps}>
        <InstrumentScreenContainer {...first} ticker="ALDR_EQ" mode="trading" sourceUI="test" />
      </ScreenPropsProvider>
    </ModalInfoContext.Provider>,
  );
  // Both reports follow the render directly, with no wait for the transition; portrait comes
  // first, so that landscape is a turn.
  for (const orientation of ['PORTRAIT', 'LANDSCAPE'] as const) hold(orientation);
  expect(open).toHaveBeenCalledWith({ ticker: 'ALDR_EQ' }, expect.anything());
});

test('no order begins on the page of what can’t be traded, and what is held can be sold', () => {
  // Renders the hook afresh for each case, with the changes laid over a copy of the instrument.
  const getKind = (ticker: string, changes: Partial<Instrument> = {}) =>
    renderHook(() => useInstrumentButtonsKind({ ...getInstrument(ticker)!, ...changes })).result.current;
  const [held] = getPositionsTickers();
  // What is held can be traded as usual, but once it isn't tradable there is no kind at all, and
  // so no buttons.
  expect([getKind(held!), getKind(held!, { tradable: false })]).toEqual(['trading', undefined]);
  const dealerExclusions = [getCustomerDealer()!];
  // Excluding the customer's own dealer rules out buying. The held instrument can still be sold,
  // which gives sell-only, while the other isn't held and is view-only.
  expect([getKind(held!, { dealerExclusions }), getKind('JADE_EQ', { dealerExclusions })]).toEqual(['sell-only', 'view-only']);
});

test('an instrument is added to a pie only while somebody chooses for one', () => {
  const { setPieTickers, resetPieTickers } = searchSlice.actions.global;
  // Shows the button's text, or the description where there is no button, so one element covers
  // all three states.
  const Button = () => {
    const buttons = useTradeButtons(getInstrument('ALDR_EQ')!, { mode: 'view-in-pie', sourceUI: '' });
    return <CoreText.Caption testID="add-to-pie">{buttons?.primaryButton?.text ?? buttons?.description}</CoreText.Caption>;
  };
  renderInApp(<Button />);
  // The order of the steps is the test: a pie with the instrument in it, then an empty one, then
  // none. Each action runs in its own act, so the text is read after the new render.
  const texts = [setPieTickers(['ALDR_EQ']), setPieTickers([]), resetPieTickers()].map((action) => {
    act(() => void dispatch(action));
    return screen.getByTestId('add-to-pie').textContent;
  });
  expect(texts).toEqual(['Take out of the pie', 'Add to the pie', 'You can trade this once you’re done with your pie']);
});

test('what a fund is made of says so while it loads, and when nobody knows', async () => {
  renderInApp(<EtfAllocationsScreenContent ticker="ALDR_EQ" />);
  // Checked without waiting, as the progress bar is there only until the answer comes; the empty
  // state is then waited for.
  expect(screen.getByRole('progressbar')).toBeTruthy();
  expect(await screen.findByTestId('empty-state')).toBeTruthy();
});

test('what a fund holds from outside the catalogue has its letters beside it, too', () => {
  renderInApp(<EtfHoldingTile holding={{ ticker: 'OUTS', externalName: 'Elsewhere Ltd', percentage: 0.6 }} />);
  // With no catalogue entry to draw on, the first two letters of the ticker OUTS stand in.
  expect(screen.getByText('OU')).toBeTruthy();
});

test('who reads on in all that a fund holds keeps their place when it is read again', async () => {
  // A page holds 20, so the first answer fills 20 places and the next page makes 40.
  const { result } = renderHook(() => useEtfAllHoldingsPaginated('WRLD_EQ', '', 20));
  await waitFor(() => expect(result.current.data).toHaveLength(20));
  act(() => void result.current.getNextPage());
  // Kept to be compared by identity: reading again yields new objects even where the contents are
  // equal, so a different first entry proves that the new answer is in.
  const [before] = result.current.data;
  act(() => useGetEtfFundamentalsAllHoldingsEndpoint.invalidate(() => true));
  await waitFor(() => expect(result.current.data[0]).not.toBe(before));
  // What follows from the new answer comes after it.
  await act(() => delay(20));
  // Falling back to 20 here would mean that the reader had been thrown back to the first page.
  expect(result.current.data).toHaveLength(40);
});

test('notices come, change and go while they are on display', async () => {
  renderInApp(<TradingNoticesList ticker="ALDR_EQ" gap={20} />);
  // The events below are meant to change a list that is already there, so they wait until the
  // first one for this ticker has been answered.
  await waitFor(() => expect(tradingNoticesWsClient.getEventData('tn-sync', 'ALDR_EQ')).toBeTruthy());
  // The content carries a placeholder, which the display fills from params: {day} becomes Friday.
  const tell = (action: string, id: number, content: string) =>
    act(() => emitMockWebSocketEvent('tn', { action, notice: { id, ticker: 'ALDR_EQ', content, params: { day: 'Friday' } } }));
  tell('CREATED', 1, 'Closed on {day}');
  // Nothing in this test creates notice 2; it is only modified, and it is expected to stand before
  // notice 1.
  tell('MODIFIED', 2, 'Slow on {day}');
  await waitFor(() => expect(screen.getByTestId('trading-notices').textContent).toBe('Slow on FridayClosed on Friday'));
  tell('MODIFIED', 1, 'Open on {day}');
  // With 2 gone, only the changed text of 1 may remain, which covers changing and deleting in one
  // check.
  tell('DELETED', 2, '');
  await waitFor(() => expect(screen.getByTestId('trading-notices').textContent).toBe('Open on Friday'));
});

test.each([
  ['notices', () => <TradingNoticesList ticker="GOLD" gap={20} />, /^Prices may move faster/, /^Wenn ein Markt öffnet/],
  [
    'what a company says of itself',
    () => <InstrumentStockGeneralInfoSection instrument={getInstrument('ALDR_EQ')!} />,
    /has been in business since/,
    /gibt es seit/,
  ],
])('%s: the text follows the customer’s language', async (_name, draw, english, german) => {
  // Drawn once only: the German text has to replace the English one in the mounted component when
  // the language changes.
  renderInApp(draw());
  expect(await screen.findByText(english)).toBeTruthy();
  await useSetLanguage.execute({ body: { language: 'de' } });
  expect(await screen.findByText(german)).toBeTruthy();
  // Puts the language back, since the tests after this one look for English texts.
  await useSetLanguage.execute({ body: { language: 'en' } });
});

test('an issue says what can be done about it, and closes with the press', async () => {
  // The flyout is opened by a call and not by a component, so the app around it is drawn with
  // nothing inside.
  renderInApp(null as never);
  const onActionPress = jest.fn();
  const resolveAction = { name: 'EDIT' };
  const issue = { name: 'VIEW_ONLY', severity: 'REVERSIBLE' as const };
  await instrumentIssueFlyout.open({ ticker: 'ALDR_EQ', issue, resolveActionConfig: { resolveAction }, onActionPress });
  expect(await screen.findByText(/^ALDR can be looked at/)).toBeTruthy();
  fireEvent.click(screen.getByText('Edit the pie'));
  // The handler gets the action and the ticker, but not the issue itself.
  expect(onActionPress).toHaveBeenCalledWith({ resolveAction, ticker: 'ALDR_EQ' });
  await waitFor(() => expect(screen.queryByText('Edit the pie')).toBeNull());

  // One that has no texts here yet.
  await instrumentIssueFlyout.open({ ticker: 'ALDR_EQ', issue: { ...issue, name: 'NEW_RULE' }, onActionPress });
  expect(await screen.findByText('Not traded as usual')).toBeTruthy();
  expect(await screen.findByText(/^ALDR may not be bought/)).toBeTruthy();
});

test('who reads a summary first hears what it is worth, once', async () => {
  renderInApp(<SummaryOnScreenContent />);
  // Waits until the consent is known to be missing, so the press that follows meets an answer and
  // not a gap.
  await waitFor(() => expect(useGetSummaryDisclaimerConsent.getData({})).toBe(false));
  fireEvent.click(await screen.findByTestId('read-summary'));
  fireEvent.click(await screen.findByText('I understand'));
  expect(await screen.findByText('What to watch')).toBeTruthy();
  // The consent now stands in the endpoint's data, so a later reading needn't ask for it again.
  expect(useGetSummaryDisclaimerConsent.getData({})).toBe(true);
});

test('a summary is read out until it is paused, or until another one is', async () => {
  // Playing and pausing are mocked, so no sound is needed and the calls can be counted.
  const play = jest.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue();
  const pause = jest.spyOn(HTMLMediaElement.prototype, 'pause').mockReturnValue();
  // The web player's class isn't in the module's type, hence the cast. Spying on the prototype
  // also catches players that are made later.
  const { AudioPlayerWeb } = AudioModule as unknown as { AudioPlayerWeb: typeof AudioModule.AudioPlayer };
  const showOnLockScreen = jest.spyOn(AudioPlayerWeb.prototype, 'setActiveForLockScreen');
  renderInApp(<SummaryOnScreenContent />);
  const button = await screen.findByTestId('listen-to-summary');
  fireEvent.click(button);
  await waitFor(() => expect(play).toHaveBeenCalledTimes(1));
  // Without a picture there is no address either: phones throw at an empty one.
  expect(showOnLockScreen).toHaveBeenCalledWith(true, expect.objectContaining({ artworkUrl: undefined }));
  // In a browser the sound begins before it has come.
  act(() => void ['play', 'loadeddata'].map((name) => play.mock.contexts[0]!.dispatchEvent(new Event(name))));
  // The mocked play sends no events of its own, so the test dispatches them on the element that
  // play was called on before it reads the label.
  expect(button.textContent).toBe('Pause');
  // Forgets earlier calls, so that the expectation below can be met only by a pause that follows
  // the change of screen.
  pause.mockClear();
  act(() => setAiSummaryPlayingScreenId('another screen'));
  expect(pause).toHaveBeenCalled();
  expect(button.textContent).toBe('Go on');
  // Pausing here must not take the playback away from the screen that has just claimed it.
  expect(getAiSummaryPlayingScreenId()).toBe('another screen');
});

test('what is held of an instrument stays live on its page', async () => {
  const key = getEquityPortfolioWsTickerId('ALDR_EQ');
  // Shows that nothing had asked for this ticker before, so the answer below comes from drawing
  // the sections.
  expect(equityPortfolioWsClient.isAnswered(key)).toBe(false);
  // The transition is left unfinished on purpose: the live positions don't wait for it, unlike the
  // sections after the fourth.
  const { unmount } = renderInApp(
    <InstrumentSections instrument={getInstrument('ALDR_EQ')!} sourceUI="" screenTransitionFinished={false} />,
  );
  await waitFor(() => expect(equityPortfolioWsClient.isAnswered(key)).toBe(true));
  unmount();
});

test('a new price changes what a return says, and puts no other text in its place', () => {
  renderInApp(<EquityInstrumentInvestment instrument={getInstrument('ALDR_EQ')!} />);
  // The element itself is kept, not only its text, so that the check can tell an update from a
  // replacement.
  const text = screen.getByText(/^[+-]?£\S+ \(/);
  act(() => setPositions(getPositions({ sorted: false }).map((position) => ({ ...position, ppl: 12.34 }))));
  // If the element had been replaced, isConnected would be false and the match would fail;
  // otherwise its own text must show the new return.
  expect(text.isConnected && text.textContent).toMatch(/^\+£12\.34 /);
});

test('a share that isn’t traded yet says so beneath its first price', async () => {
  renderInApp(<InstrumentHeader instrument={getInstrument('PLMR_EQ')!} />);
  expect(await screen.findByText('Trading starts soon')).toBeTruthy();
});

test('the service is told of a view only where it may make an alert of it', async () => {
  const result = await logInstrumentViewedEndpoint.execute({ query: { ticker: 'ALDR_EQ' } });
  // Had the call succeeded, the left side would be false and the comparison would fail, so this
  // checks both the refusal and its code.
  expect(!result.ok && result.error.info).toEqual({ code: 'UnnecessaryAction' });
});

test('an order that lacks newer sections is completed', () => {
  // The missing sections aren't just added at the end: two of them come between stats, which keeps
  // its place, and positions, which moves back.
  expect(completeSectionsOrder('CRYPTO', ['stats', 'positions']).slice(0, 3)).toEqual(['stats', 'investment', 'pendingOrders']);
});

test('the details of a CFD open with its margin, in hundredths of a per cent', async () => {
  await session.logIn('bruno@example.com');
  renderInApp(<InstrumentHeader instrument={getInstrument('EURUSD')!} />);
  fireEvent.click(await screen.findByTestId('instrument-header'));
  // Waits for the details to be there, after which the margin can be read without waiting.
  await screen.findByText('Currencies');
  expect(screen.getByText('3.33%')).toBeTruthy();
});

test('who holds what isn’t traded any more reads so, in place of a loss of all of it', async () => {
  await session.logIn('finn@example.com');
  const instrument = getInstrument('OLDB_EQ')!;
  renderInApp(
    <>
      <InstrumentHeader instrument={instrument} />
      <EquityInstrumentInvestment instrument={instrument} />
    </>,
  );
  expect(await screen.findByText('No longer traded')).toBeTruthy();
  // The investment is drawn apart from the header, so it gets its own wait before the whole text
  // is read.
  await screen.findByText('Value');
  // A dash stands for both the value and the return, while the 400 shares are still counted.
  // Either kind of dash will do.
  expect(document.body.textContent).toMatch(/Value[-–]Return[-–]Shares400/);
});
