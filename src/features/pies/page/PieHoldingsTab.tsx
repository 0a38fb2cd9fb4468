import { type Ref, useImperativeHandle, useRef } from 'react';
import type { ScrollViewInstance, ViewInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PieId } from '@/core/schemas/pies';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { ScrollMaskDefaultScrollContentContainerStyle } from '@/core/ui/ScrollMask';
import { scrollToElementInScrollView } from '@/core/ui/scrollToElementInScrollView';
import { Tag } from '@/core/ui/Tag';
import { PieAutoInvestWidget } from '../auto-invest/PieAutoInvestWidget';
import { PieOngoingAction } from '../orders/PieOngoingAction';
import { pieBalanceScoreFlyout } from '../rebalance/pieBalanceScoreFlyout';
import { usePieBalance } from '../refusedPieOrders';
import { PieHero } from './PieHero';
import { PieHoldingsList } from './PieHoldingsList';
import { PieInlineNotifications } from './PieInlineNotifications';

type HeaderProps = { pieId: PieId; sourceUI: string; shouldOpenLinkInfo?: boolean; marginBottom?: number };
export type PieHoldingsTabHandle = { scrollToInstrumentSection: () => void };

/** The pie, what there is to say of it, and beneath it what it holds. */
export function PieHoldingsTab({ ref, ...header }: Omit<HeaderProps, 'marginBottom'> & { ref?: Ref<PieHoldingsTabHandle> }) {
  const scrollView = useRef<ScrollViewInstance>(null);
  const list = useRef<ViewInstance>(null);
  useImperativeHandle(ref, () => ({
    scrollToInstrumentSection: () => void scrollToElementInScrollView(scrollView, list, { scrollBehavior: 'visibility' }),
  }));
  return (
    <CoreScrollView ref={scrollView} contentContainerStyle={ScrollMaskDefaultScrollContentContainerStyle} testID="scroll-view">
      <PieHoldingsTabHeader {...header} marginBottom={5} />
      <CoreView ref={list}>
        <PieHoldingsList pieId={header.pieId} />
      </CoreView>
    </CoreScrollView>
  );
}

export function PieHoldingsTabHeader({ pieId, sourceUI, shouldOpenLinkInfo, marginBottom }: HeaderProps) {
  return (
    <CoreView marginBottom={marginBottom}>
      <PieHero pieId={pieId} />
      <CoreView alignItems="center" minHeight={40} marginTop={10}>
        <PieOngoingAction pieId={pieId} fallback={<BalanceTag pieId={pieId} />} />
      </CoreView>
      <PieInlineNotifications pieId={pieId} shouldOpenLinkInfo={shouldOpenLinkInfo} />
      <PieAutoInvestWidget pieId={pieId} sourceUI={sourceUI} marginTop={24} />
    </CoreView>
  );
}

/** How near the pie is to its targets; a press tells more. */
function BalanceTag({ pieId }: { pieId: PieId }) {
  const translate = useTranslate();
  const { score } = usePieBalance(pieId);
  const open = pieBalanceScoreFlyout.useOpen(() => ({ pieId }));
  if (score === 'NO_INVESTMENT' || score === 'UNKNOWN') return null;
  return (
    <Tag.Large
      text={translate(`pies.balance-score.${score}.title`)}
      rightIcon="direction-direction-forward-thickness-default"
      rightIconSize={12}
      onPress={open}
      testID="pie-balance"
    />
  );
}
