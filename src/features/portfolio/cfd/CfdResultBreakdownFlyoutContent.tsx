/*
 * Breaks a CFD result down into its parts, for the whole account, one instrument or one position.
 * The type in the parameters picks one of three components, which differ only in where they read
 * the figures; all three hand them to the same Breakdown. Those for an instrument or a position
 * also join the socket room of its positions and close the flyout when their subject is gone. The
 * sums are taken ready from the stores and not added up here.
 */
import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import type { TextKey } from '@/core/l10n/textKey';
import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import type { LayerSubject } from '@/core/layout/layers';
import { useJoinPositionsRoom } from '@/core/socket/portfolioRooms';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { SeparatorWithPlus } from '@/core/ui/components/SeparatorWithPlus';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { Icon } from '@/core/ui/Icon';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { HorizontalSeparator } from '@/core/ui/separators';
import { getThemeColorNameForNumber, useColors } from '@/core/ui/theme';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { aboutPosition, aboutPositionsOf } from '@/features/trading/endedMeanwhile';
import {
  useCashPpl,
  useCfdDividendAdjustments,
  useCfdFxFee,
  useCfdGrossPpl,
  useCfdOvernightInterest,
  useCfdResultBreakdownTotal,
} from '@/store/account/cash';
import {
  useCfdAggregatedPositionsPartialDataForInstrument,
  useCfdPositionGrossPpl,
  useCfdPositionResultBreakdownTotal,
  usePosition,
} from '@/store/account/positions';
import type { CfdResultBreakdownParams } from '../cfdFlyouts';

/**
 * All keys are required but may be undefined, so a new source of figures can't forget one
 * unnoticed.
 */
type Parts = Record<'grossPpl' | 'fxFee' | 'ppl' | 'dividendAdjustments' | 'overnightInterest' | 'total', number | undefined>;

export function CfdResultBreakdownFlyoutContent(params: FlyoutContentProps<CfdResultBreakdownParams>) {
  switch (params.type) {
    case 'account':
      return <AccountBreakdown />;
    case 'instrument':
      return <InstrumentBreakdown ticker={params.ticker} close={params.close} />;
    case 'position':
      return <PositionBreakdown positionId={params.positionId} close={params.close} />;
    default:
      return null;
  }
}

/**
 * Needs no closing and no room of its own, as the account's figures come from the cash store.
 */
const AccountBreakdown = () => (
  <Breakdown
    grossPpl={useCfdGrossPpl()}
    fxFee={useCfdFxFee()}
    ppl={useCashPpl()}
    dividendAdjustments={useCfdDividendAdjustments()}
    overnightInterest={useCfdOvernightInterest()}
    total={useCfdResultBreakdownTotal()}
  />
);

/**
 * Kept outside the component, so the hook gets the same array on each render. The names must match
 * the fields read from the data below.
 */
const totals = [
  'totalPpl',
  'totalGrossPpl',
  'totalFxFee',
  'totalDividendAdjustments',
  'totalOvernightInterest',
  'totalResultBreakdownTotal',
] as const;

/** What has ended has no result any more. */
function useCloseWith(about: (id: string) => LayerSubject, id: string, close: () => void): void {
  // Subscribes again when the subject or the close function changes. What subscribe returns is
  // handed to React as the cleanup, so the listener goes with the flyout.
  useEffect(() => {
    const { subscribe, isThere, onGone } = about(id);
    return subscribe(() => {
      // A notification can be about some other change, so the flyout stays open as long as its
      // subject is there.
      if (isThere()) return;
      // The flyout closes first, and only then does the subject's own follow-up run, if it has
      // one.
      close();
      onGone?.();
    });
  }, [about, id, close]);
}

function InstrumentBreakdown({ ticker, close }: FlyoutContentProps<{ ticker: string }>) {
  // aboutPositionsOf is passed as it is. An arrow function written here would be new on each
  // render and make the effect subscribe again each time.
  useCloseWith(aboutPositionsOf, ticker, close);
  useJoinPositionsRoom([ticker]);
  const data = useCfdAggregatedPositionsPartialDataForInstrument(ticker, useInstrument(ticker), totals);
  return (
    <Breakdown
      grossPpl={data.totalGrossPpl}
      fxFee={data.totalFxFee}
      ppl={data.totalPpl}
      dividendAdjustments={data.totalDividendAdjustments}
      overnightInterest={data.totalOvernightInterest}
      total={data.totalResultBreakdownTotal}
    />
  );
}

function PositionBreakdown({ positionId, close }: FlyoutContentProps<{ positionId: string }>) {
  // Undefined once the position is gone. The reads below allow for that, as a render can still
  // come before the flyout has closed.
  const position = usePosition(positionId);
  useCloseWith(aboutPosition, positionId, close);
  // The room goes by the instrument's code, not by the position's id; with no position there is
  // none to join.
  useJoinPositionsRoom(position ? [position.code] : null);
  return (
    <Breakdown
      grossPpl={useCfdPositionGrossPpl(positionId)}
      fxFee={position?.fxFee}
      ppl={position?.ppl}
      dividendAdjustments={position?.dividend}
      overnightInterest={position?.interest}
      total={useCfdPositionResultBreakdownTotal(positionId)}
    />
  );
}

/** Adds up from top to bottom: what is open, and below the plus what was settled on the way. */
function Breakdown({ grossPpl, fxFee, ppl, dividendAdjustments, overnightInterest, total }: Parts) {
  // A missing fee, dividend or interest counts as 0, since an account may simply have none. The
  // gross result, the result and the total are passed on as they are, and show a dash while
  // unknown.
  const insets = useContainerSafeAreaInsets();
  return (
    <CoreView paddingHorizontal={20} paddingBottom={getFooterBottomOffset(insets, { min: 20 })}>
      <Part type="profit-loss" value={grossPpl} />
      <Part type="fx-fee" value={fxFee ?? 0} />
      <Sum textKey="UIControls.resultNoColon" value={ppl} Text={CoreText.ContentStrong} />
      <SeparatorWithPlus marginVertical={6} />
      <Part type="dividend-adjustments" value={dividendAdjustments ?? 0} />
      <Part type="overnight-interest" value={overnightInterest ?? 0} />
      <HorizontalSeparator marginVertical={6} />
      <Sum textKey="cfd.result-breakdown.total" value={total} Text={CoreText.Subheading} />
      <Disclaimer />
    </CoreView>
  );
}

function useResult(value: number | undefined) {
  const colors = useColors();
  const format = useAccountCurrencyFormatterWithBgnEurConversion('const-precision', 2, 'exceptZero');
  // Unknown values take the colour of zero, so the dash isn't tinted as a gain or a loss. The 2
  // matches the decimals of the format above, and text1 is the colour given for neither sign.
  return { text: value === undefined ? '–' : format(value), color: colors[getThemeColorNameForNumber(value ?? 0, 2, 'text1')] };
}

/**
 * The type is part of the keys for title and description and goes into the logged event, so one
 * string ties the three together.
 */
function Part({ type, value }: { type: string; value: number | undefined }) {
  const translate = useTranslate();
  const { text, color } = useResult(value);
  const title = translate(`cfd.result-breakdown.${type}.title`);
  // The function holds both the logging and the flyout's content, so the event belongs to opening
  // the explanation and not to showing the row.
  const info = infoFlyout.useOpen(() => {
    AmplitudeLogger.logEvent('cfd-result-breakdown-info-open', { type });
    return { title, text: translate(`cfd.result-breakdown.${type}.description`) ?? '' };
  });
  return (
    <KeyValueItem.HorizontalV2
      variant="compact"
      keyText={title}
      keyUnderline
      onKeyAreaPress={info}
      valueText={text}
      valueColor={color}
      valueNumberOfLines={1}
    />
  );
}

/**
 * Text is passed in as a component, which lets the final total be set in a different style from
 * the result in the middle while the layout stays the same.
 */
function Sum({ textKey, value, Text }: { textKey: TextKey; value: number | undefined; Text: typeof CoreText.Subheading }) {
  const translate = useTranslate();
  const { text, color } = useResult(value);
  return (
    <CoreRow justifyContent="space-between" gap={10} paddingVertical={8}>
      <Text lineHeight="compact">{translate(textKey)}</Text>
      <Text plain monospacedDigits lineHeight="compact" numberOfLines={1} color={color}>
        {text}
      </Text>
    </CoreRow>
  );
}

function Disclaimer() {
  const text = useTranslate()('cfd.result-breakdown.disclaimer');
  // Without a text for this key the icon would stand alone, so the whole row is dropped.
  if (!text) return null;
  return (
    <CoreRow marginLeft={-8} marginTop={4}>
      <Icon name="info-size-small-platform-mobile-line-thickness-default-fill-no" size={16} containerSize={32} color="text2" />
      <CoreText.FinePrint color="text2" flexShrink={1}>
        {text}
      </CoreText.FinePrint>
    </CoreRow>
  );
}
