/*
 * Turns a pie into a CSV file and hands it to the platform's sharing. The generator takes the pie
 * from the store, loads the names of its instruments where that is possible, builds the text,
 * keeps it as a private file and shares that file under a readable name. Building the text reads
 * names from the instruments store, so it has to come after the loading. Whatever throws along the
 * way is logged and ends in an alert.
 */
import type { PayloadAction } from '@reduxjs/toolkit';
import { unparse } from 'papaparse';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { logException } from '@/core/analytics/crashReporter';
import { call } from '@/core/centralStore/effects';
import type { Pie, PieId } from '@/core/schemas/pies';
import { getSafeFilename } from '@/core/storage/files';
import { PrivateFiles } from '@/core/storage/privateFiles';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { shareUrl } from '@/core/ui/components/share';
import { ServerTime } from '@/core/util/serverTime';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { getHasInstruments, getInstrument } from '@/features/instruments/instrumentsStore';
import { getPie } from '../pieStore';

/** Copied pies carry other people's words, and a spreadsheet runs a cell that begins so. */
const toCellText = (text: string): string => (/^[=+\-@\t\r]/.test(text) ? `'${text}` : text);

/**
 * Both kinds of rows below fill these nine columns by position, so a column added or moved here
 * must change in each of them.
 */
const columns = [
  'Slice',
  'Name',
  'Invested value',
  'Value',
  'Result',
  'Owned quantity',
  'Dividends gained',
  'Dividends cash',
  'Dividends reinvested',
];

/** Without it spreadsheets take "ü" for two other letters. */
const UTF_8_MARK = '\ufeff';

/** A row for each slice, and their sum. */
export function writePieAsCsv({ instruments, settings, result, dividendDetails }: Pie): string {
  // Invested value, value and result, in the order of the columns. Slices and the whole pie have
  // the same three fields, so both use it.
  const toFigures = (of: Pick<Pie['result'], 'priceAvgInvestedValue' | 'priceAvgValue' | 'priceAvgResult'>) => [
    of.priceAvgInvestedValue,
    of.priceAvgValue,
    of.priceAvgResult,
  ];
  const slices = instruments.map(({ ticker, ownedQuantity, result: own }) => {
    // An instrument that the store doesn't know goes by its ticker, with "N/A" as its full name.
    const { shortName = ticker, fullName = 'N/A' } = getInstrument(ticker) ?? {};
    // Dividends are known here for the whole pie only, so a slice has "N/A" in those three
    // columns. The figures don't pass through toCellText, which would put an apostrophe before a
    // negative result and make it text.
    return [toCellText(shortName), toCellText(fullName), ...toFigures(own), String(ownedQuantity), 'N/A', 'N/A', 'N/A'];
  });
  const { gained, inCash, reinvested } = dividendDetails;
  // The sum comes from the pie's own result and isn't added up from the rows. Quantities of
  // different instruments have no meaningful sum, hence the dash.
  const total = ['Total', toCellText(settings.name), ...toFigures(result), '-', String(gained), String(inCash), String(reinvested)];
  return UTF_8_MARK + unparse({ fields: columns, data: [...slices, total] });
}

/**
 * Encoding keeps a slash in the name from reading as a folder: "A/B" becomes "A%2FB". The time
 * tells apart exports of the same pie.
 */
export const getPieFileName = (pieName: string, time: Date): string =>
  getSafeFilename(`${encodeURIComponent(pieName)}-${time.toISOString()}.csv`);

export function* onSavePieToCsv({ payload: { pieId } }: PayloadAction<{ pieId: PieId }>) {
  const pie = getPie(pieId);
  // A pie that has left the store ends the export silently, before anything is logged.
  if (!pie) return;
  const { name } = pie.settings;
  try {
    AmplitudeLogger.logEvent('export-pie-as-csv-clicked', { pieId });
    // The names of its instruments; without an answer their tickers say enough.
    if (getHasInstruments()) {
      yield* call(() => coverWhileSlow(fetchInstrumentsByTickers(pie.instruments.map(({ ticker }) => ticker))));
    }
    const content = new TextEncoder().encode(writePieAsCsv(pie));
    // Named by the server's time, not the device's clock.
    const fileName = getPieFileName(name, new Date(ServerTime.now()));
    const file = yield* call(PrivateFiles.keep, 'shared', fileName, content);
    // The name goes along separately, since the file's address needn't contain it.
    yield* call(shareUrl, file, fileName);
  } catch (error) {
    logException(error, { team: 'pies', data: { pieId, pieName: name } });
    showSomethingWentWrongAlert();
  }
}
