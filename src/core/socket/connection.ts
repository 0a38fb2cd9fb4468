import type { Socket } from 'socket.io-client';
import { getBaseUrlOfAccount } from '@/core/api/apiConfiguration';
import { createArch } from '@/core/util/arch';
import { type GetElapsed, startTiming } from '@/core/util/elapsed';
import { keepTrying } from '@/core/util/keepTrying';
import { getSessionStamp, onAccountReset, onSessionRenewed } from '@/core/util/session';
import { Time } from '@/core/util/time';

export type WebSocketStatus = 'disconnected' | 'connecting' | 'connected';
/** What the connection is opened with. Changes count from the next opening. `query` is part of the address, which gets logged. */
export type WebSocketConnectionOptions = { query: Record<string, string>; auth: Record<string, string> };

/** Every event that arrives, with its raw payload; mock events take the same way. */
export const incomingEvents = createArch<Record<string, unknown>>();

export const socketLayerEvents = createArch<{
  /** Before the status listeners hear of it, so that what they join isn't sent twice. */
  connected: void;
  /** A little later, for what is asked only of a connection that holds. */
  settled: void;
  statusChanged: WebSocketStatus;
  resetRoomEventDataCache: void;
}>();

/** Between two attempts. It doubles until a connection has lasted: a service in trouble isn't asked by everyone each second. */
const FIRST_PAUSE = Time.SECOND;
const LONGEST_PAUSE = 30 * Time.SECOND;
const LASTING = 10 * Time.SECOND;
const SETTLING = Time.SECOND;
/** The service gives signs of life more often than that. */
const LONGEST_SILENCE = Time.MINUTE;

const suspensions = new Set<string>();
let options: WebSocketConnectionOptions | null = { query: {}, auth: {} };
let isWanted = false;
/** Who isn't logged in has no connection: the form to log in with doesn't wait for the library. */
let library: typeof import('./socketLibrary') | undefined;
let isLibraryLoading = false;
let socket: Socket | undefined;
let retry: ReturnType<typeof setTimeout> | undefined;
let settling: ReturnType<typeof setTimeout> | undefined;
let status: WebSocketStatus = 'disconnected';
let pause: number = FIRST_PAUSE;
let getOutageDuration: GetElapsed | undefined;
let getLossAge: GetElapsed | undefined;
let getSilence: GetElapsed = () => 0;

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

export const getIsWebSocketSuspended = (): boolean => suspensions.size > 0;

export const getWebSocketStatus = (): WebSocketStatus => status;

/** Since there should be a connection; nothing once there is one that holds. */
export const getWebSocketOutageDuration = (): GetElapsed | undefined => getOutageDuration;

/** Since the last connection died. A device that was asleep hears of that only when it wakes. */
export const getWebSocketLossAge = (): GetElapsed => getLossAge ?? startTiming();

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
  getOutageDuration = undefined;
  resetWebSocketCache();
  if (getSessionStamp().customerId === null) isWanted = false;
  // Once everything else was reset, too.
  queueMicrotask(openOrClose);
});

// The service tells each session its own: of one that has ended it tells nothing more, however long its connection holds.
onSessionRenewed(() => {
  close();
  openOrClose();
});

function openOrClose(): void {
  const shouldBeOpen = isWanted && suspensions.size === 0;
  if (shouldBeOpen && !socket) void open();
  if (!shouldBeOpen) close();
}

async function open(): Promise<void> {
  getOutageDuration ??= startTiming();
  if (!library) {
    setStatus('connecting');
    if (isLibraryLoading) return;
    isLibraryLoading = true;
    library = await keepTrying('Connection', () => import('./socketLibrary'));
    // It may no longer be wanted.
    return openOrClose();
  }
  const opened = library.io(getBaseUrlOfAccount(), {
    ...options,
    transports: ['websocket'],
    withCredentials: true,
    forceNew: true,
    reconnection: false,
  });
  const tryAgain = () => {
    setStatus('connecting');
    // Not everybody at the same moment.
    retry = setTimeout(() => opened.connect(), pause * (0.5 + Math.random() / 2));
    pause = Math.min(2 * pause, LONGEST_PAUSE);
  };
  // A connection may also end before it is there.
  let getDuration: GetElapsed = () => 0;
  const hear = () => void (getSilence = startTiming());
  opened.io.on('ping', hear);
  opened.on('connect', () => {
    hear();
    getDuration = startTiming();
    settling = setTimeout(() => {
      getOutageDuration = undefined;
      socketLayerEvents.emit('settled');
    }, SETTLING);
    status = 'connected';
    socketLayerEvents.emit('connected');
    socketLayerEvents.emit('statusChanged', status);
  });
  opened.on('disconnect', () => {
    if (getDuration() > LASTING) pause = FIRST_PAUSE;
    tryAgain();
  });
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
  if (status === 'connected') {
    // A device that was asleep notices only now that the connection has long been dead.
    getLossAge = getSilence() > LONGEST_SILENCE ? getSilence : startTiming();
    getOutageDuration ??= getLossAge;
  }
  clearTimeout(settling);
  status = next;
  socketLayerEvents.emit('statusChanged', next);
}
