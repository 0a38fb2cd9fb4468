import { memo, useMemo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useExecuteOnInterval } from '@/core/layout/useExecuteOnInterval';
import { useJoinPositionsRoom } from '@/core/socket/portfolioRooms';
import { TagsHorizontalList } from '@/core/ui/TagsHorizontalList';
import { useOnce, useOneAtATime } from '@/core/util/hooks';
import { Time } from '@/core/util/time';
import { TicketTab } from '@/features/trading/TicketTab';
import { dismissKeyboard } from '@/platform/keyboard';
import type { CfdTradeTab } from './cfdTicket';
import { useCfdTradeInstrument } from './cfdTradeHooks';
import type { CfdTradeScreenParams } from './cfdTradeScreen';
import { setCfdTradeTab, useCfdTradeSelectedTab } from './cfdTradeStore';
import { MarketStatusHeader } from './MarketStatusHeader';
import { refreshCfdTicket } from './openCfdTrade';
import { Scene, getFooterPortalName } from './Scene';
import { useLeaveWhenGone } from './useLeaveWhenGone';

const FIGURES_INTERVAL = 10 * Time.SECOND;

const positionTabs = ['MODIFY-POSITION', 'MODIFY-PROFIT-LOSS', 'INFO', 'HISTORY'] as const satisfies CfdTradeTab[];

/** Of each tab in a card, whatever it holds: one that is as high as its content would move the tabs away from under the pointer. */
const TAB_HEIGHT = 640;

type TabProps = { tab: CfdTradeTab; isActive: boolean; isAlone: boolean; params: CfdTradeScreenParams };

const Tab = memo(function Tab({ tab, isActive, isAlone, params }: TabProps) {
  const route = useMemo(() => ({ key: tab }), [tab]);
  return (
    <TicketTab id={tab} isActive={isActive} footerPortalName={getFooterPortalName(tab)} height={isAlone ? undefined : TAB_HEIGHT}>
      <Scene route={route} params={params} />
    </TicketTab>
  );
});

/** A tab for each thing that can be done with a position; an order has one alone. */
export function CfdTradeScreenContent(params: CfdTradeScreenParams) {
  const translate = useTranslate();
  const instrument = useCfdTradeInstrument();
  const selected = useCfdTradeSelectedTab() ?? 'ORDER';
  useLeaveWhenGone();
  // A slow answer would never come if the next request took its place.
  useExecuteOnInterval(FIGURES_INTERVAL, useOneAtATime(refreshCfdTicket), { disableIntervalSyncing: true });
  // The chart that it may be opened from doesn't follow positions.
  useJoinPositionsRoom(params.mode === 'modify-open-position' && instrument ? [instrument.ticker] : null);
  const tabs: readonly CfdTradeTab[] = params.mode === 'modify-open-position' ? positionTabs : ['ORDER'];
  const active = tabs.includes(selected) ? selected : tabs.at(-1);
  const tags = useMemo(
    () => positionTabs.map((id) => ({ id, props: { text: translate(`cfd.position.tab.${id}`), height: 36 } })),
    [translate],
  );
  const openedWith = useOnce(params);

  return (
    <>
      {tabs.length > 1 && (
        <TagsHorizontalList
          tags={tags}
          selectedTagId={active}
          scrollToSelectedTag
          onTagPress={({ id }) => {
            // An iPhone leaves it open for a field that is hidden now.
            dismissKeyboard();
            setCfdTradeTab(id);
          }}
          testID="position-tabs"
        />
      )}
      <MarketStatusHeader instrument={instrument} mode={params.mode} />
      {tabs.map((tab) => (
        <Tab key={tab} tab={tab} isActive={tab === active} isAlone={tabs.length === 1} params={openedWith} />
      ))}
    </>
  );
}
