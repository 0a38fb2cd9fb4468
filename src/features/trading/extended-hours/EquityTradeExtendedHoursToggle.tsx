/*
 * Shows a switch row for trading outside the regular hours, and nothing where the open ticket's
 * instrument isn't eligible for it. The row keeps no state of its own: on, faded and loading all
 * come from hooks and the store. A press dispatches an action whose reducer changes nothing, so
 * the switch moves only once the state behind it does.
 */
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { selectIsLoading, setExtendedMarketHoursTradingEnabledLoader } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ListItem } from '@/core/ui/ListItem';
import { extractInstrumentIsEligibleForExtendedHoursTrading } from '@/features/instruments/instrumentFacts';
import { useEquityTradeInstrument } from '../equity/equityTicketHooks';
import { equityTradeSlice } from '../equityTradeSlice';
import {
  getIsExtendedMarketHoursTradingSuspended,
  showExtendedMarketHoursTradingSuspendedFlyout,
  useIsInstrumentExtendedHoursTradingEnabled,
} from '../extendedHoursTrading';

const selectIsSwitching = selectIsLoading(setExtendedMarketHoursTradingEnabledLoader);

/** Whether the order may run outside the regular hours, where its instrument is traded then. */
export function EquityTradeExtendedHoursToggle() {
  const translate = useTranslate();
  const instrument = useEquityTradeInstrument();
  const isOn = useIsInstrumentExtendedHoursTradingEnabled(instrument);
  const isSuspended = useReduxState(getIsExtendedMarketHoursTradingSuspended);
  const isSwitching = useReduxState(selectIsSwitching);
  const switchIt = useReduxAction(equityTradeSlice.actions.switchExtendedMarketHoursToggle);
  // Stands after all hooks, since React needs the same hooks in the same order at every render,
  // also when eligibility changes while the row is mounted.
  if (!extractInstrumentIsEligibleForExtendedHoursTrading(instrument)) return null;
  // While suspended the row is faded but still takes presses: they open the explanation instead of
  // switching.
  return (
    <ListItem.Master
      title={translate('trade.extended-hours')}
      leftIcon="market-state-state-extended-hours-size-default"
      switch
      selected={isOn}
      faded={isSuspended}
      loading={isSwitching}
      bottomSeparatorWider
      onPress={() => (isSuspended ? showExtendedMarketHoursTradingSuspendedFlyout() : switchIt())}
      testID="extended-hours-toggle"
    />
  );
}
