export type ErrorReporter = (error: unknown, context: string) => void;

let reporter: ErrorReporter = (error, context) => console.error(`${context}:`, error);

/** For the rooms beneath the crash reporter. Everything else calls `logException`. */
export function reportError(error: unknown, context: string): void {
  reporter(error, context);
}

export function setErrorReporter(next: ErrorReporter): void {
  reporter = next;
}
