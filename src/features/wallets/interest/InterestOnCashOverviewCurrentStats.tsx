/*
 * Shows cash, rate and daily interest for one currency in three tiles. One variant takes the
 * figures from the overview as a whole; the other splits a promoted overview into its promotional
 * and standard parts, with tabs to switch between them. Both pass raw numbers and text keys to the
 * same tiles component, which formats and translates them.
 */
import { useState } from 'react';
import { useCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import type { TextKey } from '@/core/l10n/textKey';
import { useTranslate } from '@/core/l10n/useTranslate';
import { StatsTile } from '@/core/ui/components/StatsTile';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { TabView } from '@/core/ui/tabView/TabView';
import type { InterestOverview } from '../interestEndpoints';
import {
  useInterestOnCashDailyInterestFormatter,
  useOpenInterestOnCashDailyInterestInfo,
  useOpenInterestOnCashRateInfo,
  useOpenPromoEligibleCashInfo,
} from '../useInterestOnCashInfo';

/**
 * The value stays a raw number, since each tile has its own formatter. It is undefined when the
 * overview has no such figure.
 */
type Tile = { localizationKey: TextKey; value: number | undefined; onInfoButtonPress?: () => void };
type TilesProps = { currency: string | undefined; isLoading?: boolean; cash: Tile; rate: Tile; dailyInterest: Tile };

export function InterestOnCashOverviewCurrentStatsTiles({ currency, isLoading, cash, rate, dailyInterest }: TilesProps) {
  const t = useTranslate();
  const translateForDealer = useDealerSpecificTranslate();
  const formatCash = useCurrencyFormatter('precision-2', currency);
  const formatRate = usePercentFormatter('const-precision', 2);
  const formatInterest = useInterestOnCashDailyInterestFormatter(currency);
  // The test is for truthiness, so zero shows as a dash just like a missing value: a rate of 0
  // gives '-', not a formatted percentage. The daily interest colour below uses the same test, so
  // a dash is never shown as positive.
  const getProps = ({ value, onInfoButtonPress }: Tile, format: (value: number) => string) =>
    ({ isLoading, onInfoButtonPress, valueSize: 'large', value: value ? format(value) : '-' }) as const;
  return (
    <CoreView gap={10}>
      <CoreView flexDirection="row">
        <StatsTile {...getProps(cash, formatCash)} label={t(cash.localizationKey)} testID="interest-on-cash-stats-cash" />
      </CoreView>
      <CoreView flexDirection="row" gap={10}>
        <StatsTile
          {...getProps(rate, formatRate)}
          label={translateForDealer(rate.localizationKey, { currency: currency ?? '' })}
          testID="interest-on-cash-stats-rate"
        />
        <StatsTile
          {...getProps(dailyInterest, formatInterest)}
          label={t(dailyInterest.localizationKey)}
          valueColor={dailyInterest.value ? 'positive' : undefined}
          testID="interest-on-cash-stats-daily-interest"
        />
      </CoreView>
    </CoreView>
  );
}

/**
 * Both variants use these two keys, so the rate and daily interest labels stay the same whichever
 * tab is active. Only the cash label changes.
 */
const rateKey = 'interest-on-cash.stats.rate';
const dailyInterestKey = 'interest-on-cash.stats.daily-interest';

type NoTabsProps = { currency: string | undefined; data: InterestOverview | null; isLoading: boolean };

/**
 * The info hooks are called inside the props, so they must stay unconditional: putting a tile's
 * props behind a condition would change the order of hooks between renders. While data is null
 * each value is undefined.
 */
export const InterestOnCashOverviewCurrentStatsNoTabs = ({ currency, data, isLoading }: NoTabsProps) => (
  <InterestOnCashOverviewCurrentStatsTiles
    {...{ currency, isLoading }}
    cash={{ localizationKey: 'interest-on-cash.your-cash', value: data?.uninvestedCash }}
    rate={{ localizationKey: rateKey, value: data?.rate, onInfoButtonPress: useOpenInterestOnCashRateInfo(currency) }}
    dailyInterest={{
      localizationKey: dailyInterestKey,
      value: data?.dailyInterest,
      onInfoButtonPress: useOpenInterestOnCashDailyInterestInfo(currency),
    }}
  />
);

/**
 * The order matters: index 0 is taken to be the promotion further down, and routes[0] supplies the
 * description when there are no tabs. The const assertion keeps the keys literal, so they can
 * index descriptions.
 */
const routes = [
  { key: 'promoRate', tabLocalizationKey: 'interest-on-cash.dashboard.promo-rate.title' },
  { key: 'baseRate', tabLocalizationKey: 'interest-on-cash.dashboard.standard-rate.title' },
] as const;
type Route = (typeof routes)[number];

/**
 * Needs an entry for each route key, as Description looks its text up by that key.
 */
const descriptions = {
  promoRate: 'interest-on-cash.dashboard.promo-eligibility.current-tax-year.description',
  baseRate: 'interest-on-cash.dashboard.standard-rate.current-tax-year.description',
} as const;

const Description = ({ route }: { route: Route }) => (
  <CoreText.DescriptionLight color="text2" lineHeight="compact" marginVertical={10}>
    {useTranslate()(descriptions[route.key])}
  </CoreText.DescriptionLight>
);
/**
 * The tab view is stretched over the screen's side padding by a negative margin. This padding
 * moves the text back in line with the tiles.
 */
const TabDescription = ({ route }: { route: Route }) => (
  <CoreView paddingHorizontal={DefaultScrollViewPadding}>
    <Description route={route} />
  </CoreView>
);

/**
 * Makes the two optional fields required for the type checker only. Nothing here checks them at
 * run time, so a caller must do so before rendering the tabs.
 */
export type PromotedOverview = InterestOverview & Required<Pick<InterestOverview, 'interestComponents' | 'promoInterest'>>;
type TabsProps = { currency: string | undefined; data: PromotedOverview };

/** The cash that a promotion pays more for, and the rest of it. */
export function InterestOnCashOverviewCurrentStatsTabs({ currency, data }: TabsProps) {
  // Starts on the promotion. The index lives as long as the component, so the overview tab gives
  // it a key per currency to start over on a switch.
  const [activeIndex, setActiveIndex] = useState(0);
  const { baseInterest, promoInterest } = data.interestComponents;
  // All three info hooks run whichever part is shown, to keep their order fixed. Their results are
  // only handed to the tiles for the promotional part.
  const openRateInfo = useOpenInterestOnCashRateInfo(currency);
  const openDailyInterestInfo = useOpenInterestOnCashDailyInterestInfo(currency);
  const openCashInfo = useOpenPromoEligibleCashInfo(data.promoInterest?.baseRate ?? 0);
  // With 500 in the promotion and 0 at the standard rate there is nothing to switch to, so only
  // the promotional description and tiles appear.
  const hasTabs = baseInterest.eligibleCash !== 0;
  // Checking hasTabs first matters when the standard cash drops to 0 while its tab is active: the
  // index is still 1, but the promotional part is shown.
  const isPromo = !hasTabs || activeIndex === 0;
  const component = isPromo ? promoInterest : baseInterest;
  return (
    <CoreView>
      {hasTabs ? (
        <CoreView marginHorizontal={-DefaultScrollViewPadding}>
          <TabView
            routes={routes}
            activeRouteIndex={activeIndex}
            onRouteIndexChange={setActiveIndex}
            RouteComponent={TabDescription}
            tabBar="tags"
            tabBarTagsStroke
            testID="interest-on-cash-current-stats-tabs"
          />
        </CoreView>
      ) : (
        <Description route={routes[0]} />
      )}
      <InterestOnCashOverviewCurrentStatsTiles
        currency={currency}
        cash={{
          localizationKey: isPromo
            ? 'interest-on-cash.dashboard.promo-eligible-cash.title'
            : 'interest-on-cash.dashboard.standard-rate.cash.title',
          value: component.eligibleCash,
          onInfoButtonPress: isPromo ? openCashInfo : undefined,
        }}
        rate={{ localizationKey: rateKey, value: component.rate, onInfoButtonPress: isPromo ? openRateInfo : undefined }}
        dailyInterest={{
          localizationKey: dailyInterestKey,
          value: component.dailyInterest,
          onInfoButtonPress: isPromo ? openDailyInterestInfo : undefined,
        }}
      />
    </CoreView>
  );
}
