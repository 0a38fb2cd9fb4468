import { AmplitudeLogger } from '@/core/analytics/amplitude';
import type { BgnEurCurrency } from '@/core/l10n/bgnEurConversion';
import { useDisplayConversionCurrency, useEligibleConversionCurrency } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { Missing } from '@/core/ui/components/Missing';
import { ListItem } from '@/core/ui/ListItem';
import { Loader } from '@/core/ui/Loader';
import { writeOutCode } from '@/core/util/text';
import type { PriceAlertsPreferences } from '@/features/price-alerts/priceAlertSchemas';
import { VolatilityPriceAlertsSettings } from '@/features/price-alerts/VolatilityPriceAlertsSettings';
import {
  useCfdAccountInfoAutomaticFuturesRollover,
  useCfdAccountInfoStopOutStrategy,
  useGetCfdAccountInfo,
  useSetAutomaticFuturesRollover,
} from '@/features/trading/cfdAccountInfo';
import { getAccountId, getIsAccountReadyToTrade } from '@/store/customer/customer';
import { handleForbiddenActionForInactiveAccount } from '@/store/onboarding/readyToTrade';
import { ShowPositionsOnChart, ShowPriceAlertsOnChart } from './chartSwitches';
import { cfdStopOutStrategyScreen } from './tradingPreferencesScreens';

export function CfdAccountSettings({ preferences }: { preferences: PriceAlertsPreferences | null }) {
  const account = useGetCfdAccountInfo({});
  const conversionCurrency = useEligibleConversionCurrency();
  if (!account.data) return <Missing of={[account]} Placeholder={LargeLoader} minHeight={300} />;
  return (
    <>
      <CfdStopOutStrategy />
      <ShowPositionsOnChart bottomSeparator />
      <ShowPriceAlertsOnChart bottomSeparator />
      <PositionsRollover />
      <VolatilityPriceAlertsSettings preferences={preferences} />
      {conversionCurrency && <DisplayConversion convertTo={conversionCurrency} />}
    </>
  );
}

const LargeLoader = () => <Loader indicatorSize="large" minHeight={300} />;

function CfdStopOutStrategy() {
  const translate = useTranslate();
  const strategy = useCfdAccountInfoStopOutStrategy();
  const { open } = cfdStopOutStrategyScreen.useOpen();
  if (!strategy) return null;
  const name = translate(`settings.stop-out-strategy.${strategy}.title`) ?? writeOutCode(strategy);
  return (
    <ListItem.RightArrow
      markup
      title={translate('settings.stop-out-strategy.title')}
      description={`${translate('settings.stop-out-strategy.description')}<br/><ab>${name}</ab>`}
      onPress={() => (getIsAccountReadyToTrade() ? open() : handleForbiddenActionForInactiveAccount('cfd-stop-out-strategy'))}
      bottomSeparator
      testID={`cfd-stop-out-strategy-item-${strategy}`}
    />
  );
}

function PositionsRollover() {
  const translate = useTranslate();
  const isOn = useCfdAccountInfoAutomaticFuturesRollover() ?? false;
  const toggle = async () => {
    const result = await useSetAutomaticFuturesRollover.execute({ body: { automaticFuturesRollover: !isOn } });
    if (result.ok) return;
    if (result.error.statusCode === 403) handleForbiddenActionForInactiveAccount('settings');
    else result.error.handle();
  };
  return (
    <ListItem.Master
      switch
      selected={isOn}
      title={translate('PersonalizationViewController.positionsRollover')}
      description={translate('PersonalizationViewController.positionsRollover.description')}
      onPress={() => void toggle()}
      bottomSeparator
      testID="positions-rollover"
    />
  );
}

const conversions = {
  BGN: { entry: 'isBgnDisplayConversionEnabledByAccountId', event: 'show-values-in-bgn-changed', property: 'showInBgn' },
  EUR: { entry: 'isEurDisplayConversionEnabledByAccountId', event: 'show-values-in-eur-changed', property: 'showInEur' },
} as const;

function DisplayConversion({ convertTo }: { convertTo: BgnEurCurrency }) {
  const translate = useTranslate();
  const isOn = useDisplayConversionCurrency() !== undefined;
  return (
    <ListItem.Master
      switch
      selected={isOn}
      title={translate(convertTo === 'BGN' ? 'trading-preferences.show-values-in-bgn' : 'trading-preferences.show-values-in-eur')}
      onPress={() => {
        const { entry, event, property } = conversions[convertTo];
        AmplitudeLogger.logEvent(event, { [property]: !isOn });
        const accountId = getAccountId() ?? 0;
        void appLocalStorage.update(entry, ({ value }) => void (value[accountId] = !isOn));
      }}
      testID="display-conversion"
    />
  );
}
