import { type Socket, io } from 'socket.io-client';
import { getBaseUrlOfAccount } from '@/core/api/apiConfiguration';
import { createArch } from '@/core/util/arch';
import { getSessionStamp, onAccountReset, onSessionRenewed } from '@/core/util/session';
import { Time } from '@/core/util/time';

export type WebSocketStatus = 'disconnected' | 'connecting' | 'connected';
/** What the connection is opened with. Changes count from the next opening. `auth` is the first message: addresses get logged. */
export type WebSocketConnectionOptions = { auth: Record<string, string> };

/** Every event that arrives, with its raw payload; mock events take the same way. */
export const incomingEvents = createArch<Record<string, unknown>>();

/** "connected" comes before the status listeners hear of it, so that what they join isn't sent twice. */
export const socketLayerEvents = createArch<{ connected: void; statusChanged: WebSocketStatus; resetRoomEventDataCache: void }>();

/** After a refusal or a server's goodbye the library doesn't try again by itself. */
const RETRY_DELAY = 2 * Time.SECOND;

const suspensions = new Set<string>();
let options: WebSocketConnectionOptions | null = { auth: {} };
let isWanted = false;
let socket: Socket | undefined;
let retry: ReturnType<typeof setTimeout> | undefined;
let status: WebSocketStatus = 'disconnected';

/** Opens the connection of the current session, and keeps it open until `disconnectWebSocket`. */
export function connectWebSocket(): void {
  isWanted = true;
  openOrClose();
}

export function disconnectWebSocket(): void {
  isWanted = false;
  openOrClose();
}

/** Keeps the connection closed until the returned function or `unsuspendWebSocket` removes the reason. */
export function suspendWebSocket(reason: string): () => void {
  suspensions.add(reason);
  openOrClose();
  return () => unsuspendWebSocket(reason);
}

export function unsuspendWebSocket(reason: string): void {
  suspensions.delete(reason);
  openOrClose();
}

export const getWebSocketStatus = (): WebSocketStatus => status;

export const addWebSocketStatusListener = (listener: (status: WebSocketStatus) => void): (() => void) =>
  socketLayerEvents.on('statusChanged', listener);

export function setWebSocketConnectionOptions(
  update: (current: WebSocketConnectionOptions | null) => WebSocketConnectionOptions | null,
): void {
  options = update(options);
}

/** Every client forgets the last payloads. Joins and listeners stay. */
export function resetWebSocketCache(): void {
  socketLayerEvents.emit('resetRoomEventDataCache');
}

/** Only for a connected socket: the library would keep the message for later, when every room joins anew anyway. */
export function emitWebSocketMessage(name: string, ...values: unknown[]): void {
  socket?.emit(name, ...values);
}

export function emitMockWebSocketEvent(event: string, rawPayload: unknown): void {
  incomingEvents.emit(event, rawPayload);
}

onAccountReset(() => {
  // Nothing that the old session's connection still carries may reach what the new one shows.
  close();
  resetWebSocketCache();
  if (getSessionStamp().customerId === null) isWanted = false;
  // Once everything else was reset, too.
  queueMicrotask(openOrClose);
});

onSessionRenewed(() => {
  if (status === 'connected') return;
  close();
  openOrClose();
});

function openOrClose(): void {
  const shouldBeOpen = isWanted && suspensions.size === 0;
  if (shouldBeOpen && !socket) open();
  if (!shouldBeOpen) close();
}

function open(): void {
  const opened = io(getBaseUrlOfAccount(), { ...options, transports: ['websocket'], withCredentials: true, forceNew: true });
  const tryAgain = () => {
    setStatus('connecting');
    if (!opened.active) retry = setTimeout(() => opened.connect(), RETRY_DELAY);
  };
  opened.on('connect', () => {
    status = 'connected';
    socketLayerEvents.emit('connected');
    socketLayerEvents.emit('statusChanged', status);
  });
  opened.on('disconnect', tryAgain);
  opened.on('connect_error', tryAgain);
  opened.onAny((event: string, payload: unknown) => incomingEvents.emit(event, payload));
  socket = opened;
  setStatus('connecting');
}

function close(): void {
  clearTimeout(retry);
  socket?.off();
  socket?.offAny();
  socket?.disconnect();
  socket = undefined;
  setStatus('disconnected');
}

function setStatus(next: WebSocketStatus): void {
  if (next === status) return;
  status = next;
  socketLayerEvents.emit('statusChanged', next);
}
