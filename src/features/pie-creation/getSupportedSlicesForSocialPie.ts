import { translate } from '@/core/l10n/translate';
import type { PieInstrumentIssue } from '@/core/schemas/pies';
import { showAlert } from '@/core/ui/components/alerts';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { useGetInstrumentsIssues } from '@/features/instruments/instrumentIssues';
import { getInstrumentsByTicker } from '@/features/instruments/instrumentsStore';

type Slice = { ticker: string; expectedShare: number };
type Supported<Given> = Given & { issues: PieInstrumentIssue[] };

/**
 * What a copy of somebody else's pie may hold, with what is to know about it; the customer reads what is left out. Nothing when that
 * is all of it, or when it can't be told. `startLoader` gives what stops the loader.
 */
export async function getSupportedSlicesForSocialPie<Given extends Slice>(
  slices: readonly Given[],
  startLoader?: () => () => unknown,
): Promise<Supported<Given>[] | undefined> {
  const stopLoader = startLoader?.();
  const instruments = await fetchInstrumentsByTickers(slices.map(({ ticker }) => ticker));
  const known = slices.filter(({ ticker }) => getInstrumentsByTicker()[ticker]);
  const issues =
    instruments.ok && known.length > 0
      ? await useGetInstrumentsIssues.execute({ body: { tickers: known.map(({ ticker }) => ticker) } })
      : instruments;
  stopLoader?.();
  if (!issues.ok) {
    issues.error.handle();
    return undefined;
  }
  if (known.length === 0) return [];
  const supported = known
    .map((slice) => ({ ...slice, issues: issues.data[slice.ticker] ?? [] }))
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
