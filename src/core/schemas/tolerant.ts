import { z } from 'zod';

/** An enumeration that reads whatever a newer service sends: anything unlisted, absent or null is "UNKNOWN". */
export function safeStringUnion<const Literals extends readonly string[]>(literals: Literals) {
  type Value = Literals[number] | 'UNKNOWN';
  return z.enum([...literals, 'UNKNOWN']).catch('UNKNOWN' as never) as z.ZodType<Value, Value>;
}

/** A list without what can't be read of it: one record of a newer kind would cost all the others. */
export const tolerantArray = <Schema extends z.ZodType>(schema: Schema) =>
  z.array(schema.nullable().catch(null as never)).transform((items) => items.filter((item) => item !== null));

/** For an answer that is an empty text where the service has nothing to say: many send that as no text at all. */
export const orEmptyText = <Schema extends z.ZodType>(schema: Schema) => z.union([schema, z.literal(''), z.null().transform((): '' => '')]);

/** The result of the first schema that accepts the value; null for null and for what none accepts. */
export function safeSchemaUnion<const Schemas extends readonly [z.ZodType, ...z.ZodType[]]>(schemas: Schemas) {
  type Union = z.ZodType<z.output<Schemas[number]> | null, z.input<Schemas[number]> | null>;
  return z.union([...schemas, z.null()]).catch(null as never) as unknown as Union;
}

/** As the schema's `safeParse`, which throws what a transformation throws. */
export function parseSafely<Value>(
  schema: z.ZodType<Value>,
  value: unknown,
): { success: true; data: Value } | { success: false; error: Error } {
  try {
    return schema.safeParse(value);
  } catch (error) {
    return { success: false, error: error as Error };
  }
}
