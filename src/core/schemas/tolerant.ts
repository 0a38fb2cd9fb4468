import { z } from 'zod';

/** An enumeration that reads whatever a newer service sends: anything unlisted, absent or null is "UNKNOWN". */
export function safeStringUnion<const Literals extends readonly string[]>(literals: Literals) {
  type Value = Literals[number] | 'UNKNOWN';
  return z.enum([...literals, 'UNKNOWN']).catch('UNKNOWN' as never) as z.ZodType<Value, Value>;
}

/** The result of the first schema that accepts the value; null for null and for what none accepts. */
export function safeSchemaUnion<const Schemas extends readonly [z.ZodType, ...z.ZodType[]]>(schemas: Schemas) {
  type Union = z.ZodType<z.output<Schemas[number]> | null, z.input<Schemas[number]> | null>;
  return z.union([...schemas, z.null()]).catch(null as never) as unknown as Union;
}
