/*
 * Lists the twins of an instrument that the customer could trade, apart from the one they came
 * from on the current kind of account. Twins are filtered by the view-only rules of their own
 * trading type, then divided by whether the customer has such an account or is eligible for one. A
 * press closes the flyout and hands the account switch and the screen to open to a customer
 * action.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { TradingType } from '@/core/schemas/accountKinds';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { useAccountTradingType, useAccountType, useCustomerCountryOfResidence, useCustomerDealer } from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';
import { useRetrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { useGetEligibleTradingTypesEndpoint } from '@/store/customer/eligibleTradingTypes';
import { useGetInstrumentTwinInstruments } from '../instrumentEndpoints';
import { getInstrumentIsTradable } from '../instrumentFacts';
import { getInstrument } from '../instrumentsStore';
import { InstrumentViewOnlyTwinList } from '../InstrumentViewOnlyTwinList';
import { selectIsInstrumentViewOnly } from '../viewOnly';

/** Where the customer can trade the same instrument: first in the accounts that they have, then in those that they may open. */
export function InstrumentViewOnlyFlyoutContent({ ticker, close }: { ticker: string; close: () => void }) {
  const translate = useTranslate();
  const insets = useContainerSafeAreaInsets();
  const subSystem = useAccountType() ?? 'LIVE';
  const currentType = useAccountTradingType();
  const countryCode = useCustomerCountryOfResidence();
  const dealer = useCustomerDealer();
  const owned = useRetrieveCustomerAccounts().data?.[subSystem] ?? [];
  const eligible = useGetEligibleTradingTypesEndpoint({}).data?.[subSystem] ?? [];
  // Missing data reads as an empty list, here and in the two lines above, and two empty groups
  // show the text for nowhere. The data should therefore be fetched before the flyout opens.
  const twins = useGetInstrumentTwinInstruments({ query: { ticker, countryCode } }).data?.twinInstruments ?? [];

  // Nobody opens an account, or changes to one, to find that it isn't traded there either.
  const others = twins.filter(({ tradingType, ticker: twin }) => {
    // A plain read and no subscription. A twin without a record counts as view-only and is left
    // out, so the records have to be in the store first.
    const instrument = getInstrument(twin);
    const isTraded =
      getInstrumentIsTradable(instrument) && !selectIsInstrumentViewOnly(instrument, false, dealer, tradingType, countryCode);
    // The share is traded where its CFD isn't.
    return isTraded && (tradingType !== currentType || twin !== ticker);
  });
  const isOf = (kinds: readonly { tradingType: TradingType }[], type: TradingType) => kinds.some(({ tradingType }) => tradingType === type);
  const inOwnAccounts = others.filter(({ tradingType }) => isOf(owned, tradingType));
  // A type that is already owned is excluded, so no twin stands in both lists. With an ISA owned
  // and ISA and SIPP eligible, an ISA twin goes to the first list and a SIPP twin to this one; a
  // type that is neither is dropped.
  const inNewAccounts = others.filter(({ tradingType }) => !isOf(owned, tradingType) && isOf(eligible, tradingType));

  const openThere = (tradingType: TradingType, twin: string) => {
    close();
    // The switch gets the same subSystem by which both lists were picked.
    Customer.actions.switchAccountAndOpenInstrument({
      switchConfig: { type: 'by-trading-type', tradingType, subSystem, sourceUI: 'instrument-view-only' },
      instrumentScreenParams: { ticker: twin, sourceUI: 'instrument-view-only' },
    });
  };
  return (
    <CoreView paddingHorizontal={20} paddingBottom={getFooterBottomOffset(insets)} gap={20}>
      {inOwnAccounts.length > 0 && (
        <InstrumentViewOnlyTwinList title={translate('instrument.view-only.own-accounts')} items={inOwnAccounts} onPress={openThere} />
      )}
      {inNewAccounts.length > 0 && (
        <InstrumentViewOnlyTwinList title={translate('instrument.view-only.new-accounts')} items={inNewAccounts} onPress={openThere} />
      )}
      {inOwnAccounts.length + inNewAccounts.length === 0 && (
        <CoreText.ContentLight>{translate('instrument.view-only.nowhere')}</CoreText.ContentLight>
      )}
    </CoreView>
  );
}
