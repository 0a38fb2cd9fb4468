import { z } from 'zod';

/** The error body of a refusal on business grounds: its `type` names the reason, beside fields of its own. */
export const businessException = <const Type extends string, Fields extends z.ZodRawShape = {}>(type: Type, fields?: Fields) =>
  z.object({ code: z.literal('BusinessException'), context: z.object({ ...(fields as Fields), type: z.literal(type) }) });
