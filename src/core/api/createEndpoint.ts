/*
 * Turns the description of a route into an endpoint that can be executed. `execute` parses its
 * payload first and `executeParsed` takes one that is already parsed; both pass through `run`,
 * which waits for the outcome and tells the failure listeners before the caller gets it. The
 * routes by name and the listeners are shared by the whole module.
 */
import { z } from 'zod';
import { createLimit } from '@/core/util/createLimit';
import { createListeners } from '@/core/util/createListeners';
import type {
  Endpoint,
  EndpointDescription,
  EndpointError,
  ErrorDescriptors,
  ParsedPayload,
  PathWithColons,
  PayloadInput,
  PayloadSchemas,
  Route,
} from './endpointTypes';
import { type Definition, type Outcome, executeRequest, refuse } from './executeRequest';

type Config = EndpointDescription & Partial<Pick<Definition, 'access'>>;
type ErrorCallback = (failure: { info: { config: Config; error: EndpointError<ErrorDescriptors> } }) => void;
const failureListeners = createListeners<ErrorCallback>('Reaction to a failed request');

const routesByName = new Map<string, Route>();
/** Of the modules that are loaded, for the developer options. */
export const getRoutes = (): Route[] => [...routesByName.values()].toSorted((a, b) => a.name.localeCompare(b.name));

/** Called after every failed execution. */
export const registerExecuteErrorCallback = failureListeners.add;

export function createEndpoint<
  Payload extends PayloadSchemas = {},
  Response extends z.ZodType = z.ZodUnknown,
  Errors extends ErrorDescriptors = {},
  Path extends string = string,
>(
  description: EndpointDescription<Payload, Response, Errors> & { access: 'read' | 'write'; route: { path: PathWithColons<Path> } },
): Endpoint<Payload, Response, Errors> {
  const { access } = description;
  const route = { payload: {} as Payload, ...description.route };
  const id = `${route.method} ${route.path}`;
  // A second endpoint with the same name replaces the first in this table, though both keep
  // working.
  routesByName.set(route.name, route as unknown as Route);
  // Idempotent PUTs go one at a time unless the description brings its own limit, so that of two
  // quick choices the later one also arrives later.
  const { isIdempotent, limit = isIdempotent && route.method === 'PUT' ? createLimit(1) : undefined } = description.options ?? {};
  const definition: Definition = { id, access, limit, description: description as unknown as EndpointDescription };

  // Built when it is first needed: hundreds of endpoints are declared at start.
  let payloadSchema: z.ZodType | undefined;
  const parsePayload = (payload: PayloadInput<Payload>) =>
    (payloadSchema ??= createPayloadSchema(route.payload)).parse(payload) as ParsedPayload<Payload>;

  const run = async (getOutcome: () => Outcome | Promise<Outcome>): Promise<Outcome> => {
    const outcome = await getOutcome();
    if (!outcome.ok) failureListeners.run({ info: { config: definition.description, error: outcome.error } });
    return outcome;
  };

  return {
    id,
    route,
    access,
    parsePayload,
    // Doesn't parse again: a transform such as upper-casing would meet its own result.
    executeParsed: (payload, { signal } = {}) => run(() => executeRequest(definition, payload, signal)),
    execute: (payload, { signal } = {}) =>
      run(() => {
        let parsed: ParsedPayload<Payload>;
        try {
          parsed = parsePayload(payload);
        } catch (error) {
          // A payload that doesn't fit becomes an outcome like other failures, so `run` tells the
          // listeners of it too.
          return refuse(definition, error);
        }
        return executeRequest(definition, parsed, signal);
      }),
  } as Endpoint<Payload, Response, Errors>;
}

export function createPayloadSchema(kinds: PayloadSchemas): z.ZodType {
  // Zod's schemas carry this property, plain shapes don't. Thus { path: { id: z.number() } } gets
  // its inner object wrapped, while a finished body schema is used as it stands.
  const isSchema = (schema: z.ZodType | z.ZodRawShape): schema is z.ZodType => '_zod' in schema;
  return z.object(Object.fromEntries(Object.entries(kinds).map(([kind, schema]) => [kind, isSchema(schema) ? schema : z.object(schema)])));
}
