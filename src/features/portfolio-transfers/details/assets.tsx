/*
 * Turns the details of a transfer into one sorted list of assets and draws their rows.
 * usePortfolioTransferAssetsSorted tags cash and instruments with a type, which getAssetKey and
 * the callers can tell them apart by, and requests the instruments whose names the order needs.
 * Both kinds of asset are drawn through the same Row, which knows nothing of transfers.
 */
import { type ComponentType, memo, useEffect, useMemo } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { AvatarBorderRadius } from '@/core/ui/Avatar';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { AvatarMoneyGrayImage } from '@/core/ui/images/moneyImages';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { EmptyArray } from '@/core/util/empty';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument, useInstrumentsByTicker } from '@/features/instruments/instrumentsStore';
import { instrumentsLexicographicComparer } from '@/features/instruments/instrumentTexts';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import type { PortfolioTransferCash, PortfolioTransferDetails, PortfolioTransferInstrument } from '../transferRecords';

/**
 * The transfer's cash carries no currency of its own here; the hook adds that of the customer's
 * account.
 */
type CashAsset = PortfolioTransferCash & { type: 'cash'; currency: string };
type InstrumentAsset = PortfolioTransferInstrument & { type: 'instrument' };
export type TransferAsset = CashAsset | InstrumentAsset;

/**
 * The sorted list holds at most one cash entry, so a fixed key is enough; instruments are told
 * apart by ticker.
 */
export const getAssetKey = (asset: TransferAsset): string => (asset.type === 'cash' ? 'cash' : asset.ticker);

type Details = Pick<PortfolioTransferDetails, 'cash' | 'instruments'> | null | undefined;

/** What moves: cash first, then by name. */
export function usePortfolioTransferAssetsSorted(details: Details): readonly TransferAsset[] {
  const currency = useAccountCurrencyCode() ?? '';
  const instrumentsByTicker = useInstrumentsByTicker();
  const instruments = details?.instruments;
  // Asks for the instruments because the transfer has just their tickers, while sorting goes by
  // what the store holds about them. The result isn't used here: the list is sorted again when
  // instrumentsByTicker changes. An empty list asks for nothing.
  useEffect(() => {
    if (instruments?.length) void fetchInstrumentsByTickers(instruments.map(({ ticker }) => ticker));
  }, [instruments]);
  return useMemo(() => {
    // A shared constant, so the result keeps its identity while there are no details, and effects
    // or memos that depend on it don't run again.
    if (!details) return EmptyArray;
    const cash: TransferAsset[] = details.cash ? [{ ...details.cash, type: 'cash', currency }] : [];
    // toSorted works on a copy; sort would reorder the array inside the loaded details, which
    // others may be reading. A ticker that isn't in the store gives the comparer undefined, so the
    // order can change once its instrument arrives.
    const sorted = (details.instruments ?? []).toSorted((a, b) =>
      instrumentsLexicographicComparer(instrumentsByTicker[a.ticker], instrumentsByTicker[b.ticker]),
    );
    return [...cash, ...sorted.map((instrument): TransferAsset => ({ ...instrument, type: 'instrument' }))];
  }, [details, currency, instrumentsByTicker]);
}

export function CashAvatar({ size, round, hasBorder }: { size: number; round?: boolean; hasBorder?: boolean }) {
  return (
    <CoreView
      width={size}
      height={size}
      borderRadius={AvatarBorderRadius(round, size)}
      overflow="hidden"
      borderWidth={hasBorder ? 1 : 0}
      borderColor="stroke"
    >
      <AvatarMoneyGrayImage forceDimensions={{ width: size, height: size }} />
    </CoreView>
  );
}

const SIZE = 40;

type RowProps = {
  avatar: CoreViewProps['children'];
  title: string;
  /**
   * Undefined leaves the line out; an empty string would still take up its place.
   */
  description?: string;
  right?: CoreViewProps['children'];
  onPress?: CoreViewProps['onPress'];
  testID?: string;
};

function Row({ avatar, title, description, right, onPress, testID }: RowProps) {
  return (
    <CoreRow
      gap={12}
      minHeight={64}
      paddingVertical={10}
      paddingHorizontal={DefaultScrollViewPadding}
      hoverPressBaseColor="hover"
      onPress={onPress}
      testID={testID}
    >
      {avatar}
      <CoreView flex={1} gap={2}>
        <CoreText.ContentRegular plain lineHeight="compact" numberOfLines={2}>
          {title}
        </CoreText.ContentRegular>
        {description !== undefined && (
          <CoreText.Caption plain color="text2" monospacedDigits>
            {description}
          </CoreText.Caption>
        )}
      </CoreView>
      {right}
    </CoreRow>
  );
}

/**
 * The type tag isn't asked for, so a caller can pass cash that didn't come from the sorted list.
 */
type CashProps = { asset: Omit<CashAsset, 'type'>; onPress?: CoreViewProps['onPress']; hideAmount?: boolean; RightContent?: ComponentType };

export function PortfolioCashAssetItem({ asset, onPress, hideAmount = false, RightContent }: CashProps) {
  const translate = useTranslate();
  // Called even if no amount is shown, since hooks must run in the same order on each render. The
  // amount itself appears for partial cash alone: a partial 0 is shown, because the check is for
  // null, while 500 that isn't partial gets the full-cash title and no number.
  const format = useCurrencyFormatter('monetary-precision', asset.currency, 'auto');
  return (
    <Row
      avatar={<CashAvatar size={SIZE} round />}
      title={translate(asset.partial ? 'label.cash' : 'portfolio-transfer.out.details.cash-full')}
      onPress={onPress}
      testID="portfolio-transfer-cash"
      right={
        <>
          {asset.partial && asset.amount != null && !hideAmount && (
            <CoreText.ContentStrong monospacedDigits>{format(asset.amount)}</CoreText.ContentStrong>
          )}
          {RightContent && <RightContent />}
        </>
      }
    />
  );
}

/**
 * onPress takes the ticker so that one function can serve a whole list. The row is memoised on its
 * props: a parent that passes a new function on each render makes it render each time. Without
 * onPress there is no arrow and nothing to press.
 */
type InstrumentProps = { asset: InstrumentAsset; onPress?: (ticker: string) => void };

/** With what was paid for one. */
export const PortfolioTransferInstrumentAssetItem = memo(function PortfolioTransferInstrumentAssetItem({
  asset,
  onPress,
}: InstrumentProps) {
  const translate = useTranslate();
  const { ticker, price } = asset;
  // Until the instrument is known the ticker stands in as the title, and the price is left out,
  // since its format depends on the instrument.
  const instrument = useInstrument(ticker);
  const format = useInstrumentPriceFormatter(instrument);
  return (
    <Row
      avatar={<InstrumentAvatar ticker={ticker} size={SIZE} />}
      title={instrument?.fullName ?? ticker}
      description={instrument && translate('portfolio-transfer.paid-each', { price: format(price) })}
      right={onPress && <Icon name="direction-direction-forward-thickness-default" size={14} color="altIcon" />}
      onPress={onPress && (() => onPress(ticker))}
      testID={`portfolio-transfer-instrument-${ticker}`}
    />
  );
});
