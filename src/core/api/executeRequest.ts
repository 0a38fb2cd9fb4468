import { randomUUID } from 'expo-crypto';
import { Platform } from 'react-native';
import type { z } from 'zod';
import { isUnsupportedAppVersionSchemaError } from '@/core/schemas/accountKinds';
import { LoginResponseSchema } from '@/core/schemas/login';
import { parseSafely } from '@/core/schemas/tolerant';
import { settings } from '@/core/util/buildSettings';
import { reportError } from '@/core/util/reportError';
import type { Result } from '@/core/util/result';
import { getSessionCertainty, getSessionStamp, hasNewCustomer, isCurrentSession, isSessionStopped } from '@/core/util/session';
import { delay } from '@/core/util/time';
import { getEndpointDevOptions } from './endpointDevOptions';
import { hasSessionEnded, isApiError, runCommonErrorReaction } from './endpointErrors';
import type {
  EndpointDescription,
  EndpointError,
  EndpointRequest,
  ErrorDescriptors,
  InterceptorContext,
  LocalError,
} from './endpointTypes';
import { logExecution } from './logExecution';
import { createBodyFromPayload } from './requestBody';
import { type HttpAnswer, type HttpRequest, NoAnswer, buildHttpRequest, sendRequest } from './sendRequest';

export type Definition = {
  id: string;
  access: 'read' | 'write';
  limit?: NonNullable<EndpointDescription['options']>['limit'];
  description: EndpointDescription;
};
export type Outcome = Result<unknown, EndpointError<ErrorDescriptors>>;

const FIRST_RETRY_PAUSE = 300;
/** How many more times any read is sent when its connection breaks: the next one mostly holds, and nobody has to hear of it. */
const BROKEN_READ_RETRIES = 2;
const silent = () => {};
const PAGE = /^\s*</;

type AnswerReporter = (request: HttpRequest, answer: HttpAnswer) => void;
let reportToService: AnswerReporter = () => {};
const reportedEndpoints = new Set<string>();

let renewSession = async (_routeName: string): Promise<boolean> => false;

/** Called when a request meets a session that has ended. Says whether there is one again. */
export function setSessionRenewal(renew: typeof renewSession): void {
  renewSession = renew;
}

/** For who asks the service by themselves. */
export const renewEndedSession: typeof renewSession = (context) => renewSession(context);

/** Called for the first answer of each endpoint that its schema refuses. */
export function setUnreadableAnswerReporter(reporter: AnswerReporter): void {
  reportToService = reporter;
}

type OutcomeTeller = {
  /** Brings what will say how a write ended. Nothing when it is all there. */
  load: () => Promise<unknown> | undefined;
  /** Says why nothing was sent. */
  explain: () => void;
};
let outcomeTeller: OutcomeTeller = { load: () => undefined, explain: silent };

/** Without an outcome on display the customer would make it again: a write that mustn't be made twice waits for whatever tells it. */
export const setOutcomeTeller = (teller: OutcomeTeller): void => void (outcomeTeller = teller);

const context: InterceptorContext = {
  continue: () => ({ continue: true }),
  ok: (data) => ({ continue: false, response: { ok: true, data } }),
  err: (error) => ({ continue: false, response: { ok: false, error } }),
};

/**
 * Runs in one turn up to the sending, unless an interceptor or a file has to be awaited. Should the session change
 * meanwhile, nothing is sent: what was meant for one account never reaches another.
 */
export async function executeRequest(endpoint: Definition, payload: EndpointRequest, signal?: AbortSignal): Promise<Outcome> {
  const session = getSessionStamp();
  const outcome = await perform(endpoint, payload, signal);
  if (outcome.ok) return outcome;
  const { handle } = outcome.error;
  // The next customer of this device would look for a failure of their own.
  return { ok: false, error: { ...outcome.error, handle: () => hasNewCustomer(session) || handle() } };
}

async function perform(endpoint: Definition, payload: EndpointRequest, signal?: AbortSignal): Promise<Outcome> {
  const { access, limit, description } = endpoint;
  const { route, options = {}, interceptors } = description;
  const session = getSessionStamp();
  const isOvertaken = () => isSessionStopped() || (!isCurrentSession(session) && !options.isForEverybody);
  const overtaken = () => fail(endpoint, 'overtaken', null, {}, silent);

  let request = payload;
  let http: HttpRequest;
  try {
    if (interceptors?.length) {
      request = copy(payload);
      for (const intercept of interceptors) {
        const outcome = await intercept(request, context);
        if (!outcome.continue) return access === 'read' && isOvertaken() ? overtaken() : answerLocally(endpoint, outcome.response);
      }
    }
    const body = createBodyFromPayload(request);
    http = buildHttpRequest(description, request, body instanceof Promise ? await body : body);
    // Browsers and phones send a request again by themselves when a connection that they kept breaks before the answer.
    const takesKey = typeof options.baseUrl !== 'string' && (Platform.OS !== 'web' || settings.takesKeysFromPages);
    if (access === 'write' && takesKey) http.headers['Idempotency-Key'] = randomUUID();
  } catch (error) {
    return refuse(endpoint, error);
  }

  const askedAt = performance.now();
  if (access === 'write' && !options.isIdempotent && !options.isAboutSession) {
    try {
      const loading = outcomeTeller.load();
      // Sent minutes after its press, nobody may want it any more.
      if (loading) await Promise.race([loading, delay(http.timeoutMs).then(() => Promise.reject(new Error('It takes too long')))]);
    } catch (error) {
      reportError(error, `Before ${endpoint.id}`);
      return fail(endpoint, 'unknown', 400, { code: 'OutcomeMissing' }, outcomeTeller.explain);
    }
  }

  const devOptions = getEndpointDevOptions(route.name);
  if (devOptions?.delayMs) await delay(devOptions.delayMs);
  if (devOptions && Math.random() * 100 < devOptions.errorChance) return fail(endpoint, 'unknown', 500, { code: 'DeveloperOptions' });

  let isSentAgain = false;
  for (let attempt = 0; ; attempt++) {
    if (!options.isForEverybody && !options.isAboutSession && getSessionCertainty()) await getSessionCertainty();
    if (isOvertaken()) return access === 'read' ? overtaken() : fail(endpoint, 'overtaken', 409, {});
    // Who had to wait for longer, or to log in again, may not want it any more.
    if (access === 'write' && performance.now() - askedAt > http.timeoutMs) return fail(endpoint, 'unknown', 401, { code: 'SessionEnded' });
    const startedAt = Date.now();
    let outcome: Outcome;
    let { retryAttempts = 0 } = options;
    try {
      const answer = await (limit ? limit(async () => (isOvertaken() ? undefined : sendRequest(http, signal))) : sendRequest(http, signal));
      // Its turn came too late.
      if (!answer) continue;
      if (answer.statusCode < 500) retryAttempts = 0;
      outcome = readAnswer(endpoint, http, answer);
    } catch (error) {
      const reason = (error as NoAnswer).reason;
      outcome = reason === 'cancelled' ? fail(endpoint, reason, null, {}, silent) : fail(endpoint, 'unknown', null, { code: reason });
      if (reason === 'cancelled') retryAttempts = 0;
      if (reason === 'disconnected') retryAttempts = Math.max(retryAttempts, BROKEN_READ_RETRIES);
    }
    logExecution(description, http, outcome, startedAt);
    if (access === 'read' && isOvertaken()) return overtaken();
    // Nothing was done: what was pressed goes on with a new session, be it by a read that comes before its write.
    if (!outcome.ok && hasSessionEnded(outcome.error) && session.customerId !== null && !options.isAboutSession) {
      const isRenewed: boolean = !isSentAgain && (await renewSession(route.name));
      isSentAgain = isRenewed && !isOvertaken();
      if (isSentAgain) continue;
      if (access === 'read') return isOvertaken() ? overtaken() : outcome;
      return fail(endpoint, 'unknown', 401, { code: 'SessionEnded' });
    }
    if (outcome.ok || access === 'write' || attempt >= retryAttempts) return outcome;
    await delay(FIRST_RETRY_PAUSE * 2 ** attempt);
  }
}

function fail(
  { id, access, description }: Definition,
  type: string,
  statusCode: number | null,
  info: unknown,
  handle?: () => void,
): Outcome {
  const error = {
    type,
    statusCode,
    info,
    endpointId: id,
    handle:
      handle ??
      (() => {
        const { isIdempotent, changesNothing } = description.options ?? {};
        runCommonErrorReaction({ error, isWrite: access === 'write' && !changesNothing, isIdempotent });
      }),
  };
  return { ok: false, error };
}

/** Nothing was sent, since the request couldn't be made. */
export function refuse(endpoint: Definition, error: unknown): Outcome {
  // An interceptor asked the service for something and got this.
  if (isApiError(error)) return fail(endpoint, String(error.type), error.statusCode ?? 400, error.info, error.handle);
  reportError(error, endpoint.id);
  return fail(endpoint, 'unknown', 400, { code: 'InvalidRequest', message: String(error) });
}

function answerLocally(endpoint: Definition, response: Result<unknown, LocalError>): Outcome {
  if (response.ok) return response;
  const { type, statusCode, info, handle } = response.error;
  return fail(endpoint, type, statusCode, info, handle ?? bind(endpoint.description.route.errors?.[type]?.handle, info));
}

const bind = (handle: ((info: unknown) => void) | undefined, info: unknown) => handle && (() => handle(info));

function readAnswer(endpoint: Definition, request: HttpRequest, answer: HttpAnswer): Outcome {
  const { statusCode, text } = answer;
  const { response, errors } = endpoint.description.route;
  if (statusCode >= 200 && statusCode < 300) {
    // The service answers with JSON or plain text: this is the page of a hotel's network, or of a gateway.
    if (PAGE.test(text)) return fail(endpoint, 'unknown', null, { code: 'ForeignAnswer' });
    if (!response) return { ok: true, data: undefined };
    const result = parseAnswer(response, text);
    if (result.success) return { ok: true, data: result.data };
    if (!reportedEndpoints.has(endpoint.id)) {
      reportedEndpoints.add(endpoint.id);
      reportError(result.error, `Answer of ${endpoint.id}`);
      // A log-in's answer is nobody else's business, however much of it came.
      reportToService(request, response === LoginResponseSchema ? { ...answer, text: '' } : answer);
    }
    const code = isUnsupportedAppVersionSchemaError(result.error) ? 'UnsupportedAppVersion' : 'UnreadableAnswer';
    return fail(endpoint, 'unknown', null, { code, message: result.error.message });
  }
  const body = parseJson(text) ?? (text ? { message: text } : {});
  for (const name in errors) {
    const { schema, handle, statusCode: own } = errors[name]!;
    const match = parseSafely(schema, body);
    // The page of a gateway doesn't speak for the service.
    const isKnown = match.success || (own === statusCode && !PAGE.test(text));
    const info = match.success ? match.data : body;
    if (isKnown) return fail(endpoint, name, statusCode, info, bind(handle, info));
  }
  return fail(endpoint, 'unknown', statusCode, body);
}

/** An empty answer is absent or null, and a text may come without its quotes. */
function parseAnswer(schema: z.ZodType, text: string): ReturnType<typeof parseSafely> {
  const value = parseJson(text);
  if (value === undefined && text) return parseSafely(schema, text);
  const result = parseSafely(schema, value);
  if (result.success || typeof value === 'object') return result;
  const second = parseSafely(schema, text || null);
  return second.success ? second : result;
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** Interceptors may change any depth of it. */
function copy<T>(value: T): T {
  if (Array.isArray(value)) return value.map(copy) as T;
  if (typeof value !== 'object' || value === null || Object.getPrototypeOf(value) !== Object.prototype) return value;
  return Object.fromEntries(Object.entries(value).map(([key, field]) => [key, copy(field)])) as T;
}
