const logged = new Set<string>();

/** Stands for the body of a function whose feature isn't there yet: says so once in development and gives the empty value. */
export function notBuilt<T>(what: string, value: T): T;
export function notBuilt(what: string): void;
export function notBuilt(what: string, value?: unknown): unknown {
  if (__DEV__ && !logged.has(what)) {
    logged.add(what);
    console.info(`Not built yet: ${what}`);
  }
  return value;
}
