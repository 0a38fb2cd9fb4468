/*
 * Explains trading outside the regular hours in a flyout: the coming sessions, the week's trading
 * hours and further content with the consent. One working schedule feeds it, that of the given
 * instrument or else of an example market. The session rows are picked from it by comparing with
 * the server's time, and the position of today decides whether the weekly widget appears and which
 * row its time selector lies on.
 */
import { useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { FlyoutScrollView } from '@/core/layout/flyouts/FlyoutScrollView';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { EmhArrowsImage } from '@/core/ui/images/investingImages';
import { isToday } from '@/core/util/calendarDate';
import { useEventCallback } from '@/core/util/hooks';
import { ServerTime } from '@/core/util/serverTime';
import { type ExchangesRoot, getExchangesByExchangeId } from '@/features/instruments/exchangesSlice';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import {
  getExchangeTradingHoursDistribution,
  getWorkingScheduleOpenCloseInfoEndpointPayload,
  useGetWorkingScheduleOpenCloseInfo,
} from '@/features/instruments/tradingHours';
import { ExchangeTradingHoursWeekdayItemConfig, TradingHoursWidget } from '@/features/instruments/TradingHoursWidget';
import { AllExchangeWorkingStatuses } from '@/features/instruments/workingSchedules';
import { VideoButton } from './InfoButtonsRow';
import { LineChart, SessionRow } from './sessions';
import { TradingHoursTimeSelector } from './timeSelector';
import { TradingRelatedContent } from './TradingRelatedContent';

/**
 * Height for each unit of width: an image 300 wide becomes 129 high.
 */
const ImageWidthHightRatio = 0.43;

export function ExtendedMarketHoursArrowImage({ containerPaddingHorizontal = 0 }: { containerPaddingHorizontal?: number }) {
  // The padding is taken off on both sides: 375 with a padding of 20 leaves 335. A container
  // narrower than its padding, such as one of width 0, gives 0 and not a negative size.
  const width = Math.max(0, useContainerDimensions().width - 2 * containerPaddingHorizontal);
  return <EmhArrowsImage forceDimensions={{ width, height: ImageWidthHightRatio * width, resizeMode: 'cover' }} />;
}

/**
 * Gives the key of the entry, which is a string even for a numeric id; the caller turns it back
 * into a number.
 */
const selectFirstExtendedSchedule = (state: ExchangesRoot) =>
  Object.entries(getExchangesByExchangeId(state)).find(([, { extendedHours }]) => extendedHours)?.[0];

export function ExtendedMarketHoursInfoFlyoutContent({
  ticker,
  onTradingConsentAccepted,
  close,
}: FlyoutContentProps<{ ticker?: string; onTradingConsentAccepted?: () => void }>) {
  const translate = useTranslate();
  // Reports the consent first, where anyone wants to know, and then closes the flyout.
  const finish = useEventCallback(() => {
    onTradingConsentAccepted?.();
    close();
  });
  const scrollView = useRef<ScrollViewInstance>(null);
  const instrument = useInstrument(ticker);
  // Without an instrument any market that is traded so serves as an example.
  const example = useReduxState(selectFirstExtendedSchedule);
  // The check for undefined comes before `Number`, which would make NaN of it and slip past the
  // check below. `??` keeps an id of 0 valid.
  const scheduleId = instrument?.exchangeId ?? (example === undefined ? undefined : Number(example));
  const { data } = useGetWorkingScheduleOpenCloseInfo(
    scheduleId === undefined ? null : getWorkingScheduleOpenCloseInfoEndpointPayload(scheduleId),
  );
  // Not all that is traded before and after hours is traded at night.
  const hidesNight = instrument?.enabledTradingSessions === 'REGULAR_EXTENDED';
  // Read once per render, so that all rows are measured against the same moment.
  const now = ServerTime.now();
  // The row of today, counted from 0, or -1 while there is no data or today isn't among the days.
  // Hence the test for `>= 0` below: a plain truth test would drop the first row and let -1
  // through.
  const today = data ? getExchangeTradingHoursDistribution(data).findIndex(({ date }) => isToday(date)) : -1;
  return (
    <FlyoutScrollView ref={scrollView} contentContainerStyle={{ paddingHorizontal: 20 }}>
      <CoreView gap={20}>
        <ExtendedMarketHoursArrowImage containerPaddingHorizontal={20} />
        <CoreText.ContentLight>{translate('extended-hours.flyout.description')}</CoreText.ContentLight>
        <LineChart />
        <CoreView gap={10}>
          {AllExchangeWorkingStatuses.map((state) => {
            // Leaves the night out here; the widget below gets the same flag, so that both agree.
            if (hidesNight && state === 'OVERNIGHT') return null;
            // Compares the end, not the start, so a session already running still counts. At 10:00
            // one from 9:30 to 16:00 is taken, while one that ended at 9:30 is passed over for the
            // next of its type in the list.
            const session = data?.sessions.find(({ type, end }) => type === state && end.getTime() > now);
            return session && <SessionRow key={state} state={state} openDate={session.start} closeDate={session.end} />;
          })}
        </CoreView>
        {ticker && today >= 0 && (
          <CoreView marginHorizontal={-20} paddingBottom={34}>
            <TradingHoursWidget ticker={ticker} hidesNow hidesNight={hidesNight} />
            <CoreView position="absolute" top={0} left={20} right={20} bottom={34} pointerEvents="box-none">
              <TradingHoursTimeSelector selectedIndex={today} itemHeight={ExchangeTradingHoursWeekdayItemConfig.height} />
            </CoreView>
          </CoreView>
        )}
        <CoreView marginTop={-10} alignItems="flex-start">
          <VideoButton />
        </CoreView>
        <TradingRelatedContent ticker={ticker} onTradingConsentAccepted={finish} enclosingScrollViewRef={scrollView} />
      </CoreView>
    </FlyoutScrollView>
  );
}
