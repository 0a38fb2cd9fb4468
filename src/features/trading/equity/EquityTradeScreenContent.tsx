/*
 * Shows the row of order types and a tab for each of them, with the active type taken from the
 * store. A press on a tag closes the keyboard and sets the type in the store, which comes back as
 * the new active tab. While the screen is mounted it also asks for fresh order costs at an
 * interval.
 */
import { memo, useMemo } from 'react';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { StandingStore } from '@/core/centralStore/StandingStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useExecuteOnInterval } from '@/core/layout/useExecuteOnInterval';
import { TagsHorizontalList } from '@/core/ui/TagsHorizontalList';
import { SightProvider } from '@/core/util/sight';
import { Time } from '@/core/util/time';
import { dismissKeyboard } from '@/platform/keyboard';
import { getEquityTradeOrderType } from '../equityTradeSelectors';
import { equityTradeSlice } from '../equityTradeSlice';
import { TicketTab } from '../TicketTab';
import { type EquityOrderType, equityOrderTypes } from './equityTicket';
import { Scene, getFooterPortalName } from './Scene';

/**
 * Ten seconds between two refreshes of the costs.
 */
const COSTS_INTERVAL = 10 * Time.SECOND;

/**
 * Stays mounted when another tab is chosen, as just `isActive` changes. The same flag tells what
 * is inside whether it is in sight and whether its store stands still.
 */
const Tab = memo(function Tab({ type, isActive }: { type: EquityOrderType; isActive: boolean }) {
  // Keeps one route object for as long as the type is the same, instead of a new one with each
  // render.
  const route = useMemo(() => ({ key: type }), [type]);
  return (
    <SightProvider isInSight={isActive}>
      {/* Each digit changes the amounts of all four. */}
      <StandingStore isStanding={!isActive}>
        <TicketTab id={type} isActive={isActive} footerPortalName={getFooterPortalName(type)}>
          <Scene route={route} />
        </TicketTab>
      </StandingStore>
    </SightProvider>
  );
});

/** A tab for each type of order. They aren't swiped: what is drawn across them are sliders. */
export function EquityTradeScreenContent() {
  const translate = useTranslate();
  const active = useReduxState(getEquityTradeOrderType);
  const change = useReduxAction(equityTradeSlice.actions.setOrderType);
  // They move with the price.
  useExecuteOnInterval(COSTS_INTERVAL, useReduxAction(equityTradeSlice.actions.refreshOrderCosts), { disableIntervalSyncing: true });
  // The ids are the order types themselves, so a pressed tag can go to `setOrderType` as it is.
  const tags = useMemo(
    () => equityOrderTypes.map((id) => ({ id, props: { text: translate(`trade.tab.${id}`), height: 36 } })),
    [translate],
  );
  const open = ({ id }: { id: EquityOrderType }) => {
    // An iPhone leaves it open for a field that is hidden now.
    dismissKeyboard();
    change(id);
  };
  return (
    <>
      <TagsHorizontalList tags={tags} selectedTagId={active} scrollToSelectedTag onTagPress={open} testID="order-type" />
      {equityOrderTypes.map((type) => (
        <Tab key={type} type={type} isActive={type === active} />
      ))}
    </>
  );
}
