/*
 * Fills two dropdowns that close CFD positions in bulk, one for the whole account and one for a
 * single instrument. Both offer their groups as Choice rows, which ask for confirmation before
 * closing, and both count the positions left out because their market is closed. The account's
 * dropdown also leads to a modal where positions can be picked by filters.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useGetSubscribeCfdOpenPositionTickersWithMarketOpen } from '@/features/cfd-trading/usePositionTickersWithMarketOpen';
import { confirmClosing, useCloseChosenCfdPositions } from '@/features/trading/closeCfdPositions';
import { getCfdTotal } from '@/store/account/accountFigures';
import { useCfdCloseAllPositionItems, usePositionsForInstrument } from '@/store/account/positions';
import { cfdOpenPositionsCloseAllModalScreen } from './cfdOpenPositionsCloseAllModalScreen';
import { CfdOpenPositionsCloseAllDropdownMarketHint, CfdOpenPositionsCloseAllResult } from './closeAll';

const sourceUI = 'home-advanced-mode-close-all';

/**
 * The ids are exactly what will be closed, and their number is shown beside the title. The result
 * is for display alone.
 */
type ChoiceProps = { title: string; result: number | undefined; positionIds: readonly string[]; close: () => void };

function Choice({ title, result, positionIds, close }: ChoiceProps) {
  const { executeClose } = useCloseChosenCfdPositions(sourceUI);
  // An empty group stays in the list, but dimmed, disabled and without a result, so that no sum is
  // shown for nothing.
  const isEmpty = positionIds.length === 0;
  return (
    <CoreRow
      minHeight={50}
      gap={12}
      paddingHorizontal={20}
      opacity={isEmpty ? 0.5 : 1}
      hoverPressBaseColor="hover"
      disabled={isEmpty}
      onPress={() => {
        // The dropdown goes first and the question follows, so executeClose may run when this row
        // is no longer on screen. The ids are those of the moment of pressing: a position opened
        // afterwards isn't included.
        close();
        confirmClosing(positionIds, executeClose);
      }}
    >
      <CoreText.DescriptionRegular flex={1} lineHeight="compact">
        {title}{' '}
        <CoreText.DescriptionLight color="text2" lineHeight="inherited">
          {positionIds.length}
        </CoreText.DescriptionLight>
      </CoreText.DescriptionRegular>
      <CfdOpenPositionsCloseAllResult ppl={isEmpty ? undefined : result} />
    </CoreRow>
  );
}

function ClosedMarkets({ count }: { count: number }) {
  const translate = useTranslate();
  if (count === 0) return null;
  return (
    <CoreView paddingHorizontal={20} paddingVertical={10}>
      <CfdOpenPositionsCloseAllDropdownMarketHint text={translate('cfd.open-positions.close-all.market-hint', { count: String(count) })} />
    </CoreView>
  );
}

export function CfdOpenPositionsCloseAllDropdownContent({ close }: FlyoutContentProps) {
  const translate = useTranslate();
  const tickers = useGetSubscribeCfdOpenPositionTickersWithMarketOpen();
  // The groups are built from the tickers whose markets are open, so they change as markets open
  // and close. Positions outside them come back separately and are merely counted in the hint.
  const { all, profitable, losing, closedMarketPositions } = useCfdCloseAllPositionItems(tickers);
  // Closes no positions: it swaps the dropdown for the modal. Nothing waits for the modal's
  // opening, hence the void.
  const choose = () => {
    close();
    void cfdOpenPositionsCloseAllModalScreen.open({}, { strategy: 'modal' });
  };
  const props = { close: () => close() };
  return (
    <CoreView paddingVertical={10} testID="close-all-dropdown">
      <Choice
        {...props}
        title={translate('cfd.open-positions.close-all.button.close-all-positions')}
        result={all.result}
        positionIds={all.positionsIds}
      />
      <Choice
        {...props}
        title={translate('cfd.open-positions.close-all.button.close-all-profitable')}
        result={profitable.result}
        positionIds={profitable.positionsIds}
      />
      <Choice
        {...props}
        title={translate('cfd.open-positions.close-all.button.close-all-losing')}
        result={losing.result}
        positionIds={losing.positionsIds}
      />
      <ClosedMarkets count={closedMarketPositions.length} />
      <CoreView paddingHorizontal={20} paddingTop={10} paddingBottom={5}>
        <CoreButton.SecondarySmall
          hug={false}
          text={translate('cfd.open-positions.close-all.button.choose')}
          onPress={choose}
          testID="choose-positions"
        />
      </CoreView>
    </CoreView>
  );
}

export function CfdInstrumentOpenPositionsCloseAllDropdownContent({ ticker, close }: FlyoutContentProps<{ ticker: string }>) {
  const translate = useTranslate();
  const isOpen = useGetSubscribeCfdOpenPositionTickersWithMarketOpen().includes(ticker);
  // Order plays no part in a sum, a count or a list of ids, so sorting is spared.
  const positions = usePositionsForInstrument(ticker, { sorted: false });
  // One instrument has one market, so it is all or nothing. With three positions and an open
  // market the row offers 3 and the hint, at 3 - 3 = 0, disappears. With a closed one the row is
  // disabled and the hint counts 3.
  const closable = isOpen ? positions : [];
  return (
    <CoreView paddingVertical={10}>
      <Choice
        close={() => close()}
        title={translate('cfd.open-positions.close-all.button.close-all-positions')}
        result={getCfdTotal(closable, 'totalPpl')}
        positionIds={closable.map(({ positionId }) => positionId)}
      />
      <ClosedMarkets count={positions.length - closable.length} />
    </CoreView>
  );
}
