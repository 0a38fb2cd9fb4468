/*
 * Shares a link to an instrument and logs where it went. A press first looks for a link that is
 * already in the endpoint's cache, and only otherwise fetches one behind a global loader. Both
 * ways end in the same share function, which opens the sheet and logs the event once the sheet has
 * been shown.
 */
import { z } from 'zod';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { InstrumentCategorySchema } from '@/core/schemas/instrumentCategory';
import { startGlobalLoaderDebounced } from '@/core/ui/components/globalLoader';
import { shareUrl } from '@/core/ui/components/share';
import { settings } from '@/core/util/buildSettings';
import { followPress } from '@/core/util/unansweredPresses';
import type { Instrument } from '@/features/instruments/instrument';

export const useGetInstrumentShareableUrl = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentShareableUrl',
      method: 'GET',
      path: '/api/instruments/:tradingType/:ticker/shareable-url',
      payload: { path: { ticker: z.string(), tradingType: InstrumentCategorySchema } },
      response: z.string(),
    },
    options: { baseUrl: settings.websiteUrl },
  },
});

/** The loader's way out; a sheet that comes before its end may not come at all. */
const LOADER_END = 200;

export async function handleOnInstrumentSharePress({ ticker, category }: Instrument, sourceUI: string): Promise<void> {
  // The instrument's category fills the tradingType part of the path. The same payload serves the
  // cache lookup and the request, so both mean the same entry.
  const payload = { path: { ticker, tradingType: category } };
  const known = useGetInstrumentShareableUrl.getData(payload);
  if (known) return void share(ticker, known, sourceUI);

  const stopLoader = startGlobalLoaderDebounced('with-mask', 0);
  const result = await followPress(() => useGetInstrumentShareableUrl.execute(payload));
  // The loader is stopped before any of the returns below, so neither a failure nor an empty
  // answer leaves it on the screen.
  const loader = stopLoader();
  if (!result) return;
  if (!result.ok) return result.error.handle();
  if (!result.data) return;
  // Only a loader that reports 'stopped' is waited for; in other cases the sheet opens at once.
  if (loader === 'stopped') await new Promise((resolve) => setTimeout(resolve, LOADER_END));
  void share(ticker, result.data, sourceUI);
}

async function share(ticker: string, url: string, sourceUI: string): Promise<void> {
  const result = await shareUrl(url);
  if (!result.shareSheetOpened) return;
  const { action } = result;
  // Copying is logged as 'copy', sharing under the target the sheet reports, and anything else as
  // 'unknown'.
  const target = action.type === 'copy' ? 'copy' : action.type === 'share' ? action.sharedTo : 'unknown';
  AmplitudeLogger.logEvent('instrument-shared', { ticker, action: target, sourceUI });
}
