import {
  type DependencyList,
  type RefObject,
  useCallback,
  useEffect,
  useInsertionEffect,
  useMemo,
  useReducer,
  useRef,
  useState,
} from 'react';
import { type DebounceOptions, type Debounced, debounce } from './debounce';

// oxlint-disable-next-line typescript/no-explicit-any -- any function fits, and its own arguments and result are kept
type AnyFunction = (...args: any[]) => any;

/** One identity for the component's life; calls the function of the latest render. */
export function useEventCallback<F extends AnyFunction>(callback: F): F {
  const latest = useRef(callback);
  useInsertionEffect(() => {
    latest.current = callback;
  });
  return useCallback(((...args) => latest.current(...args)) as F, []);
}

/** For what is sent: a call while an earlier one is under way is dropped, however quickly it follows. */
export function useOneAtATime<Args extends unknown[]>(work: (...args: Args) => Promise<unknown>): (...args: Args) => Promise<void> {
  const isRunning = useRef(false);
  return useEventCallback(async (...args: Args) => {
    if (isRunning.current) return;
    isRunning.current = true;
    try {
      await work(...args);
    } finally {
      isRunning.current = false;
    }
  });
}

/** For a button that stays busy until its work has ended. */
export function useBusy<Args extends unknown[]>(
  work: (...args: Args) => unknown,
): [isBusy: boolean, run: (...args: Args) => Promise<void>] {
  const [isBusy, setIsBusy] = useState(false);
  const run = useOneAtATime(async (...args: Args) => {
    setIsBusy(true);
    try {
      await work(...args);
    } finally {
      setIsBusy(false);
    }
  });
  return [isBusy, run];
}

/**
 * For a choice that is sent at once. Until the service has it, it is `pending`, and another one may take its place: only what became of
 * the last one is told.
 */
export function useChoice<Choice, Outcome>(
  current: Choice | undefined,
  send: (choice: Choice) => Promise<Outcome>,
  onSettled: (outcome: Outcome, choice: Choice) => void,
): { pending: Choice | undefined; choose: (choice: Choice) => Promise<void> } {
  const [pending, setPending] = useState<Choice>();
  const latest = useRef<{ choice: Choice }>(undefined);
  const choose = useEventCallback(async (choice: Choice) => {
    if (choice === (latest.current ? latest.current.choice : current)) return;
    const press = { choice };
    latest.current = press;
    setPending(() => choice);
    const outcome = await send(choice);
    if (latest.current !== press) return;
    latest.current = undefined;
    setPending(undefined);
    onSettled(outcome, choice);
  });
  return { pending, choose };
}

export function useValueDidUpdate<T>(value: T, callback: (value: T, previous: T | undefined) => void, { callOnMount = false } = {}): void {
  const previous = useRef<{ value: T } | null>(null);
  const call = useEventCallback(callback);
  useEffect(() => {
    const before = previous.current;
    previous.current = { value };
    if (before ? !Object.is(before.value, value) : callOnMount) call(value, before?.value);
  }, [value, call, callOnMount]);
}

export function useGetLastValidValue<T>(value: T | null | undefined): T | undefined {
  const last = useRef<T>(undefined);
  if (value != null) last.current = value;
  return last.current;
}

/** The value of the render before; null at the first. */
export function usePrevious<T>(value: T): T | null {
  const previous = useRef<T | null>(null);
  useEffect(() => {
    previous.current = value;
  });
  return previous.current;
}

/** The value of before, while something runs: a payment lowers the balance that it needs as soon as it is made, long before it is answered. */
export function useValueBefore<T>(isRunning: boolean, value: T): T {
  const before = useRef(value);
  useEffect(() => {
    if (!isRunning) before.current = value;
  });
  return isRunning ? before.current : value;
}

export function useDebouncedValue<T>(value: T, wait: number, options: Omit<DebounceOptions, 'wait'> = {}): T {
  const [debounced, setDebounced] = useState(value);
  const set = useDebouncedEventCallback((next: T) => setDebounced(() => next), { wait, ...options });
  useEffect(() => set(value), [value, set]);
  return debounced;
}

/** What a list is filtered by, once typing pauses. Whoever empties the field isn't told meanwhile that the list is empty. */
export function useSettledQuery(query: string, wait: number): string {
  const settled = useDebouncedValue(query, wait);
  return query && settled;
}

export function useDebouncedCallback<Args extends unknown[]>(
  callback: (...args: Args) => void,
  { wait, leading, trailing }: DebounceOptions,
  dependencies: DependencyList,
): Debounced<Args> {
  // oxlint-disable-next-line react/exhaustive-deps -- the caller's dependencies decide when the function is taken anew
  const debounced = useMemo(() => debounce(callback, { wait, leading, trailing }), [wait, leading, trailing, ...dependencies]);
  useEffect(() => debounced.cancel, [debounced]);
  return debounced;
}

export function useDebouncedEventCallback<Args extends unknown[]>(
  callback: (...args: Args) => void,
  options: DebounceOptions,
): Debounced<Args> {
  return useDebouncedCallback(useEventCallback(callback), options, []);
}

const LOADER_DELAY = 150;

/** Turns true once a load has lasted a little, so that a very short one doesn't flicker, and false at once. */
export function useDebouncedLoader(isLoading: boolean, wait = LOADER_DELAY): boolean {
  const [isLong, setIsLong] = useState(false);
  useEffect(() => {
    if (!isLoading) return;
    const timer = setTimeout(() => setIsLong(true), wait);
    return () => {
      clearTimeout(timer);
      setIsLong(false);
    };
  }, [isLoading, wait]);
  return isLoading && isLong;
}

export function useForceUpdate(): () => void {
  return useReducer((count: number) => count + 1, 0)[1];
}

/** For what goes on after an answer only if the customer is still there. */
export function useIsMounted(): () => boolean {
  const isMounted = useRef(false);
  useEffect(() => {
    isMounted.current = true;
    return () => void (isMounted.current = false);
  }, []);
  return useCallback(() => isMounted.current, []);
}

/** The value of the first render, for good. */
export function useOnce<T>(value: T): T {
  return useState(() => value)[0];
}

/** A state that can also be read between renders. */
export function useRefState<T>(initial: T): [Readonly<RefObject<T>>, (value: T) => void] {
  const ref = useRef(initial);
  const forceUpdate = useForceUpdate();
  const set = useCallback(
    (value: T) => {
      ref.current = value;
      forceUpdate();
    },
    [forceUpdate],
  );
  return [ref, set];
}
