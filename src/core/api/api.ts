import type { z } from 'zod';
import { type ApiCalls, getApiCall } from './declareApiCall';
import './sessionCalls';
import { getExceptionName, isOutcomeUnknown } from './endpointErrors';
import type { Endpoint, EndpointError, ErrorDescriptors, PayloadInput } from './endpointTypes';

/** What the service answered to a named call that it refused. Further fields of its answer stand beside these. */
export type TavoException = Error & {
  isTavoException: true;
  /** The exception's name, such as "InvalidPassword". */
  type: string;
  statusCode: number;
  /** The answer, as the route's descriptor read it. */
  info: unknown;
  severity?: string;
};

// oxlint-disable-next-line typescript/no-explicit-any -- matches every endpoint
type PayloadOf<Call> = Call extends Endpoint<infer Payload, any, any> ? PayloadInput<Payload> : never;
// oxlint-disable-next-line typescript/no-explicit-any -- matches every endpoint
type DataOf<Call> = Call extends Endpoint<any, infer Response, any> ? z.output<Response> : never;

/**
 * Makes a named call. A refusal rejects with a `TavoException`; when the service didn't answer, or the session changed
 * meanwhile, it rejects with the endpoint error, whose `handle` reacts as it should.
 */
export async function api<Name extends keyof ApiCalls>(
  name: Name,
  ...[payload]: {} extends PayloadOf<ApiCalls[Name]> ? [payload?: {}] : [payload: PayloadOf<ApiCalls[Name]>]
): Promise<DataOf<ApiCalls[Name]>> {
  const result = await getApiCall(name).execute(payload ?? {});
  if (result.ok) return result.data as DataOf<ApiCalls[Name]>;
  const { type, statusCode } = result.error;
  throw statusCode === null || isOutcomeUnknown(result.error) || type === 'overtaken'
    ? result.error
    : createException(result.error, statusCode);
}

export function isTavoException(value: unknown): value is TavoException {
  return typeof value === 'object' && value !== null && 'isTavoException' in value && value.isTavoException === true;
}

function createException({ type: descriptorName, info }: EndpointError<ErrorDescriptors>, statusCode: number): TavoException {
  const body = (info ?? {}) as { message?: string; context?: object };
  const type = getExceptionName(info) ?? descriptorName;
  const { stack } = new Error();
  return Object.assign(new Error(), body.context, body, {
    stack,
    type,
    statusCode,
    message: body.message ?? type,
    isTavoException: true as const,
    info,
  });
}
