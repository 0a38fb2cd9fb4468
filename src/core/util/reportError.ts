import { maskSecrets } from './maskSecrets';

export type ErrorReporter = (error: unknown, context: string) => void;

let reporter: ErrorReporter = (error, context) => console.error(`${context}:`, maskSecrets(error));

/** For the rooms beneath the crash reporter. Everything else calls `logException`. Never throws. */
export function reportError(error: unknown, context: string): void {
  try {
    reporter(error, context);
  } catch {
    console.warn(`${context}: an error that can't be reported`);
  }
}

export function setErrorReporter(next: ErrorReporter): void {
  reporter = next;
}
