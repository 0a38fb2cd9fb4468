import type { EndpointError } from '@/core/api/endpointTypes';
import { uniq } from '@/core/util/collections';
import { repeatUntilDone } from '@/core/util/keepTrying';
import { type Result, ok } from '@/core/util/result';
import { Time, delay } from '@/core/util/time';
import type { Instrument } from './instrument';
import { useGetCfdInstrumentsByTickersDeprecated, useGetInstrumentsByTickers } from './instrumentEndpoints';
import { ensureHasInstruments, getInstrument, getMissingTickers, useIsInstrumentMissingByTicker } from './instrumentsStore';

type Found = Result<Instrument[], EndpointError>;

/** By ticker, the request that asks for it. */
const requests = new Map<string, Promise<Found>>();
/** What goes into the next one, which leaves at the end of this turn. */
let next: { tickers: string[]; answer: Promise<Found> } | undefined;

/** A refusal would only come again. */
const isRefused = ({ statusCode }: EndpointError) => statusCode !== null && statusCode < 500;

/** Lists leave these out, or show a ticker for a name, and most who asked won't ask again. */
const missed = new Set<string>();

function fetchLater(tickers: readonly string[]): void {
  const isRunning = missed.size > 0;
  for (const ticker of tickers) missed.add(ticker);
  if (isRunning) return;
  void repeatUntilDone(async () => {
    const asked = [...missed];
    const answer = await fetchInstrumentsByTickers(asked);
    if (answer.ok || isRefused(answer.error)) for (const ticker of asked) missed.delete(ticker);
    return missed.size === 0;
  });
}

function request(ticker: string): Promise<Found> {
  const current = requests.get(ticker);
  if (current) return current;
  if (!next) {
    const tickers: string[] = [];
    const answer = new Promise<void>((resolve) => setTimeout(resolve)).then(async () => {
      next = undefined;
      const result = await useGetInstrumentsByTickers.execute({ body: tickers });
      for (const each of tickers) requests.delete(each);
      if (!result.ok && !isRefused(result.error)) fetchLater(tickers);
      return result;
    });
    next = { tickers, answer };
  }
  next.tickers.push(ticker);
  requests.set(ticker, next.answer);
  return next.answer;
}

/** Brings what the catalogue lacks of these. All who ask at one moment share a request, and nobody asks for a ticker twice. */
export async function fetchInstrumentsByTickers(tickers: readonly string[]): Promise<Found> {
  await ensureHasInstruments();
  const missing = getMissingTickers(tickers);
  const answers = await Promise.all(uniq(missing.map(request)));
  const failed = answers.find((answer) => !answer.ok);
  return failed ?? ok(answers.flatMap((answer) => (answer.ok ? answer.data : [])).filter(({ ticker }) => missing.includes(ticker)));
}

const LONGEST_WAIT_FOR_NAMES = 3 * Time.SECOND;

/** For who has more to tell than the instrument's name: while there is no catalogue, the other would wait for ever. */
export const waitForInstrumentNames = (tickers: readonly string[]): Promise<unknown> =>
  Promise.race([fetchInstrumentsByTickers(tickers), delay(LONGEST_WAIT_FOR_NAMES)]);

/** For a screen about one instrument, which offers a retry: asks only while the catalogue lacks it. */
export function useGetInstrumentByTicker(ticker: string | undefined) {
  const isMissing = useIsInstrumentMissingByTicker(ticker);
  return useGetInstrumentsByTickers(ticker && isMissing ? { body: [ticker] } : null);
}

/** @public */
export const fetchCfdInstrumentsByTickersDeprecated = (tickers: readonly string[]) =>
  useGetCfdInstrumentsByTickersDeprecated.execute({ body: uniq(tickers).filter((ticker) => !getInstrument(ticker)) });
