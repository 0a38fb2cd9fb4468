/*
 * Lists what a ready-made pie holds, using the rows of an ETF's asset allocation.
 * `InstitutionalPieHoldingsList` adds the section, its title and an explanation behind the icon;
 * `InstitutionalPieCompositionList` turns the slices into the shape those rows take and can stand
 * alone. Missing slices mean that they are still loading.
 */
import { useMemo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { repeat } from '@/core/ui/repeat';
import { Skeleton } from '@/core/ui/Skeleton';
import { EmptyArray } from '@/core/util/empty';
import { EtfAssetAllocationList, useEtfAssetAllocationHoldings } from '@/features/instruments/EtfAssetAllocationList';
import type { InstitutionalPie } from '@/features/pies/pieSchemas';
import { PieCollapsibleSection } from './PieCollapsibleSection';

type Holdings = InstitutionalPie['holdings'];

export function InstitutionalPieHoldingsList({ holdings, sourceUI }: { holdings?: Holdings; sourceUI: string }) {
  const translate = useTranslate();
  const title = translate('pies.holdings');
  const explain = infoFlyout.useOpen(() => ({ title, text: translate('institutional-pie.holdings.description') }));
  return (
    <PieCollapsibleSection title={title} onTitleIconPress={explain}>
      <InstitutionalPieCompositionList slices={holdings} sourceUI={`institutional-pie-details-${sourceUI}`} />
    </PieCollapsibleSection>
  );
}

/** The rows' own margin is that of an instrument's page. */
const MARGIN = 5;

export function InstitutionalPieCompositionList({ slices, sourceUI }: { slices?: Holdings; sourceUI: string }) {
  // A bone of 50 and its gap of 15 make 65, so a container 650 high gets 10 of them.
  const { height } = useContainerDimensions();
  // The rows want percentages, so a `percent` of 0.25 becomes 25. Undefined is kept as it is,
  // because it selects the skeleton below, while an empty array counts as loaded.
  const holdings = useMemo(() => slices?.map(({ ticker, percent }) => ({ ticker, percentage: percent * 100 })), [slices]);
  // A hook can't be skipped while loading, so it gets an empty list until the holdings arrive.
  const items = useEtfAssetAllocationHoldings({ holdings: holdings ?? EmptyArray, sourceUI });
  return holdings ? (
    <CoreView marginHorizontal={MARGIN}>
      <EtfAssetAllocationList data={items} />
    </CoreView>
  ) : (
    <CoreView paddingHorizontal={20} gap={15}>
      {repeat(height / 65, <Skeleton.Bone height={50} />)}
    </CoreView>
  );
}
