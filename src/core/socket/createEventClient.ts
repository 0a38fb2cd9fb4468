import { useCallback, useEffect, useMemo, useRef } from 'react';
import type { z } from 'zod';
import { logException } from '@/core/analytics/crashReporter';
import { isDevServer } from '@/core/api/apiConfiguration';
import { useEventCallback } from '@/core/util/hooks';
import { maskSecrets } from '@/core/util/maskSecrets';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { useMovingValue } from '@/core/util/sight';
import { incomingEvents, socketLayerEvents } from './connection';

export type EventSchemas = Record<string, { schema: z.ZodType }>;
export type EventName<Events> = keyof Events & string;
export type EventPayload<Events extends EventSchemas, Name extends EventName<Events>> = z.output<Events[Name]['schema']>;
/** What listeners get: narrows its payload by its event. */
export type EventRecord<Events extends EventSchemas, Name extends EventName<Events> = EventName<Events>> = {
  [Each in Name]: { event: Each; payload: EventPayload<Events, Each> };
}[Name];
export type EventData<Payload> = { readonly payload: Payload };

type Listener = { call: (record: never) => void };
/** All that concerns one event and one key, so that an event touches its own alone. */
type Slot = { data?: EventData<unknown>; readers: Set<() => void>; listeners: Set<Listener> };

/** Every event, or every key. */
export const ANY = '*';

let isDebugLogOn = false;

/** For developers: writes every event to the console. Does nothing outside the development server. @public */
export function setWebSocketDebugLog(isOn: boolean): void {
  isDebugLogOn = isOn;
}

/** After a draw, so many times as long belongs to what the customer does, but never so long that prices seem to stand still. */
const REST = 10;
const LONGEST_REST = 250;

const changedSlots = new Set<Slot>();
let isFreeUntil = 0;

/**
 * However many events come, what they changed is drawn all together, at most once a frame. On a slow device less often: each draw
 * starts anew whatever React draws with less urgency, such as the screen that a press opens.
 */
function drawSoon(slot: Slot): void {
  if (slot.readers.size === 0) return;
  if (changedSlots.size === 0) {
    const wait = isFreeUntil - performance.now();
    if (wait > 0) setTimeout(() => requestAnimationFrame(drawChanges), wait);
    else requestAnimationFrame(drawChanges);
  }
  changedSlots.add(slot);
}

function drawChanges(): void {
  const start = performance.now();
  const readers = [...changedSlots].flatMap((slot) => [...slot.readers]);
  changedSlots.clear();
  for (const read of readers) read();
  // React draws at the end of this turn.
  queueMicrotask(() => {
    const end = performance.now();
    isFreeUntil = end + Math.min(REST * (end - start), LONGEST_REST);
  });
}

/**
 * What direct and room clients share: events read by their schemas, the last payload of each, listeners. What is out of date
 * when it comes is dropped.
 */
export function createEventClient<Events extends EventSchemas>(
  schemas: Events,
  getKey?: (record: EventRecord<Events>) => string | undefined,
  isOutOfDate?: (record: EventRecord<Events>) => boolean,
) {
  type Name = EventName<Events>;
  type Payload<Event extends Name> = EventPayload<Events, Event>;

  const slots = new Map<string, Map<string, Slot>>();
  const reported = new Set<string>();

  function getSlot(event: string, key: string): Slot {
    let keys = slots.get(event);
    if (!keys) slots.set(event, (keys = new Map()));
    let slot = keys.get(key);
    if (!slot) keys.set(key, (slot = { readers: new Set(), listeners: new Set() }));
    return slot;
  }

  function write(event: string, key: string, data: EventData<unknown>): void {
    const slot = getSlot(event, key);
    slot.data = data;
    drawSoon(slot);
  }

  /** Stores the payload as if it had been received. Listeners aren't called. */
  function setEventData<Event extends Name>(event: Event, payload: Payload<Event>): string | undefined {
    const key = getKey?.({ event, payload } as EventRecord<Events>);
    const data = { payload };
    write(event, ANY, data);
    if (key) write(event, key, data);
    return key;
  }

  function receive(event: Name, rawPayload: unknown): void {
    if (isDebugLogOn && isDevServer()) console.log('[ws] >>', event, maskSecrets(rawPayload));
    let payload: Payload<Name>;
    try {
      payload = schemas[event]?.schema.parse(rawPayload) as Payload<Name>;
    } catch (error) {
      // Once: a stream of quotes in a new form would bury the crash reporter.
      if (!reported.has(event)) logException(error, { data: { droppedEvent: event } });
      reported.add(event);
      return;
    }
    const stamp = getSessionStamp();
    const record = { event, payload } as never;
    if (isOutOfDate?.(record)) return;
    // Before the listeners, so that none of them reads the payload before this one.
    const key = setEventData(event, payload);
    const notify = (of: string, withKey: string) => {
      const listeners = slots.get(of)?.get(withKey)?.listeners;
      if (!listeners?.size) return;
      for (const listener of [...listeners]) {
        // A listener before may have ended the session that the event belongs to.
        if (!listeners.has(listener) || !isCurrentSession(stamp)) continue;
        try {
          listener.call(record);
        } catch (error) {
          logException(error, { data: { event } });
        }
      }
    };
    notify(ANY, ANY);
    notify(event, ANY);
    if (!key) return;
    notify(ANY, key);
    notify(event, key);
  }

  for (const event in schemas) incomingEvents.on(event, (rawPayload) => receive(event, rawPayload));

  socketLayerEvents.on('resetRoomEventDataCache', () => {
    for (const slot of [...slots.values()].flatMap((keys) => [...keys.values()])) {
      if (!slot.data) continue;
      slot.data = undefined;
      // At once: it was somebody else's.
      for (const read of [...slot.readers]) read();
    }
  });

  /** "*" hears every event of the client; with keys, only what concerns one of them. */
  function subscribe<Event extends Name = Name>(
    events: Event | readonly Event[] | '*',
    call: (record: EventRecord<Events, Event>) => void,
    keys: readonly string[] = [ANY],
  ): () => void {
    const listener: Listener = { call };
    const own = [events].flat().flatMap((event) => keys.map((key) => getSlot(event as string, key).listeners));
    for (const listeners of own) listeners.add(listener);
    return () => {
      for (const listeners of own) listeners.delete(listener);
    };
  }

  function useEventListener<Event extends Name = Name>(event: Event | '*', listener: (record: EventRecord<Events, Event>) => void): void {
    const call = useEventCallback(listener);
    useEffect(() => subscribe(event, call), [event, call]);
  }

  function getEventData<Event extends Name>(event: Event, key: string = ANY): EventData<Payload<Event>> | undefined {
    return slots.get(event)?.get(key)?.data as EventData<Payload<Event>> | undefined;
  }

  function useEventDataSelector<Event extends Name, Selected>(
    event: Event | null,
    select: (payload: Payload<Event>) => Selected,
    key: string = ANY,
  ): EventData<Selected> | undefined {
    const last = useRef<EventData<Selected> | undefined>(undefined);
    const follow = useCallback(
      (read: () => void) => {
        if (event === null) return () => {};
        const { readers } = getSlot(event, key);
        readers.add(read);
        return () => void readers.delete(read);
      },
      [event, key],
    );
    // Selects once for each payload, so that a selector may build a new object.
    const getSelected = useMemo(() => {
      let seen: EventData<unknown> | undefined;
      let selected: EventData<Selected> | undefined;
      return () => {
        const data = event === null ? undefined : getEventData(event, key);
        if (data === seen) return selected;
        seen = data;
        const payload = data && select(data.payload);
        selected = data && (last.current && Object.is(last.current.payload, payload) ? last.current : { payload: payload as Selected });
        last.current = selected;
        return selected;
      };
    }, [event, key, select]);
    return useMovingValue(follow, getSelected);
  }

  function useEventData<Event extends Name>(event: Event, key: string = ANY): EventData<Payload<Event>> | undefined {
    return useEventDataSelector(event, getPayload<Payload<Event>>, key);
  }

  return { subscribe, useEventListener, getEventData, setEventData, useEventData, useEventDataSelector };
}

const getPayload = <Payload>(payload: Payload): Payload => payload;
