/*
 * Shows how a pie is divided among kinds of assets, as a legend beside a ring chart.
 * `InstitutionalPieComposition` adds the collapsible section and a bone while the data is missing,
 * and `InstitutionalPieAssetsOverview` does the drawing and can be used without the section.
 * Legend and chart are tied by index: both take their colours from the same `data` array, which
 * has the order of `assetsTypes`.
 */
import { useMemo } from 'react';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { getPieChartColor } from '@/core/ui/components/pieChartColors';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import { useThemeContentType } from '@/core/ui/theme';
import { getGreatestFractionalDigitsCount } from '@/core/util/rounding';
import type { InstitutionalPie } from '@/features/pies/pieSchemas';
import { PieCollapsibleSection } from './PieCollapsibleSection';
import { SimplePieChart } from './SimplePieChart';

type AssetTypes = InstitutionalPie['assetTypes'];

export function InstitutionalPieComposition({ assetTypes }: { assetTypes?: AssetTypes }) {
  const translate = useTranslate();
  return (
    <PieCollapsibleSection title={translate('label.composition-overview')} defaultIsCollapsed>
      <CoreView paddingHorizontal={20} paddingBottom={10}>
        {assetTypes ? <InstitutionalPieAssetsOverview assetsTypes={assetTypes} /> : <Skeleton.Bone height={120} />}
      </CoreView>
    </PieCollapsibleSection>
  );
}

/** How much of the pie is of which kind. */
export function InstitutionalPieAssetsOverview({ assetsTypes }: { assetsTypes: AssetTypes }) {
  const translate = useTranslate();
  const contentType = useThemeContentType();
  // One precision for all rows, so that the figures line up. The digits are counted after
  // multiplying by 100, as that is how the shares are read: 0.6 and 0.125 become 60 and 12.5, the
  // greatest count is 1, and both are written with one decimal.
  const precision = getGreatestFractionalDigitsCount(
    assetsTypes.map(({ percent }) => percent * 100),
    2,
  );
  // The formatter takes the share as a fraction, unlike the chart, whose values are already
  // multiplied by 100.
  const format = usePercentFormatter('const-precision', precision);
  // Memoised so that the chart gets the same array until the shares or the theme change. Sorting
  // or filtering here alone would give the legend the wrong colours, since it looks them up by its
  // own index.
  const data = useMemo(
    () => assetsTypes.map(({ percent }, index) => ({ value: percent * 100, color: getPieChartColor(contentType, index) })),
    [assetsTypes, contentType],
  );
  return (
    <CoreRow gap={25}>
      <CoreView flex={1} gap={8}>
        {assetsTypes.map(({ key, percent }, index) => (
          <CoreView key={key} flexDirection="row" justifyContent="space-between" gap={12}>
            <CoreText.Caption flexShrink={1}>
              {translate([`institutional-pie.asset-type.${key}`, 'etf-fundamentals.sector.Other'])}
            </CoreText.Caption>
            <CoreText.Caption monospacedDigits color={data[index]?.color}>
              {format(percent)}
            </CoreText.Caption>
          </CoreView>
        ))}
      </CoreView>
      <SimplePieChart data={data} startAngle={0} endAngle={360} lineWidth={8} size={100} />
    </CoreRow>
  );
}
