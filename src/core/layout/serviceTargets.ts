import type { z } from 'zod';
import { reportError } from '@/core/util/reportError';
import { type Result, err, ok } from '@/core/util/result';

/** What messages, pushes and promotions of the service name for opening. */
export type ServiceTarget = { screen: string; payload?: Record<string, unknown> | null };

type Context = {
  /** Where the customer pressed: "push-notification", for example. */
  sourceUI: string;
  /** Of the message that named it. */
  notificationId?: string;
};

type Registration<Params> = {
  name: string;
  /** The service's parameters are as good as anybody's: what they don't allow opens nothing. */
  params: z.ZodType<Params>;
  /** A failed result leaves on display what the customer pressed in; whoever gives it has said why. */
  open: (params: Params, context: Context) => unknown;
};

const registrations = new Map<string, Registration<unknown>>();

/** For a feature's register file. Let `open` load its code with `import()`. */
export function registerServiceTarget<Params>(registration: Registration<Params>): void {
  registrations.set(registration.name, registration as Registration<unknown>);
}

/** Never rejects. */
export async function openServiceTarget(
  { screen, payload }: ServiceTarget,
  context: Context,
): Promise<Result<undefined, 'unknown' | 'invalid' | 'refused' | 'failed'>> {
  const fail = <const Reason extends string>(reason: Reason, error: unknown) => {
    reportError(error, `Opening "${screen}" from ${context.sourceUI}`);
    return err(reason);
  };
  const registration = registrations.get(screen);
  if (!registration) return fail('unknown', new Error('Nobody opens it'));
  const params = registration.params.safeParse(payload ?? {});
  if (!params.success) return fail('invalid', params.error);
  try {
    const result = await registration.open(params.data, context);
    return (result as Result | undefined)?.ok === false ? err('refused') : ok();
  } catch (error) {
    return fail('failed', error);
  }
}
