import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutFooterPortal } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { BottomActions } from '@/core/ui/BottomActions';
import { Customer } from '@/store/customer/customerActions';
import { useGetEligibleTradingTypesEndpoint } from '@/store/customer/eligibleTradingTypes';
import { ActivateAccountLocalizationKeyByTradingType } from '../activateAccountTexts';
import { TradingTypeIntroContent } from '../TradingTypeIntroContent';
import type { TradingTypeIntroParams } from '../tradingTypeIntroFlyout';

/** Says what the account is for, and opens it where the customer may have one. */
export function TradingTypeIntroFlyoutContent({ tradingType, sourceUI, close }: FlyoutContentProps<TradingTypeIntroParams>) {
  const translate = useTranslate();
  const offer = useGetEligibleTradingTypesEndpoint({}).data?.LIVE?.find((config) => config.tradingType === tradingType);
  useEffect(() => {
    AmplitudeLogger.logEvent('trading-type-intro-open', { sourceUI });
    // oxlint-disable-next-line react/exhaustive-deps -- once, when it opens
  }, []);
  const open = () => {
    close();
    Customer.actions.createCustomerAccount({ tradingType });
  };
  return (
    <>
      <TradingTypeIntroContent tradingType={tradingType} accountType="LIVE" />
      <FlyoutFooterPortal>
        <BottomActions
          primaryButton={offer && { text: translate(ActivateAccountLocalizationKeyByTradingType[tradingType]), onPress: open }}
        />
      </FlyoutFooterPortal>
    </>
  );
}
