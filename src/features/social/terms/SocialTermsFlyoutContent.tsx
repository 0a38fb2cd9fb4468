/*
 * Explains the community's rules and takes the customer's consent. The body goes in the flyout
 * itself, while the button is sent to the flyout's footer through a portal with the same props.
 * Consent travels by way of shared data: the button sends the request, and the footer's
 * subscription to the accepted state is what tells the opener and closes the flyout.
 */
import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutFooterPortal } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { BottomActions } from '@/core/ui/BottomActions';
import { refuseUnreadPress } from '@/core/ui/components/refuseUnreadPress';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { useEventCallback } from '@/core/util/hooks';
import { getAccountTradingType } from '@/store/customer/customer';
import { useAcceptSocialTerms, useGetDidAcceptSocialTerms } from '../socialTerms';
import type { SocialTermsParams } from './socialTermsFlyout';

/**
 * The id is part of two translation keys: "advice" reads social.terms.advice.title for the heading
 * and social.terms.advice for the text below it. A new rule needs both.
 */
const rules = [
  { id: 'advice', icon: 'messages' },
  { id: 'holdings', icon: 'pies-fill-no' },
  { id: 'respect', icon: 'status-warning-fill-no' },
  { id: 'public', icon: 'views' },
];

/** What the community is, and how people treat each other there. */
export function SocialTermsFlyoutContent(props: FlyoutContentProps<SocialTermsParams>) {
  const translate = useTranslate();
  return (
    <CoreView paddingHorizontal={20} gap={20} testID="social-terms">
      <CoreText.ContentLight color="text2">{translate('social.terms.description')}</CoreText.ContentLight>
      {rules.map(({ id, icon }) => (
        <CoreView key={id} flexDirection="row" gap={15}>
          <Icon name={icon} size={24} color="icon" />
          <CoreView flex={1} gap={3}>
            <CoreText.ContentStrong lineHeight="compact">{translate(`social.terms.${id}.title`)}</CoreText.ContentStrong>
            <CoreText.DescriptionLight color="text2" lineHeight="compact">
              {translate(`social.terms.${id}`)}
            </CoreText.DescriptionLight>
          </CoreView>
        </CoreView>
      ))}
      <FlyoutFooterPortal>
        <SocialTermsFlyoutFooter {...props} />
      </FlyoutFooterPortal>
    </CoreView>
  );
}

export function SocialTermsFlyoutFooter({ sourceUI, onDidAccept, close }: FlyoutContentProps<SocialTermsParams>) {
  const translate = useTranslate();
  const { execute, isLoading } = useAcceptSocialTerms();
  // Tells the opener first, then closes. It goes through useEventCallback so that the effect below
  // can depend on it without subscribing anew for new props.
  const conclude = useEventCallback(() => {
    onDidAccept();
    close();
  });
  // Also what another request has found out.
  useEffect(() => useGetDidAcceptSocialTerms.onDataUpdated((data) => data?.disclaimerAccepted && conclude()), [conclude]);
  // Doesn't close the flyout itself: that is left to the subscription above. A refused press sends
  // nothing, and a failed request goes to its error's own handler, with no event logged and the
  // flyout left open for another try.
  const accept = async () => {
    if (refuseUnreadPress()) return;
    const result = await execute({});
    if (!result.ok) return result.error.handle();
    AmplitudeLogger.logEvent('social-terms-accepted', { accountTradingType: getAccountTradingType(), sourceUI });
  };
  return (
    <BottomActions
      primaryButton={{ text: translate('UIControls.iConfirm'), onPress: accept, loading: isLoading, testID: 'accept-social-terms-button' }}
    />
  );
}
