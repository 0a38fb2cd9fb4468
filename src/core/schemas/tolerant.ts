import { z } from 'zod';
import { reportError } from '@/core/util/reportError';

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

/** A list that loses just the entries that can't be read. The first of them is reported: rooms send several lists a second. */
export function readableItems<Item extends z.ZodType>(item: Item, name: string) {
  let isReported = false;
  const read = (entry: unknown) => {
    const result = item.safeParse(entry);
    if (result.success) return [result.data];
    if (!isReported) reportError(result.error, `Left out: ${name}`);
    isReported = true;
    return [];
  };
  return z.array(z.unknown()).transform((entries) => entries.flatMap(read)) as unknown as z.ZodType<z.output<Item>[], z.input<Item>[]>;
}
