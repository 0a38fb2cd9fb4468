/*
 * Warns of a very volatile instrument and answers true when the customer presses the button. The
 * checkbox decides whether that consent holds for this order alone or is remembered for later
 * ones. However the flyout goes away, one event tells how: `accept` notes the outcome in a ref,
 * and the cleanup of an effect logs it when the component unmounts.
 */
import { useEffect, useRef, useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { dispatch } from '@/core/centralStore/centralStore';
import { prefsSlice } from '@/core/flags/prefsSlice';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutFooterPortal, FlyoutFooterView } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { refuseUnreadPress } from '@/core/ui/components/refuseUnreadPress';
import { useRoomForPicture } from '@/core/ui/components/useRoomForPicture';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreCheckBox } from '@/core/ui/CoreCheckBox';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { PriceVolatilityImage } from '@/core/ui/images/investingImages';
import { HorizontalSeparator } from '@/core/ui/separators';
import { settings } from '@/core/util/buildSettings';
import { useEventCallback } from '@/core/util/hooks';
import { ServerTime } from '@/core/util/serverTime';
import { getInstrumentBaseLoggingPropsForTicker } from '@/features/instruments/instrumentsStore';
import { useSetVolatileInstrumentRiskConsent } from '../riskConfirmations';

const CheckBoxDescription = () => (
  <CoreText.DescriptionLight flex={1} alignSelf="center">
    {useTranslate()('InstrumentVolatilityWarning.v2.checkbox')}
  </CoreText.DescriptionLight>
);

export function VolatileInstrumentWarningFlyoutContent({ ticker, close }: FlyoutContentProps<{ ticker: string }, boolean>) {
  const translate = useTranslate();
  const [isChecked, setIsChecked] = useState(false);
  // A ref and not state, since the cleanup has to read the value as it stands at the end and
  // nothing on screen depends on it. It begins as 'closed', which stays true for every way out but
  // the button.
  const outcome = useRef<'closed' | 'consented' | 'consented-do-not-show-again'>('closed');
  const logOutcome = useEventCallback(() =>
    AmplitudeLogger.logEvent('volatile-instrument-warning-closed', {
      ...getInstrumentBaseLoggingPropsForTicker(ticker),
      action: outcome.current,
    }),
  );
  // The effect does nothing on mount; it returns `logOutcome` as its cleanup, so the event is sent
  // on unmount.
  useEffect(() => logOutcome, [logOutcome]);
  const { hasRoom, onContentLayout, onFooterLayout } = useRoomForPicture();

  const accept = () => {
    if (refuseUnreadPress()) return;
    // Has to be set before `close`, or the event would still say 'closed'.
    outcome.current = isChecked ? 'consented-do-not-show-again' : 'consented';
    if (isChecked) {
      // `requestOrReuseVolatileInstrumentConsent` compares this timestamp with a lifetime of 90
      // days: after 89 days the order goes on unasked, at 90 the volatility is looked up again.
      // Without the tick nothing is stored, and the next order can bring the warning back.
      dispatch(prefsSlice.actions.setAndPersist({ type: 'customer', key: 'volatilityConsentTimestamp', value: ServerTime.now() }));
      // Sent without waiting for the answer, as the stored timestamp is what later orders are
      // checked against.
      void useSetVolatileInstrumentRiskConsent.execute({ body: { accepted: true } });
    }
    close(true);
  };
  return (
    <CoreView alignItems="center" gap={20} padding={20} onLayout={onContentLayout}>
      {hasRoom && <PriceVolatilityImage forceDimensions={{ width: 160, height: 160 }} />}
      <CoreText.Heading role="heading" textAlign="center" lineHeight="compact">
        {translate('InstrumentVolatilityWarning.title')}
      </CoreText.Heading>
      <CoreText.ContentLight textAlign="center">
        {translate('InstrumentVolatilityWarning.mainContent', { volatileInstrumentWarningUrl: settings.priceVolatilityArticleUrl })}
      </CoreText.ContentLight>
      <FlyoutFooterPortal>
        <HorizontalSeparator />
        <FlyoutFooterView paddingHorizontal={20} paddingTop={20} gap={20} onLayout={onFooterLayout}>
          <CoreCheckBox
            state={isChecked ? 'checked' : 'unchecked'}
            onPress={() => setIsChecked(!isChecked)}
            RightContentComponent={CheckBoxDescription}
          />
          <CoreButton.Primary text={translate('UIControls.OK')} onPress={accept} />
        </FlyoutFooterView>
      </FlyoutFooterPortal>
    </CoreView>
  );
}
