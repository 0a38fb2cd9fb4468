import { useNumberFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { usePieImportExportSetFocusedScreen } from '@/core/layout/focusedFlowScreen';
import { BottomActions } from '@/core/ui/BottomActions';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { AmountInput } from '@/core/ui/inputs/AmountInput';
import { useBusy, useIsMounted } from '@/core/util/hooks';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { PiesImportExportActions, usePiesImportExportSelector } from './importExportStore';
import { alertTooManyShares, continueWithShares, useIsLastQuestion } from './moveShares';

/** As small a part of a share as accounts hold. */
const PRECISION = 8;

export function PiesImportExportSelectSharesScreenContent() {
  usePieImportExportSetFocusedScreen();
  const translate = useTranslate();
  const text = translate(useIsLastQuestion() ? 'UIControls.confirm' : 'UIControls.next');
  const tickers = usePiesImportExportSelector('selectedTickers');
  const held = usePiesImportExportSelector('investmentDataByTicker');
  const wanted = usePiesImportExportSelector('quantityByTicker');
  const tooMuch = tickers.find((ticker) => (wanted[ticker] ?? 0) > (held[ticker]?.movableShares ?? 0));
  const isHere = useIsMounted();
  const [isSending, submit] = useBusy(async () => {
    if (!tooMuch) return continueWithShares(isHere);
    alertTooManyShares(tooMuch);
  });
  return (
    <CoreView flex={1}>
      <CoreFlatList data={tickers} keyExtractor={getKey} renderItem={renderItem} />
      <BottomActions primaryButton={{ text, faded: !!tooMuch, loading: isSending, onPress: submit, testID: 'move-shares-next' }} />
    </CoreView>
  );
}

const getKey = (ticker: string): string => ticker;
const renderItem = ({ item }: { item: string }) => <PiesImportExportShareItem ticker={item} />;

/** How many of its shares go; all of them until the customer says otherwise. */
function PiesImportExportShareItem({ ticker }: { ticker: string }) {
  const translate = useTranslate();
  const formatQuantity = useNumberFormatter('max-precision', PRECISION);
  const instrument = useInstrument(ticker);
  const { movableShares = 0, isOnlyWhole = false } = usePiesImportExportSelector('investmentDataByTicker')[ticker] ?? {};
  const quantity = usePiesImportExportSelector('quantityByTicker')[ticker] ?? movableShares;
  const isTooMuch = quantity > movableShares;
  return (
    <CoreRow gap={15} paddingHorizontal={20} paddingVertical={10}>
      <InstrumentAvatar ticker={ticker} size={50} />
      <CoreView flex={1}>
        <CoreText.ContentLight plain numberOfLines={1} lineHeight="compact">
          {instrument?.fullName ?? ticker}
        </CoreText.ContentLight>
        <CoreText.DescriptionLight plain monospacedDigits lineHeight="compact" color={isTooMuch ? 'warning' : 'text2'}>
          {translate(isOnlyWhole ? 'create-pie.move.only-whole' : 'create-pie.move.available', { quantity: formatQuantity(movableShares) })}
        </CoreText.DescriptionLight>
      </CoreView>
      {!isOnlyWhole && (
        <CoreView width={110} height={40} borderRadius={10} justifyContent="center" paddingHorizontal={8} backgroundColor="altBackground">
          <AmountInput
            value={quantity}
            onChange={(next) => PiesImportExportActions.setQuantityByTicker(ticker, next ?? 0)}
            fontSize={17}
            height={38}
            minimumFractionDigits={0}
            maximumFractionDigits={PRECISION}
            maximumIntegerDigits={9}
            scalingThresholds={[
              [9, 0.85],
              [12, 0.7],
            ]}
            aria-label={translate('create-pie.move.quantity', { instrument: instrument?.shortName ?? ticker })}
            testID={`quantity-${ticker}`}
          />
        </CoreView>
      )}
    </CoreRow>
  );
}
