import { useEffect, useMemo } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { PresentationFlyoutContent } from '@/core/ui/components/PresentationFlyoutContent';
import { Customer } from '@/store/customer/customerActions';
import { useGetEligibleTradingTypesEndpoint } from '@/store/customer/eligibleTradingTypes';
import { ActivateAccountLocalizationKeyByTradingType } from '../activateAccountTexts';
import type { TradingTypeIntroParams } from '../tradingTypeIntroFlyout';
import { TradingTypeLogo } from '../TradingTypeLogo';
import { getLocalizedTradingTypeDescription } from '../tradingTypeTexts';

/** Says what the account is for, and opens it where the customer may have one. */
export function TradingTypeIntroFlyoutContent({ tradingType, sourceUI, close }: FlyoutContentProps<TradingTypeIntroParams>) {
  const translate = useTranslate();
  const offer = useGetEligibleTradingTypesEndpoint({}).data?.LIVE?.find((config) => config.tradingType === tradingType);
  useEffect(() => {
    AmplitudeLogger.logEvent('trading-type-intro-open', { sourceUI });
    // oxlint-disable-next-line react/exhaustive-deps -- once, when it opens
  }, []);
  const Logo = useMemo(() => () => <TradingTypeLogo tradingType={tradingType} type="horizontal-big" />, [tradingType]);
  const open = () => {
    close();
    Customer.actions.createCustomerAccount({ tradingType });
  };
  return (
    <PresentationFlyoutContent
      close={close}
      ImageComponent={Logo}
      title={getLocalizedTradingTypeDescription(tradingType, offer?.data, translate)}
      primaryButton={offer && { text: translate(ActivateAccountLocalizationKeyByTradingType[tradingType]), onPress: open }}
    />
  );
}
