import { translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIsFocusedWithDeferredUnfocus, withShouldUpdateOnlyWhileFocused } from '@/core/layout/updateWhileFocused';
import { openActionSheet } from '@/core/ui/components/openActionSheet';
import { DeviationTextWithBgnEurConversion, useCfdResultCommonDeviationTextProps } from '@/core/ui/components/ResultText';
import { CoreText } from '@/core/ui/CoreText';
import { PressableCardTitle } from '@/core/ui/PressableCard';
import { openCfdTradeScreen } from '@/features/cfd-trading/openCfdTradeScreen';
import { useInstrumentPriceFormatter, useInstrumentQuantityFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { cfdResultBreakdownFlyout } from '@/features/portfolio/cfdFlyouts';
import { usePositionAveragePrice, usePositionPpl, usePositionQuantity, usePositionTicker } from '@/store/account/positions';
import { useCloseCfdPositionWithAlertConfirmation } from './closeCfdPositions';
import { aboutPosition } from './endedMeanwhile';
import { CfdDirectionIcon } from './pending-orders/CfdDirectionIcon';
import { TradingOrderItemContainer, type TradingOrderItemProps } from './pending-orders/TradingOrderItemContainer';

type Props = TradingOrderItemProps & { positionId: string; openInstrumentFromShortcut?: (ticker: string) => void };

/** One open position of a CFD account, bought or sold. */
export function CfdOpenPositionItem({ positionId, openInstrumentFromShortcut, sourceUI, ...props }: Props) {
  const ticker = usePositionTicker(positionId);
  const quantity = usePositionQuantity(positionId);
  const averagePrice = usePositionAveragePrice(positionId);
  const instrument = useInstrument(ticker);
  const translateText = useTranslate();
  const formatQuantity = useInstrumentQuantityFormatter(instrument);
  const formatPrice = useInstrumentPriceFormatter(instrument);
  const { closePosition } = useCloseCfdPositionWithAlertConfirmation(positionId, `position-item-${sourceUI}`);
  if (ticker === undefined || quantity === undefined) return null;
  const direction = quantity < 0 ? 'sell' : 'buy';
  return (
    <TradingOrderItemContainer
      {...props}
      bottomSeparatorMarginLeft={67}
      onPress={() => openTicket(positionId, 'INFO', sourceUI)}
      onLongPress={() =>
        openShortcuts(positionId, sourceUI, closePosition, openInstrumentFromShortcut && (() => openInstrumentFromShortcut(ticker)))
      }
    >
      <CfdDirectionIcon direction={direction} color="icon" />
      <PressableCardTitle flex={1}>
        <CoreText.ContentRegular plain monospacedDigits lineHeight="compact" numberOfLines={1} adjustsFontSizeToFit>
          {translateText(direction === 'buy' ? 'cfd.position.bought' : 'cfd.position.sold', {
            quantity: formatQuantity(Math.abs(quantity)),
          })}
        </CoreText.ContentRegular>
        <CoreText.DescriptionLight plain monospacedDigits lineHeight="compact" color="text2">
          {translateText('cfd.position.at-price', { price: formatPrice(averagePrice ?? 0) })}
        </CoreText.DescriptionLight>
      </PressableCardTitle>
      <Result positionId={positionId} sourceUI={sourceUI} />
    </TradingOrderItemContainer>
  );
}

const Result = (props: { positionId: string; sourceUI: string }) => (
  <ResultContent {...props} ppl={usePositionPpl(props.positionId)} focused={useIsFocusedWithDeferredUnfocus(true)} />
);

type ResultProps = { positionId: string; sourceUI: string; ppl: number | undefined; focused: boolean };

const ResultContent = withShouldUpdateOnlyWhileFocused(function ResultContent({ positionId, sourceUI, ppl }: ResultProps) {
  const common = useCfdResultCommonDeviationTextProps();
  const { toggle } = cfdResultBreakdownFlyout.useOpen(() => ({ type: 'position', positionId, sourceUI: `position-item-${sourceUI}` }));
  if (ppl === undefined) return null;
  return (
    <DeviationTextWithBgnEurConversion
      {...common}
      newValue={ppl}
      TextComponent={CoreText.DescriptionStrong}
      textProps={{
        lineHeight: 'compact',
        textAlign: 'right',
        numberOfLines: 1,
        adjustsFontSizeToFit: true,
        marginLeft: 10,
        marginRight: 15,
        testID: 'position-result',
      }}
      onPress={toggle}
    />
  );
});

type Tab = 'INFO' | 'HISTORY' | 'MODIFY-PROFIT-LOSS' | 'MODIFY-POSITION';

const openTicket = (openPositionId: string, tab: Tab, sourceUI: string) =>
  openCfdTradeScreen({ mode: 'modify-open-position', tab, openPositionId, sourceUI });

const shortcuts: { key: string; tab?: Tab; id: string }[] = [
  { id: 'view-instrument', key: 'Shortcut.viewInstrument' },
  { id: 'position-info', key: 'Shortcut.positionInfo', tab: 'INFO' },
  { id: 'position-history', key: 'Shortcut.positionHistory', tab: 'HISTORY' },
  { id: 'set-profit/loss', key: 'Shortcut.profitLoss', tab: 'MODIFY-PROFIT-LOSS' },
  { id: 'modify-position', key: 'Shortcut.modifyPosition', tab: 'MODIFY-POSITION' },
  { id: 'close-position', key: 'PositionDetailsViewController.close' },
  { id: 'cancel', key: 'UIControls.cancel' },
];

/** On the instrument's own page there is no other to open. */
function openShortcuts(positionId: string, sourceUI: string, closePosition: () => void, openInstrument?: () => void): void {
  const offered = openInstrument ? shortcuts : shortcuts.slice(1);
  openActionSheet({
    options: {
      options: offered.map(({ key }) => translate(key) ?? ''),
      cancelButtonIndex: offered.length - 1,
      destructiveButtonIndex: offered.length - 2,
    },
    about: aboutPosition(positionId),
    callback(index) {
      const { id, tab } = offered[index]!;
      if (id === 'view-instrument') openInstrument?.();
      if (id === 'close-position') closePosition();
      if (tab) openTicket(positionId, tab, sourceUI);
    },
  });
}
