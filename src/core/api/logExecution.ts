import { maskSecrets } from '@/core/util/maskSecrets';
import type { Result } from '@/core/util/result';
import type { EndpointDescription, EndpointError, ErrorDescriptors } from './endpointTypes';
import type { HttpRequest } from './sendRequest';

/** "basic" is a line for each request; "full" adds the request as a command and the answer. */
export type LogVerbosity = 'none' | 'basic' | 'full';

let defaultVerbosity: LogVerbosity = 'none';
let renderAsCommand: (request: HttpRequest) => string = () => '';

/** "none" silences every endpoint, whatever its description says. */
export function setDefaultDebugLogVerbosity(verbosity: LogVerbosity): void {
  defaultVerbosity = verbosity;
}

export function setFetchToCurlTransformer(transformer: (request: HttpRequest) => string): void {
  renderAsCommand = transformer;
}

export function logExecution(
  { logging = {} }: EndpointDescription,
  request: HttpRequest,
  outcome: Result<unknown, EndpointError<ErrorDescriptors>>,
  startedAt: number,
): void {
  const verbosity = defaultVerbosity === 'none' ? 'none' : (logging.debugVerbosity ?? defaultVerbosity);
  if (verbosity === 'none') return;
  const result = outcome.ok ? 'ok' : `${outcome.error.type} (${outcome.error.statusCode ?? 'no answer'})`;
  const line = `${request.method} ${maskSecrets(request.url)}: ${result} after ${Date.now() - startedAt} ms`;
  const details = verbosity === 'full' ? [renderAsCommand(request), maskSecrets(outcome.ok ? outcome.data : outcome.error.info)] : [];
  if (outcome.ok) {
    if (logging.success !== false) console.debug(line, ...details);
  } else if (logging.error?.(outcome.error) !== false) console.warn(line, ...details);
}
