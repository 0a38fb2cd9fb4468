import { useEffect, useRef, useSyncExternalStore } from 'react';
import { createArch } from '@/core/util/arch';
import { Time } from '@/core/util/time';
import { emitWebSocketMessage, getWebSocketStatus, socketLayerEvents } from './connection';
import {
  ANY,
  type EventData,
  type EventName,
  type EventPayload,
  type EventRecord,
  type EventSchemas,
  createEventClient,
} from './createEventClient';

/** A room's subscription protocol: sends what the service must hear (joinProtocols.ts has the common ones). `allJoined` is in the order of the first joins. */
export type EmitJoinOrLeave = (
  emit: (name: string, ...values: unknown[]) => void,
  flags: { join: boolean; leave: boolean },
  prefix: string,
  ids: { toJoin: string[]; toLeave: string[]; allJoined: string[] },
) => void;

export type RoomDeclaration<Events extends EventSchemas> = {
  events: { incoming: Events };
  room: {
    prefix?: string;
    emitJoinOrLeave: EmitJoinOrLeave;
    /** The key that an event concerns, by which it is kept and handed on. */
    extractSuffixFromEventData?: (record: EventRecord<Events>) => string | undefined;
    /** Of two events of a key, the one that comes later and is older is dropped. 0 means that the time isn't known. */
    getTimestamp?: (payload: EventPayload<Events, EventName<Events>>) => number;
    /** The ids that an event answers, where one event covers several. */
    getAnsweredIds?: (record: EventRecord<Events>) => readonly string[];
  };
};

/** Scrolling back within this time sends nothing. */
const LEAVE_DELAY = Time.SECOND;
/** Who flies through a long list leaves many more behind than are on display: of them only the last are held. */
const HELD_AT_MOST = 8;

/** Counted like a key: a join without keys. */
const wholeRoom = Symbol('whole room');
type Key = string | typeof wholeRoom;

const getIds = (keys: Iterable<Key>): string[] => [...keys].filter((key) => typeof key === 'string');

type JoinRoom = (keys?: readonly string[]) => () => void;
type ReadOptions = {
  /** Whether the reader joins the room for its key: true when absent. */
  joinRoom?: boolean;
};

type Keys = readonly string[] | null | undefined;

const hasSameKeys = (a: Keys, b: Keys): boolean =>
  a === b || (!!a && !!b && a.length === b.length && a.every((key, index) => key === b[index]));

/** Holds the room while mounted; lists are compared by their keys, since callers make a new one at every render. */
function useHeldRoom(joinRoom: JoinRoom, keys: Keys): void {
  const latest = useRef(keys);
  if (!hasSameKeys(latest.current, keys)) latest.current = keys;
  const held = latest.current;
  useEffect(() => (held ? joinRoom(held) : undefined), [joinRoom, held]);
}

/** Events that the service sends only to those who joined their room. Joins are counted, and sent anew at every connect. */
export function createRoomClient<Events extends EventSchemas>({ events, room }: RoomDeclaration<Events>) {
  const { prefix = '', emitJoinOrLeave, extractSuffixFromEventData, getTimestamp, getAnsweredIds } = room;

  /** What a new connection begins with counts, whatever its time: the service may have corrected it. */
  const isOutOfDate = (record: EventRecord<Events>): boolean => {
    const key = extractSuffixFromEventData?.(record);
    const last = getTimestamp && key && answered.has(key) && client.getEventData(record.event, key);
    return !!last && getTimestamp(record.payload) > 0 && getTimestamp(record.payload) < getTimestamp(last.payload);
  };
  const client = createEventClient(events.incoming, extractSuffixFromEventData, getTimestamp && isOutOfDate);

  const counts = new Map<Key, number>();
  const pendingJoins = new Set<Key>();
  const pendingLeaves = new Set<Key>();
  let isFlushRequested = false;

  /** What is left within one turn leaves together. */
  let leaving: Key[] | undefined;
  const heldLeaves = new Set<Key[]>();

  const answered = new Set<string>();
  const answers = createArch<{ changed: void }>();
  const followAnswers = (read: () => void) => answers.on('changed', read);

  function requestFlush(): void {
    if (isFlushRequested) return;
    isFlushRequested = true;
    queueMicrotask(performPendingActions);
  }

  function performPendingActions(): void {
    isFlushRequested = false;
    if (getWebSocketStatus() !== 'connected' || pendingJoins.size + pendingLeaves.size === 0) return;
    const flags = { join: pendingJoins.size > 0, leave: pendingLeaves.size > 0 };
    const ids = { toJoin: getIds(pendingJoins), toLeave: getIds(pendingLeaves), allJoined: getIds(counts.keys()) };
    pendingJoins.clear();
    pendingLeaves.clear();
    emitJoinOrLeave(emitWebSocketMessage, flags, prefix, ids);
  }

  function joinEverythingHeld(): void {
    pendingJoins.clear();
    if (counts.size === 0) return;
    const allJoined = getIds(counts.keys());
    emitJoinOrLeave(emitWebSocketMessage, { join: true, leave: false }, prefix, { toJoin: allJoined, toLeave: [], allJoined });
  }

  /** Without keys, the whole room. Returns the function that leaves again. */
  function joinRoom(keys: readonly string[] = []): () => void {
    const joined: Key[] = keys.length > 0 ? [...keys] : [wholeRoom];
    for (const key of joined) {
      const count = counts.get(key) ?? 0;
      if (count === 0 && !pendingLeaves.delete(key)) pendingJoins.add(key);
      counts.set(key, count + 1);
    }
    requestFlush();
    return () => leaveLater(joined.splice(0));
  }

  function leaveLater(keys: Key[]): void {
    if (!leaving) {
      const own: Key[] = [];
      leaving = own;
      heldLeaves.add(own);
      queueMicrotask(() => {
        leaving = undefined;
        releaseSurplus();
      });
      setTimeout(() => leave(own), LEAVE_DELAY);
    }
    for (const key of keys) leaving.push(key);
  }

  function releaseSurplus(): void {
    let surplus = [...heldLeaves].reduce((sum, keys) => sum + keys.length, -HELD_AT_MOST);
    for (const keys of heldLeaves) {
      if (surplus <= 0) return;
      const oldest = keys.splice(0, surplus);
      surplus -= oldest.length;
      release(oldest);
    }
  }

  function leave(keys: Key[]): void {
    heldLeaves.delete(keys);
    release(keys.splice(0));
  }

  function release(keys: readonly Key[]): void {
    for (const key of keys) {
      const count = counts.get(key) ?? 0;
      if (count > 1) {
        counts.set(key, count - 1);
      } else {
        counts.delete(key);
        if (!pendingJoins.delete(key)) pendingLeaves.add(key);
      }
    }
    requestFlush();
  }

  function forgetAnswers(): void {
    answered.clear();
    answers.emit('changed');
  }

  socketLayerEvents.on('connected', () => {
    for (const keys of heldLeaves) leave(keys);
    pendingLeaves.clear();
    forgetAnswers();
    joinEverythingHeld();
  });
  socketLayerEvents.on('resetRoomEventDataCache', forgetAnswers);

  client.subscribe('*', (record) => {
    const key = extractSuffixFromEventData?.(record);
    const count = answered.size;
    for (const id of getAnsweredIds?.(record) ?? (key ? [key] : [])) answered.add(id);
    if (answered.size > count) answers.emit('changed');
  });

  const useJoinRoom = (keys: Keys): void => useHeldRoom(joinRoom, keys);

  function useJoinRoomToRead(key: string, { joinRoom: joins = true }: ReadOptions = {}): void {
    useJoinRoom(!joins ? null : key === ANY ? [] : [key]);
  }

  /** Draws again only when the selected value changes. With a null event it reads and joins nothing. */
  function useEventDataSelector<Event extends EventName<Events>, Selected>(
    event: Event | null,
    select: (payload: EventPayload<Events, Event>) => Selected,
    key: string,
    options?: ReadOptions,
  ): EventData<Selected> | undefined {
    useJoinRoomToRead(key, event === null ? { joinRoom: false } : options);
    return client.useEventDataSelector(event, select, key);
  }

  return {
    ...client,
    events,
    prefix,
    joinRoom,
    /** Null joins nothing, an empty list the whole room. */
    useJoinRoom,
    useEventDataSelector,
    useEventData<Event extends EventName<Events>>(event: Event, key: string, options?: ReadOptions) {
      useJoinRoomToRead(key, options);
      return client.useEventData(event, key);
    },
    /** Asks for everything that is held once more. */
    refreshRoom(): void {
      if (getWebSocketStatus() === 'connected') joinEverythingHeld();
    },
    /** Whether an event has covered the id since the last connect. */
    isAnswered: (id: string): boolean => answered.has(id),
    useIsAnswered: (id: string): boolean => useSyncExternalStore(followAnswers, () => answered.has(id)),
  };
}
