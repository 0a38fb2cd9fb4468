/*
 * Keeps a copy of what the chart should show and hands it to a page that may not be listening yet.
 * Until the page reports 'loaded', calls only change the copy; then the configuration goes out
 * first and the data after it. Later calls change the copy and reach the page directly.
 */
import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { CoreView } from '@/core/ui/CoreView';
import type { WebPageTouches } from '@/platform/webPageProtocol';
import {
  type ChartConfig,
  type ChartData,
  type ChartUpdate,
  type LightweightChartEvent,
  LightweightChartEventSchema,
  type PageCandle,
} from './chartProtocol';
import { ChartPage, type ChartPageHandle } from './instrument-chart/ChartPage';

export type LightweightChartHandle = {
  /** Replaces what the chart shows. */
  setData: (data: ChartData) => void;
  /** Changes the latest candle, or adds the next one. */
  update: (update: ChartUpdate) => void;
};

export type LightweightChartProps = WebPageTouches & {
  ref?: Ref<LightweightChartHandle>;
  chartConfig: ChartConfig;
  onMessage: (event: LightweightChartEvent) => void;
  onError?: () => void;
  testID?: string;
};

/** Draws candles or values. It may be told what to show at any time: the page hears it as soon as it can, and again after a restart. */
export function LightweightChart({ ref, chartConfig, onMessage, onError, testID, ...touches }: LightweightChartProps) {
  const page = useRef<ChartPageHandle>(null);
  const shown = useRef<{ isLoaded: boolean; data?: ChartData; candles: PageCandle[] }>({ isLoaded: false, candles: [] });

  useImperativeHandle(
    ref,
    () => ({
      setData(data) {
        shown.current.data = data;
        // Copied because `update` writes into this list, and the caller's must not change.
        shown.current.candles = [...data.candles];
        if (shown.current.isLoaded) page.current?.send('setData', data);
      },
      update(update) {
        const { data, candles, isLoaded } = shown.current;
        // An update has nothing to build on before the first `setData`, so it is dropped.
        if (!data) return;
        const { candle, ...rest } = update;
        Object.assign(shown.current, { data: { ...data, ...rest } });
        // With the last candle at 60, an update at 120 is appended, while one at 60 replaces the
        // last.
        const isNext = candle.time > (candles.at(-1)?.time ?? 0);
        candles[isNext ? candles.length : candles.length - 1] = candle;
        if (isLoaded) page.current?.send('update', update);
      },
    }),
    [],
  );

  useEffect(() => {
    // Before loading nothing needs sending, as 'loaded' passes on the current configuration.
    if (shown.current.isLoaded) page.current?.send('configure', chartConfig);
  }, [chartConfig]);

  const handleMessage = (event: LightweightChartEvent) => {
    if (event.type === 'loaded') {
      const { data, candles } = shown.current;
      shown.current.isLoaded = true;
      page.current?.send('configure', chartConfig);
      // The kept candles replace those in `data`, which lack the later updates.
      if (data) page.current?.send('setData', { ...data, candles, resetScroll: true });
    }
    onMessage(event);
  };
  return (
    <CoreView flex={1} testID={testID}>
      <ChartPage {...touches} ref={page} messages={LightweightChartEventSchema} onMessage={handleMessage} onError={onError} />
    </CoreView>
  );
}
