import { memo } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { translate } from '@/core/l10n/translate';
import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useContainerDimensions } from '@/core/layout/container';
import { useIsDetached } from '@/core/layout/layoutContexts';
import { SmallPhoneWidthThreshold } from '@/core/layout/windowThresholds';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { openActionSheet } from '@/core/ui/components/openActionSheet';
import { ResultText } from '@/core/ui/components/ResultText';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useIsTextLarge } from '@/core/ui/fontScale';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { filterFalsy } from '@/core/util/collections';
import { getShouldHideTradingButtonsForInstrument } from '@/features/charts/shouldHideTradingButtons';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { InstrumentAvatarWithMarketStatus } from '@/features/instruments/InstrumentAvatar';
import { useInstrumentCategoryBasedQuantityFormatter } from '@/features/instruments/instrumentFormatters';
import { getInstrument, useInstrument } from '@/features/instruments/instrumentsStore';
import { EquityPortfolioInvestmentFullNameText, EquityPortfolioInvestmentValueText } from '@/features/instruments/investmentTexts';
import { getMayInstrumentBeBought } from '@/features/instruments/viewOnly';
import { cryptoTradeScreen } from '@/features/trading/cryptoTradeScreen';
import { openEquityTradeScreen } from '@/features/trading/openEquityTradeScreen';
import { extractIsPieOnlyPosition } from '@/store/account/accountFigures';
import { useFiguresAreOldSince } from '@/store/account/accountTradingData';
import {
  getEquityPositionForInstrument,
  useEquityPositionForInstrument,
  useEquityPositionManualQuantityForInstrument,
} from '@/store/account/positions';
import { getAccountTradingType, useAccountCurrencyCode } from '@/store/customer/customer';
import { HoldingRow, HoldingRowHeight } from './HoldingRow';
import { getManualFigures } from './holdings/manualFigures';

/** @public */
export const EquityPortfolioInvestmentItemHeight = HoldingRowHeight;

type Props = {
  ticker: string;
  openInstrument: (ticker: string, sourceUI: string) => void;
  hideBottomSeparator?: boolean;
  testID?: string;
};

/** A holding that was bought by hand. Prices draw its figures anew, never the row. */
export const EquityPortfolioInvestmentItem = memo(function EquityPortfolioInvestmentItem({
  ticker,
  openInstrument,
  hideBottomSeparator,
  testID,
}: Props) {
  const isOpen = instrumentScreen.useIsOpen({ ticker });
  // What the catalogue lacks still has its worth.
  const hasFigures = useInstrument(ticker)?.tradable !== false;
  const isTextLarge = useIsTextLarge();
  return (
    <HoldingRow
      avatar={<InstrumentAvatarWithMarketStatus ticker={ticker} size={50} />}
      name={<EquityPortfolioInvestmentFullNameText ticker={ticker} numberOfLines={isTextLarge ? 2 : 1} />}
      value={hasFigures && <ManualValue ticker={ticker} shrinks={isTextLarge} />}
      amount={<ManualQuantity ticker={ticker} />}
      result={hasFigures && <ManualResult ticker={ticker} shrinks={isTextLarge} />}
      hideBottomSeparator={hideBottomSeparator}
      isSelected={useIsDetached() && isOpen}
      onPress={() => openInstrument(ticker, 'portfolio')}
      onLongPress={() => openShortcuts(ticker, openInstrument)}
      testID={testID}
    />
  );
});

/** To shrink a text, browsers measure it: a list does so only where it must. */
type FigureProps = { ticker: string; shrinks: boolean };

function ManualValue({ ticker, shrinks }: FigureProps) {
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2');
  const position = useEquityPositionForInstrument(ticker);
  const value = position && getManualFigures(position).value;
  return (
    value !== undefined && (
      <EquityPortfolioInvestmentValueText marginLeft={0} adjustsFontSizeToFit={shrinks} testID="investment-value">
        {format(value)}
      </EquityPortfolioInvestmentValueText>
    )
  );
}

function ManualQuantity({ ticker }: { ticker: string }) {
  const format = useInstrumentCategoryBasedQuantityFormatter(useInstrument(ticker));
  const quantity = useEquityPositionManualQuantityForInstrument(ticker);
  if (quantity === undefined) return null;
  return (
    <CoreText.DescriptionLight plain lineHeight="compact" color="text2" numberOfLines={1} adjustsFontSizeToFit flexShrink={1}>
      {format(quantity)}
    </CoreText.DescriptionLight>
  );
}

function ManualResult({ ticker, shrinks }: FigureProps) {
  const { text2 } = useColors();
  const isOld = useFiguresAreOldSince() !== undefined;
  const currency = useAccountCurrencyCode();
  const position = useEquityPositionForInstrument(ticker);
  if (!position) return null;
  const { investment, ppl = 0 } = getManualFigures(position);
  return (
    <ResultText
      oldValue={investment}
      newValue={(investment ?? 0) + ppl}
      currency={currency}
      allowOptionalPercent
      TextComponent={CoreText.DescriptionRegular}
      textProps={{ lineHeight: 'compact', numberOfLines: 1, adjustsFontSizeToFit: shrinks, flexShrink: 0, ...(isOld && { color: text2 }) }}
    />
  );
}

const shortcutKeys = {
  'view-instrument': 'Shortcut.viewInstrument',
  'buy-more': 'EquityPosition.buyMore',
  sell: 'BuySellView.sell',
  cancel: 'UIControls.cancel',
} as const;
type Shortcut = keyof typeof shortcutKeys;

function getShortcuts(ticker: string): Shortcut[] {
  const position = getEquityPositionForInstrument(ticker);
  const instrument = getInstrument(ticker);
  if (!position || getShouldHideTradingButtonsForInstrument(instrument)) return ['view-instrument', 'cancel'];
  return filterFalsy([
    'view-instrument',
    getMayInstrumentBeBought(instrument) && 'buy-more',
    !extractIsPieOnlyPosition(position) && 'sell',
    'cancel',
  ]);
}

function openShortcuts(ticker: string, openInstrument: Props['openInstrument']): void {
  const shortcuts = getShortcuts(ticker);
  const properties = {
    itemType: 'open-position',
    openPositionId: getEquityPositionForInstrument(ticker)?.positionId ?? '',
    ticker,
  };
  AmplitudeLogger.logEvent('invest-portfolio-shortcuts-presented', properties);
  openActionSheet({
    options: {
      options: shortcuts.map((shortcut) => translate(shortcutKeys[shortcut]) ?? ''),
      cancelButtonIndex: shortcuts.indexOf('cancel'),
    },
    callback(index) {
      const shortcut = shortcuts[index];
      AmplitudeLogger.logEvent('invest-portfolio-shortcut-used', { ...properties, shortcut });
      if (shortcut === 'view-instrument') openInstrument(ticker, 'orders-shortcut');
      if (shortcut === 'buy-more') openTicket('buy', ticker);
      if (shortcut === 'sell') openTicket('sell', ticker);
    },
  });
}

function openTicket(direction: TradingDirection, ticker: string): void {
  const params = { direction, ticker, sourceUI: 'equity-portfolio' };
  if (getAccountTradingType() === 'CRYPTO') cryptoTradeScreen.open(params);
  else openEquityTradeScreen(params);
}

export const SkeletonEquityPortfolioTabInvestmentItemHeight = HoldingRowHeight;

export function SkeletonEquityPortfolioTabInvestmentItem() {
  const isNarrow = useContainerDimensions().width <= SmallPhoneWidthThreshold;
  return (
    <Skeleton.Row paddingVertical={15}>
      <Skeleton.Skull diameter={50} marginRight={10} />
      <CoreView flex={1} flexDirection="row" justifyContent="space-between">
        <CoreView gap={8}>
          <Skeleton.Bone width={isNarrow ? 100 : 125} height={20} />
          <Skeleton.Bone width={45} height={15} />
        </CoreView>
        <CoreView gap={8} alignItems="flex-end">
          <Skeleton.Bone width={isNarrow ? 80 : 100} height={20} />
          <Skeleton.Bone width={70} height={15} />
        </CoreView>
      </CoreView>
    </Skeleton.Row>
  );
}
