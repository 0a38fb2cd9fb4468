/*
 * Lists the total result and the total margin of the open positions as two compact rows. Each row
 * has an underlined name that opens an explanation. Without positions nothing is rendered, and
 * without a known margin only its row is left out.
 */
import { memo, useMemo } from 'react';
import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIsFocusedWithDeferredUnfocus, withShouldUpdateOnlyWhileFocused } from '@/core/layout/updateWhileFocused';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { useCfdMargin } from '@/store/account/cash';
import { useHasPositions } from '@/store/account/positions';
import { CfdTotalResult } from '../CfdTotalResult';

type Props = { marginBottom: number; sourceUI: string };

/** What all open positions come to, and what they bind. */
export const CfdPositionsTotalStats = memo(function CfdPositionsTotalStats({ marginBottom, sourceUI }: Props) {
  const hasPositions = useHasPositions();
  const margin = useCfdMargin();
  const focused = useIsFocusedWithDeferredUnfocus(true);
  // Comes after the hooks, so their number stays the same when the first position opens or the
  // last one closes.
  if (!hasPositions) return null;
  return (
    <CoreView marginHorizontal={20} marginBottom={marginBottom}>
      <TotalResult sourceUI={sourceUI} />
      {margin !== undefined && <TotalMargin margin={margin} focused={focused} />}
    </CoreView>
  );
});

/**
 * Returns props to be spread into a row, so both rows behave alike. The same title names the row
 * and heads its flyout.
 */
function useExplanation(titleKey: string, descriptionKey: string) {
  const translate = useTranslate();
  const title = translate(titleKey) ?? '';
  return {
    keyText: title,
    keyUnderline: true,
    onKeyAreaPress: infoFlyout.useOpen(() => ({ title, text: translate(descriptionKey) ?? '' })),
  };
}

function TotalResult({ sourceUI }: { sourceUI: string }) {
  // The row takes a component, not an element. A function made anew on each render would be a new
  // component type to React, which would unmount the result and mount it again each time. The memo
  // keeps it the same until sourceUI changes.
  const Value = useMemo(
    () => () => (
      <CfdTotalResult
        initiallyFocused
        sourceUI={sourceUI}
        TextComponent={CoreText.DescriptionStrong}
        textProps={{ lineHeight: 'compact', testID: 'cfd-total-result' }}
      />
    ),
    [sourceUI],
  );
  const explanation = useExplanation('UIControls.resultNoColon', 'cfd.result-breakdown.result.description');
  return <KeyValueItem.HorizontalV2 variant="compact" {...explanation} ValueComponent={Value} />;
}

/**
 * The margin comes in as a prop instead of from a hook in here, so the wrapper can hold back a
 * change of it. The focused prop is there for the wrapper as well.
 */
const TotalMargin = withShouldUpdateOnlyWhileFocused(function TotalMargin({ margin }: { margin: number; focused: boolean }) {
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2');
  const explanation = useExplanation('label.total-margin', 'cfd.total-margin.description');
  return (
    <KeyValueItem.HorizontalV2
      variant="compact"
      {...explanation}
      valueText={format(margin)}
      valueNumberOfLines={1}
      valueTestID="cfd-total-margin"
    />
  );
});
