/*
 * Builds the buttons at the end of the screen's header: one for a price alert, if the account and
 * the instrument allow it, and one for the menu of further actions. The menu's code is loaded on
 * the press, and a change of the section order made through it is announced as an app event with
 * the screen's id.
 */
import type { ReactNode } from 'react';
import { useIsAccountEligibleToTrade } from '@/core/api/interceptors';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIsInModal } from '@/core/layout/layoutContexts';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreButton } from '@/core/ui/CoreButton';
import { appArch } from '@/core/util/appArch';
import { followPress } from '@/core/util/unansweredPresses';
import type { Instrument } from '@/features/instruments/instrument';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { priceAlertScreen } from '@/features/price-alerts/priceAlertScreen';
import type { InstrumentScreenParams } from '../instrumentScreen';

/**
 * useOpen is a hook that returns the press handler, so it has to be called on each render and not
 * inside a callback.
 */
export function InstrumentScreenHeaderPriceAlertsButton({ ticker }: { ticker: string }) {
  const translate = useTranslate();
  return (
    <CoreButton.Icon
      icon="pricealert-new-fill-flat"
      iconSize={24}
      aria-label={translate('instrument.more.price-alert')}
      testID="instrument-price-alert"
      onPress={priceAlertScreen.useOpen({ mode: 'create', ticker, sourceUI: 'instrument-screen' })}
    />
  );
}

/**
 * Whether the menu offers a price alert is decided by the caller, which knows the account and the
 * place in the navigation stack.
 */
type MoreActionsProps = Pick<InstrumentScreenParams, 'sourceUI' | 'searchTrackingEvents'> & {
  instrument: Instrument;
  shouldShowAddPriceAlertAction: boolean;
  screenId: string;
};

export function InstrumentScreenMoreActionsButton({
  instrument,
  sourceUI,
  searchTrackingEvents,
  shouldShowAddPriceAlertAction,
  screenId,
}: MoreActionsProps) {
  const translate = useTranslate();
  const open = async () => {
    // Gives nothing when the customer has gone on to something else before the import is done, and
    // then no menu opens.
    const code = await followPress(() => import('./moreActions'));
    // The id tells listeners which of several open pages the new order came from.
    const onOrderUpdate = () => appArch.emit('instrumentScreenOrderUpdate', { id: screenId });
    code?.handleOnInstrumentScreenMoreActionsPress(
      instrument,
      sourceUI,
      searchTrackingEvents,
      shouldShowAddPriceAlertAction,
      onOrderUpdate,
    );
  };
  return (
    <CoreButton.Icon
      icon="more"
      iconSize={24}
      aria-label={translate('Accessibility.more')}
      testID="instrument-more-actions"
      onPress={open}
    />
  );
}

/** From left to right. */
export function useInstrumentScreenHeaderButtons({
  ticker,
  sourceUI,
  searchTrackingEvents,
  navigation,
  useScreenContext,
}: ScreenProps<InstrumentScreenParams>): readonly ReactNode[] {
  const instrument = useInstrument(ticker);
  const isEligibleToTrade = useIsAccountEligibleToTrade();
  const isInModal = useIsInModal();
  const [{ id }] = useScreenContext();
  // Without the instrument there is nothing to act on, so the header stays without buttons. The
  // hooks above have to run first all the same.
  if (!instrument) return [];
  const canHaveAlerts = isEligibleToTrade && !!instrument.tradable;
  // The menu's own alert action needs a modal and a place above the first in the stack: an index
  // of 0, or no navigation, counts as false, while 1 or more counts as true.
  const more = (
    <InstrumentScreenMoreActionsButton
      key="more"
      {...{ instrument, sourceUI, searchTrackingEvents }}
      shouldShowAddPriceAlertAction={canHaveAlerts && isInModal && !!navigation?.indexInStack}
      screenId={id}
    />
  );
  return canHaveAlerts ? [<InstrumentScreenHeaderPriceAlertsButton key="alert" ticker={ticker} />, more] : [more];
}
