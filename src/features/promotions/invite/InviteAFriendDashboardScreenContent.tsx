import { useEffect, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewInstance } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { getFetchInviteAFriendInviteProgressLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useCurrencyFormatter, useDateFormatter } from '@/core/l10n/formatterHooks';
import { useDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { InviteAFriendCampaignInfo, InviteAFriendInvite, InviteAFriendStats } from '@/core/schemas/promotions';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { SinkingPicture } from '@/core/ui/components/SinkingPicture';
import { StatsTile } from '@/core/ui/components/StatsTile';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { DeviceHeights } from '@/core/ui/DeviceHeights';
import { useIsTextLarge } from '@/core/ui/fontScale';
import { Icon } from '@/core/ui/Icon';
import { InviteAFriendToneDownVariantBlueImage } from '@/core/ui/images/communityImages';
import { Loader } from '@/core/ui/Loader';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useColors } from '@/core/ui/theme';
import { useEventCallback } from '@/core/util/hooks';
import { ServerTime } from '@/core/util/serverTime';
import { getContactByInvite } from './contactsSlice';
import { getContactTitle } from './getContactTitle';
import type { TitleContext } from './InviteAFriendHeader';
import { getHasActiveCampaign, isShareAhead, useInviteAFriendInfo } from './inviteAFriendInfo';
import { getInvitations, inviteAFriendSlice } from './inviteAFriendSlice';
import { InviteAFriendDashboardInvitePreviewCircle } from './InvitePreviewCircle';
import { freeSharesDisclosureFlyout, inviteAFriendContactsScreen } from './inviteScreens';

const PADDING = 20;
const PICTURE_RATIO = 230 / 390;
const ROW_HEIGHT = 68;

/** What inviting friends brings, and who is on the way. */
export function InviteAFriendDashboardScreenContent({ inviteId, useScreenContext }: ScreenProps<{ inviteId?: string }, TitleContext>) {
  const translate = useDealerSpecificTranslate();
  const colors = useColors();
  const { width, height } = useContainerDimensions();
  const dashboard = useReduxState(getInvitations);
  const openInvite = useReduxAction(inviteAFriendSlice.actions.openInviteInfoFlyout);
  const info = useInviteAFriendInfo();
  const formatBonus = useCurrencyFormatter('integer', info.eligible ? info.currencyCode : undefined);
  const scrollView = useRef<ScrollViewInstance>(null);
  const campaign = useShakeableRef();
  const scrollY = useSharedValue(0);
  const [{ isTitleAway = false }, setContext] = useScreenContext();

  const linkedInvite = dashboard.open ? dashboard.invites.find(({ id }) => String(id) === inviteId) : undefined;
  const openLinkedInvite = useEventCallback(() => {
    if (linkedInvite) openInvite(linkedInvite);
  });
  useEffect(() => {
    const timer = setTimeout(openLinkedInvite, 500);
    return () => clearTimeout(timer);
  }, [openLinkedInvite]);

  // They close with the account, and this screen a moment later.
  if (!dashboard.open) return null;
  const { campaignInfo, stats, invites } = dashboard;
  const isActive = getHasActiveCampaign(campaignInfo, ServerTime.now());
  const pictureHeight = width * PICTURE_RATIO;
  // Gone before the headline comes over it.
  const fadeLength = pictureHeight / 3;
  const Title = height <= DeviceHeights.iPhone8 ? CoreText.Subheading : CoreText.Heading;

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { y } = nativeEvent.contentOffset;
    scrollY.value = Math.min(fadeLength, Math.max(0, y));
    const isAway = y > pictureHeight + 40;
    if (isAway !== isTitleAway) setContext({ isTitleAway: isAway });
  };
  const inviteFriends = () => {
    if (!isActive) return campaign.current?.shake();
    AmplitudeLogger.logEvent('invite-a-friend-dashboard-invite-contacts-tap');
    return inviteAFriendContactsScreen.open();
  };

  return (
    <CoreView flex={1} backgroundColor="brandBackground">
      <SinkingPicture scrollY={scrollY} height={fadeLength}>
        <InviteAFriendToneDownVariantBlueImage forceDimensions={{ width, height: pictureHeight, resizeMode: 'contain' }} />
      </SinkingPicture>
      <CoreScrollView
        ref={scrollView}
        onScroll={onScroll}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ flexGrow: 1, padding: 0, paddingTop: pictureHeight }}
        bottomActionsProps={{
          primaryButton: {
            text: translate('UIControls.inviteFriends'),
            onPress: inviteFriends,
            faded: !isActive,
            testID: 'invite-friends-button',
          },
        }}
      >
        <CoreView alignItems="center" gap={4} paddingHorizontal={PADDING} paddingBottom={PADDING}>
          <Title plain role="heading" color={colors.white} weight={500} textAlign="center" lineHeight="compact">
            {translate('invite-a-friend.dashboard.title', { currencyValue: formatBonus(info.eligible ? info.maxBonusAmount : 0) })}
          </Title>
          <CoreText.ContentLight color="white" weight={500} textAlign="center" lineHeight="compact">
            {translate('invite-a-friend.dashboard.subtitle')}
          </CoreText.ContentLight>
        </CoreView>
        {/* Behind the button the page goes on as it ends. */}
        <CoreView position="absolute" bottom={0} left={0} right={0} height={200} backgroundColor="mainBackground" />
        <CoreView flexGrow={1} paddingTop={PADDING} borderTopLeftRadius={24} borderTopRightRadius={24} backgroundColor="mainBackground">
          <InviteAFriendDashboardAlltimeStats stats={stats} />
          <CoreAnimations.Shakeable ref={campaign} parentScrollViewRef={scrollView}>
            <CampaignRow campaignInfo={campaignInfo} isActive={isActive} />
          </CoreAnimations.Shakeable>
          {invites.length === 0 && (
            <CoreText.ContentLight color="text2" paddingHorizontal={PADDING} paddingVertical={10}>
              {translate('invite-a-friend.no-friends')}
            </CoreText.ContentLight>
          )}
          {invites.map((invite, index) => (
            <InviteRow key={invite.id} invite={invite} isLast={index === invites.length - 1} onPress={() => openInvite(invite)} />
          ))}
          <LinkButtons />
        </CoreView>
      </CoreScrollView>
    </CoreView>
  );
}

function InviteAFriendDashboardAlltimeStats({ stats }: { stats: InviteAFriendStats }) {
  const translate = useDealerSpecificTranslate();
  const format = useCurrencyFormatter('precision-2', stats.currencyCode);
  return (
    <CoreView flexDirection="row" gap={10} paddingHorizontal={PADDING}>
      <StatsTile
        label={translate('invite-a-friend.dashboard.section.stats.tiles.rewards')}
        value={String(stats.totalBonuses)}
        valueSize="large"
      />
      <StatsTile
        label={translate('invite-a-friend.dashboard.section.stats.tiles.value')}
        value={format(stats.totalValue)}
        valueSize="large"
      />
    </CoreView>
  );
}

/** How many more friends count, and until when. */
function CampaignRow({ campaignInfo, isActive }: { campaignInfo: InviteAFriendCampaignInfo; isActive: boolean }) {
  const translate = useDealerSpecificTranslate();
  const formatDate = useDateFormatter('custom', { day: 'numeric', month: 'long' }).format;
  const { from, to, bonuses = 0, maxBonuses } = campaignInfo;
  const count = maxBonuses === undefined ? undefined : Math.max(0, maxBonuses - bonuses);
  const getText = () => {
    if (!isActive) {
      const isAhead = from > ServerTime.now();
      return translate(isAhead ? 'invite-a-friend.campaign.ahead' : 'invite-a-friend.campaign.over', { date: formatDate(from) });
    }
    if (count === 0) return translate('invite-a-friend.campaign.none-left');
    if (count !== undefined) {
      return to
        ? translate('invite-a-friend.campaign.more-until', { count, date: formatDate(to) })
        : translate('invite-a-friend.campaign.more', { count });
    }
    return to ? translate('invite-a-friend.campaign.until', { date: formatDate(to) }) : '';
  };
  return (
    <CoreView
      {...(useIsTextLarge() ? { gap: 4 } : ({ flexDirection: 'row', alignItems: 'center', gap: 12 } as const))}
      paddingHorizontal={PADDING}
      paddingTop={24}
      paddingBottom={6}
    >
      <CoreText.ContentTitle role="heading" flexGrow={1} flexShrink={1} lineHeight="compact">
        {translate('invite-a-friend.your-friends')}
      </CoreText.ContentTitle>
      <CoreText.DescriptionLight
        color={isActive && count !== 0 ? 'text2' : 'warning'}
        lineHeight="compact"
        testID="invite-a-friend-campaign"
      >
        {getText()}
      </CoreText.DescriptionLight>
    </CoreView>
  );
}

const getMoment = (invite: InviteAFriendInvite): number =>
  invite.status === 'ongoing' ? invite.registeredAt : invite.status === 'expired' ? invite.expiredAt : invite.bonusClaimedAt;

/** Their name in the address book; else when they came. */
export function useInviteTitle(invite: InviteAFriendInvite): string {
  const translate = useDealerSpecificTranslate();
  const contact = useReduxState((state) => getContactByInvite(state, invite));
  const formatMonth = useDateFormatter('custom', { month: 'long' }).format;
  return contact ? getContactTitle(contact) : translate('invite-a-friend.unknown-friend', { month: formatMonth(getMoment(invite)) });
}

function InviteRow({ invite, isLast, onPress }: { invite: InviteAFriendInvite; isLast: boolean; onPress: () => void }) {
  const translate = useDealerSpecificTranslate();
  const contact = useReduxState((state) => getContactByInvite(state, invite));
  const isLoading = useReduxState(selectIsLoading(getFetchInviteAFriendInviteProgressLoader(invite.id)));
  const withoutShare = isShareAhead(invite) ? 'share-ahead' : 'without-share';
  const outcome = invite.status === 'completed' && !invite.referrerDidReceiveBonus ? withoutShare : invite.status;
  return (
    <CoreView paddingLeft={PADDING} onPress={onPress} testID={`invite-${invite.id}`}>
      <CoreRow gap={12} minHeight={ROW_HEIGHT} paddingRight={PADDING} paddingVertical={10}>
        <InviteAFriendDashboardInvitePreviewCircle invite={invite} contact={contact} size={46} />
        <CoreView flex={1} gap={3}>
          <CoreText.DescriptionRegular plain weight={500} numberOfLines={1} lineHeight="compact">
            {useInviteTitle(invite)}
          </CoreText.DescriptionRegular>
          <CoreText.Caption color="text2" lineHeight="compact">
            {translate(`invite-a-friend.invite.${outcome}`)}
          </CoreText.Caption>
        </CoreView>
        {isLoading ? (
          <Loader flex="unset" indicatorSize="small" />
        ) : (
          <Icon name="direction-direction-forward-thickness-default" size={14} color="altIcon" />
        )}
      </CoreRow>
      {!isLast && <HorizontalSeparator marginLeft={58} />}
    </CoreView>
  );
}

function LinkButtons() {
  const translate = useDealerSpecificTranslate();
  const openDocument = useReduxAction(inviteAFriendSlice.actions.openDocumentFlyout);
  const links = [
    { text: translate('social.label.faq'), icon: 'help', onPress: () => openDocument({ document: 'faq' }) },
    { text: translate('UIControls.termsAndConditions'), icon: 'doc', onPress: () => openDocument({ document: 'terms' }) },
    {
      text: translate('invite-a-friend.share-value-button'),
      icon: 'info',
      onPress: () => freeSharesDisclosureFlyout.open(),
    },
  ];
  return (
    <CoreScrollView
      horizontal
      marginTop={PADDING}
      contentContainerStyle={{ gap: 10, paddingHorizontal: PADDING, paddingBottom: 0 }}
      horizontalScrollArrowsProps={{ small: true, gradient: true }}
    >
      {links.map((link) => (
        <CoreButton.SecondarySmall key={link.icon} iconSize={24} {...link} />
      ))}
    </CoreScrollView>
  );
}
