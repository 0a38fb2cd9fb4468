import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { useLocalStorageValue } from '@/core/storage/localStorageClient';
import { ListItem } from '@/core/ui/ListItem';
import { useAccountTradingType } from '@/store/customer/customer';

type Props = { bottomSeparator?: boolean };

export function ShowPositionsOnChart(props: Props) {
  const translate = useTranslate();
  const isOn = useLocalStorageValue(appLocalStorage, 'shouldShowPositionsOnChart');
  const isCfd = useAccountTradingType() === 'CFD';
  return (
    <ListItem.Master
      {...props}
      switch
      selected={isOn}
      title={translate(isCfd ? 'PersonalizationViewController.showOpenPositionsTitle' : 'PersonalizationViewController.showAvgPriceTitle')}
      onPress={() => {
        AmplitudeLogger.logEvent('show-positions-on-chart-changed', { showPositionsOnChart: !isOn });
        void appLocalStorage.set('shouldShowPositionsOnChart', !isOn);
      }}
      testID="show-positions-on-chart"
    />
  );
}

export function ShowPriceAlertsOnChart(props: Props) {
  const isOn = useLocalStorageValue(appLocalStorage, 'shouldShowPriceAlertsOnAdvancedViewCharts');
  return (
    <ListItem.Master
      {...props}
      switch
      selected={isOn}
      title={useTranslate()('trading-preferences.chart.show-price-alerts')}
      onPress={() => void appLocalStorage.set('shouldShowPriceAlertsOnAdvancedViewCharts', !isOn)}
      testID="show-price-alerts-on-chart"
    />
  );
}
