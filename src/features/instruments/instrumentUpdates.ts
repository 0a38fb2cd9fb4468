import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { reportError } from '@/core/util/reportError';
import { delay } from '@/core/util/time';
import { type Instrument, InstrumentSchema } from './instrument';
import { getHasInstruments, parseInstruments, setInstruments, updateInstruments } from './instrumentsStore';

let isReported = false;

/** A record that can't be read costs itself, not the catalogue. */
export const readInstruments = (records: readonly unknown[]): Instrument[] =>
  records.flatMap((record) => {
    const result = InstrumentSchema.safeParse(record);
    if (result.success) return [result.data];
    if (!isReported) reportError(result.error, 'Record of the catalogue');
    isReported = true;
    return [];
  });

/** What has changed since a version of the catalogue, a page at a time. */
export const getInstrumentUpdates = createEndpoint({
  access: 'read',
  route: {
    name: 'getInstrumentUpdates',
    method: 'GET',
    path: '/instrumentarium/v2/instruments/updates/:version',
    payload: { path: { version: z.number() } },
    response: z.object({
      /** With this page. */
      version: z.number(),
      instruments: z.array(z.unknown()).transform(readInstruments),
      hasMore: z.boolean(),
    }),
  },
  options: { isForEverybody: true },
});

let version = 0;
let running: Promise<void> | undefined;

async function update(): Promise<void> {
  const changed: Instrument[] = [];
  for (let hasMore = true; hasMore; await delay(0)) {
    const page = await getInstrumentUpdates.execute({ path: { version } });
    if (!page.ok) throw page.error;
    changed.push(...page.data.instruments);
    ({ version, hasMore } = page.data);
  }
  if (changed.length > 0) (getHasInstruments() ? updateInstruments : setInstruments)(parseInstruments(changed));
}

/** Fills the catalogue and brings it up to date. Who asks while that goes on waits for the same. */
export const fetchAndSetInstrumentUpdatesOrThrow = (): Promise<void> => (running ??= update().finally(() => (running = undefined)));
