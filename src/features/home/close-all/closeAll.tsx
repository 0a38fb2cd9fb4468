/*
 * Small pieces shared by the flows that close positions and cancel orders. Two are purely visual:
 * a result figure and a hint box, both drawn from their props alone. The third is a plain function
 * that asks for confirmation and calls back only when the customer agrees.
 */
import { translate } from '@/core/l10n/translate';
import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { showAlert } from '@/core/ui/components/alerts';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getThemeColorNameForNumber } from '@/core/ui/theme';

/**
 * An undefined ppl means there is no figure to show: it is drawn as a dash and coloured as if it
 * were 0. A real 0 goes through the formatter instead, so the two stay distinguishable.
 */
export function CfdOpenPositionsCloseAllResult({ ppl, marginHorizontal }: { ppl: number | undefined; marginHorizontal?: number }) {
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2', 'exceptZero');
  return (
    <CoreText.DescriptionRegular
      plain
      weight={500}
      monospacedDigits
      numberOfLines={1}
      lineHeight="compact"
      textAlign="right"
      marginHorizontal={marginHorizontal}
      color={getThemeColorNameForNumber(ppl ?? 0, 2, 'text1')}
      testID="cfd-open-positions-close-all-result"
    >
      {ppl === undefined ? '-' : format(ppl)}
    </CoreText.DescriptionRegular>
  );
}

export function CfdOpenPositionsCloseAllDropdownMarketHint({ text }: { text: string }) {
  return (
    <CoreView padding={10} borderRadius={10} backgroundColor="altBackground">
      <CoreText.FinePrint textAlign="center" color="text2" lineHeight="compact">
        {text}
      </CoreText.FinePrint>
    </CoreView>
  );
}

/** Names how many, and hands over just these: what comes meanwhile isn't meant. */
export function confirmCancelling(orderIds: readonly string[], cancel: (orderIds: readonly string[]) => unknown): void {
  // The count and the callback use the same array, so the number the customer reads is the number
  // handed over. Dismissing with the first button calls nothing.
  showAlert({
    title: translate('home.table.cancel-orders.confirmation', { count: String(orderIds.length) }),
    buttons: [
      { text: translate('UIControls.cancel'), style: 'cancel' },
      { text: translate('UIControls.confirm'), style: 'destructive', onPress: () => cancel(orderIds) },
    ],
  });
}
