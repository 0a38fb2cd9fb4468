import { hashKey } from '@tanstack/query-core';
import { useCallback, useState } from 'react';
import type { z } from 'zod';
import { attempt, createListeners } from '@/core/util/createListeners';
import { type Result, ok } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { spawnSafe } from '@/core/util/spawnSafe';
import { createEndpoint } from './createEndpoint';
import { isOutcomeUnknown } from './endpointErrors';
import type {
  Endpoint,
  EndpointDescription,
  EndpointError,
  ErrorDescriptors,
  ParsedPayload,
  PathWithColons,
  PayloadInput,
  PayloadSchemas,
} from './endpointTypes';
import { type OptimisticChange, watchReads } from './queryCache';
import { useStoreWhileFocused } from './useEntry';

export interface UseMutationEndpoint<Payload extends PayloadSchemas, Response extends z.ZodType, Errors extends ErrorDescriptors> {
  (): {
    execute: UseMutationEndpoint<Payload, Response, Errors>['execute'];
    /** An execution that this hook started is under way. */
    isLoading: boolean;
  };
  endpoint: Endpoint<Payload, Response, Errors>;
  /** Never repeated, and always tells the true outcome. */
  execute(payload: PayloadInput<Payload>): Promise<Result<z.output<Response>, EndpointError<Errors>>>;
  /**
   * Called before each execution. A change that it makes on display for the service to follow is returned: a refusal undoes it, and
   * when no answer comes what is true is read again. `updateData` and its like return just that:
   * `useRenamePie.onWillExecute(({ path, body }) => usePies.updateEntity(path.id, (pie) => void (pie.name = body.name)))`
   */
  onWillExecute(listener: (payload: ParsedPayload<Payload>) => OptimisticChange | void): () => void;
  /** Called after each success, before the caller gets the result. */
  onDidExecute(listener: (data: z.output<Response>, payload: ParsedPayload<Payload>) => void): () => void;
  /** Whether an execution is under way: with that payload, when one is given. */
  useIsLoading(payload?: PayloadInput<Payload>): boolean;
}

export type UseMutationEndpointConfiguration<
  Payload extends PayloadSchemas,
  Response extends z.ZodType,
  Errors extends ErrorDescriptors,
> = {
  /** "read": a press asks for it and nothing is changed, as when the service checks what was typed. */
  endpoint: EndpointDescription<Payload, Response, Errors> & { access?: 'read' };
  /** What each execution does to the store that is the data's home: as listeners of the same names would. */
  onWillExecute?: (payload: ParsedPayload<Payload>) => OptimisticChange | void;
  onDidExecute?: (data: z.output<Response>, payload: ParsedPayload<Payload>) => void;
  /**
   * For a removal, or another write whose answer holds nothing: reads whether it is done. Asked where no answer came, or another device was
   * first; it then counts as a success.
   */
  isDone?: (payload: ParsedPayload<Payload>) => Promise<boolean>;
};

/** Declares a write. No answer is cached. */
export function createUseMutationEndpoint<
  Payload extends PayloadSchemas = {},
  Response extends z.ZodType = z.ZodUnknown,
  Errors extends ErrorDescriptors = {},
  Path extends string = string,
>({
  endpoint: description,
  onWillExecute,
  onDidExecute,
  isDone,
}: UseMutationEndpointConfiguration<Payload, Response, Errors> & {
  endpoint: { route: { path: PathWithColons<Path> } };
}): UseMutationEndpoint<Payload, Response, Errors> {
  type Input = PayloadInput<Payload>;
  type Parsed = ParsedPayload<Payload>;
  type Outcome = Result<z.output<Response>, EndpointError<Errors>>;

  const endpoint = createEndpoint({ access: 'write', ...description });
  const willListeners = createListeners<(payload: Parsed) => OptimisticChange | void>(`Before ${endpoint.id}`);
  const didListeners = createListeners<(data: z.output<Response>, payload: Parsed) => void>(`After ${endpoint.id}`);
  if (onWillExecute) willListeners.add(onWillExecute);
  if (onDidExecute) didListeners.add(onDidExecute);
  const running = new Set<{ payload: Parsed }>();
  const runningListeners = createListeners<() => void>(`Progress of ${endpoint.id}`);

  const execute = async (input: Input): Promise<Outcome> => {
    let payload: Parsed;
    try {
      payload = endpoint.parsePayload(input);
    } catch {
      // The plain endpoint reports and refuses it.
      return endpoint.execute(input);
    }
    const session = getSessionStamp();
    const changes = willListeners.run(payload).filter((change) => change !== undefined);
    const hasReadMeanwhile = watchReads();
    const execution = { payload };
    running.add(execution);
    runningListeners.run();
    let outcome: Outcome = await endpoint.executeParsed(payload);
    const mayBeDone = !outcome.ok && (isOutcomeUnknown(outcome.error) || outcome.error.statusCode === 404);
    if (mayBeDone && isCurrentSession(session) && (await isDone?.(payload))) outcome = ok(undefined as z.output<Response>);
    running.delete(execution);
    runningListeners.run();
    // What the listeners changed belongs to an account that is no longer on display.
    if (!isCurrentSession(session)) return outcome;
    if (outcome.ok) didListeners.run(outcome.data, payload);
    const isUnknown = !outcome.ok && isOutcomeUnknown(outcome.error);
    const undo = (change: OptimisticChange) => attempt(change.undo, `Undoing ${endpoint.id}`);
    if (!outcome.ok && !isUnknown) changes.toReversed().forEach(undo);
    // What was read meanwhile may be from before the write.
    const isInDoubt = isUnknown || hasReadMeanwhile();
    for (const change of isInDoubt ? changes : []) {
      spawnSafe(`Refetching after ${endpoint.id}`, async () => {
        const { ok } = await change.refetch();
        if (isUnknown && !ok && isCurrentSession(session)) undo(change);
      });
    }
    return outcome;
  };

  const useMutation = () => {
    const [count, setCount] = useState(0);
    const executeHere = useCallback(async (input: Input) => {
      setCount((current) => current + 1);
      const outcome = await execute(input);
      setCount((current) => current - 1);
      return outcome;
    }, []);
    return { execute: executeHere, isLoading: count > 0 };
  };

  return Object.assign(useMutation, {
    endpoint,
    execute,
    onWillExecute: willListeners.add,
    onDidExecute: didListeners.add,
    useIsLoading(input?: Input) {
      const hash = input && hashKey([endpoint.parsePayload(input)]);
      return useStoreWhileFocused(runningListeners.add, () =>
        [...running].some(({ payload }) => hash === undefined || hash === hashKey([payload])),
      );
    },
  });
}
