import { useEffect } from 'react';
import { createListeners } from './createListeners';
import { useEventCallback } from './hooks';

type Listener<Payload> = (payload: Payload) => void;
type EmitArguments<Payload> = [Payload] extends [void] ? [] : [payload: Payload];

/** A listen-only view of an event bus. */
export type ReadonlyArch<Events> = {
  /** For the compiler only: lets callers infer the events. */
  readonly $events?: Events;
  /** Returns the function that removes the listener. */
  on<Name extends keyof Events>(event: Name, listener: Listener<Events[Name]>): () => void;
  once<Name extends keyof Events>(event: Name, listener: Listener<Events[Name]>): () => void;
  /** The payload of the next emission; an earlier one isn't seen. */
  waitFor<Name extends keyof Events>(event: Name): Promise<Events[Name]>;
};

export type Arch<Events> = ReadonlyArch<Events> & {
  /** Every listener has run when this returns, in the order in which they were added. One that fails is reported. */
  emit<Name extends keyof Events>(event: Name, ...payload: EmitArguments<Events[Name]>): void;
  getReadonly(): ReadonlyArch<Events>;
};

/** An event bus with a fixed set of events: `createArch<{ saved: { id: number }; closed: void }>()`. */
export function createArch<Events>(): Arch<Events> {
  const listeners = new Map<keyof Events, ReturnType<typeof createListeners<Listener<never>>>>();

  const on: Arch<Events>['on'] = (event, call) => {
    let own = listeners.get(event);
    if (!own) listeners.set(event, (own = createListeners(`Event "${String(event)}"`)));
    return own.add(call);
  };
  const once: Arch<Events>['once'] = (event, listener) => {
    const remove = on(event, (payload) => {
      remove();
      listener(payload);
    });
    return remove;
  };
  const view: ReadonlyArch<Events> = {
    on,
    once,
    waitFor: (event) => new Promise((resolve) => once(event, resolve)),
  };
  return {
    ...view,
    emit: (event, ...[payload]) => void listeners.get(event)?.run(payload as never),
    getReadonly: () => view,
  };
}

export function useArchListener<Events, Name extends keyof Events>(
  arch: ReadonlyArch<Events>,
  event: Name,
  handler: Listener<Events[Name]>,
): void {
  const call = useEventCallback(handler);
  useEffect(() => arch.on(event, call), [arch, event, call]);
}
