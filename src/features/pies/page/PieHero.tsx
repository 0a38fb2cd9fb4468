import { useMemo, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { useAccountCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PieId } from '@/core/schemas/pies';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { CurrencyAmount } from '@/core/ui/CurrencyAmount';
import { getThemeColorNameForNumber } from '@/core/ui/theme';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { PieCompositionOverview } from '../PieCompositionOverview';
import { PieIcon } from '../PieIcon';
import { usePieMinInvestmentFromSlices } from '../pieInvestmentLimits';
import { PieSize, PieSizeConfig } from '../pieSizes';
import { usePieHoldings, usePieIcon, usePieIconType, usePieResult, usePieSlicesWithPercentsOnly, usePieTotalValue } from '../pieStore';
import { findSliceAt, getPieRing } from './pieRing';

const SIZE = PieSize.ExtraExtraLarge;
const { overweightSize: BOX } = PieSizeConfig[SIZE];

/** The pie itself, with what it is worth in its middle. A slice that is held tells of itself there. */
export function PieHero({ pieId }: { pieId: PieId }) {
  const translate = useTranslate();
  const slices = usePieSlicesWithPercentsOnly(pieId);
  const ring = useMemo(() => getPieRing(slices, SIZE, { renderAllSlicesAsBalanced: false }), [slices]);
  const [heldTicker, setHeldTicker] = useState<string>();
  const find = ({ nativeEvent: { locationX, locationY } }: GestureResponderEvent) =>
    findSliceAt(ring.slices, SIZE, locationX - BOX / 2, locationY - BOX / 2)?.ticker;
  const hold = (event: GestureResponderEvent) => setHeldTicker(find(event));
  const release = () => setHeldTicker(undefined);
  return (
    <CoreView alignSelf="center" width={BOX} height={BOX}>
      <PieCompositionOverview
        slices={slices}
        size={SIZE}
        renderAllSlicesAsBalanced={false}
        raisedTicker={heldTicker}
        aria-label={translate('pie.composition.label', { count: slices.length })}
      >
        {heldTicker === undefined ? <Total pieId={pieId} /> : <Slice pieId={pieId} ticker={heldTicker} />}
      </PieCompositionOverview>
      <CoreView
        {...fillParent}
        onStartShouldSetResponder={(event: GestureResponderEvent) => find(event) !== undefined}
        onResponderGrant={hold}
        onResponderMove={hold}
        onResponderRelease={release}
        onResponderTerminate={release}
        testID="pie-ring"
      />
    </CoreView>
  );
}

function Total({ pieId }: { pieId: PieId }) {
  const currency = useAccountCurrencyCode();
  const formatResult = useAccountCurrencyFormatter('const-precision', 2, 'exceptZero');
  const formatPercent = usePercentFormatter('const-precision', 2, 'exceptZero');
  const value = usePieTotalValue(pieId);
  const result = usePieResult(pieId);
  const icon = <PieIcon icon={usePieIcon(pieId)} iconType={usePieIconType(pieId)} size={40} noBackground />;
  if (!value || !result) return <Empty pieId={pieId} icon={icon} />;
  return (
    <CoreView alignItems="center" gap={5}>
      {icon}
      <CoreView width={220} marginTop={5}>
        <CurrencyAmount.Large value={value} currency={currency} precision={2} testID="pie-total-value" style={{ alignItems: 'center' }} />
      </CoreView>
      {result.priceAvgInvestedValue > 0 && (
        <CoreText.ContentRegular
          plain
          monospacedDigits
          numberOfLines={1}
          adjustsFontSizeToFit
          width={200}
          textAlign="center"
          lineHeight="compact"
          color={getThemeColorNameForNumber(result.priceAvgResult, 2, 'text1')}
          testID="pie-result"
        >
          {`${formatResult(result.priceAvgResult)} (${formatPercent(result.priceAvgResultCoef)})`}
        </CoreText.ContentRegular>
      )}
    </CoreView>
  );
}

/** Nothing in it yet: how to begin. */
function Empty({ pieId, icon }: { pieId: PieId; icon: React.ReactNode }) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('monetary-precision');
  const { data: limits } = usePieMinInvestmentFromSlices(usePieHoldings(pieId) ?? []);
  return (
    <CoreView alignItems="center" gap={5} width={210}>
      {icon}
      <CoreText.Subheading textAlign="center" marginTop={5}>
        {translate('pie.empty.title')}
      </CoreText.Subheading>
      <CoreText.DescriptionLight textAlign="center" color="text2" lineHeight="compact">
        {limits ? translate('pie.empty.description', { amount: format(limits.min) }) : ' '}
      </CoreText.DescriptionLight>
    </CoreView>
  );
}

function Slice({ pieId, ticker }: { pieId: PieId; ticker: string }) {
  const format = useAccountCurrencyFormatter('precision-2');
  const formatShare = usePercentFormatter('range-precision', 0, 1);
  const instrument = useInstrument(ticker);
  const slice = usePieHoldings(pieId)?.find((candidate) => candidate.ticker === ticker);
  if (!slice) return null;
  return (
    <CoreView alignItems="center" gap={5} width={210}>
      <CoreText.ContentTitle plain textAlign="center" numberOfLines={2} lineHeight="compact">
        {instrument?.fullName ?? ticker}
      </CoreText.ContentTitle>
      <CoreText.Heading plain monospacedDigits numberOfLines={1} adjustsFontSizeToFit>
        {format(slice.result.priceAvgValue)}
      </CoreText.Heading>
      <CoreText.DescriptionLight plain monospacedDigits color="text2">
        {formatShare(slice.currentShare || slice.expectedShare)}
      </CoreText.DescriptionLight>
    </CoreView>
  );
}
