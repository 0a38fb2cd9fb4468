import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { refuseUnreadPress } from '@/core/ui/components/refuseUnreadPress';
import { getCustomerCountryOfResidence, getCustomerDealer } from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';
import { useGetEligibleTradingTypesEndpoint } from '@/store/customer/eligibleTradingTypes';
import { acceptRisks } from '../acceptRisks';
import { ActivateAccountLocalizationKeyByTradingType } from '../activateAccountTexts';
import type { TradingTypeIntroParams } from '../tradingTypeIntroFlyout';
import { TradingTypeIntroContent } from './TradingTypeIntroContent';

/** Says what the account is for, and opens it where the customer may have one. */
export function TradingTypeIntroFlyoutContent({
  tradingType,
  subSystem = 'LIVE',
  sourceUI,
  close,
}: FlyoutContentProps<TradingTypeIntroParams>) {
  const translate = useTranslate();
  const offer = useGetEligibleTradingTypesEndpoint({}).data?.[subSystem]?.find((config) => config.tradingType === tradingType);
  useEffect(() => {
    AmplitudeLogger.logEvent('trading-type-intro-open', { sourceUI });
    // oxlint-disable-next-line react/exhaustive-deps -- once, when it opens
  }, []);
  const open = async () => {
    if (refuseUnreadPress()) return;
    close();
    const holder = { dealer: getCustomerDealer(), countryCode: getCustomerCountryOfResidence() };
    if (subSystem === 'LIVE' && !(await acceptRisks(tradingType, holder, sourceUI))) return;
    Customer.actions.createCustomerAccount({ tradingType, subSystem });
  };
  const label = subSystem === 'LIVE' ? ActivateAccountLocalizationKeyByTradingType[tradingType] : 'UIControls.practiceWithVirtualMoney';
  return (
    <>
      <TradingTypeIntroContent tradingType={tradingType} accountType={subSystem} />
      <FlyoutActions
        primaryButton={offer && { text: translate(label), onPress: open }}
        description={offer ? (subSystem === 'LIVE' ? translate('accounts.opens-live') : undefined) : translate('accounts.not-offered')}
      />
    </>
  );
}
