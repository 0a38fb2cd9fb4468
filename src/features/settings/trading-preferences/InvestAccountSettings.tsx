import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { openActionSheet } from '@/core/ui/components/openActionSheet';
import { CoreView } from '@/core/ui/CoreView';
import { getHiddenHintsCount, hintsSlice } from '@/core/ui/hints';
import { ListItem } from '@/core/ui/ListItem';
import type { PriceAlertsPreferences } from '@/features/price-alerts/priceAlertSchemas';
import { VolatilityPriceAlertsSettings } from '@/features/price-alerts/VolatilityPriceAlertsSettings';
import {
  hasExtendedPricesSetting,
  setExtendedMarketHoursPricesEnabled,
  useGetExtendedMarketHoursPricesEnabled,
  useGetExtendedMarketHoursPricesEnabledEndpoint,
} from '@/features/trading/extendedHoursPrices';
import { useAccountTradingType } from '@/store/customer/customer';
import { ShowPositionsOnChart, ShowPriceAlertsOnChart } from './chartSwitches';

type Props = { preferences: PriceAlertsPreferences | null };

const ThickSeparator = () => <CoreView height={5} backgroundColor="altBackground" />;

export const CryptoAccountSettings = ({ preferences }: Props) => (
  <>
    <ShowPositionsOnChart bottomSeparator />
    <ShowPriceAlertsOnChart />
    <ThickSeparator />
    <ResetHiddenHints />
    <ThickSeparator />
    <VolatilityPriceAlertsSettings preferences={preferences} />
  </>
);

export const InvestAccountSettings = ({ preferences }: Props) => (
  <>
    <ShowPositionsOnChart bottomSeparator />
    <ShowPriceAlertsOnChart />
    <ThickSeparator />
    <ResetHiddenHints />
    <ThickSeparator />
    <VolatilityPriceAlertsSettings preferences={preferences} BottomSeparator={ThickSeparator} />
    <ExtendedMarketHoursPrices />
  </>
);

function ResetHiddenHints() {
  const translate = useTranslate();
  const count = useReduxState(getHiddenHintsCount);
  const reset = useReduxAction(hintsSlice.actions.resetAllHiddenHints);
  return (
    <ListItem.Master
      title={translate('reset-hints.item.title')}
      description={count > 0 ? translate(`reset-hints.item.description.count.${count === 1 ? 'single' : 'plural'}`, { count }) : undefined}
      onPress={() =>
        openActionSheet({
          options: {
            title: translate('reset-hints.confirmation.title'),
            options: [translate('UIControls.confirm'), translate('UIControls.cancel')],
            cancelButtonIndex: 1,
          },
          callback: (index) => index === 0 && reset(),
        })
      }
      testID="reset-hints"
    />
  );
}

function ExtendedMarketHoursPrices() {
  const translate = useTranslate();
  const tradingType = useAccountTradingType();
  // Where it couldn't be had at the log-in, it is asked for here.
  useGetExtendedMarketHoursPricesEnabledEndpoint({});
  const isOn = useGetExtendedMarketHoursPricesEnabled();
  const toggle = async () => {
    const result = await setExtendedMarketHoursPricesEnabled(!isOn);
    if (!result.ok) result.error.handle();
  };
  if (!hasExtendedPricesSetting(tradingType)) return null;
  return (
    <ListItem.Master
      switch
      selected={isOn}
      title={translate('instrument.extended-hours.title')}
      description={translate('settings.extended-market-hours-prices.description')}
      onPress={() => void toggle()}
      bottomSeparatorWider
      testID="extended-market-hours-prices-toggle"
    />
  );
}
