import { z } from 'zod';
import { maskSecrets } from '@/core/util/maskSecrets';
import type { EndpointError, ErrorDescriptor } from './endpointTypes';

type AnyError = { type: PropertyKey; statusCode: number | null; info: unknown };

/** Tells the customer that it failed: with `text`, else in words that suit the error. `isIdempotent`: they may just make it again. */
export type CommonErrorReaction = (failure: { error?: AnyError; text?: string; isWrite?: boolean; isIdempotent?: boolean }) => void;

let commonReaction: CommonErrorReaction = ({ error, text }) => console.warn('Request failed:', text ?? error);

/** The alerts stand above: start-up hands them in. */
export function setCommonErrorReaction(reaction: CommonErrorReaction): void {
  commonReaction = reaction;
}

export const runCommonErrorReaction: CommonErrorReaction = (failure) => commonReaction(failure);

/** For whoever waited for an answer that doesn't concern them any more. */
export const createSilentError = (type: 'overtaken' | 'cancelled', endpointId = ''): EndpointError => ({
  type,
  statusCode: null,
  info: {},
  endpointId,
  handle() {},
});

/** For traces and logs. */
export const getEndpointFullErrorMessage = (error: AnyError & { endpointId: string }): string =>
  `${error.endpointId}: ${String(error.type)} (${error.statusCode ?? 'no answer'}) ${JSON.stringify(maskSecrets(error.info))}`;

export const createEndpointErrorDescriptor = <Schema extends z.ZodType>(descriptor: ErrorDescriptor<Schema>): ErrorDescriptor<Schema> =>
  descriptor;

/**
 * Whether a write may have happened after all: nobody says that it failed. Refetch, then show what is true. A service that breaks may
 * have done it before; only a refusal that it declares says otherwise.
 */
export const isOutcomeUnknown = ({ type, statusCode, info }: AnyError): boolean =>
  statusCode === null
    ? getExceptionName(info) !== 'offline'
    : statusCode >= 500 && type === 'unknown' && (info as { code?: unknown } | null)?.code !== 'BusinessException';

/** Whatever was caught: whether the service has said no to it. */
export const isRefusal = (error: unknown): error is ReturnType<typeof createSilentError> & { statusCode: number } =>
  isApiError(error) && error.type !== 'overtaken' && error.statusCode !== null && !isOutcomeUnknown(error);

/** By which the service calls its refusal, such as "InvalidPassword". A kind of exception names its case in the context. */
export function getExceptionName(info: unknown): string | undefined {
  const { code, type, context } = (info ?? {}) as { code?: string; type?: string; context?: { type?: string } | null };
  if (code === 'BusinessException') return context?.type;
  return (String(code).endsWith('Exception') && context?.type) || (code ?? type);
}

/** For a refusal of which only the name counts, in whatever form the service sends it. */
export const describeException = (names: readonly string[], more?: Omit<ErrorDescriptor, 'schema'>): ErrorDescriptor =>
  createEndpointErrorDescriptor({ schema: z.custom((info) => names.includes(getExceptionName(info) ?? '')), ...more });

/** What it says beside that name. Some refusals have their values in a context, some don't. */
export function getExceptionValues(info: unknown): Readonly<Record<string, unknown>> {
  const { context, ...values } = (info ?? {}) as { context?: object | null };
  return { ...values, ...context };
}

/** Nothing was done. Other refusals with this status speak of passwords and codes. */
export const hasSessionEnded = ({ statusCode, info }: { statusCode: number | null; info: unknown }): boolean =>
  statusCode === 401 && ['InvalidSession', 'NotLoggedIn'].includes(getExceptionName(info) ?? '');

export function isApiError(value: unknown): value is AnyError & { endpointId: string; handle: () => void } {
  return typeof value === 'object' && value !== null && 'endpointId' in value && 'handle' in value;
}
