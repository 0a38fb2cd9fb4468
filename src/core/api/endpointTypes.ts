import type { z } from 'zod';
import type { Result } from '@/core/util/result';

export type Method = 'GET' | 'POST' | 'PUT' | 'DELETE' | 'PATCH';

/** What a route takes, by kind: records of field schemas, but for `body`. */
export type PayloadSchemas = {
  path?: z.ZodRawShape;
  query?: z.ZodRawShape;
  /** A record schema where the names aren't known. */
  headers?: z.ZodRawShape | z.ZodRecord;
  formUrlEncoded?: z.ZodRawShape;
  multipartFormData?: z.ZodRawShape;
  body?: z.ZodType;
};

type Input<Schema> = Schema extends z.ZodType ? z.input<Schema> : Schema extends z.ZodRawShape ? z.input<z.ZodObject<Schema>> : never;
type Output<Schema> = Schema extends z.ZodType ? z.output<Schema> : Schema extends z.ZodRawShape ? z.output<z.ZodObject<Schema>> : never;

/** What callers pass. */
export type PayloadInput<Payload extends PayloadSchemas> = { [Kind in keyof Payload]: Input<Payload[Kind]> };
/** What the schemas made of it: cache keys, predicates, listeners and interceptors see this form. */
export type ParsedPayload<Payload extends PayloadSchemas> = { [Kind in keyof Payload]: Output<Payload[Kind]> };

export type ErrorDescriptor<Schema extends z.ZodType = z.ZodType> = {
  schema: Schema;
  /** By which the refusal is known, whatever else its answer says. */
  statusCode?: number;
  /** The feature's own reaction; an empty one keeps the error silent. Without it the common reaction runs. */
  handle?: (info: z.output<Schema>) => void;
};
export type ErrorDescriptors = Record<string, ErrorDescriptor>;

type ErrorRecord<Type, Info> = {
  type: Type;
  /** Null when no answer came, or none that could be read: the outcome is unknown. */
  statusCode: number | null;
  info: Info;
  endpointId: string;
  /** Runs the standard reaction to this error. */
  handle: () => void;
};

/** `type` names the route's descriptor that the answer matched. */
export type EndpointError<Errors extends ErrorDescriptors = {}> =
  | { [Name in keyof Errors]: ErrorRecord<Name, z.output<Errors[Name]['schema']>> }[keyof Errors]
  /** "unknown": no descriptor matched. "overtaken": the session changed before the answer came. "cancelled": by the caller's signal. */
  | ErrorRecord<'unknown' | 'overtaken' | 'cancelled', unknown>;

type RouteDescription<
  Payload extends PayloadSchemas = PayloadSchemas,
  Response extends z.ZodType = z.ZodType,
  Errors extends ErrorDescriptors = ErrorDescriptors,
> = {
  /** Not unique: used in traces and developer options only. */
  name: string;
  method: Method;
  /** Below the base URL, with parameters as ":name". */
  path: string;
  /** Without it callers pass an empty record. */
  payload?: Payload;
  response?: Response;
  errors?: Errors;
};

/** In any other form a parameter would go to the service as it stands: "{id}". */
export type PathWithColons<Path extends string> = Path & (Path extends `${string}{${string}` ? never : unknown);

export type Route<
  Payload extends PayloadSchemas = PayloadSchemas,
  Response extends z.ZodType = z.ZodType,
  Errors extends ErrorDescriptors = ErrorDescriptors,
> = RouteDescription<Payload, Response, Errors> & { payload: Payload };

/** The request as interceptors read and change it: a copy of the parsed payload. */
export type EndpointRequest = {
  path?: Record<string, unknown>;
  query?: Record<string, unknown>;
  headers?: Record<string, unknown>;
  formUrlEncoded?: Record<string, unknown>;
  multipartFormData?: Record<string, unknown>;
  body?: unknown;
};

export type LocalError = { type: string; statusCode: number | null; info: unknown; handle?: () => void };
export type InterceptorOutcome = { continue: true } | { continue: false; response: Result<unknown, LocalError> };
export type InterceptorContext = {
  continue: () => InterceptorOutcome;
  ok: (data: unknown) => InterceptorOutcome;
  err: (error: LocalError) => InterceptorOutcome;
};
/** Runs before the request is sent: lets it pass, changes it, or answers in the service's place. */
export type Interceptor = (request: EndpointRequest, context: InterceptorContext) => Promise<InterceptorOutcome>;

export type EndpointDescription<
  Payload extends PayloadSchemas = PayloadSchemas,
  Response extends z.ZodType = z.ZodType,
  Errors extends ErrorDescriptors = ErrorDescriptors,
> = {
  route: RouteDescription<Payload, Response, Errors>;
  interceptors?: readonly Interceptor[];
  options?: {
    /** A text is an outside service, which isn't told who the customer is; a function gets the current base URL. */
    baseUrl?: string | ((currentBaseUrl: string) => string);
    /** How many more times a failed read is sent. Writes are sent once. */
    retryAttempts?: number;
    timeoutMs?: number;
    /** `createLimit`: of many for what a long list asks for row by row, of 1 for writes that have to arrive as they were pressed. */
    limit?: <Result>(send: () => Promise<Result>) => Promise<Result>;
    /**
     * A write that changes nothing more when it is made again, so that a customer who gets no answer may just try once more. Those by
     * PUT say how something is to be: they arrive one after the other, and the last choice holds. Not for a switch, which by then shows
     * what is true: pressed again, it would go back.
     */
    isIdempotent?: boolean;
    /** Such a write only checks something or gets a token: without an answer nothing was done that a customer should hear of. */
    changesNothing?: boolean;
    /** The answer is the same for whoever asks (texts, the time), so that a change of session doesn't overtake it. */
    isForEverybody?: boolean;
    /** It opens, checks or ends the session, and so doesn't wait until it is known whose that is. */
    isAboutSession?: boolean;
  };
  logging?: {
    debugVerbosity?: 'none' | 'basic' | 'full';
    /** Whether a failure is logged as an error. */
    error?: (failure: EndpointError<Errors>) => boolean;
    success?: boolean;
  };
};

export type Endpoint<
  Payload extends PayloadSchemas = PayloadSchemas,
  Response extends z.ZodType = z.ZodType,
  Errors extends ErrorDescriptors = ErrorDescriptors,
> = {
  /** Distinct for every endpoint and the same at every start: made of method and path. */
  id: string;
  route: Route<Payload, Response, Errors>;
  /** "read": may be repeated, by a retry or on focus. Declared, not taken from the method. */
  access: 'read' | 'write';
  /** Never rejects. Give `parsePayload`'s result to `executeParsed` instead when the payload was parsed already. */
  execute: (
    payload: PayloadInput<Payload>,
    options?: { signal?: AbortSignal },
  ) => Promise<Result<z.output<Response>, EndpointError<Errors>>>;
  parsePayload: (payload: PayloadInput<Payload>) => ParsedPayload<Payload>;
  executeParsed: (
    payload: ParsedPayload<Payload>,
    options?: { signal?: AbortSignal },
  ) => Promise<Result<z.output<Response>, EndpointError<Errors>>>;
};
