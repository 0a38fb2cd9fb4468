import { useReduxAction } from '@/core/centralStore/centralStore';
import { getGlobalLoader } from '@/core/centralStore/loaders';
import { useTradingTypeOrDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, type CoreViewProps, type MarginKey } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { GiftImage } from '@/core/ui/images/badgeImages';
import { useHasInviteAFriendCampaign } from './invite/inviteAFriendInfo';
import { inviteAFriendSlice } from './invite/inviteAFriendSlice';

const MAX_WIDTH = 690;

/** Leads to the invitations while they bring something. */
export function GetFreeSharesTile(props: Pick<CoreViewProps, MarginKey>) {
  const translate = useTradingTypeOrDealerSpecificTranslate();
  const openDashboard = useReduxAction(inviteAFriendSlice.actions.openDashboard);
  return (
    <CoreAnimations.Collapsible key={useTranslationLanguageCode()} collapsed={!useHasInviteAFriendCampaign()}>
      <CoreRow
        {...props}
        flexGrow={1}
        maxWidth={MAX_WIDTH}
        padding={18}
        borderRadius={10}
        borderWidth={1}
        borderColor="stroke"
        backgroundColor="mainBackground"
        onPress={() => openDashboard({ loaderName: getGlobalLoader('with-mask'), sourceUI: 'portfolio' })}
        testID="get-free-shares-tile"
      >
        <GiftImage marginRight={18} />
        <CoreText.ContentLight flex={1} lineHeight="compact">
          {translate('invite-a-friend.get-free-shares')}
        </CoreText.ContentLight>
        <Icon name="forward-arrow" size={13} color="icon" />
      </CoreRow>
    </CoreAnimations.Collapsible>
  );
}
