/*
 * Passes the app's calls on to third-party SDKs by service name and holds them back until that
 * service has started. Until then calls queue up, afterwards they run at once, and for a silent
 * service they are dropped. startOutsideService makes that change and replays the queue, so a call
 * made before it gives its caller undefined.
 */
import { maskSecrets } from '@/core/util/maskSecrets';
import { type OutsideServices, getOutsideService } from '@/platform/outsideServices';
import { guardAdMeasurement } from './adMeasurement';

type Name = keyof OutsideServices;
/**
 * Leaves out 'start', so that a service is started through startOutsideService, which also replays
 * what waited.
 */
type Operation<N extends Name> = Exclude<keyof OutsideServices[N], 'start'>;
type AnyFunction = (...args: never[]) => unknown;
type ArgumentsOf<F> = F extends (...args: infer Args) => unknown ? Args : never;
type ResultOf<F> = F extends (...args: never[]) => infer Result ? Result : never;

const started = new Set<Name>();

/** The services start after the first screen: what they are told before that waits for them here. */
const early = new Map<Name, { operation: string; args: readonly unknown[] }[]>();
const MOST_EARLY_CALLS = 100;
const silent = new Set<Name>();

/** Without a key the service stays silent. */
export function startOutsideService<N extends Name>(name: N, key: string, options: ArgumentsOf<OutsideServices[N]['start']>[1]): void {
  const calls = early.get(name) ?? [];
  early.delete(name);
  if (!key) return void silent.add(name);
  started.add(name);
  // The SDK has to be started before the waiting calls reach it, in the order they were made.
  run(name, 'start', [key, options]);
  for (const { operation, args } of calls) run(name, operation, args);
}

export const isOutsideServiceStarted = (name: Name): boolean => started.has(name);

/** Never fails its caller. What goes out is free of secrets, and in development it can be seen in the console. */
export function callOutsideService<N extends Name, O extends Operation<N>>(
  name: N,
  operation: O,
  ...args: ArgumentsOf<OutsideServices[N][O]>
): ResultOf<OutsideServices[N][O]> | undefined {
  const safeArgs = maskSecrets(args);
  return guardAdMeasurement(name, operation as string, args[0], () => {
    if (__DEV__ && process.env.NODE_ENV !== 'test') console.debug(`[${name}] ${String(operation)}`, ...safeArgs);
    if (started.has(name)) return run(name, operation as string, safeArgs) as ResultOf<OutsideServices[N][O]>;
    if (!silent.has(name)) keepEarlyCall(name, operation as string, safeArgs);
  });
}

function keepEarlyCall(name: Name, operation: string, args: readonly unknown[]): void {
  // A getter's caller has already been given undefined, so a later answer would reach nobody.
  if (operation.startsWith('get')) return;
  const calls = early.get(name) ?? [];
  // With 100 calls waiting, the 101st is dropped and the earliest stay.
  if (calls.length < MOST_EARLY_CALLS) calls.push({ operation, args });
  early.set(name, calls);
}

function run(name: Name, operation: string, args: readonly unknown[]): unknown {
  const fail = (error: unknown) => {
    if (__DEV__) console.warn(`[${name}] ${operation} failed:`, error);
  };
  try {
    const sdk = getOutsideService(name) as Record<string, AnyFunction> | undefined;
    const result = sdk?.[operation]?.(...(args as never[]));
    // The try block sees only what is thrown synchronously, so a rejection is caught here; whoever
    // awaits the result gets undefined.
    return result instanceof Promise ? result.catch(fail) : result;
  } catch (error) {
    return fail(error);
  }
}
