import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { repeatUntilDone } from '@/core/util/keepTrying';
import { reportError } from '@/core/util/reportError';
import { createTurns, delay } from '@/core/util/time';
import { FileSystemDirectories, deleteFile, readFileAsString, writeFileAsString } from '@/platform/files';
import { readShippedFile } from '@/platform/shippedFile';
import type { Instrument } from '../instrument';
import { getInstrumentUpdates, readInstruments } from '../instrumentEndpoints';
import { getHasInstruments, getInstrumentsByTicker, parseInstruments, setInstruments, updateInstruments } from '../instrumentsStore';

/**
 * The catalogue as the device last had it. A line is one JSON value: first the version, then lists of records, each short enough to be
 * read in one go.
 */
const COPY = `${FileSystemDirectories.cache}instruments`;
const RECORDS_A_LINE = 250;

async function readCatalogue(text: string): Promise<{ version: number; records: Instrument[] }> {
  const [version = '', ...lines] = text.split('\n');
  const records: Instrument[] = [];
  const takeTurns = createTurns();
  for (const line of lines) {
    records.push(...readInstruments(JSON.parse(line) as unknown[]));
    await takeTurns();
  }
  if (records.length === 0) throw new Error('The catalogue is empty');
  return { version: Number(version), records };
}

async function writeCopy(): Promise<void> {
  const records = Object.values(getInstrumentsByTicker());
  const lines = [String(version)];
  const takeTurns = createTurns();
  for (let start = 0; start < records.length; start += RECORDS_A_LINE) {
    lines.push(JSON.stringify(records.slice(start, start + RECORDS_A_LINE)));
    await takeTurns();
  }
  await writeFileAsString(COPY, lines.join('\n'));
}

/** What came with the app is the live environment's. */
const readShipped = async (): Promise<string> =>
  (appLocalStorage.get('featureAppDevOptions').backendEnv ?? 'live') === 'live' ? readShippedFile(require('~/assets/instruments.db')) : '';

let version = 0;

async function fill(): Promise<void> {
  for (const read of [() => readFileAsString(COPY), readShipped]) {
    try {
      const catalogue = await readCatalogue(await read());
      version = catalogue.version;
      return setInstruments(parseInstruments(catalogue.records));
    } catch {
      // There is none yet, or it is unreadable: the service has it all.
    }
  }
}

let filling: Promise<void> | undefined;

/** Puts what the device has on display, without the service. */
export async function fillInstruments(): Promise<void> {
  if (!getHasInstruments()) await (filling ??= fill().finally(() => (filling = undefined)));
}

async function update(): Promise<void> {
  await fillInstruments();
  const changed: Instrument[] = [];
  let reached = version;
  for (let hasMore = true; hasMore; await delay(0)) {
    const page = await getInstrumentUpdates.execute({ path: { version: reached } });
    if (!page.ok) throw page.error;
    changed.push(...page.data.instruments);
    ({ version: reached, hasMore } = page.data);
  }
  if (reached === version) return;
  version = reached;
  updateInstruments(parseInstruments(changed));
  writeCopy().catch((error: unknown) => reportError(error, 'Keeping the catalogue'));
}

let running: Promise<void> | undefined;

/** Fills the catalogue and brings it up to date. Who asks while that goes on waits for the same. */
export const fetchAndSetInstrumentUpdatesOrThrow = (): Promise<void> => (running ??= update().finally(() => (running = undefined)));

let isRepeating = false;

/** Without a catalogue nothing can be listed: after a failure it goes on by itself. */
export async function keepInstrumentsUpToDate(): Promise<void> {
  try {
    await fetchAndSetInstrumentUpdatesOrThrow();
  } catch (error) {
    if (!isRepeating) {
      isRepeating = true;
      void repeatUntilDone(() =>
        fetchAndSetInstrumentUpdatesOrThrow().then(
          () => true,
          () => false,
        ),
      ).then(() => (isRepeating = false));
    }
    throw error;
  }
}

/** For another environment, which has a catalogue of its own. */
export async function resetInstrumentsState(): Promise<void> {
  await Promise.all([filling, running?.catch(() => {})]);
  version = 0;
  setInstruments(parseInstruments([]));
  await deleteFile(COPY).catch(() => {});
  await fetchAndSetInstrumentUpdatesOrThrow();
}
