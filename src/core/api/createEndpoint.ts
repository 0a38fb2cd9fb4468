import { z } from 'zod';
import { reportError } from '@/core/util/reportError';
import type { Result } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { delay } from '@/core/util/time';
import { runCommonErrorReaction } from './endpointErrors';
import type {
  Endpoint,
  EndpointDescription,
  EndpointError,
  EndpointRequest,
  ErrorDescriptors,
  InterceptorContext,
  LocalError,
  ParsedPayload,
  PayloadInput,
  PayloadSchemas,
} from './endpointTypes';
import { createBodyFromPayload } from './requestBody';
import { type HttpAnswer, type HttpRequest, NoAnswer, buildHttpRequest, sendRequest } from './sendRequest';

type AnyEndpointError = EndpointError<ErrorDescriptors>;
type Outcome = Result<unknown, AnyEndpointError>;
type ErrorCallback = (failure: { info: { config: EndpointDescription; error: AnyEndpointError } }) => void;

const FIRST_RETRY_PAUSE = 300;
const silent = () => {};
const errorCallbacks: ErrorCallback[] = [];

/** Called after every failed execution. */
export function registerExecuteErrorCallback(callback: ErrorCallback): void {
  errorCallbacks.push(callback);
}

const context: InterceptorContext = {
  continue: () => ({ continue: true }),
  ok: (data) => ({ continue: false, response: { ok: true, data } }),
  err: (error) => ({ continue: false, response: { ok: false, error } }),
};

export function createEndpoint<
  Payload extends PayloadSchemas,
  Response extends z.ZodType = z.ZodUnknown,
  Errors extends ErrorDescriptors = {},
>(typedDescription: EndpointDescription<Payload, Response, Errors> & { access: 'read' | 'write' }): Endpoint<Payload, Response, Errors> {
  const { access } = typedDescription;
  const description = typedDescription as unknown as EndpointDescription;
  const { route, options = {}, interceptors = [] } = description;
  const id = `${route.method} ${route.path}`;

  const fail = (type: string, statusCode: number | null, info: unknown, handle?: () => void): Outcome => {
    const error: AnyEndpointError = {
      type,
      statusCode,
      info,
      endpointId: id,
      handle: handle ?? (() => runCommonErrorReaction(error)),
    };
    return { ok: false, error };
  };

  /** Nothing was sent. */
  const refuse = (code: string, error: unknown): Outcome => {
    reportError(error, id);
    return fail('unknown', 400, { code, message: error instanceof Error ? error.message : String(error) });
  };

  const readFailure = ({ statusCode, text }: HttpAnswer): Outcome => {
    const body = parseJson(text) ?? (text ? { message: text } : {});
    for (const name in route.errors) {
      const { schema, handle } = route.errors[name]!;
      const match = schema.safeParse(body);
      if (match.success) return fail(name, statusCode, match.data, handle && (() => handle(match.data)));
    }
    return fail('unknown', statusCode, body);
  };

  const readAnswer = (answer: HttpAnswer): Outcome => {
    if (answer.statusCode < 200 || answer.statusCode > 299) return readFailure(answer);
    if (!route.response) return { ok: true, data: undefined };
    const result = parseAnswer(route.response, answer.text);
    if (result.success) return { ok: true, data: result.data };
    reportError(result.error, `Answer of ${id}`);
    return fail('unknown', null, { code: 'UnreadableAnswer', message: result.error.message });
  };

  const answerLocally = (response: Result<unknown, LocalError>): Outcome => {
    if (response.ok) return response;
    const { type, statusCode, info, handle } = response.error;
    const declared = route.errors?.[type]?.handle;
    return fail(type, statusCode, info, handle ?? (declared && (() => declared(info))));
  };

  const run = async (payload: EndpointRequest, signal?: AbortSignal): Promise<Outcome> => {
    const session = getSessionStamp();
    const isOvertaken = () => !options.isForEverybody && !isCurrentSession(session);
    let request = payload;
    if (interceptors.length) {
      request = copy(payload);
      try {
        for (const intercept of interceptors) {
          const outcome = await intercept(request, context);
          if (!outcome.continue)
            return access === 'read' && isOvertaken() ? fail('overtaken', null, {}, silent) : answerLocally(outcome.response);
        }
      } catch (error) {
        return refuse('InterceptorFailed', error);
      }
    }

    let http: HttpRequest;
    try {
      http = buildHttpRequest(description, request, createBodyFromPayload(request));
    } catch (error) {
      return refuse('InvalidRequest', error);
    }

    // Until here everything ran at once, unless something had to be awaited: what was meant for one account never reaches another.
    if (isOvertaken()) return access === 'read' ? fail('overtaken', null, {}, silent) : fail('overtaken', 409, {});
    const retries = access === 'read' ? (options.retryAttempts ?? 0) : 0;
    for (let attempt = 0; ; attempt++) {
      let outcome: Outcome;
      let isWorthRetrying = true;
      try {
        const answer = await sendRequest(http, signal);
        isWorthRetrying = answer.statusCode >= 500;
        outcome = readAnswer(answer);
      } catch (error) {
        const reason = error instanceof NoAnswer ? error.reason : 'disconnected';
        if (reason === 'cancelled') return fail('cancelled', null, {}, silent);
        outcome = fail('unknown', null, { code: reason });
      }
      if (access === 'read' && isOvertaken()) return fail('overtaken', null, {}, silent);
      if (outcome.ok || !isWorthRetrying || attempt >= retries) return outcome;
      await delay(FIRST_RETRY_PAUSE * 2 ** attempt);
    }
  };

  const executeParsed = async (payload: ParsedPayload<Payload>, { signal }: { signal?: AbortSignal } = {}): Promise<Outcome> => {
    const outcome = await run(payload, signal);
    if (!outcome.ok) {
      for (const callback of errorCallbacks) callback({ info: { config: description, error: outcome.error } });
    }
    return outcome;
  };

  let payloadSchema: z.ZodType | undefined;
  const parsePayload = (payload: PayloadInput<Payload>) =>
    (payloadSchema ??= createPayloadSchema(route.payload)).parse(payload) as ParsedPayload<Payload>;

  return {
    id,
    route: typedDescription.route,
    access,
    parsePayload,
    executeParsed,
    execute: async (payload, executeOptions) => {
      let parsed: ParsedPayload<Payload>;
      try {
        parsed = parsePayload(payload);
      } catch (error) {
        return refuse('InvalidPayload', error);
      }
      return executeParsed(parsed, executeOptions);
    },
  } as Endpoint<Payload, Response, Errors>;
}

function createPayloadSchema(kinds: PayloadSchemas): z.ZodType {
  const shape: Record<string, z.ZodType> = {};
  for (const [kind, schema] of Object.entries(kinds)) {
    shape[kind] = kind === 'body' ? (schema as z.ZodType) : z.object(schema as z.ZodRawShape);
  }
  return z.object(shape);
}

/** Interceptors may change any depth of it. */
function copy<T>(value: T): T {
  if (Array.isArray(value)) return value.map(copy) as T;
  if (typeof value !== 'object' || value === null || Object.getPrototypeOf(value) !== Object.prototype) return value;
  return Object.fromEntries(Object.entries(value).map(([key, field]) => [key, copy(field)])) as T;
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** An empty answer is absent or null, and a text may come without its quotes. */
function parseAnswer(schema: z.ZodType, text: string): z.ZodSafeParseResult<unknown> {
  const result = schema.safeParse(parseJson(text));
  if (result.success) return result;
  const second = schema.safeParse(text || null);
  return second.success ? second : result;
}
