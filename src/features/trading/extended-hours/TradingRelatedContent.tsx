import { useEffect, useRef, useState } from 'react';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { selectIsLoading, setExtendedMarketHoursTradingEnabledLoader } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { FlyoutFooterPortal, FlyoutFooterView } from '@/core/layout/flyouts/flyoutPortals';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreCheckBox } from '@/core/ui/CoreCheckBox';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import type { ScrollViewRef } from '@/core/ui/scrollToElementInScrollView';
import { HorizontalSeparator } from '@/core/ui/separators';
import { extendedMarketHoursSlice } from '@/features/instruments/extendedMarketHoursSlice';
import { extractInstrumentIsEligibleForExtendedHoursTrading } from '@/features/instruments/instrumentFacts';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useGetExtendedHoursTradingConsent } from '../extendedHoursConsent';
import {
  getIsExtendedMarketHoursTradingConsentAccepted,
  getIsExtendedMarketHoursTradingEnabled,
  getIsExtendedMarketHoursTradingSuspended,
  showExtendedMarketHoursTradingSuspendedFlyout,
} from '../extendedHoursTrading';
import { InfoButtonsRow } from './InfoButtonsRow';

type Props = {
  ticker?: string;
  /** Once the customer has switched it on here. */
  onTradingConsentAccepted?: () => void;
  enclosingScrollViewRef?: ScrollViewRef;
};

const selectIsSwitching = selectIsLoading(setExtendedMarketHoursTradingEnabledLoader);

const Consent = () => (
  <CoreText.DescriptionLight flex={1} alignSelf="center">
    {useTranslate()('extended-hours.flyout.trading-consent')}
  </CoreText.DescriptionLight>
);

/** What the customer agrees to before orders run outside the regular hours, and the button that lets them. */
export function TradingRelatedContent({ ticker, onTradingConsentAccepted, enclosingScrollViewRef }: Props) {
  const translate = useTranslate();
  const insets = useContainerSafeAreaInsets();
  const instrument = useInstrument(ticker);
  const isEligible = !ticker || extractInstrumentIsEligibleForExtendedHoursTrading(instrument);
  const known = useReduxState(getIsExtendedMarketHoursTradingConsentAccepted);
  // Not every way here has asked for it.
  const { data: earlier } = useGetExtendedHoursTradingConsent(known === undefined ? {} : null);
  const hasConsented = known ?? earlier?.accepted ?? false;
  const isEnabled = useReduxState(getIsExtendedMarketHoursTradingEnabled) ?? false;
  const isSuspended = useReduxState(getIsExtendedMarketHoursTradingSuspended);
  const isSwitching = useReduxState(selectIsSwitching);
  const setIsEnabled = useReduxAction(extendedMarketHoursSlice.actions.setIsTradingEnabled);
  const [isTicked, setIsTicked] = useState(hasConsented);
  const wasEnabled = useRef(isEnabled).current;
  const consent = useShakeableRef();
  useEffect(() => {
    if (!wasEnabled && isEnabled) onTradingConsentAccepted?.();
  }, [wasEnabled, isEnabled, onTradingConsentAccepted]);

  const enable = () => {
    if (isSuspended) showExtendedMarketHoursTradingSuspendedFlyout();
    else if (isTicked || hasConsented) setIsEnabled(true);
    else consent.current?.shake('consent');
  };
  const hasButton = !isEnabled && isEligible;
  return (
    <CoreView paddingBottom={hasButton ? 0 : getFooterBottomOffset(insets)}>
      <CoreText.DescriptionLight>{translate('extended-hours.flyout.risks')}</CoreText.DescriptionLight>
      <InfoButtonsRow hasRisksButton marginTop={10} marginBottom={20} />
      {!hasConsented && isEligible && (
        <>
          <HorizontalSeparator />
          <CoreAnimations.Shakeable ref={consent} parentScrollViewRef={enclosingScrollViewRef} style={{ paddingVertical: 20 }}>
            <CoreCheckBox
              state={isTicked ? 'checked' : 'unchecked'}
              onPress={() => setIsTicked(!isTicked)}
              RightContentComponent={Consent}
              testID="extended-hours-consent"
            />
          </CoreAnimations.Shakeable>
        </>
      )}
      {hasButton && (
        <FlyoutFooterPortal>
          <FlyoutFooterView backgroundColor="mainBackground" paddingHorizontal={20} paddingTop={20}>
            <CoreButton.Primary text={translate('UIControls.enable')} loading={isSwitching} onPress={enable} />
          </FlyoutFooterView>
        </FlyoutFooterPortal>
      )}
    </CoreView>
  );
}
