/*
 * Shows the body of a flyout: a text, which names `max` when there is one, and a single button.
 * The button closes this flyout and opens the view-only instrument flyout for the same ticker.
 */
import { dispatch } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { instrumentsSlice } from '@/features/instruments/instrumentsSlice';

/**
 * `max` goes into the text as it stands; without one, or with an empty one, the text names no
 * number.
 */
type Props = { ticker: string; max?: string; close: () => void };

export function CFDStocksMaxBuyQuantityExceededErrorFlyoutContent({ ticker, max, close }: Props) {
  const translate = useTranslate();
  const showOtherAccounts = () => {
    close();
    dispatch(instrumentsSlice.actions.global.openViewOnlyInstrumentFlyout(ticker));
  };
  return (
    <CoreView paddingHorizontal={20}>
      <CoreText.ContentLight>
        {max ? translate('cfd.limit-exceeded.invest.description.some', { max }) : translate('cfd.limit-exceeded.invest.description')}
      </CoreText.ContentLight>
      <FlyoutActions primaryButton={{ text: translate('cfd.limit-exceeded.invest.button'), onPress: showOtherAccounts }} />
    </CoreView>
  );
}
