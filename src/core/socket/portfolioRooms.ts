import { z } from 'zod';
import type { TradingType } from '@/core/schemas/accountKinds';
import {
  AccountResponseCfdSchema,
  AccountResponseCryptoSchema,
  AccountResponseEquityRawSchema,
  type AccountSummary,
} from '@/core/schemas/accountSummaries';
import { type PieUpdate, PieUpdateSchema } from '@/core/schemas/pies';
import { tolerantArray } from '@/core/schemas/tolerant';
import { type WalletsByCurrency, WalletsByCurrencySchema } from '@/core/schemas/wallets';
import { uniq } from '@/core/util/collections';
import { getCustomerFacts, useCustomerFact } from '@/core/util/customerFacts';
import { type EmitJoinOrLeave, createRoomClient } from './createRoomClient';

type RoomType = 'EQP' | 'POS' | 'CRP';

const roomTypes: Partial<Record<TradingType, RoomType>> = { EQUITY: 'EQP', ISA: 'EQP', SIPP: 'EQP', CFD: 'POS', CRYPTO: 'CRP' };

/** Follows the position and the pending orders of a ticker. */
export const getEquityPortfolioWsTickerId = (ticker: string): string => `t-${ticker}`;

/** Follows a pie's result. */
export const getEquityPortfolioWsPieId = (pieId: number): string => `p-${pieId}`;

/** Follows all that a pie's own screen shows. */
export const getEquityPortfolioWsPieDetailsId = (pieId: number): string => `pd-${pieId}`;

export type PortfolioRequest = { tickers: string[]; pieIds: number[]; withoutPrefix: string[] };

export function splitEquityPortfolioWebSocketRequestByType(ids: readonly string[]): PortfolioRequest {
  const request: PortfolioRequest = { tickers: [], pieIds: [], withoutPrefix: [] };
  for (const id of ids) {
    const [, kind, value] = /^([^-]*)-(.+)$/s.exec(id) ?? [];
    if (value === undefined) request.withoutPrefix.push(id);
    else if (kind === 't') request.tickers.push(value);
    else if (kind === 'p' || kind === 'pd') request.pieIds.push(Number.parseInt(value, 10));
    else console.warn(`/EQP unknown prefix: ${kind}`);
  }
  return { ...request, pieIds: uniq(request.pieIds) };
}

/** Every message names all that is wanted from now on, of the current account's own room and once it may trade. */
export function getEmitJoinOrLeavePortfolioWebSocket(roomType: RoomType): EmitJoinOrLeave {
  return (emit, flags, prefix, { toLeave, allJoined }) => {
    const { tradingType, isReadyToTrade } = getCustomerFacts();
    if (!isReadyToTrade || !tradingType || roomTypes[tradingType] !== roomType) return;
    if (flags.join || toLeave.length > 0) emit('s', prefix, allJoined);
  };
}

const RequestSchema = z.array(z.string());

/** `requestedIds` are the ids as they were joined. */
const splitRequest = <Payload extends { request: string[] }>({ request, ...rest }: Payload) => ({
  ...rest,
  request: splitEquityPortfolioWebSocketRequestByType(request),
  requestedIds: request,
});

export const EquityPortfolioWebSocketResponseSchema = z
  .object({
    request: RequestSchema,
    // What can't be read of wallets and pies doesn't stop the account's cash and positions.
    acc: AccountResponseEquityRawSchema.extend({ wallets: WalletsByCurrencySchema.optional().catch(undefined) }).transform((summary) => ({
      ...summary,
      category: 'equity' as const,
    })),
    pies: z.object({ items: tolerantArray(PieUpdateSchema) }).optional(),
  })
  .transform(splitRequest);

export const CryptoPortfolioWebSocketResponseSchema = z
  .object({ request: RequestSchema, acc: AccountResponseCryptoSchema })
  .transform(splitRequest);

export const AccountWebSocketResponseCfdSchema = z.object({ request: RequestSchema, data: AccountResponseCfdSchema });

/** The "-sync" event answers a join, the other one tells of changes; both carry the same record. */
export const equityPortfolioWsClient = createRoomClient({
  events: {
    incoming: { 'eqp-sync': { schema: EquityPortfolioWebSocketResponseSchema }, eqp: { schema: EquityPortfolioWebSocketResponseSchema } },
  },
  room: {
    prefix: '/EQP',
    emitJoinOrLeave: getEmitJoinOrLeavePortfolioWebSocket('EQP'),
    getAnsweredIds: ({ payload }) => payload.requestedIds,
  },
});

export const cfdPositionsWsClient = createRoomClient({
  events: { incoming: { 'pos-sync': { schema: AccountWebSocketResponseCfdSchema }, pos: { schema: AccountWebSocketResponseCfdSchema } } },
  room: {
    prefix: '/POS',
    emitJoinOrLeave: getEmitJoinOrLeavePortfolioWebSocket('POS'),
    getAnsweredIds: ({ payload }) => payload.request,
  },
});

export const cryptoPortfolioWsClient = createRoomClient({
  events: {
    incoming: { 'crp-sync': { schema: CryptoPortfolioWebSocketResponseSchema }, crp: { schema: CryptoPortfolioWebSocketResponseSchema } },
  },
  room: {
    prefix: '/CRP',
    emitJoinOrLeave: getEmitJoinOrLeavePortfolioWebSocket('CRP'),
    getAnsweredIds: ({ payload }) => payload.requestedIds,
  },
});

export type PortfolioUpdate = {
  summary: AccountSummary;
  /** Whose positions and orders the summary holds. With none it tells of the cash alone. */
  tickers: readonly string[];
  wallets?: WalletsByCurrency;
  pies: readonly PieUpdate[];
};

/** For the owners of the stores: every answer of the three rooms, in one form. */
export function subscribeToPortfolioUpdates(listener: (update: PortfolioUpdate) => void): () => void {
  const unsubscribers = [
    equityPortfolioWsClient.subscribe('*', ({ payload: { acc, request, pies } }) =>
      listener({ summary: acc, tickers: request.tickers, wallets: acc.wallets, pies: pies?.items ?? [] }),
    ),
    cryptoPortfolioWsClient.subscribe('*', ({ payload: { acc, request } }) =>
      listener({ summary: acc, tickers: request.tickers, pies: [] }),
    ),
    cfdPositionsWsClient.subscribe('*', ({ payload: { data, request } }) => listener({ summary: data, tickers: request, pies: [] })),
  ];
  return () => unsubscribers.forEach((unsubscribe) => unsubscribe());
}

const clients = { EQP: equityPortfolioWsClient, POS: cfdPositionsWsClient, CRP: cryptoPortfolioWsClient };

export function getPositionsWebSocketClient(tradingType: TradingType | undefined) {
  const roomType = tradingType && roomTypes[tradingType];
  return roomType && clients[roomType];
}

/** The tickers as the room of that type names them. */
export function mapPositionsWebSocketTickers(
  tickers: readonly string[] | null | undefined,
  tradingType: TradingType | undefined,
): readonly string[] | undefined {
  if (!tickers || !getPositionsWebSocketClient(tradingType)) return undefined;
  return tradingType === 'CFD' ? tickers : tickers.map(getEquityPortfolioWsTickerId);
}

/** Keeps the positions and orders of these tickers current while mounted; null joins nothing. */
export function useJoinPositionsRoom(tickers: readonly string[] | null): void {
  const tradingType = useCustomerFact('tradingType');
  // Without a room of its own an account joins nothing, whichever client is asked.
  const client = getPositionsWebSocketClient(tradingType) ?? equityPortfolioWsClient;
  client.useJoinRoom(mapPositionsWebSocketTickers(tickers, tradingType));
}

type PositionsClient = NonNullable<ReturnType<typeof getPositionsWebSocketClient>>;
let joined: { client: PositionsClient; leave: () => void } | undefined;

/** Follows the cash of the current account: called after each log-in, and when the account becomes ready to trade. */
export function joinPositionsRoom(): void {
  const client = getPositionsWebSocketClient(getCustomerFacts().tradingType);
  // Nothing was sent for an account that wasn't ready yet.
  if (client && client === joined?.client) return client.refreshRoom();
  leavePositionsRoom();
  joined = client && { client, leave: client.joinRoom() };
}

export function leavePositionsRoom(): void {
  joined?.leave();
  joined = undefined;
}
