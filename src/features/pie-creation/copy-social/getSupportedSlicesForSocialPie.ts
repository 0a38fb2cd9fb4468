import { translate } from '@/core/l10n/translate';
import type { PieInstrumentIssue } from '@/core/schemas/pies';
import { showAlert } from '@/core/ui/components/alerts';
import { ok } from '@/core/util/result';
import { continuePress } from '@/core/util/unansweredPresses';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { useGetInstrumentsIssues } from '@/features/instruments/instrumentIssues';
import { getInstrumentsByTicker } from '@/features/instruments/instrumentsStore';

type Slice = { ticker: string; expectedShare: number };
type Supported<Given> = Given & { issues: PieInstrumentIssue[] };

/** Of those that the catalogue has, which may lack them until now. */
async function findIssues(all: readonly string[]) {
  const instruments = await fetchInstrumentsByTickers(all);
  if (!instruments.ok) return instruments;
  const tickers = all.filter((ticker) => getInstrumentsByTicker()[ticker]);
  return tickers.length === 0
    ? ok<Record<string, PieInstrumentIssue[] | undefined>>({})
    : useGetInstrumentsIssues.execute({ body: { tickers } });
}

/**
 * What a copy of somebody else's pie may hold, with what is to know about it; the customer reads what is left out. Nothing when that
 * is all of it, or when it can't be told. `startLoader` gives what stops the loader.
 */
export async function getSupportedSlicesForSocialPie<Given extends Slice>(
  slices: readonly Given[],
  { startLoader, isStillWanted = () => true }: { startLoader?: () => () => unknown; isStillWanted?: () => boolean } = {},
): Promise<Supported<Given>[] | undefined> {
  const stopLoader = startLoader?.();
  const found = await continuePress(findIssues(slices.map(({ ticker }) => ticker)));
  stopLoader?.();
  if (!isStillWanted()) return undefined;
  if (!found.ok) {
    found.error.handle();
    return undefined;
  }
  const issues = found.data;
  const known = slices.filter(({ ticker }) => getInstrumentsByTicker()[ticker]);
  if (known.length === 0) return [];
  const supported = known
    .map((slice) => ({ ...slice, issues: issues[slice.ticker] ?? [] }))
    .filter((slice) => !slice.issues.some(({ severity }) => severity === 'IRREVERSIBLE'));
  if (supported.length === 0) {
    showAlert(translate('social.pie.copy.unsupported-instruments.all'));
    return undefined;
  }
  if (supported.length < slices.length) {
    const title = translate('social.pie.copy.unsupported-instruments.some');
    await new Promise<void>((resolve) => showAlert({ title, onWillClose: resolve }));
  }
  return supported;
}
