import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import type { PieId } from '@/core/schemas/pies';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { extractShouldDisplayPieRebalanceOption } from '../pieFacts';
import { pieRebalanceScreen } from '../pieRebalanceScreens';
import { usePie, usePieSlicesWithPercentsOnly } from '../pieStore';
import { usePieBalance } from '../refusedPieOrders';
import { AllocationChange } from './AllocationChange';
import { useUntradableText } from './useUntradableText';

/** Further ones hardly matter. */
const MOST_ROWS = 5;
const LEAST_DRIFT = 0.005;

export function PieBalanceScoreFlyoutContent({ pieId, close }: FlyoutContentProps<{ pieId: PieId }>) {
  const translate = useTranslate();
  const pie = usePie(pieId);
  const { score, refusedNames, wouldBeRefusedAgain } = usePieBalance(pieId);
  const untradableText = useUntradableText(pieId);
  const drift = ({ currentShare, expectedShare }: { currentShare: number; expectedShare: number }) =>
    Math.abs(currentShare - expectedShare);
  const drifted = usePieSlicesWithPercentsOnly(pieId)
    .filter((slice) => drift(slice) >= LEAST_DRIFT)
    .toSorted((a, b) => drift(b) - drift(a))
    .slice(0, MOST_ROWS);
  const canRebalance = !wouldBeRefusedAgain && extractShouldDisplayPieRebalanceOption(pie) && pie?.balanceState.canRebalance;
  const description = score === 'REFUSED' && !wouldBeRefusedAgain ? 'pies.orders-refused' : `pies.balance-score.${score}.description`;
  return (
    <CoreView paddingHorizontal={20} paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())} gap={20}>
      <CoreText.ContentLight>{translate(description, { names: refusedNames })}</CoreText.ContentLight>
      {drifted.length > 0 && (
        <CoreView>
          {drifted.map(({ ticker, currentShare, expectedShare }) => (
            <CoreRow key={ticker} justifyContent="space-between" gap={12}>
              <Name ticker={ticker} />
              <AllocationChange from={currentShare} to={expectedShare} />
            </CoreRow>
          ))}
        </CoreView>
      )}
      {canRebalance && untradableText && (
        <CoreText.DescriptionLight color="text2" lineHeight="compact">
          {untradableText}
        </CoreText.DescriptionLight>
      )}
      {canRebalance && (
        <FlyoutActions
          primaryButton={{
            text: translate('UIControls.rebalance'),
            onPress() {
              close();
              void pieRebalanceScreen.open({ pieId, sourceUI: 'pie-balance-score' });
            },
            testID: 'pie-rebalance',
          }}
        />
      )}
    </CoreView>
  );
}

const Name = ({ ticker }: { ticker: string }) => (
  <CoreText.DescriptionLight plain flexShrink={1} numberOfLines={1} lineHeight={30}>
    {useInstrument(ticker)?.fullName ?? ticker}
  </CoreText.DescriptionLight>
);
