/*
 * Draws past performance as a grid of labelled percentages in a section that starts collapsed. The
 * fields are split into rows by the helpers of `returnTable`, and each field becomes a `Cell`
 * labelled by a month or by a translated interval. Below the grid a fine print gives the date of
 * the last update and names the longer intervals. The icon at the title opens an explanation and
 * logs that it was opened.
 */
import { AmplitudeLogger, type EventProperties } from '@/core/analytics/amplitude';
import { useDateFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { HorizontalSeparator } from '@/core/ui/separators';
import { Skeleton } from '@/core/ui/Skeleton';
import { getThemeColorNameForNumber } from '@/core/ui/theme';
import { readCalendarDate } from '@/core/util/calendarDate';
import { range } from '@/core/util/collections';
import { Dash } from '@/core/util/symbols';
import type { AverageAnnualReturn, AverageAnnualReturns } from './averageAnnualReturns';
import { PieCollapsibleSection } from './PieCollapsibleSection';
import { getReturnCellsPerRow, getReturnExplanationKey, getReturnRows, joinIntervals } from './returnTable';

/**
 * Null and undefined both give the skeleton, so a caller that knows there are no returns has to
 * leave the table out, or it would seem to load without end.
 */
type Props = { averageAnnualReturns?: AverageAnnualReturns | null; providerName?: string; loggingParams: EventProperties };

/** What the pie has returned so far, and how that was reckoned. */
export function InstitutionalPieAverageAnnualReturnTable({ averageAnnualReturns, providerName, loggingParams }: Props) {
  const translate = useTranslate();
  const format = useDateFormatter('1 January 1970');
  const title = translate('label.past-performance');
  // The empty object lets the fields be read before the returns have arrived; all three are then
  // undefined.
  const { currency, inceptionDate, backtestedDate } = averageAnnualReturns ?? {};
  // A date that is missing or can't be read becomes a dash, so the explanation still has something
  // in its place.
  const write = (text: string | null | undefined) => {
    const date = readCalendarDate(text);
    return date ? format(date) : Dash;
  };
  const explain = () => {
    // The icon gets its handler as soon as there is a currency, but the text also depends on the
    // provider, so a press before `providerName` is known does nothing.
    if (!averageAnnualReturns || !currency || !providerName) return;
    const key = getReturnExplanationKey(averageAnnualReturns);
    const values = { currency, inceptionDate: write(inceptionDate), backtestInceptionDate: write(backtestedDate) };
    // The provider's own wording is tried first, then the general one under the same key.
    void infoFlyout.open({ title, text: translate([`${key}.${providerName}`, key], values) ?? '' });
    AmplitudeLogger.logEvent('institutional-pie-details-past-performance-info-opened', loggingParams);
  };
  return (
    <PieCollapsibleSection title={title} defaultIsCollapsed onTitleIconPress={currency ? explain : undefined}>
      <CoreView paddingHorizontal={20} paddingBottom={10}>
        {averageAnnualReturns ? <Grid {...averageAnnualReturns} /> : <GridSkeleton />}
      </CoreView>
    </PieCollapsibleSection>
  );
}

function Grid({ fields, lastUpdated }: AverageAnnualReturns) {
  const translate = useTranslate();
  const formatDay = useDateFormatter('1 January 1970');
  const updated = readCalendarDate(lastUpdated);
  // Collects the names of the intervals for the fine print. Month columns, `oneYear` and `ytd` are
  // left out, and an interval without a translation is dropped by the empty array instead of
  // leaving a gap. With only `ytd` and `oneYear` among the fields the list is empty, and the
  // wording without intervals is used.
  const intervals = fields
    .filter(({ keyType, key }) => keyType === 'LOCALIZATION' && key !== 'oneYear' && key !== 'ytd')
    .flatMap(({ key }) => translate(`institutional-pie.aar.${key}`) ?? []);
  // An equal share of the row for each cell: 4 cells per row give 25%, 2 give 50%. Being a minimum
  // width, it also holds in a last row with fewer cells, which keeps the columns in line.
  const minWidth = `${100 / getReturnCellsPerRow(fields)}%` as const;
  return (
    <>
      {getReturnRows(fields).map((row, index) => (
        <CoreView key={index} flexDirection="row">
          {row.map((field) => (
            <Cell key={field.key} field={field} minWidth={minWidth} />
          ))}
        </CoreView>
      ))}
      {updated && (
        <CoreText.FinePrint color="text2" marginTop={10}>
          {intervals.length > 0
            ? translate('institutional-pie.average-annual-return.v2.fine-print', {
                date: formatDay(updated),
                intervals: joinIntervals(intervals, translate('label.and')),
              })
            : translate('institutional-pie.average-annual-return.v2.fine-print.no-intervals', { date: formatDay(updated) })}
        </CoreText.FinePrint>
      )}
    </>
  );
}

function Cell({ field: { keyType, key, value }, minWidth }: { field: AverageAnnualReturn; minWidth: `${number}%` }) {
  const translate = useTranslate();
  // The `custom` formatter is an object whose `format` has to be taken out, unlike the one above
  // that is called directly.
  const { format: formatMonth } = useDateFormatter('custom', { month: 'short', year: 'numeric' });
  const formatReturn = usePercentFormatter('max-precision', 2, 'exceptZero');
  const date = keyType === 'DATE' ? readCalendarDate(key) : undefined;
  // What `key` means depends on `keyType`: for `DATE` it is itself a date, shown as month and
  // year, otherwise it is the end of a translation key.
  const label = keyType === 'DATE' ? date && formatMonth(date) : translate(`institutional-pie.aar.${key}`);
  // A figure without a label would mean nothing, so an unreadable date or an untranslated interval
  // takes the whole cell away, and its row gets shorter.
  if (!label) return null;
  return (
    <CoreView minWidth={minWidth} flexShrink={1}>
      <CoreView paddingVertical={8} paddingRight={8} gap={2}>
        <CoreText.Caption color="text2" lineHeight="compact" numberOfLines={1}>
          {label}
        </CoreText.Caption>
        <CoreText.ContentRegular
          monospacedDigits
          lineHeight="compact"
          numberOfLines={1}
          color={getThemeColorNameForNumber(value * 100, 2, 'text1')}
        >
          {formatReturn(value)}
        </CoreText.ContentRegular>
      </CoreView>
      <HorizontalSeparator />
    </CoreView>
  );
}

/**
 * Two rows of two cells and two lines of text, roughly the shape of the grid with its fine print.
 */
const GridSkeleton = () => (
  <CoreView gap={10}>
    {range(0, 2).map((row) => (
      <CoreView key={row} flexDirection="row" gap={10}>
        <Skeleton.Bone flex={1} height={43} />
        <Skeleton.Bone flex={1} height={43} />
      </CoreView>
    ))}
    <Skeleton.Bone height={16} />
    <Skeleton.Bone height={16} />
  </CoreView>
);
