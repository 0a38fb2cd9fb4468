export type Ok<Data> = { ok: true; data: Data };
export type Err<Error> = { ok: false; error: Error };
/** What every operation that can fail returns. Test `ok` first. */
export type Result<Data = undefined, Error = string> = Ok<Data> | Err<Error>;

export function ok(): Ok<undefined>;
export function ok<Data>(data: Data): Ok<Data>;
export function ok<Data>(data?: Data): Ok<Data | undefined> {
  return { ok: true, data };
}

export function err<const Error>(error: Error): Err<Error> {
  return { ok: false, error };
}

/** For what rejects: gives the failure as a value. @public */
export const wrapInResult = <Data>(promise: Promise<Data>): Promise<Result<Data, unknown>> =>
  promise.then((data) => ok(data), err<unknown>);

/** Closes a switch over a union. A value from outside can still get here, so it returns and the caller's fallback follows. */
export function assertNever(value: never): void {
  if (__DEV__) console.warn('Unexpected value:', value);
}

export const ComparisonResult = { LessThan: -1, Equal: 0, GreaterThan: 1 } as const;
export type ComparisonResult = (typeof ComparisonResult)[keyof typeof ComparisonResult];
