import { z } from 'zod';

/** The error body of a refusal on business grounds: its `type` names the reason, beside fields of its own. */
export const businessException = <const Type extends string, Fields extends z.ZodRawShape = {}>(type: Type, fields?: Fields) =>
  z.object({ code: z.literal('BusinessException'), context: z.object({ ...(fields as Fields), type: z.literal(type) }) });

/** Any error body of the service. */
export const DefaultExceptionSchema = z.looseObject({
  code: z.string(),
  context: z.looseObject({ type: z.string().optional() }).nullish(),
});

export const InvalidTokenExceptionSchema = z.looseObject({ code: z.literal('InvalidToken') });
