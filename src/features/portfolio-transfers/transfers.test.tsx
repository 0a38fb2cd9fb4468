import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react';
import { pdfPreviewScreen } from '@/core/documents/pdfPreviewScreen';
import { useGetFeaturesEdge } from '@/core/flags/featuresEdge';
import { translate } from '@/core/l10n/translate';
import { ScreenPropsProvider } from '@/core/layout/screenProps';
import type { TradingType } from '@/core/schemas/accountKinds';
import { useGlobalLoaderStore } from '@/core/ui/components/globalLoader';
import { err, ok } from '@/core/util/result';
import { ServerTime } from '@/core/util/serverTime';
import { delay } from '@/core/util/time';
import { abandonPresses, asPress } from '@/core/util/unansweredPresses';
import type { Instrument } from '@/features/instruments/instrument';
import { instruments } from '@/features/instruments/registerInstruments';
import { useGetIsaAllowance } from '@/features/payments/isaAllowance';
import { useIsInstrumentTransferred } from '@/features/search/transferredInstruments';
import { shareLending } from '@/features/share-lending/registerShareLending';
import { useGetShareLendingStatus, useSetShareLendingStatus } from '@/features/share-lending/shareLendingEndpoints';
import { useGetInterestOnCashOverview } from '@/features/wallets/interestEndpoints';
import { getAccountId, setCustomerActivationStatus } from '@/store/customer/customer';
import { holdAnswer, openMainTab, press, pressButton, renderInApp, setUpSession } from '@/store/testing';
import { splitByMatches } from './brokers/BrokerItem';
import { getCanTransferInto } from './brokers/brokerSettings';
import { IncomingPortfolioTransferBrokersScreenContent } from './brokers/IncomingPortfolioTransferBrokersScreenContent';
import { PortfolioTransfersDashboardList } from './dashboard/PortfolioTransfersDashboardScreenContent';
import { validateAveragePurchasePrice } from './details/averagePurchasePrice';
import { PortfolioTransferDetailsOverviewTab } from './details/PortfolioTransferDetailsOverviewTab';
import { acknowledgePortfolioTransfersAndOpenCompletionScreen, fetchPortfolioTransfers } from './followTransfers';
import { confirmSecondTransfer } from './incoming/confirmations';
import {
  IncomingPortfolioTransferFeatureList,
  IncomingPortfolioTransferIntroScreenContent,
} from './incoming/IncomingPortfolioTransferIntroScreenContent';
import { IncomingPortfolioTransferIsaDetailsScreenContent } from './incoming/IncomingPortfolioTransferIsaDetailsScreenContent';
import { TransferTypeSection } from './incoming/IncomingPortfolioTransferSippDetailsScreenContent';
import { useOpenIncomingPortfolioTransferFormReviewScreen } from './incoming/submission';
import { incomingPortfolioTransferInstrumentDetailsScreen } from './incomingPortfolioTransferInstrumentDetailsScreen';
import {
  useGetPortfolioTransferBrokers,
  useSubmitIncomingPortfolioTransfer,
  useSubmitIncomingSippPortfolioTransferForm,
} from './incomingTransferEndpoints';
import {
  endIncomingTransfer,
  resetState,
  setAccountDetails,
  setEarlierIds,
  setInstrument,
  setSelectedBroker,
  updateCurrentIsaTaxYearSubscription,
  useIncomingPortfolioTransferFlowStore,
} from './incomingTransferFlow';
import {
  incomingPortfolioTransferAccountInfoScreen,
  incomingPortfolioTransferBrokersScreen,
  incomingPortfolioTransferFormReviewScreen,
} from './incomingTransferScreens';
import { navigateToPortfolioTransfer } from './navigateToPortfolioTransfer';
import { CancelPortfolioTransferButton } from './outgoing/cancelTransfer';
import { OutgoingPortfolioTransferIntroScreenContent } from './outgoing/OutgoingPortfolioTransferIntroScreenContent';
import { OutgoingPortfolioTransferStepsScreenContent } from './outgoing/OutgoingPortfolioTransferStepsScreenContent';
import { outgoingPortfolioTransferIntroScreen } from './outgoing/outgoingTransferScreens';
import { Subscriptions } from './outgoing/transferDetailsList';
import { useOnAcceptConsent, useOpenSubmitted } from './outgoing/useOnAcceptConsent';
import {
  SippOutgoingPortfolioTransferBookAppointmentPromptScreenContent,
  SippOutgoingPortfolioTransferBookAppointmentScreenContent,
} from './pension/guidanceSteps';
import { startPensionFlow } from './pension/pensionTransferFlow';
import { SippOutgoingPortfolioTransferDetailsScreenContent } from './pension/SippOutgoingPortfolioTransferDetailsScreenContent';
import { portfolioTransfers } from './registerPortfolioTransfers';
import { getConsentStanding, getSubmissionStanding, sendSigned } from './signature/sendSigned';
import { getSignaturePadSize } from './signature/SignatureScreenContent';
import {
  useAcceptPortfolioTransferConsent,
  useAcknowledgePortfolioTransfer,
  useGetPortfolioTransferDetails,
  useGetPortfolioTransfers,
} from './transferEndpoints';
import type { PortfolioTransfer } from './transferRecords';
import { portfolioTransferCompletedScreen, portfolioTransferDetailsScreen, portfolioTransferSubmittedScreen } from './transferScreens';

const session = setUpSession({ features: [instruments, portfolioTransfers, shareLending] });
const [openDetails, openIntro, openCompleted, openSubmitted] = [
  portfolioTransferDetailsScreen,
  outgoingPortfolioTransferIntroScreen,
  portfolioTransferCompletedScreen,
  portfolioTransferSubmittedScreen,
].map((handle) => jest.spyOn(handle as typeof portfolioTransferSubmittedScreen, 'open').mockResolvedValue(undefined as never));
const openReview = jest.spyOn(incomingPortfolioTransferFormReviewScreen, 'open').mockResolvedValue(undefined as never);
const consent = jest.spyOn(useAcceptPortfolioTransferConsent, 'execute');
beforeEach(() => jest.clearAllMocks());

const signatureDataUrl = `data:image/png;base64,${'A'.repeat(200)}`;
const readTransfers = async () => {
  const result = await useGetPortfolioTransfers.execute({}, { staleAfterMs: 0 });
  return result.ok ? result.data : [];
};
const find = (direction: string, status: string) =>
  useGetPortfolioTransfers.getData({})!.find((transfer) => transfer.direction === direction && transfer.status === status)!;
const expectAlert = async (reason: 'ended' | 'unknown') => {
  await screen.findByText(translate(`portfolio-transfer.error.${reason}.title`) ?? '');
  fireEvent.click(screen.getByTestId('modal-alert-button-0'));
  await waitFor(() => expect(screen.queryByTestId('modal-alert')).toBeNull());
};

test('a log-in leads to what still waits for a signature once the customer is free, and tells once of what has arrived', async () => {
  await session.logIn('freda@example.com');
  // Nobody has been told of it yet.
  await waitFor(() => expect(find('IN', 'COMPLETED').acknowledged).toBe(false));

  const getParameters = (opening: typeof openIntro) => opening!.mock.calls.map(([params]) => params);
  const toBeSigned = (direction: string) =>
    expect.objectContaining({ transferId: find(direction, 'PENDING_CONSENT').id, sourceUI: 'login-prompt' });
  const outgoing = toBeSigned('OUT');
  const { undo } = useGetPortfolioTransfers.updateData({}, (transfers) => {
    // Signed in the list before they were free.
    for (const transfer of transfers) if (transfer.direction === 'OUT') transfer.status = 'IN_COMMUNICATION';
  });
  openMainTab();
  await waitFor(() => expect(getParameters(openDetails)).toEqual([toBeSigned('IN')]));
  expect(openIntro).not.toHaveBeenCalled();
  await waitFor(() => expect(openCompleted).toHaveBeenCalledTimes(1));
  expect(openCompleted).toHaveBeenCalledWith(
    {
      isStocksTransfer: true,
      isInPart: false,
      brokers: ['Brightmere Invest'],
      transferIds: [find('IN', 'COMPLETED').id],
      sourceUI: 'login-prompt',
    },
    expect.anything(),
  );
  expect(find('IN', 'COMPLETED').acknowledged).toBe(true);

  undo();
  await fetchPortfolioTransfers();
  await waitFor(() => expect(getParameters(openIntro)).toEqual([outgoing]));
  expect(openCompleted).toHaveBeenCalledTimes(1);
});

test('of several arrivals, who kept something back is named, and nobody else', async () => {
  const whole = find('IN', 'COMPLETED');
  const [id, prettyName] = [whole.id + 100, 'Kestrow Invest'];
  const inPart = { ...whole, id, transferredAssetsCount: 4, externalBroker: { ...whole.externalBroker, prettyName } };
  const mark = jest.spyOn(useAcknowledgePortfolioTransfer, 'execute').mockResolvedValue(ok(undefined) as never);
  await acknowledgePortfolioTransfersAndOpenCompletionScreen([whole, inPart], 'test');
  expect(openCompleted).toHaveBeenCalledWith(expect.objectContaining({ isInPart: true, brokers: [prettyName] }), expect.anything());
  mark.mockRestore();
});

test.each([
  ['that the service refuses to mark is told next time', 400, 0],
  ['that may have been marked is told, though no answer came', null, 1],
])('an arrival %s', async (_, statusCode, times) => {
  const error = { type: 'unknown', statusCode, info: {}, handle() {} };
  const mark = jest.spyOn(useAcknowledgePortfolioTransfer, 'execute').mockResolvedValue(err(error) as never);
  await acknowledgePortfolioTransfersAndOpenCompletionScreen([find('IN', 'COMPLETED')], 'test');
  expect(openCompleted).toHaveBeenCalledTimes(times);
  mark.mockRestore();
});

test('lists each way by itself, newest first, and says of one how far it is', async () => {
  renderInApp(<PortfolioTransfersDashboardList direction="OUT" ListEmptyComponent={() => null} />);
  await screen.findByText('Northlarch Investments');
  const names = screen.getAllByTestId(/^portfolio-transfer-\d/).map(({ textContent }) => textContent);
  expect(names).toEqual(
    [/Northlarch.*signature/, /Copperdale/, /Fernhythe/, /Wexbourne.*12 of 18/].map((name) => expect.stringMatching(name)),
  );
  renderInApp(<PortfolioTransferDetailsOverviewTab transfer={find('IN', 'IN_PROGRESS')} sourceUI="test" />);
  expect((await screen.findByTestId('transfer-headline')).textContent).toBe('12 of 18 are here');
  // Cash first, then by name.
  await waitFor(() => {
    const assets = screen.getAllByTestId(/^portfolio-transfer-(cash|instrument)/);
    const expected = ['All your cash', expect.stringMatching('Alder'), expect.stringMatching('Brackley')];
    expect(assets.slice(0, 3).map(({ textContent }) => textContent)).toEqual(expected);
  });
});

test.each([
  ['IN_PROGRESS', 'BUTTON'],
  ['CANCELLED', 'DIV'],
])('what was paid can be corrected while it counts: %s', async (status, tagName) => {
  renderInApp(<PortfolioTransferDetailsOverviewTab transfer={find('IN', status)} sourceUI="test" />);
  expect((await screen.findByTestId('portfolio-transfer-instrument-BRKL_EQ')).tagName).toBe(tagName);
});

test('a form can also be signed late', async () => {
  const openForm = jest.spyOn(pdfPreviewScreen, 'open').mockResolvedValue(undefined as never);
  const transfer = find('IN', 'PENDING_CONSENT');
  const payload = { path: { id: transfer.id } };
  await useGetPortfolioTransferDetails.execute(payload);
  useGetPortfolioTransferDetails.updateData(payload, (details) => void (details.delayed = true));
  renderInApp(<PortfolioTransferDetailsOverviewTab transfer={transfer} sourceUI="test" />);
  fireEvent.click(screen.getByText(translate('label.review-form') ?? ''));
  expect(openForm).toHaveBeenCalledWith(expect.objectContaining({ renderFooter: expect.any(Function) }), expect.anything());
});

test('what leaves is signed for only behind the questions that come before, also from its details', async () => {
  const openForm = jest.spyOn(pdfPreviewScreen, 'open').mockResolvedValue(undefined as never);
  openForm.mockClear();
  const transfer = find('OUT', 'PENDING_CONSENT');
  await useGetPortfolioTransferDetails.execute({ path: { id: transfer.id } });
  renderInApp(<PortfolioTransferDetailsOverviewTab transfer={transfer} sourceUI="test" />);
  fireEvent.click(screen.getByText(translate('label.review-form') ?? ''));
  await waitFor(() => expect(openIntro).toHaveBeenCalledWith({ transferId: transfer.id, sourceUI: 'test' }, undefined));
  expect(openForm).not.toHaveBeenCalled();
});

test('who signs for cash isn’t told that nothing is sold', async () => {
  const { id: transferId } = find('OUT', 'PENDING_CONSENT');
  // Who can't pay in for now may leave with their shares all the same.
  setCustomerActivationStatus({ activationStatus: 'PENDING_ACTIVATION' });
  renderInApp(
    <OutgoingPortfolioTransferIntroScreenContent
      {...({ transferId, sourceUI: 'test' } as Parameters<typeof OutgoingPortfolioTransferIntroScreenContent>[0])}
    />,
  );
  expect(screen.getByText('Nothing is sold')).toBeTruthy();
  const { undo } = useGetPortfolioTransfers.updateData({}, (all) => void (all.find(({ id }) => id === transferId)!.type = 'CASH'));
  expect(await screen.findByText('It leaves as cash')).toBeTruthy();
  expect(screen.queryByText('Nothing is sold')).toBeNull();
  undo();
  setCustomerActivationStatus({ activationStatus: 'ACTIVE' });
});

test('says how much of an ISA leaves, and no amount that isn’t known', () => {
  renderInApp(<Subscriptions currentIsaTaxYear={{ type: 'FULL' }} previousIsaTaxYears={{ type: 'PARTIAL', amount: 14_250 }} />);
  expect(screen.getByText('All of it')).toBeTruthy();
  expect(screen.getByText(/^A part \(£14,250/)).toBeTruthy();
});

test('a link fetches a transfer anew, unless it was on display just now', async () => {
  const reset = jest.spyOn(useGetPortfolioTransfers, 'reset');
  const { id } = find('IN', 'IN_QUEUE');
  await navigateToPortfolioTransfer(id, true, 'link');
  // Also while the customer is in the middle of something.
  const atOnce = { strategy: 'modal', modalLayerPriority: expect.objectContaining({ schedule: false }) };
  expect(openDetails).toHaveBeenCalledWith({ transferId: id, sourceUI: 'link' }, atOnce);
  await navigateToPortfolioTransfer(id, true, 'link');
  expect(reset).toHaveBeenCalledTimes(1);
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 10_001);
  await navigateToPortfolioTransfer(id, true, 'link');
  jest.mocked(Date.now).mockRestore();
  expect(reset).toHaveBeenCalledTimes(2);
  const { unmount } = renderInApp(<></>);
  await navigateToPortfolioTransfer(1, false, 'link');
  expect(openDetails).toHaveBeenCalledTimes(3);
  expect(await screen.findByText(/isn’t in this account/)).toBeTruthy();
  fireEvent.click(await screen.findByTestId('modal-alert-button-0'));
  await waitFor(() => expect(screen.queryByTestId('modal-alert')).toBeNull());
  unmount();
});

test('a transfer that was pressed in a message doesn’t open over what its customer has gone on to', async () => {
  const { id } = find('IN', 'IN_QUEUE');
  useGetPortfolioTransferDetails.reset();
  openDetails?.mockClear();
  const answer = holdAnswer(`/${id}`, true);
  const opening = asPress(() => navigateToPortfolioTransfer(id, false, 'message'));
  await answer.isHeld();
  asPress(abandonPresses);
  answer.letThrough();
  await opening;
  await delay(100);
  expect(openDetails).not.toHaveBeenCalled();
});

test('a consent is given once, and not to what has been cancelled', async () => {
  await readTransfers();
  const [incoming, outgoing] = [find('IN', 'PENDING_CONSENT').id, find('OUT', 'PENDING_CONSENT').id];
  const onCancelled = jest.fn();
  renderInApp(<CancelPortfolioTransferButton transferId={outgoing} onSuccess={onCancelled} />);
  const sign = (id: number) =>
    sendSigned({
      getStanding: getConsentStanding(id),
      send: () => useAcceptPortfolioTransferConsent.execute({ path: { id }, body: { signatureDataUrl } }),
    });
  // What was asked for before the signature arrives after it.
  const reading = holdAnswer(`/rest/v2/portfolio-transfers/${incoming}`, true);
  const details = useGetPortfolioTransferDetails.execute({ path: { id: incoming } });
  await reading.isHeld();
  expect(await sign(incoming)).toBe(true);
  reading.letThrough();
  expect(await details).toMatchObject({ data: { status: 'IN_COMMUNICATION' } });
  expect(useGetPortfolioTransfers.getData({})!.find(({ id }) => id === incoming)!.status).toBe('IN_COMMUNICATION');
  expect(await sign(incoming)).toBe(true);
  expect(consent).toHaveBeenCalledTimes(1);

  const cancelPath = '/rest/portfolio-transfers';
  await session.service.control('lose-answer', { path: cancelPath, status: 500 });
  await press('cancel-portfolio-transfer-button');
  await press('action-sheet-option-0');
  await waitFor(() => expect(onCancelled).toHaveBeenCalled());
  expect(await screen.findByText('The transfer is cancelled')).toBeTruthy();
  await session.service.control('lose-answer', { path: cancelPath });
  expect(await sign(outgoing)).toBe(false);
  await expectAlert('ended');
  expect(consent).toHaveBeenCalledTimes(1);
});

test('who cancels what has ended meanwhile hears that it is over', async () => {
  await readTransfers();
  renderInApp(<CancelPortfolioTransferButton transferId={find('IN', 'COMPLETED').id} />);
  await press('cancel-portfolio-transfer-button');
  await press('action-sheet-option-0');
  expect(await screen.findByText('This transfer is over')).toBeTruthy();
  await expectAlert('ended');
});

test('a transfer keeps its stage where its details name none', async () => {
  await readTransfers();
  const { id } = find('IN', 'IN_PROGRESS');
  const path = `/rest/v2/portfolio-transfers/${id}`;
  await session.service.control('answer', { path, status: 200, body: { cash: { partial: false } } });
  expect(await useGetPortfolioTransferDetails.execute({ path: { id } }, { staleAfterMs: 0 })).toMatchObject({ ok: true });
  expect(find('IN', 'IN_PROGRESS').id).toBe(id);
  await session.service.control('answer', { path });
});

test('a stage that nobody has heard of is no proof of a signature', async () => {
  const send = jest.fn().mockResolvedValue(ok());
  const transfer = { id: 1, status: 'UNKNOWN' } as PortfolioTransfer;
  expect(await sendSigned({ getStanding: () => getConsentStanding(1)([transfer]), send })).toBe(true);
  expect(send).toHaveBeenCalledTimes(1);
});

test('after an answer that got lost, the list says whether a new transfer is there', async () => {
  renderInApp(<></>);
  const body = { externalBrokerClientId: 'A-1', isaCashTransferSellSharesDisclaimerAccepted: false, signatureDataUrl };
  const submit = jest.spyOn(useSubmitIncomingPortfolioTransfer, 'execute');
  const count = (await readTransfers()).length;
  const brokers = await useGetPortfolioTransferBrokers.execute({});
  const createPaper = (externalBrokerId: number) => {
    setSelectedBroker(brokers.ok ? brokers.data.find(({ id }) => id === externalBrokerId)! : (undefined as never));
    const send = () => useSubmitIncomingPortfolioTransfer.execute({ body: { ...body, externalBrokerId } });
    return { getStanding: getSubmissionStanding, send };
  };
  // Wexbourne has it, though no answer came.
  const arrived = createPaper(5);
  expect(await sendSigned(arrived)).toBe(true);
  expect(await sendSigned(arrived)).toBe(true);
  expect(submit).toHaveBeenCalledTimes(1);
  expect(await readTransfers()).toHaveLength(count + 1);
  // Tarnwick never gets it, so that it can be sent again.
  const lost = createPaper(1);
  for (const attempt of [2, 3]) {
    expect(await sendSigned(lost)).toBe(false);
    await expectAlert('unknown');
    expect(submit).toHaveBeenCalledTimes(attempt);
  }
});

function Next() {
  const { open } = useOpenIncomingPortfolioTransferFormReviewScreen();
  return <button onClick={() => void open({ isaCashTransferSellSharesDisclaimerAccepted: false })}>next</button>;
}

test('a transfer that may have arrived is looked for before its form is drawn up again', async () => {
  const path = '/rest/portfolio-transfers';
  const brokers = await useGetPortfolioTransferBrokers.execute({});
  const broker = brokers.ok ? brokers.data.find(({ id }) => id === 5)! : (undefined as never);
  resetState();
  setSelectedBroker(broker);
  setAccountDetails({ clientId: 'A-1' });
  renderInApp(<Next />);
  const body = { externalBrokerId: 5, externalBrokerClientId: 'A-1', isaCashTransferSellSharesDisclaimerAccepted: false, signatureDataUrl };
  const sending = sendSigned({
    getStanding: getSubmissionStanding,
    async send() {
      const result = await useSubmitIncomingPortfolioTransfer.execute({ body });
      // With the answer the whole connection is gone.
      await session.service.control('answer', { path, status: 504 });
      return result;
    },
  });
  expect(await sending).toBe(false);
  await expectAlert('unknown');
  await session.service.control('answer', { path });
  fireEvent.click(screen.getByText('next'));
  await waitFor(() => expect(openSubmitted).toHaveBeenCalledTimes(1));
  expect(openReview).not.toHaveBeenCalled();
});

test('who brings a second transfer from a broker is asked before it is first sent: another device may have sent the same', async () => {
  const brokers = await useGetPortfolioTransferBrokers.execute({});
  const begin = (externalBrokerId: number) => {
    endIncomingTransfer();
    setSelectedBroker(brokers.ok ? brokers.data.find(({ id }) => id === externalBrokerId)! : (undefined as never));
  };
  renderInApp(<></>);
  // Harrow’s is under way.
  begin(2);
  for (const [button, isMeant] of [['Cancel', false] as const, ['Send this one, too', true] as const]) {
    const confirmation = confirmSecondTransfer();
    await pressButton(button);
    expect(await confirmation).toBe(isMeant);
  }
  // A second try isn’t a second transfer.
  setEarlierIds([]);
  expect(await confirmSecondTransfer()).toBe(true);
  // Brightmere’s has arrived.
  begin(6);
  expect(await confirmSecondTransfer()).toBe(true);
  endIncomingTransfer();
});

test('what was typed of a portfolio is there again after the app has ended, until it is sent or left', async () => {
  const brokers = await useGetPortfolioTransferBrokers.execute({});
  const [, broker, other] = brokers.ok ? brokers.data : [];
  endIncomingTransfer();
  setSelectedBroker(broker!);
  setAccountDetails({ clientId: 'A-7' });
  setInstrument({ ticker: 'ALDR_EQ', quantity: 84 });
  // A new start knows nothing but what the device has kept.
  resetState();
  setSelectedBroker(broker!);
  const typed = { clientId: 'A-7', instruments: [{ ticker: 'ALDR_EQ', quantity: 84 }] };
  expect(useIncomingPortfolioTransferFlowStore.getState()).toMatchObject(typed);
  // From the dashboard, the flow begins with the brokers.
  const leaveFlow = () => {
    const navigation = { screenId: 'incomingPortfolioTransferBrokers', indexInStack: 0, addBackHandler() {} };
    renderInApp(
      <ScreenPropsProvider value={{ navigation } as never}>
        <IncomingPortfolioTransferBrokersScreenContent />
      </ScreenPropsProvider>,
    ).unmount();
  };
  for (const start of [() => setSelectedBroker(other!), endIncomingTransfer, leaveFlow]) {
    setAccountDetails({ clientId: 'A-7' });
    start();
    setSelectedBroker(broker!);
    expect(useIncomingPortfolioTransferFlowStore.getState()).toMatchObject({ clientId: '', instruments: [] });
  }
});

test('what was paid in “this tax year” is asked anew in the next one', async () => {
  const brokers = await useGetPortfolioTransferBrokers.execute({});
  const broker = (brokers.ok ? brokers.data : [])[1]!;
  const now = jest.spyOn(ServerTime, 'now');
  const restartAt = (time: string) => {
    now.mockReturnValue(Date.parse(time));
    resetState();
    setSelectedBroker(broker);
    return useIncomingPortfolioTransferFlowStore.getState();
  };
  restartAt('2027-04-04T12:00:00Z');
  setAccountDetails({ clientId: 'A-7' });
  updateCurrentIsaTaxYearSubscription({ type: 'PARTIAL', amount: 2400 });
  expect(restartAt('2027-04-05T12:00:00Z').currentIsaTaxYearSubscription).toEqual({ type: 'PARTIAL', amount: 2400 });
  expect(restartAt('2027-04-07T12:00:00Z')).toMatchObject({ clientId: 'A-7', currentIsaTaxYearSubscription: undefined });
  now.mockRestore();
  endIncomingTransfer();
});

test('a press on the cross doesn’t lose what was typed of a portfolio', async () => {
  const brokers = await useGetPortfolioTransferBrokers.execute({});
  renderInApp(<></>);
  await act(() => incomingPortfolioTransferBrokersScreen.open({}, { strategy: 'modal' }));
  setSelectedBroker((brokers.ok ? brokers.data : [])[1]!);
  setInstrument({ ticker: 'ALDR_EQ', quantity: 84 });
  await press(await screen.findByTestId('screen-header-close-button'));
  await press(await screen.findByText('Cancel'));
  expect(useIncomingPortfolioTransferFlowStore.getState().instruments).toHaveLength(1);
  await press(screen.getByTestId('screen-header-close-button'));
  await press(await screen.findByText('Leave'));
  await waitFor(() => expect(useIncomingPortfolioTransferFlowStore.getState().instruments).toHaveLength(0));
});

test('who goes back from the price of a holding keeps it, and the quantity', async () => {
  renderInApp(<></>);
  await act(() => incomingPortfolioTransferInstrumentDetailsScreen.open({ ticker: 'ALDR_EQ' }, { strategy: 'modal' }));
  const type = async (value: string) => fireEvent.change(await screen.findByTestId('holding-amount'), { target: { value } });
  const goBack = async () => press(await screen.findByTestId('screen-header-close-button'));
  await type('84');
  await press('holding-price');
  await press('price-specify');
  await waitFor(() => expect(screen.queryByTestId('holding-price')).toBeNull());
  await type('12.5');
  await goBack();
  expect((await screen.findByTestId('holding-price')).textContent).toContain('12.5');
  await goBack();
  await press(await screen.findByText('Cancel'));
  await press('save-holding');
  const holding = { ticker: 'ALDR_EQ', quantity: 84, price: 12.5 };
  await waitFor(() => expect(useIncomingPortfolioTransferFlowStore.getState().instruments).toEqual([holding]));
  await waitFor(() => expect(screen.queryByTestId('save-holding')).toBeNull());
  act(endIncomingTransfer);
});

test('a holding whose gains count from today isn’t said to have been bought for that price later', async () => {
  renderInApp(<></>);
  const open = () => act(() => incomingPortfolioTransferInstrumentDetailsScreen.open({ ticker: 'ALDR_EQ' }, { strategy: 'modal' }));
  await open();
  fireEvent.change(await screen.findByTestId('holding-amount'), { target: { value: '84' } });
  await press('save-holding');
  await waitFor(() => expect(screen.queryByTestId('save-holding')).toBeNull());
  expect(useIncomingPortfolioTransferFlowStore.getState().instruments).toEqual([
    { ticker: 'ALDR_EQ', quantity: 84, price: expect.any(Number), countsFromToday: true },
  ]);
  await open();
  expect((await screen.findByTestId('holding-price')).textContent).toBe('Count gains from today');
  await press('remove-holding');
  await waitFor(() => expect(screen.queryByTestId('remove-holding')).toBeNull());
  act(endIncomingTransfer);
});

test('whoever sent a transfer before the app ended hears that it has arrived, and not that the next one has', async () => {
  const openAccountInfo = jest.spyOn(incomingPortfolioTransferAccountInfoScreen, 'open').mockResolvedValue(undefined as never);
  const brokers = await useGetPortfolioTransferBrokers.execute({});
  // Wexbourne has it by now.
  const broker = brokers.ok ? brokers.data.find(({ id }) => id === 5)! : (undefined as never);
  setSelectedBroker(broker);
  setEarlierIds([]);
  resetState();
  const { unmount } = renderInApp(<IncomingPortfolioTransferBrokersScreenContent />);
  await press(`broker-item-${broker.prettyName}`);
  await waitFor(() => expect(openSubmitted).toHaveBeenCalledTimes(1));
  expect(openAccountInfo).not.toHaveBeenCalled();
  resetState();
  await press(`broker-item-${broker.prettyName}`);
  await waitFor(() => expect(openAccountInfo).toHaveBeenCalledTimes(1));
  expect(openSubmitted).toHaveBeenCalledTimes(1);
  unmount();
  endIncomingTransfer();
});

test.each<[broker: string, into: TradingType, canTransfer: boolean]>([
  ['Copperdale', 'SIPP', true],
  ['Copperdale', 'EQUITY', false],
  ['Copperdale', 'ISA', false],
  ['Fernhythe', 'EQUITY', false],
  ['Fernhythe', 'CASH_ISA', true],
])('whether something can come from %s into an account of kind %s: %s', async (name, into, canTransfer) => {
  const brokers = await useGetPortfolioTransferBrokers.execute({});
  const broker = brokers.ok ? brokers.data.find(({ prettyName }) => prettyName.startsWith(name)) : undefined;
  expect(getCanTransferInto(broker!, into)).toBe(canTransfer);
});

test('an ISA moves only as its broker offers it, whatever was chosen before', async () => {
  const brokers = await useGetPortfolioTransferBrokers.execute({});
  setSelectedBroker(brokers.ok ? brokers.data.find(({ prettyName }) => prettyName.startsWith('Fernhythe'))! : (undefined as never));
  useIncomingPortfolioTransferFlowStore.setState({ transferCategory: 'STOCKS_AND_SHARES', isaDetails: { transferType: 'IN_SPECIE' } });
  const { unmount } = renderInApp(<IncomingPortfolioTransferIsaDetailsScreenContent />);
  await screen.findByText(translate('portfolio-transfer.incoming.transfer.type.disabled') ?? '');
  const asItIs = screen.getByTestId('IN_SPECIE');
  expect(['aria-disabled', 'aria-checked'].map((name) => asItIs.getAttribute(name))).toEqual(['true', 'false']);
  await press('CASH');
  await press('transfer-next');
  await screen.findByText(translate('portfolio-transfer.incoming.cash.disclaimer.description.default') ?? '');
  fireEvent.click(screen.getByText(translate('UIControls.cancel') ?? ''));
  unmount();
  endIncomingTransfer();
});

test('every amount that can’t be sent is marked at once', async () => {
  const part = { type: 'PARTIAL', amount: 0 } as const;
  useIncomingPortfolioTransferFlowStore.setState({
    transferCategory: 'CASH',
    currentIsaTaxYearSubscription: part,
    previousIsaTaxYearsSubscription: part,
  });
  renderInApp(<IncomingPortfolioTransferIsaDetailsScreenContent />);
  await press('transfer-next');
  expect(await screen.findAllByRole('alert')).toHaveLength(2);
  endIncomingTransfer();
});

test.each([
  ['an ISA', IncomingPortfolioTransferIsaDetailsScreenContent, 'STOCKS_AND_SHARES' as const],
  ['a pension', TransferTypeSection, undefined],
])('who listens hears how %s will move', async (_, Ways, transferCategory) => {
  const brokers = await useGetPortfolioTransferBrokers.execute({});
  setSelectedBroker(brokers.ok ? brokers.data[1]! : (undefined as never));
  useIncomingPortfolioTransferFlowStore.setState({ transferCategory });
  renderInApp(<Ways />);
  await press('CASH');
  const isChecked = (id: string) => screen.getByTestId(id).getAttribute('aria-checked');
  await waitFor(() => expect(['IN_SPECIE', 'CASH'].map(isChecked)).toEqual(['false', 'true']));
  endIncomingTransfer();
});

test('the search knows what a new transfer brings along', () => {
  setInstrument({ ticker: 'ALDR_EQ', quantity: 84 });
  const { result } = renderHook(() => ['ALDR_EQ', 'BRKL_EQ'].map(useIsInstrumentTransferred));
  expect(result.current).toEqual([true, false]);
  act(resetState);
});

test('a transfer that begins over another takes its place', async () => {
  const brokers = await useGetPortfolioTransferBrokers.execute({});
  const begin = (close?: () => void) =>
    renderInApp(
      <ScreenPropsProvider
        value={{ navigation: { screenId: 'incomingPortfolioTransferBrokers', indexInStack: 0, close, addBackHandler() {} } } as never}
      >
        <IncomingPortfolioTransferBrokersScreenContent />
      </ScreenPropsProvider>,
    );
  const close = jest.fn();
  const first = begin(close);
  const second = begin();
  expect(close).toHaveBeenCalledTimes(1);
  setSelectedBroker(brokers.ok ? brokers.data[1]! : (undefined as never));
  first.unmount();
  expect(useIncomingPortfolioTransferFlowStore.getState().selectedBroker).toBeDefined();
  second.unmount();
  expect(useIncomingPortfolioTransferFlowStore.getState().selectedBroker).toBeUndefined();
});

test('a pension’s transfer that begins over another takes its place: they would share the answers', () => {
  const [first, second] = [jest.fn(), jest.fn()];
  for (const close of [first, second])
    renderInApp(
      <SippOutgoingPortfolioTransferDetailsScreenContent
        transferId={1}
        sourceUI="test"
        navigation={{ close } as never}
        useScreenContext={jest.fn()}
      />,
    );
  expect([first, second].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);
});

test('nobody signs for a pension while it is put off for an appointment: the answer closes the form', async () => {
  jest.spyOn(window, 'open').mockReturnValue(window);
  const closeFlow = jest.spyOn(outgoingPortfolioTransferIntroScreen, 'closeAllModals');
  await readTransfers();
  startPensionFlow({ transferId: find('OUT', 'IN_PROGRESS').id, sourceUI: 'test' });
  const { unmount } = renderInApp(<SippOutgoingPortfolioTransferBookAppointmentScreenContent />);
  const booking = holdAnswer('/rest/v1/portfolio-transfers');
  await pressButton(translate('portfolio-transfer.sipp.appointment.button') ?? '');
  await booking.isHeld();
  expect(useGlobalLoaderStore.getState()['without-mask']).toBe(true);
  booking.letThrough();
  await waitFor(() => expect(closeFlow).toHaveBeenCalledTimes(1));
  unmount();
});

test('the form that is signed holds what was changed while it was drawn up, and none comes to who has gone back', async () => {
  const path = '/rest/v2/portfolio-transfers/documents/form';
  const brokers = await useGetPortfolioTransferBrokers.execute({});
  resetState();
  setSelectedBroker(brokers.ok ? brokers.data[1]! : (undefined as never));
  setAccountDetails({ clientId: 'A-1' });
  const { unmount } = renderInApp(<Next />);
  await session.service.control('delay', { path, ms: 400 });
  fireEvent.click(screen.getByText('next'));
  await delay(200);
  setAccountDetails({ clientId: 'A-2' });
  await waitFor(() => expect(openReview).toHaveBeenCalledTimes(1));
  // The first one was never shown.
  expect(openReview.mock.calls[0]![0].formUrl).toMatch('new-2.pdf');

  fireEvent.click(screen.getByText('next'));
  await delay(200);
  unmount();
  await delay(500);
  await session.service.control('delay', { path, ms: 0 });
  expect(openReview).toHaveBeenCalledTimes(1);
});

test('what was paid into an ISA this year may move, though its allowance is used up', async () => {
  const path = '/rest/v1/isa-allowance';
  const body = { replaceable: {}, totalAccountRemaining: {}, limit: {}, used: {}, totalIsaRemaining: 0 };
  await session.service.control('answer', { path, status: 200, body });
  await useGetIsaAllowance.execute({}, { staleAfterMs: 0 });
  const brokers = await useGetPortfolioTransferBrokers.execute({});
  setSelectedBroker(brokers.ok ? brokers.data[1]! : (undefined as never));
  setAccountDetails({ clientId: 'A-1' });
  const currentIsaTaxYearSubscription = { type: 'PARTIAL', amount: 500 } as const;
  useIncomingPortfolioTransferFlowStore.setState({ transferCategory: 'CASH', currentIsaTaxYearSubscription });
  const { unmount } = renderInApp(<IncomingPortfolioTransferIsaDetailsScreenContent />);
  await press('transfer-next');
  await waitFor(() => expect(openReview).toHaveBeenCalledTimes(1));
  await session.service.control('answer', { path });
  unmount();
  endIncomingTransfer();
});

test('what a form is drawn up from can’t be changed meanwhile, nor does another step open beneath it', async () => {
  const brokers = await useGetPortfolioTransferBrokers.execute({});
  setSelectedBroker(brokers.ok ? brokers.data[1]! : (undefined as never));
  setAccountDetails({ clientId: 'A-1' });
  useIncomingPortfolioTransferFlowStore.setState({ transferCategory: 'CASH' });
  const isa = renderInApp(<IncomingPortfolioTransferIsaDetailsScreenContent />);
  const form = holdAnswer('/rest/v2/portfolio-transfers/documents/form');
  await press('transfer-next');
  await form.isHeld();
  await waitFor(() => expect(screen.getAllByText(translate('label.partial') ?? '')[0]!.closest('[inert]')).toBeTruthy());
  form.letThrough();
  await waitFor(() => expect(openReview).toHaveBeenCalledTimes(1));
  isa.unmount();
  endIncomingTransfer();

  startPensionFlow({ transferId: 1, sourceUI: 'test' });
  const pension = renderInApp(<SippOutgoingPortfolioTransferBookAppointmentPromptScreenContent />);
  const pensionForm = holdAnswer('/rest/v1/portfolio-transfers');
  await press('opt-out-of-guidance');
  await pensionForm.isHeld();
  const book = screen.getByRole('button', { name: translate('portfolio-transfer.sipp.appointment-prompt.book') });
  await waitFor(() => expect(book.getAttribute('aria-disabled')).toBe('true'));
  pension.unmount();
  pensionForm.letThrough();
});

test('nothing that was signed for one account is sent for another', async () => {
  setAccountDetails({ clientId: 'A-1' });
  const send = jest.fn();
  await session.service.control('delay', { path: '/rest/portfolio-transfers', ms: 2000 });
  const sending = sendSigned({ getStanding: () => 'open', send });
  await session.logIn('ragna@example.com');
  expect(await sending).toBe(false);
  await session.service.control('delay', { path: '/rest/portfolio-transfers', ms: 0 });
  expect(send).not.toHaveBeenCalled();
  expect(useIncomingPortfolioTransferFlowStore.getState().clientId).toBe('');
});

test('nobody hears that transfers aren’t open yet while that isn’t known, and a press asks for it', async () => {
  const openBrokers = jest.spyOn(incomingPortfolioTransferBrokersScreen, 'open').mockResolvedValue(undefined as never);
  const path = '/rest/features-edge/v2/accounts/features';
  await session.service.control('answer', { path, status: 500 });
  useGetFeaturesEdge.reset();
  const { unmount } = renderInApp(<IncomingPortfolioTransferIntroScreenContent sourceUI="test" />);
  fireEvent.click(await screen.findByTestId('start-incoming-transfer'));
  fireEvent.click(await screen.findByTestId('modal-alert-button-0'));
  expect(screen.queryByText(translate('portfolio-transfer.disclaimer.roll-out') ?? '')).toBeNull();
  await session.service.control('answer', { path });
  await press('start-incoming-transfer');
  await waitFor(() => expect(openBrokers).toHaveBeenCalledTimes(1));
  unmount();
});

test.each([
  ['has none', {}, false],
  ['has one', { promoInterest: { promoRate: 0.05, baseRate: 0.04, expiryDate: '2030-01-01' } }, true],
  [
    'has one for other money',
    { promoInterest: { promoRate: 0.05, baseRate: 0.04, expiryDate: '2030-01-01' }, isPromoApplicableForTransferIn: false },
    false,
  ],
])('a promotional rate for what is brought in: who %s reads of it as it is', async (_who, promotion, isPromised) => {
  const path = '/rest/cash-interest/v6/info';
  const body = { uninvestedCash: 1, rate: 0.04, dailyInterest: 0, interestDistribution: [], ...promotion };
  await session.service.control('answer', { path, status: 200, body });
  useGetInterestOnCashOverview.reset();
  const { unmount } = renderInApp(<IncomingPortfolioTransferFeatureList />);
  await waitFor(() => expect(useGetInterestOnCashOverview.getData({ query: { currency: 'GBP' } })).toMatchObject(promotion));
  await waitFor(() => expect(screen.queryByText('Your cash earns more') !== null).toBe(isPromised));
  expect(screen.queryByText('Shares and funds move as they are, if your broker offers that.') !== null).toBe(isPromised);
  unmount();
  await session.service.control('answer', { path });
});

test('shares that are lent are called back before they leave, or nothing leaves', async () => {
  await readTransfers();
  const { id: transferId } = find('OUT', 'PENDING_CONSENT');
  await useSetShareLendingStatus.execute({ body: { status: 'ACCEPTED' } });
  useGetShareLendingStatus.reset();
  function Consent({ direction }: { direction: 'IN' | 'OUT' }) {
    const accept = useOnAcceptConsent({ transferId, sourceUI: 'test', direction, openSubmitted: useOpenSubmitted() });
    return <button onClick={() => void accept(signatureDataUrl)}>sign</button>;
  }
  // What comes in takes none away.
  consent.mockResolvedValueOnce(ok({} as never));
  const { unmount } = renderInApp(<Consent direction="IN" />);
  fireEvent.click(screen.getByText('sign'));
  await waitFor(() => expect(openSubmitted).toHaveBeenCalledTimes(1));
  const status = await useGetShareLendingStatus.execute({}, { staleAfterMs: 0 });
  expect(status.ok && status.data.status).toBe('ACCEPTED');
  unmount();
  jest.clearAllMocks();

  renderInApp(<Consent direction="OUT" />);
  const path = '/rest/trading/v1/share-lending/account/status';
  await useGetShareLendingStatus.execute({});
  await session.service.control('answer', { path, status: 500 });
  fireEvent.click(screen.getByText('sign'));
  fireEvent.click(await screen.findByTestId('modal-alert-button-0'));
  await session.service.control('answer', { path });
  expect(consent).not.toHaveBeenCalled();

  await waitFor(() => {
    fireEvent.click(screen.getByText('sign'));
    fireEvent.click(screen.getByText('sign'));
    expect(openSubmitted).toHaveBeenCalledTimes(1);
  });
  expect(consent).toHaveBeenCalledTimes(1);
  expect(useGetShareLendingStatus.getData({})?.status).toBe('REJECTED');
});

test.each([
  [{}, 1e9, true],
  [{ lifeTimeLow: 10, lifetimeHigh: 20 }, 10, true],
  [{ lifeTimeLow: 10, lifetimeHigh: 20 }, 20, true],
  [{ lifeTimeLow: 10, lifetimeHigh: 20 }, 9.99, false],
  [{ lifeTimeLow: 10, lifetimeHigh: 20 }, 20.01, false],
])('with limits of %j a price of %d passes: %s', (limits, price, passes) =>
  expect(validateAveragePurchasePrice(price, limits, undefined)).toBe(passes),
);

test('a price that can’t be is told with the limits in the instrument’s own currency', async () => {
  renderInApp(<></>);
  const instrument = { currency: 'USD', digitsPrecision: 2 } as Instrument;
  expect(validateAveragePurchasePrice(9, { lifeTimeLow: 10.125, lifetimeHigh: 2000 }, instrument)).toBe(false);
  expect(await screen.findByText(/less than \$10.125 or more than \$2,000.00/)).toBeTruthy();
});

test('what was searched for is marked as it is written, whatever signs it has', () => {
  expect(splitByMatches('Kestrow Invest', 'INV')).toEqual(['Kestrow ', 'Inv', 'est']);
  expect(splitByMatches('Acme (UK)', '(')).toEqual(['Acme ', '(', 'UK)']);
  expect(splitByMatches('Acme', '.')).toEqual(['Acme']);
});

test.each([
  [
    { width: 390, height: 800 },
    { width: 350, height: 350 },
  ],
  [
    { width: 844, height: 390 },
    { width: 804, height: 125 },
  ],
])('in a container of %j the pad has %j', (container, size) => expect(getSignaturePadSize(container)).toEqual(size));

test('who may bring nothing in can leave all the same, with the number that the other broker asks for', async () => {
  await session.logIn('dora@example.com');
  const { unmount } = renderInApp(<OutgoingPortfolioTransferStepsScreenContent />);
  expect(await screen.findByText(String(getAccountId()))).toBeTruthy();
  unmount();
});

test.each([
  ['all of one year and a part of another', ['FULL', 'PARTIAL'], { partial: true }],
  ['a part of each', ['PARTIAL', 'PARTIAL'], { partial: true, amount: 3000 }],
  ['all of it', ['FULL', 'FULL'], { partial: false }],
])('of an ISA, %s is on its way', async (_name, types, cash) => {
  await session.logIn('freda@example.com');
  const [currentIsaTaxYearSubscription, previousIsaTaxYearsSubscription] = types.map((type) => ({
    type,
    ...(type === 'PARTIAL' && { amount: 1500 }),
  }));
  const form = { externalBrokerId: 2, externalBrokerClientId: 'A-1', signatureDataUrl, isaCashTransferSellSharesDisclaimerAccepted: false };
  const body = { ...form, currentIsaTaxYearSubscription, previousIsaTaxYearsSubscription };
  const sent = await useSubmitIncomingPortfolioTransfer.execute({ body: body as never });
  const details = sent.ok && (await useGetPortfolioTransferDetails.execute({ path: { id: sent.data.id } }));
  expect(details && details.ok && details.data.cash).toEqual(cash);
});

test('of a pension only so much is on its way as was asked for', async () => {
  await session.logIn('piet@example.com');
  const ask = async (body: object) => {
    const common = { externalBrokerId: 2, externalBrokerClientId: 'A-1', signatureDataUrl };
    const sent = await useSubmitIncomingSippPortfolioTransferForm.execute({ body: { ...common, ...body } as never });
    const details = sent.ok && (await useGetPortfolioTransferDetails.execute({ path: { id: sent.data.id } }));
    return details && details.ok && details.data.cash;
  };
  expect(await ask({ transferType: 'CASH', isFull: true })).toEqual({ partial: false });
  expect(await ask({ transferType: 'CASH', isFull: false, transferValue: 5000 })).toEqual({ partial: true, amount: 5000 });
  const stocks = [{ ticker: 'WRLD_EQ', quantity: 3 }];
  expect(await ask({ transferType: 'STOCKS & CASH', isFull: true, stocks, requestedAmount: 120 })).toEqual({ partial: true, amount: 120 });
  expect(await ask({ transferType: 'STOCKS & CASH', isFull: true, stocks })).toBeUndefined();
});
