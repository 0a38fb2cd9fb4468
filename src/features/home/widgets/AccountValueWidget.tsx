/*
 * Shows what the account is worth and below it a result, the total one for CFD and the day's for
 * accounts that hold assets. The outer components read the figures and pass them as props to inner
 * ones, which are wrapped so that they update only while focused. Two things are remembered
 * between renders: the result that belonged to the service's last rate, and whether the day's line
 * has been shown once.
 */
import { useState } from 'react';
import { useAsOf } from '@/core/l10n/useAsOf';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useAppHeaderStore } from '@/core/layout/appHeader';
import { useIsFocusedWithDeferredUnfocus, withShouldUpdateOnlyWhileFocused } from '@/core/layout/updateWhileFocused';
import { CurrencyAmountV2WithBgnEurConversion } from '@/core/ui/components/CurrencyAmountV2WithBgnEurConversion';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { CurrencyAmountSkeleton } from '@/core/ui/CurrencyAmount';
import { Skeleton } from '@/core/ui/Skeleton';
import { round } from '@/core/util/rounding';
import { getPerformanceChartRateOfReturn, getPerformanceChartResult } from '@/features/charts/performanceChartFigures';
import { CfdTotalResult } from '@/features/portfolio/CfdTotalResult';
import { useEquityPortfolioChartEndpointResult } from '@/features/portfolio/portfolioChartSnapshots';
import { useAccountTradingDataFailedWithNoData, useFiguresAreOldSince } from '@/store/account/accountTradingData';
import { useCash, useCashTotal, useEquityCurrentResult } from '@/store/account/cash';
import { useAccountCurrencyCode, useAccountTradingType } from '@/store/customer/customer';
import { HomeScreenChartInterval } from '@/store/customer/homeLayouts';
import { DayResultText } from '../DayResultText';

type Size = 'Large' | 'ExtraLarge';
type Props = {
  forceLoading: boolean;
  marginHorizontal: number;
  marginTop: number;
  hasTitle: boolean;
  currencyAmountType?: Size;
  /** False while another element says what the account is worth. */
  isNamed?: boolean;
};

const TitleSkeleton = () => <Skeleton.Bone width="30%" height={12} marginVertical={2} />;
/**
 * 12 with a margin of 4 on both sides makes 20, the same as the minimum height kept by an empty
 * result, so the widget doesn't jump when one replaces the other.
 */
const ResultSkeleton = () => <Skeleton.Bone width="40%" height={12} marginVertical={4} />;

/** What the account is worth, and what the day has made of it. */
export function AccountValueWidget({ forceLoading, hasTitle, currencyAmountType = 'Large', isNamed = true, ...margins }: Props) {
  const translate = useTranslate();
  // Together with isNamed this only decides who carries the testID 'account-value', so that it
  // isn't found twice on a screen.
  const isNamedAbove = useAppHeaderStore((store) => store.isShown && !store.isValueBelow);
  return (
    <Skeleton.Container color="widgetBackground" {...margins}>
      {hasTitle && (
        <CoreAnimations.FadeInOut condition={!forceLoading} FalseComponent={TitleSkeleton}>
          <CoreText.CaptionStrong lineHeight="compact" marginBottom={5}>
            {translate('Cash.accountValue')}
          </CoreText.CaptionStrong>
        </CoreAnimations.FadeInOut>
      )}
      <TotalValue
        type={currencyAmountType}
        isNamed={isNamed && !isNamedAbove}
        forceLoading={forceLoading}
        total={useCashTotal()}
        focused={useIsFocusedWithDeferredUnfocus(true)}
      />
      <Result forceLoading={forceLoading} />
    </Skeleton.Container>
  );
}

/**
 * focused isn't read by the component below; it is there for the wrapper around it.
 */
type TotalProps = { type: Size; isNamed: boolean; forceLoading: boolean; total: number | undefined; focused: boolean };

const TotalValue = withShouldUpdateOnlyWhileFocused(function TotalValue({ type, isNamed, forceLoading, total }: TotalProps) {
  const currency = useAccountCurrencyCode();
  const isCfd = useAccountTradingType() === 'CFD';
  const hasFailed = useAccountTradingDataFailedWithNoData();
  // Compared with undefined, as a total of 0 is a known value and has to be shown.
  const isKnown = total !== undefined;
  // A failure opens the fade as well, and a dash takes the place of a skeleton that would never
  // end. A total that is known stays on display even then. Below zero it turns negative in colour,
  // except for CFD.
  return (
    <CoreAnimations.FadeInOut condition={!forceLoading && (isKnown || hasFailed)} FalseComponent={CurrencyAmountSkeleton[type]}>
      {isKnown ? (
        <CurrencyAmountV2WithBgnEurConversion
          type={type}
          value={total}
          currency={currency}
          precision={2}
          color={isCfd || total >= 0 ? 'text1' : 'negative'}
          testID={isNamed ? 'account-value' : undefined}
        />
      ) : (
        <CoreText.Heading color="text2">–</CoreText.Heading>
      )}
    </CoreAnimations.FadeInOut>
  );
});

function Result({ forceLoading }: { forceLoading: boolean }) {
  const tradingType = useAccountTradingType();
  const asOf = useAsOf(useFiguresAreOldSince());
  const hasFailed = useAccountTradingDataFailedWithNoData();
  // Says something only after a failure, since forceUndefined is true before one. The test below
  // therefore asks for hasFailed first.
  const hasCash = useCash({ forceUndefined: !hasFailed }) !== undefined;
  if (!tradingType || tradingType === 'CASH_ISA') return null;
  // Nothing is on its way that a placeholder could wait for.
  if (hasFailed && !hasCash) return <CoreView minHeight={20} />;
  // Old figures give way to their age, or a result made of them would pass for today's.
  if (asOf) {
    return (
      <CoreText.DescriptionStrong lineHeight="compact" color="warning">
        {asOf}
      </CoreText.DescriptionStrong>
    );
  }
  return tradingType === 'CFD' ? <CfdResult forceLoading={forceLoading} /> : <AssetResult forceLoading={forceLoading} />;
}

/**
 * The fade and CfdTotalResult get the same skeleton, so one wait can pass into the other without a
 * visible change.
 */
const CfdResult = ({ forceLoading }: { forceLoading: boolean }) => (
  <CoreAnimations.FadeInOut condition={!forceLoading} FalseComponent={ResultSkeleton}>
    <CfdTotalResult
      TextComponent={CoreText.DescriptionStrong}
      textProps={{ lineHeight: 'compact' }}
      initiallyFocused
      sourceUI="home-account-value-widget"
      Skeleton={ResultSkeleton}
    />
  </CoreAnimations.FadeInOut>
);

/** The service's rate is as old as its answer, and the amount beside it as new as the last price: what has come since is added. */
function useLiveRate(mwrr: number | null, result: number | undefined): number | null {
  const total = useCashTotal();
  // The rate together with the result that was current when it came; later results are measured
  // against this one.
  const [answered, setAnswered] = useState({ mwrr, result });
  // Set while rendering, so React renders again before anything is shown with the old pair. The
  // second half catches a rate that came before any result. Afterwards both halves are false,
  // which ends the repetition.
  if (answered.mwrr !== mwrr || (answered.result === undefined && result !== undefined)) setAnswered({ mwrr, result });
  // A rate of 0.012 that came with a result of 100 becomes 0.017 when the result reaches 150 on a
  // total of 10000: 50 / 10000 adds 0.005. A total that is 0 or unknown adds nothing, which also
  // avoids dividing by zero.
  const change = total && result !== undefined ? (result - (answered.result ?? result)) / total : 0;
  return mwrr === null ? null : round(mwrr + change, 3);
}

/** Since the day's first snapshot. Of both or of none: a result without its beginning would be invented profit. */
function AssetResult({ forceLoading }: { forceLoading: boolean }) {
  const { data, error, isLoading, isLiveRateComing } = useEquityPortfolioChartEndpointResult(HomeScreenChartInterval);
  const result = useEquityCurrentResult();
  // Missing means that no baseline will come: either the answer has no snapshots, or there is no
  // answer, the request failed and none is running.
  return (
    <AssetResultContent
      forceLoading={forceLoading}
      result={result}
      baseline={data?.snapshots[0]?.result}
      mwrr={useLiveRate(data?.liveDataPointMWRR ?? null, result)}
      isRateComing={isLiveRateComing}
      isMissing={data ? data.snapshots.length === 0 : error !== null && !isLoading}
      focused={useIsFocusedWithDeferredUnfocus(true)}
    />
  );
}

type AssetResultProps = {
  forceLoading: boolean;
  result: number | undefined;
  baseline: number | undefined;
  mwrr: number | null;
  isRateComing: boolean;
  isMissing: boolean;
  focused: boolean;
};

const AssetResultContent = withShouldUpdateOnlyWhileFocused(function AssetResultContent({
  forceLoading,
  result: current,
  baseline,
  mwrr,
  isRateComing,
  isMissing,
}: AssetResultProps) {
  const result = getPerformanceChartResult(current === undefined ? undefined : { result: current }, undefined, baseline);
  // At first both come together, or the line would move; later ones change in place.
  const [hasBegun, setHasBegun] = useState(false);
  // Goes one way only: a rate that is awaited again later doesn't take the line away. Being set
  // during render, it takes effect before the skeleton is drawn once more, and the test for
  // hasBegun stops it from repeating.
  if (result !== undefined && !isRateComing && !hasBegun) setHasBegun(true);
  // hasBegun alone isn't enough, as the result may become unknown again and forceLoading may
  // return.
  const isKnown = result !== undefined && hasBegun && !forceLoading;
  // When the day's figures are missing the fade opens on no child, which leaves an empty line of
  // 20 instead of a lasting skeleton.
  return (
    <CoreAnimations.FadeInOut condition={isKnown || isMissing} FalseComponent={ResultSkeleton} minHeight={20}>
      {isKnown && <DayResultText result={result} rate={getPerformanceChartRateOfReturn({ mwrr }, undefined, result)} />}
    </CoreAnimations.FadeInOut>
  );
});
