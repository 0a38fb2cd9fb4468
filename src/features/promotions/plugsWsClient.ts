/*
 * Describes the plug events that the socket may bring and the schema each payload must meet.
 */
import { z } from 'zod';
import { parseSafely } from '@/core/schemas/tolerant';
import { createDirectClient } from '@/core/socket/createDirectClient';
import { type Plug, PlugLocationConfigurationSchema, PlugLocationSchema, PlugSchema } from './plugSchemas';

/** One that can't be read costs itself. */
const PlugsSchema = z.array(z.unknown()).transform((plugs): Plug[] =>
  plugs.flatMap((plug) => {
    // Plugs are parsed one by one: of three with an unreadable second, the first and third remain
    // in order. A plain array of PlugSchema would fail as a whole.
    const result = parseSafely(PlugSchema, plug);
    return result.success ? [result.data] : [];
  }),
);

export const plugsWsClient = createDirectClient({
  events: {
    incoming: {
      /** All that there is for the customer. */
      'plug-sync-v3': { schema: z.object({ plugs: PlugsSchema, locationConfigurations: z.array(PlugLocationConfigurationSchema) }) },
      'plug-created-v2': { schema: PlugSchema },
      'plug-deleted': { schema: z.object({ name: z.string(), location: PlugLocationSchema }) },
    },
  },
});
