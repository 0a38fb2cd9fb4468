import type { ReactNode } from 'react';
import { useAccountCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PieInstrumentIssue, PieSlice } from '@/core/schemas/pies';
import { InstrumentIssueTile } from '@/core/ui/components/InstrumentIssueTile';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useIsTextLarge } from '@/core/ui/fontScale';
import { getThemeColorNameForNumber } from '@/core/ui/theme';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { PieInstrumentHoldingItemAvatar, PieInstrumentHoldingItemAvatarOffsetFromChartContainer } from './PieInstrumentHoldingItemAvatar';

export const PieSliceItemMarginBetweenIssues = 10;
export const PieSliceItemMarginAfterLastIssue = 15;

type ContentProps = {
  slice: Pick<PieSlice, 'ticker' | 'expectedShare'> & Partial<PieSlice>;
  /** The slice's place in the pie, which gives it its colour. */
  index: number;
  /** "regular": what it is worth and how it has done; "target": the share that it should have. */
  mode: 'regular' | 'target';
  /** In place of the figures. */
  right?: ReactNode;
  /** Beneath the name, in place of the share. */
  below?: ReactNode;
};

/** A target is only worth a word where it is missed by more than this part of it. */
const TOLERANCE = 0.2;

export function PieInstrumentHoldingItemContent({ slice, index, mode, right, below }: ContentProps) {
  const { ticker, expectedShare, currentShare = 0 } = slice;
  const translate = useTranslate();
  const formatShare = usePercentFormatter('range-precision', 0, 1);
  const formatTarget = usePercentFormatter('range-precision', 0, 2);
  const instrument = useInstrument(ticker);
  const isTextLarge = useIsTextLarge();
  const isOff = expectedShare > 0 && Math.abs(currentShare / expectedShare - 1) > TOLERANCE;
  const share = formatShare(currentShare);
  return (
    <CoreRow gap={10} paddingVertical={5}>
      <PieInstrumentHoldingItemAvatar ticker={ticker} index={index} allocation={mode === 'target' ? expectedShare : currentShare} />
      <CoreView flex={1} {...(!isTextLarge && { flexDirection: 'row', alignItems: 'center', gap: 10 })}>
        <CoreView flex={isTextLarge ? 'unset' : 1}>
          <CoreText.ContentLight plain lineHeight={20} numberOfLines={2}>
            {instrument?.fullName ?? ticker}
          </CoreText.ContentLight>
          {below ??
            (mode === 'regular' && (
              <CoreText.DescriptionLight plain monospacedDigits color="text2" lineHeight="compact" numberOfLines={1}>
                {isOff ? translate('pies.holding.share-and-target', { share, target: formatTarget(expectedShare) }) : share}
              </CoreText.DescriptionLight>
            ))}
        </CoreView>
        {right ??
          (mode === 'regular' ? (
            <SliceFigures result={slice.result} />
          ) : (
            <CoreText.ContentStrong plain monospacedDigits>
              {formatTarget(expectedShare)}
            </CoreText.ContentStrong>
          ))}
      </CoreView>
    </CoreRow>
  );
}

function SliceFigures({ result }: { result: PieSlice['result'] | undefined }) {
  const formatMoney = useAccountCurrencyFormatter('precision-2');
  const formatPercent = usePercentFormatter('const-precision', 1, 'exceptZero');
  const isTextLarge = useIsTextLarge();
  if (!result) return null;
  const { priceAvgValue, priceAvgInvestedValue, priceAvgResult } = result;
  return (
    <CoreView alignItems={isTextLarge ? 'flex-start' : 'flex-end'}>
      <CoreText.ContentStrong plain monospacedDigits lineHeight="compact" numberOfLines={1}>
        {formatMoney(priceAvgValue)}
      </CoreText.ContentStrong>
      {priceAvgInvestedValue > 0 && (
        <CoreText.DescriptionRegular
          plain
          monospacedDigits
          lineHeight="compact"
          numberOfLines={1}
          color={getThemeColorNameForNumber(priceAvgResult, 2, 'text1')}
        >
          {formatPercent(priceAvgResult / priceAvgInvestedValue)}
        </CoreText.DescriptionRegular>
      )}
    </CoreView>
  );
}

type Props<Slice extends ContentProps['slice']> = Omit<ContentProps, 'slice' | 'mode'> & {
  slice: Slice;
  mode?: ContentProps['mode'];
  onPress: (slice: Slice) => void;
  onIssuePress: (issue: PieInstrumentIssue, ticker: string) => void;
};

/** One of a pie's instruments, with what stands in its way. */
export function PieInstrumentHoldingItem<Slice extends ContentProps['slice']>({
  slice,
  mode = 'regular',
  onPress,
  onIssuePress,
  ...content
}: Props<Slice>) {
  const { ticker, issues = [] } = slice;
  return (
    <CoreView backgroundColor="mainBackground">
      <CoreView
        paddingLeft={20 - PieInstrumentHoldingItemAvatarOffsetFromChartContainer}
        paddingRight={20}
        onPress={() => onPress(slice)}
        testID={`pie-holding-${ticker}`}
      >
        <PieInstrumentHoldingItemContent slice={slice} mode={mode} {...content} />
      </CoreView>
      <PieSliceIssues ticker={ticker} issues={issues} onIssuePress={onIssuePress} />
    </CoreView>
  );
}

type IssuesProps = {
  ticker: string;
  issues: readonly PieInstrumentIssue[];
  onIssuePress: (issue: PieInstrumentIssue, ticker: string) => void;
};

/** What stands in the way of one of a pie's instruments, beneath its row. */
export const PieSliceIssues = ({ ticker, issues, onIssuePress }: IssuesProps) =>
  issues.map((issue, place) => (
    <InstrumentIssueTile
      key={issue.name}
      issue={issue}
      ticker={ticker}
      onPress={(pressed) => onIssuePress(pressed, ticker)}
      marginHorizontal={20}
      marginBottom={place === issues.length - 1 ? PieSliceItemMarginAfterLastIssue : PieSliceItemMarginBetweenIssues}
    />
  ));
