/*
 * Fills the shared copying flyout with a community pie looked up by its id, and treats the
 * customer's own pie differently. Agreeing closes the flyout, logs the agreement and then passes
 * control to onButtonPress.
 */
import { useCallback } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { runAfterInteractions } from '@/core/layout/interactions';
import { useEventCallback } from '@/core/util/hooks';
import { useOwnSocialUsername } from '@/features/social/ownSocialProfile';
import { convertSocialPieSliceToPieSliceWithPercentsOnly, useSocialPie } from '@/features/social/socialPies';
import { CopyPieFlyoutContent } from '../copy-ready-made/CopyPieFlyoutContent';
import type { CopySocialPieFlyoutProps } from '../copySocialPieFlyout';
import { LinkedPiePreview } from '../linked/LinkedPiePreview';

/**
 * Kept outside the component, so that each render passes the same object.
 */
const loggingProps = { sourceUI: 'copy-pie-pie-preview' };

export function CopySocialPieFlyoutContent({ pieId, onButtonPress, close }: FlyoutContentProps<CopySocialPieFlyoutProps>) {
  const translate = useTranslate();
  const pie = useSocialPie(pieId);
  const ownUsername = useOwnSocialUsername();
  const leave = useEventCallback(() => close());
  // The first check matters when neither name is known: two undefined values would be equal, and a
  // stranger's pie would pass for the customer's own.
  const isOwn = !!ownUsername && pie?.creator?.username === ownUsername;
  // The identity holds until one of the dependencies changes, so the preview isn't remounted on
  // other renders.
  const Preview = useCallback(
    () => (
      <LinkedPiePreview
        pieId={Number(pieId)}
        pieType={isOwn ? 'own' : 'social'}
        pieName={pie?.name}
        pieSlices={pie?.slices.map(convertSocialPieSliceToPieSliceWithPercentsOnly)}
        pieCreator={pie?.creator}
        loggingProps={loggingProps}
        onProfilePress={leave}
      />
    ),
    [pieId, isOwn, pie, leave],
  );
  if (!pie) return null;
  return (
    <CopyPieFlyoutContent
      PiePreviewComponent={Preview}
      isCopyingOwnPie={isOwn}
      description={pie.creator && translate('social.pie.copy.link-explanation', { username: pie.creator.username })}
      onNextPress={() => {
        close();
        // Only the logging depends on a name; a pie without one is copied all the same.
        if (pie.name) {
          AmplitudeLogger.logEvent('ready-made-pie-copy-confirmation-agreed', {
            type: 'community',
            communityPieId: pie.id,
            communityPieName: pie.name,
          });
        }
        runAfterInteractions(onButtonPress);
      }}
    />
  );
}
