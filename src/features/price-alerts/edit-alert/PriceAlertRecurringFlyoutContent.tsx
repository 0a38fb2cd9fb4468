/*
 * Shows a switch for whether an alert recurs, described to suit the selected tab. It keeps its own
 * copy of the state and tells the opener about each press, and it closes itself when the keyboard
 * appears.
 */
import { useEffect, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { ListItem } from '@/core/ui/ListItem';
import { listenToKeyboard } from '@/platform/keyboard';
import type { PriceAlertTab } from './createOrEditPriceAlertPayload';

type Props = { selectedTab: PriceAlertTab; selected: boolean; onPress: () => void };

export function PriceAlertRecurringFlyoutContent({ selectedTab, selected, onPress, close }: FlyoutContentProps<Props>) {
  const translate = useTranslate();
  // The prop counts only at the start. From then on the switch moves by this copy, without waiting
  // for the opener.
  const [isOn, setIsOn] = useState(selected);
  const insets = useContainerSafeAreaInsets();
  useEffect(() => {
    // What it stands next to moves with the keyboard. One that goes has gone for this flyout.
    const events = ['keyboardWillShow', 'keyboardDidShow'] as const;
    // Both events are heard because Android may send only the later one, while the earlier one
    // lets the flyout go before the keyboard is up.
    const removers = events.map((event) => listenToKeyboard(event, () => close()));
    return () => removers.forEach((remove) => remove());
  }, [close]);
  return (
    <CoreView paddingBottom={getFooterBottomOffset(insets)}>
      <ListItem.Master
        title={translate('UIControls.recurring')}
        description={translate(`price-alerts.recurring.${selectedTab}.description`)}
        switch
        selected={isOn}
        onPress={() => {
          // The opener isn't told the new value, so it has to flip its own at each press, or the
          // two drift apart.
          setIsOn(!isOn);
          onPress();
        }}
      />
    </CoreView>
  );
}
