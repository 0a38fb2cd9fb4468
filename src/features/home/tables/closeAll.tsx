/*
 * Holds the shared parts for closing positions and cancelling orders in bulk: the result figure, a
 * hint box and the two confirmations. A confirmation takes a list of ids, shows their count, and
 * passes that same list to the callback if the user confirms; cancelling calls nothing.
 */
import { translate } from '@/core/l10n/translate';
import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { showAlert } from '@/core/ui/components/alerts';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getThemeColorNameForNumber, useColors } from '@/core/ui/theme';
import { uniq } from '@/core/util/collections';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { useResultNow } from '@/features/trading/closeCfdPositions';
import { getPositionTicker } from '@/store/account/positions';

/**
 * An undefined result is shown as a dash in the colour of zero, which keeps "not known" apart from
 * a real result of 0.
 */
export function CfdOpenPositionsCloseAllResult({ ppl, marginHorizontal }: { ppl: number | undefined; marginHorizontal?: number }) {
  const colors = useColors();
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
      color={colors[getThemeColorNameForNumber(ppl ?? 0, 2, 'text1')]}
      testID="cfd-open-positions-close-all-result"
    >
      {ppl === undefined ? '-' : format(ppl)}
    </CoreText.DescriptionRegular>
  );
}

export function CfdOpenPositionsCloseAllDropdownMarketHint({ text }: { text: string }) {
  const { altBackground, text2 } = useColors();
  return (
    <CoreView padding={10} borderRadius={10} backgroundColor={altBackground}>
      <CoreText.FinePrint textAlign="center" color={text2} lineHeight="compact">
        {text}
      </CoreText.FinePrint>
    </CoreView>
  );
}

/** More would push the result out of sight. */
const MOST_NAMES = 5;

/** Names them, and hands over just these: what opens meanwhile isn't meant. */
export function confirmClosing(positionIds: readonly string[], close: (positionIds: readonly string[]) => unknown): void {
  // An id whose position has no ticker adds nothing to the names, and several positions in one
  // instrument give one name.
  const tickers = uniq(positionIds.flatMap((id) => getPositionTicker(id) ?? []));
  const names = tickers.slice(0, MOST_NAMES).map((ticker) => getInstrument(ticker)?.fullName ?? ticker);
  // With seven instruments this gives five names and then '…'; with exactly five there is no
  // ellipsis.
  const listed = [...names, ...(tickers.length > MOST_NAMES ? ['…'] : [])].join(', ');
  // The count is of positions, not instruments: three positions in one instrument show 3 above a
  // single name.
  showAlert({
    title: translate('cfd.open-positions.close-all.confirmation', { count: String(positionIds.length) }),
    // Named as a hook because it calls one: useResultNow has to run while the alert renders. An
    // empty list of names or an empty result is dropped, so no blank line is left.
    useMessage: () => [listed, useResultNow(positionIds)].filter(Boolean).join('\n'),
    buttons: [
      { text: translate('UIControls.cancel'), style: 'cancel' },
      { text: translate('UIControls.confirm'), style: 'destructive', onPress: () => close(positionIds) },
    ],
  });
}

/** The same for the orders of one instrument. */
export function confirmCancelling(orderIds: readonly string[], cancel: (orderIds: readonly string[]) => unknown): void {
  // No message is needed to name instruments, since all the orders belong to one.
  showAlert({
    title: translate('home.table.cancel-orders.confirmation', { count: String(orderIds.length) }),
    buttons: [
      { text: translate('UIControls.cancel'), style: 'cancel' },
      { text: translate('UIControls.confirm'), style: 'destructive', onPress: () => cancel(orderIds) },
    ],
  });
}
