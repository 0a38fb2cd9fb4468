/*
 * Answers requests about moving holdings and cash between brokers, from an in-memory list of
 * transfers that starts out filled for three customers. A new incoming transfer begins with a form
 * that is drawn up and then submitted signed; a transfer in PENDING_CONSENT waits for a signature.
 * After either, the status in details moves on, and follow may change it once more by a timer.
 * Drawn forms are kept as lines of text and become PDF pages when their address is fetched.
 * Transfers and forms are looked up together with the account that asks. Two of the brokers act
 * out failing connections.
 */
import type { z } from 'zod';
import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import {
  useCreateIncomingSippPortfolioTransferForm,
  useCreatePortfolioTransferForm,
  useGetAveragePurchasePriceLimits,
  useGetPortfolioTransferBrokers,
  useSubmitIncomingPortfolioTransfer,
  useSubmitIncomingSippPortfolioTransferForm,
} from '@/features/portfolio-transfers/incomingTransferEndpoints';
import {
  useAcceptPortfolioTransferConsent,
  useAcceptSippOutgoingPortfolioTransferConsent,
  useAcknowledgePortfolioTransfer,
  useCancelPortfolioTransfer,
  useCreateSippOutgoingPortfolioTransferForm,
  useGetPortfolioTransferDetails,
  useGetPortfolioTransfers,
  useGetSippOutgoingPortfolioTransferStrongerNudge,
  useSetSippOutgoingPortfolioTransferPendingAppointment,
  useUpdatePortfolioTransferInstrumentPrice,
} from '@/features/portfolio-transfers/transferEndpoints';
import {
  type AveragePriceLimits,
  type IncomingTransferInstrument,
  type PortfolioTransferBrokerSchema,
  type PortfolioTransferDetailsResponseSchema,
  type PortfolioTransferSchema,
  PortfolioTransferStatusSchema,
} from '@/features/portfolio-transfers/transferRecords';
import { createCustomer } from '../createCustomer';
import type { Account, Customer } from '../customers';
import { takeFate } from '../fates';
import { getListing, smallCompanies } from '../listings';
import { Refusal, type Service, type SessionRequest } from '../service';
import { sendPdf } from './documents';

type Details = z.input<typeof PortfolioTransferDetailsResponseSchema>;
/**
 * The status lives in details alone and is copied to the top level where an answer needs it, so
 * there is one place to change.
 */
type Transfer = Omit<z.input<typeof PortfolioTransferSchema>, 'status'> & { accountId: number; details: Details };
type Broker = z.input<typeof PortfolioTransferBrokerSchema>;

/**
 * What may move, by type of account. The brokers below filter this list or extend copies of its
 * entries, so an added queue or flag stays with its broker.
 */
const all: Broker['settings'] = [
  { externalAccountType: 'EQUITY', transferType: 'STOCKS & CASH' },
  { externalAccountType: 'ISA', transferType: 'STOCKS & CASH' },
  { externalAccountType: 'ISA', transferType: 'CASH' },
  { externalAccountType: 'CASH_ISA', transferType: 'CASH' },
  { externalAccountType: 'SIPP', transferType: 'STOCKS & CASH', sippSupportsPartial: true },
  { externalAccountType: 'SIPP', transferType: 'CASH' },
];

/**
 * The id is the place in the list plus 1, so inserting a broker renumbers those after it. In
 * resourcesKey a run of other characters becomes one underscore: Harrow & Vale Investing gives
 * harrow_vale_investing.
 */
const brokers = (
  [
    ['Tarnwick Investment Savings Society', all],
    ['Harrow & Vale Investing', all],
    ['Kestrow Invest', all.map((entry) => ({ ...entry, queue: { position: 214, estimatedDays: 9 } }))],
    ['Northlarch Investments', all.map((entry) => ({ ...entry, transferRequestWithOtherBrokerRequired: true }))],
    ['Wexbourne Invest', all],
    ['Brightmere Invest', all],
    ['Copperdale Self-Invested', all.filter(({ externalAccountType }) => externalAccountType === 'SIPP')],
    ['Fernhythe Direct', all.filter(({ transferType }) => transferType === 'CASH')],
    ['Niederrheinische Wertpapierhandelsbank', all],
  ] as const
).map(([prettyName, settings], index): Broker => ({
  id: index + 1,
  prettyName,
  resourcesKey: prettyName.toLowerCase().replace(/\W+/g, '_'),
  settings: [...settings],
}));
/**
 * Takes the start of a name and returns the first match. A name that matches nothing gives
 * undefined despite the type, and reading its id just below would then fail while the module
 * loads.
 */
const getBroker = (name: string): Broker => brokers.find(({ prettyName }) => prettyName.startsWith(name))!;

/** What they are sent gets there, and the answer is lost on its way. */
const BROKER_WITHOUT_ANSWER = getBroker('Wexbourne').id;
/** … never gets there. */
const BROKER_OUT_OF_REACH = getBroker('Tarnwick').id;

const LINES_A_PAGE = 28;
const ENDED = ['COMPLETED', 'CANCELLED', 'REJECTED'];

/**
 * Lets getIsAwaitingTransfer reach the list that answerTransfers closes over. Being weak, the map
 * doesn't keep a ledger alive.
 */
const transfersByLedger = new WeakMap<Service['ledger'], Transfer[]>();
/**
 * Incoming transfers count from the start, even while they wait for consent. A ledger with no list
 * yet gives false.
 */
export const getIsAwaitingTransfer = ({ ledger }: Service, { id }: Account): boolean =>
  !!transfersByLedger
    .get(ledger)
    ?.some(({ accountId, direction, details }) => accountId === id && direction === 'IN' && !ENDED.includes(details.status!));

/** Holdings and cash on their way from other brokers, and to them. */
export function answerTransfers(service: Service): void {
  const { now } = service;
  service.customers.push(freda, ragna, piet);
  const transfers: Transfer[] = [];
  transfersByLedger.set(service.ledger, transfers);
  const forms = new Map<string, { accountId: number; title: string; lines: string[] }>();

  // By default a transfer is dated nine days further back than the one before it and takes the
  // next broker in turn; whatever rest holds replaces these defaults.
  const add = (
    accountId: number,
    status: Details['status'],
    rest: Partial<Omit<Transfer, 'details'>> & { details?: Partial<Details> } = {},
  ): Transfer => {
    // Unique as long as nothing is taken out of the list, so ended transfers must stay in it. The
    // first id is 7001.
    const id = 7001 + transfers.length;
    const { details, ...record } = rest;
    // The seeds share the same instruments objects. The deep copy of details gives each transfer
    // its own, otherwise a new price in one would show in the others.
    const transfer: Transfer = {
      id,
      accountId,
      direction: 'IN',
      type: 'STOCKS & CASH',
      acknowledged: false,
      dateCreatedTimestamp: now() - transfers.length * 9 * Time.DAY,
      externalBroker: brokers[transfers.length % brokers.length]!,
      ...record,
      details: structuredClone({ status, ...details }),
    };
    transfers.push(transfer);
    return transfer;
  };
  // The price is set to 92% of the listed one: 10.00 gives 9.20. An unknown ticker counts as 1 and
  // gives 0.92. Ids count from 1 within the transfer.
  const toInstruments = (tickers: readonly string[]) =>
    tickers.map((ticker, index) => ({ id: index + 1, ticker, price: Number(((getListing(ticker)?.price ?? 1) * 0.92).toFixed(2)) }));
  const seed = () => {
    const [isa] = freda.accounts as [Account];
    const some = toInstruments(['CDNC_EQ', 'ALDR_EQ', 'WRLD_EQ', 'BRKL_EQ', 'HLCN_EQ']);
    const details = { instruments: some, cash: { partial: false } };
    const arriving = { assetsCount: 18, transferredAssetsCount: 0 };
    add(isa.id, 'PENDING_CONSENT', { ...arriving, externalBroker: getBroker('Kestrow'), details });
    add(isa.id, 'IN_PROGRESS', { ...arriving, transferredAssetsCount: 12, externalBroker: getBroker('Harrow'), details });
    const late = { ...details, delayed: true };
    add(isa.id, 'IN_COMMUNICATION', { ...arriving, externalBroker: getBroker('Niederrheinische'), details: late });
    const queue = { position: 214, estimatedDays: 1 };
    add(isa.id, 'IN_QUEUE', { ...arriving, externalBroker: getBroker('Kestrow'), details: { ...details, queue } });
    add(isa.id, 'PENDING', { ...arriving, type: 'CASH', externalBroker: getBroker('Fernhythe'), details: { cash: details.cash } });
    add(isa.id, 'COMPLETED', { assetsCount: 9, transferredAssetsCount: 9, externalBroker: getBroker('Brightmere'), details });
    add(isa.id, 'REJECTED', { ...arriving, acknowledged: true, externalBroker: getBroker('Fernhythe'), details });
    add(isa.id, 'CANCELLED', { ...arriving, acknowledged: true, externalBroker: getBroker('Copperdale'), details });

    // No instruments here, as find fills them in from the ledger while consent is pending.
    // Outgoing transfers past that point are given theirs below.
    const leaving = { direction: 'OUT' as const, details: { cash: details.cash } };
    add(isa.id, 'PENDING_CONSENT', {
      ...leaving,
      externalBroker: getBroker('Northlarch'),
      currentIsaTaxYearSubscription: { type: 'FULL', amount: 6000 },
      previousIsaTaxYearsSubscription: { type: 'PARTIAL', amount: 14250 },
      details: { cash: { partial: true, amount: 1361.55 } },
    });
    add(isa.id, 'IN_PROGRESS', { ...leaving, details, externalBroker: getBroker('Copperdale') });
    add(isa.id, 'COMPLETED', { ...leaving, details, acknowledged: true, externalBroker: getBroker('Fernhythe') });
    // These have ended with 12 of 18 assets moved, which happens for both outcomes and, in the
    // last one, for the outgoing direction.
    const inPart = { ...arriving, details, acknowledged: true, transferredAssetsCount: 12 };
    add(isa.id, 'REJECTED', { ...inPart, externalBroker: getBroker('Harrow') });
    add(isa.id, 'COMPLETED', { ...inPart, externalBroker: getBroker('Northlarch') });
    add(isa.id, 'REJECTED', { ...inPart, direction: 'OUT', externalBroker: getBroker('Wexbourne') });

    const [invest] = ragna.accounts as [Account];
    add(invest.id, 'PENDING_CONSENT', { ...leaving, externalBroker: getBroker('Harrow') });
    const [pension] = piet.accounts as [Account];
    add(pension.id, 'PENDING_CONSENT', { ...leaving, externalBroker: getBroker('Brightmere') });
  };
  seed();
  // In an earlier tax year.
  const at = now() - 500 * Time.DAY;
  // 500 days reach past a whole year, so the deposit lies before the current tax year whenever the
  // service starts. The 2,400,000 cents are 24,000 pounds.
  service.ledger.write({ accountId: freda.accounts[0]!.id, at, kind: 'deposit', currency: 'GBP', cents: 2_400_000 });

  /** Of the account that asks, and of no other. */
  const find = (account: Account, id: unknown): Transfer => {
    // Path ids arrive as text, hence Number; one that isn't a number matches nothing. Another
    // account's transfer gives the same 404 as a missing one.
    const transfer = transfers.find((each) => each.accountId === account.id && each.id === Number(id));
    if (!transfer) throw new Refusal(404, { code: 'TransferNotFound' });
    // What leaves is what is held when the customer signs.
    if (transfer.direction === 'OUT' && transfer.details.status === 'PENDING_CONSENT') {
      // Rebuilt at each lookup while consent is pending. Since consent looks the transfer up first
      // and then changes the status, the list stays as it was at the signature.
      transfer.details.instruments = service.ledger
        .holdings(account.id)
        .map(({ ticker, averagePrice }, index) => ({ id: index + 1, ticker, price: round(averagePrice, 2) }));
    }
    return transfer;
  };
  const getAddress = (name: string, { headers }: Pick<SessionRequest, 'headers'>) =>
    `http://${headers.host}/live/documents/transfers/${name}.pdf`;
  const drawUp = (name: string, account: Account, title: string, lines: string[], request: Pick<SessionRequest, 'headers'>) => {
    // A form drawn again under the same name replaces the old one. The .pdf belongs to the key
    // because the route below receives it as part of the name.
    forms.set(`${name}.pdf`, { accountId: account.id, title, lines });
    return getAddress(name, request);
  };
  // Gives the lines of the form. A quantity is printed for outgoing holdings found in the ledger;
  // incoming ones show just a name. Partial cash prints its amount, as in Cash: 1361.55.
  const describe = ({ accountId, direction, externalBroker, details }: Transfer, { firstName, lastName }: Customer) => [
    `Name: ${firstName} ${lastName}`,
    `${direction === 'IN' ? 'From' : 'To'}: ${externalBroker.prettyName}`,
    ...(details.cash ? [`Cash: ${details.cash.partial ? details.cash.amount?.toFixed(2) : 'all'}`] : []),
    ...(details.instruments ?? []).map(({ ticker }) => {
      const held = direction === 'OUT' && service.ledger.holdings(accountId).find((holding) => holding.ticker === ticker);
      return `${getListing(ticker)?.fullName ?? ticker}${held ? `: ${held.quantity}` : ''}`;
    }),
  ];
  const getDetails = (transfer: Transfer, request: Pick<SessionRequest, 'headers' | 'account' | 'customer'>): Details => {
    const title = transfer.direction === 'IN' ? 'Transfer authority' : 'Consent to transfer';
    // The form is drawn anew with every reading of the details, so it matches the transfer as it
    // then stands. Before the first reading its address finds nothing.
    const formUrl = drawUp(String(transfer.id), request.account, title, describe(transfer, request.customer), request);
    return {
      ...transfer.details,
      formUrl,
      documents: [{ name: { key: 'portfolio-transfer.document.form' }, icon: 'pdf', contentType: 'URL', content: formUrl }],
    };
  };

  service.answer(
    { endpoint: { route: { name: 'transferForm', method: 'GET', path: '/documents/transfers/:name', payload: {} } } as never },
    (request) => {
      const form = forms.get((request.path as { name: string }).name);
      // A missing form leaves undefined here, which differs from the id too, so an unknown name
      // and somebody else's form get the same 404.
      if (form?.accountId !== request.account.id) throw new Refusal(404, { code: 'NotFound' });
      // 303 lines, made of a name, a broker, cash and 300 holdings, give 11 pages: ten full ones
      // of 28 and one with 23.
      const pages = Array.from({ length: Math.ceil(form.lines.length / LINES_A_PAGE) }, (_, page) => ({
        title: form.title,
        lines: form.lines.slice(page * LINES_A_PAGE, (page + 1) * LINES_A_PAGE),
      }));
      sendPdf(request, pages);
    },
  );

  service.answer(useGetPortfolioTransfers, ({ account }) =>
    transfers
      .filter(({ accountId }) => accountId === account.id)
      .map(({ accountId: _accountId, details, ...transfer }) => ({ ...transfer, status: details.status })),
  );
  service.answer(useGetPortfolioTransferDetails, (request) => getDetails(find(request.account, request.path.id), request));
  service.answer(useAcknowledgePortfolioTransfer, ({ account, path }) => void (find(account, path.id).acknowledged = true));
  service.answer(useUpdatePortfolioTransferInstrumentPrice, ({ account, path, body }) => {
    const instrument = find(account, path.transferId).details.instruments?.find(({ id }) => id === Number(path.stockId));
    if (!instrument) throw new Refusal(404, { code: 'InstrumentNotFound' });
    instrument.price = body.price;
  });
  service.answer(useCancelPortfolioTransfer, (request) => {
    const transfer = find(request.account, request.path.id);
    if (ENDED.includes(transfer.details.status!)) throw new Refusal(409, { code: 'TransferHasEnded' });
    transfer.details.status = 'CANCELLED';
    return { transferDetails: getDetails(transfer, request) };
  });

  const follow = (transfer: Transfer) => {
    // Without a fate laid down for transfers the status stays as it is.
    const fate = takeFate(service, 'transfer');
    if (!fate) return;
    const { instruments, cash } = transfer.details;
    // The cash counts as one asset, whatever its amount: five instruments and cash make 6.
    const assetsCount = (instruments?.length ?? 0) + (cash ? 1 : 0);
    // The change comes by timer even with no delay, so the request under way still answers with
    // the earlier status. unref keeps the wait from holding the process open.
    setTimeout(() => {
      transfer.details.status = PortfolioTransferStatusSchema.parse(fate.status);
      // The part is the share of the assets that has arrived: 0.7 of 6 is 4.2 and rounds to 4.
      // Without it the count is 0.
      Object.assign(transfer, { assetsCount, transferredAssetsCount: Math.round((fate.part ?? 0) * assetsCount) });
    }, fate.afterMs ?? 0).unref();
  };

  /** What was asked of a broker whose answers get lost. */
  const answerFor = <Answer>(brokerId: number, work: () => Answer): Answer => {
    // Thrown before work runs, so nothing is changed or added.
    if (brokerId === BROKER_OUT_OF_REACH) throw new Refusal(504, undefined);
    const answer = work();
    // Thrown after work has run: the transfer is signed or added though the client sees a failure,
    // and a second consent then meets ConsentAlreadyGiven.
    if (brokerId === BROKER_WITHOUT_ANSWER) throw new Refusal(504, undefined);
    return answer;
  };
  const checkSignature = (signature: string) => {
    if (!/^data:image\/png;base64,.{100}/.test(signature)) throw new Refusal(400, { code: 'SignatureMissing' });
  };
  const consent = (request: SessionRequest, id: unknown, signature: string): Details => {
    const transfer = find(request.account, id);
    checkSignature(signature);
    // Tested before the work starts, so a repeated signature doesn't set off follow twice.
    if (transfer.details.status !== 'PENDING_CONSENT') throw new Refusal(409, { code: 'ConsentAlreadyGiven' });
    return answerFor(transfer.externalBroker.id, () => {
      transfer.details.status = 'IN_COMMUNICATION';
      follow(transfer);
      return getDetails(transfer, request);
    });
  };
  service.answer(useAcceptPortfolioTransferConsent, (request) => consent(request as never, request.path.id, request.body.signatureDataUrl));

  service.answer(useGetSippOutgoingPortfolioTransferStrongerNudge, ({ account, path }) => ({
    customerEligibleForStrongerNudge: find(account, path.transferId).accountId === piet.accounts[0]!.id,
  }));
  service.answer(useCreateSippOutgoingPortfolioTransferForm, (request) => {
    const transfer = find(request.account, request.path.transferId);
    const guidance = { OPTED_OUT: 'not wanted', NOT_OPTED_OUT: 'received', UNKNOWN: 'not asked for' }[request.body.optedOut];
    const lines = [...describe(transfer, request.customer), `Pension guidance: ${guidance}`];
    // The answer about guidance is part of the name, so each choice has a form of its own beside
    // the plain one: 7016.pdf and 7016-OPTED_OUT.pdf for the seeded pension.
    return { content: drawUp(`${transfer.id}-${request.body.optedOut}`, request.account, 'Consent to transfer a pension', lines, request) };
  });
  service.answer(useAcceptSippOutgoingPortfolioTransferConsent, (request) =>
    consent(request as never, request.path.transferId, request.body.signatureDataUrl),
  );
  service.answer(useSetSippOutgoingPortfolioTransferPendingAppointment, (request) => ({
    externalUrl: 'https://guidance.example/book',
    transferDetails: getDetails(find(request.account, request.path.transferId), request),
  }));

  service.answer(useGetPortfolioTransferBrokers, () => brokers);
  service.answer(useGetAveragePurchasePriceLimits, ({ query }) => {
    // A price of 20 gives limits of 2 and 60. With no listing, or a price of 0, the answer holds
    // no limits.
    const price = getListing(query.get('ticker') ?? '')?.price;
    const limits: AveragePriceLimits = price
      ? { lifeTimeLow: Number((price / 10).toFixed(2)), lifetimeHigh: Number((price * 3).toFixed(2)) }
      : {};
    return limits;
  });

  type Part = { type: string; amount?: number | null } | null;
  // Covers the bodies of both kinds of submission. Where transferType is set, the cash is worked
  // out from isFull and the amounts, otherwise from the tax-year parts.
  type Wanted = {
    externalBrokerId: number;
    externalBrokerClientId: string;
    stocks?: IncomingTransferInstrument[];
    currentIsaTaxYearSubscription?: Part;
    previousIsaTaxYearsSubscription?: Part;
    transferType?: Transfer['type'];
    isFull?: boolean;
    transferValue?: number;
    requestedAmount?: number;
  };
  // A new form has no transfer yet, so a running number names it. It counts across all accounts;
  // drawUp notes whose form it is.
  let drawn = 0;
  const drawUpNew = (request: Pick<SessionRequest, 'headers' | 'account' | 'customer'>, wanted: Wanted, more: string[]) => ({
    content: drawUp(
      `new-${++drawn}`,
      request.account,
      'Transfer authority',
      [
        `Name: ${request.customer.firstName} ${request.customer.lastName}`,
        `From: ${brokers.find(({ id }) => id === wanted.externalBrokerId)?.prettyName}, client ${wanted.externalBrokerClientId}`,
        ...more,
        ...(wanted.stocks ?? []).map(({ ticker, quantity }) => `${getListing(ticker)?.fullName ?? ticker}: ${quantity}`),
      ],
      request,
    ),
  });
  /** Of an ISA or a pension it may be a part, and beside holdings there may be none. */
  const getMovedCash = (wanted: Wanted): Details['cash'] => {
    const { transferType, isFull, transferValue = 0, requestedAmount = 0 } = wanted;
    const parts = [wanted.currentIsaTaxYearSubscription, wanted.previousIsaTaxYearsSubscription].flatMap((part) => part ?? []);
    // With no transferType and no parts, the test holds for the empty list and all the cash moves.
    // Given a transferType, the whole goes just for a full CASH transfer.
    const isWhole = transferType ? transferType === 'CASH' && isFull : parts.every(({ type }) => type === 'FULL');
    if (isWhole) return { partial: false };
    // All of one year and a part of another: nobody knows yet how much that is.
    if (parts.some(({ type }) => type === 'FULL')) return { partial: true };
    // Two partial years of 500 and 1250 add up to 1750. A year without an amount counts as 0.
    const ofIsa = parts.reduce((sum, { amount }) => sum + (amount ?? 0), 0);
    const amount = transferType === 'CASH' ? transferValue : transferType ? requestedAmount : ofIsa;
    // Nothing asked for means no cash entry at all, which submit then leaves out of its count of
    // assets.
    return amount > 0 ? { partial: true, amount } : undefined;
  };
  const submit = ({ id }: Account, wanted: Wanted, signature: string) => {
    const { externalBrokerId, stocks = [] } = wanted;
    checkSignature(signature);
    const externalBroker = brokers.find((broker) => broker.id === externalBrokerId);
    if (!externalBroker) throw new Refusal(400, { code: 'UnknownBroker' });
    return answerFor(externalBrokerId, () => {
      const cash = getMovedCash(wanted);
      const assetsCount = stocks.length + (cash ? 1 : 0);
      // The creation date must be given, as add would otherwise date the transfer back. A holding
      // sent without a price takes the listed one, or 0 if the ticker is unknown.
      const transfer = add(id, 'PENDING', {
        externalBroker,
        type: stocks.length > 0 ? 'STOCKS & CASH' : 'CASH',
        dateCreatedTimestamp: now(),
        assetsCount,
        transferredAssetsCount: 0,
        details: {
          instruments: stocks.map(({ ticker, price = getListing(ticker)?.price ?? 0 }, index) => ({ id: index + 1, ticker, price })),
          cash,
        },
      });
      follow(transfer);
      // The timer in follow can't have fired yet, so these are still the starting values. The
      // status is put on top because Transfer holds it in details.
      return { ...transfer, assetsCount, transferredAssetsCount: 0, status: 'PENDING' as const };
    });
  };
  service.answer(useCreatePortfolioTransferForm, (request) => {
    const { currentIsaTaxYearSubscription: current, previousIsaTaxYearsSubscription: previous } = request.body;
    const say = (year: string, part: typeof current) =>
      part ? [`${year}: ${part.type === 'FULL' ? 'all' : (part.amount ?? 'in part')}`] : [];
    return drawUpNew(request, request.body, [...say('This tax year', current), ...say('Earlier tax years', previous)]);
  });
  service.answer(useCreateIncomingSippPortfolioTransferForm, (request) =>
    drawUpNew(request, request.body, [
      `Pension: ${request.body.isFull ? 'all of it' : `£${request.body.transferValue?.toFixed(2)} of it`}`,
      ...(request.body.requestedAmount ? [`Cash: £${request.body.requestedAmount.toFixed(2)}`] : []),
    ]),
  );
  service.answer(useSubmitIncomingPortfolioTransfer, ({ account, body }) => submit(account, body, body.signatureDataUrl));
  service.answer(useSubmitIncomingSippPortfolioTransferForm, ({ account, body }) => submit(account, body, body.signatureDataUrl));
}

/**
 * Gives the customer one account, which the seeds rely on when they read the first.
 */
const createMover = (id: number, firstName: string, lastName: string, tradingType: Account['tradingType'], start: Account['start']) =>
  createCustomer(id, firstName, lastName, {}, [{ tradingType, start, createdDate: '2024-07-01T09:00:00.000Z' }]);

/** Has transfers of every kind, of which one each way waits for her signature. */
const freda = createMover(151, 'Freda', 'Holm', 'ISA', { deposit: 6000, holdings: { ALDR_EQ: 120, CDNC_EQ: 12, WRLD_EQ: 60 } });
/** Moves 300 holdings elsewhere, once she has signed. */
const ragna = createMover(152, 'Ragna', 'Weir', 'EQUITY', {
  deposit: 80_000,
  holdings: Object.fromEntries(smallCompanies.slice(0, 300).map(({ ticker }) => [ticker, 1])),
});
/** Moves a pension elsewhere, once he has signed. */
const piet = createMover(153, 'Piet', 'Arden', 'SIPP', { deposit: 24000, holdings: { WRLD_EQ: 80 } });
