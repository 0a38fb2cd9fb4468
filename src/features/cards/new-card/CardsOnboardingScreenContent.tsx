/*
 * Presents what a card offers and picks the one action that fits the account: switching to an
 * Invest account, getting a card, trying again, or joining the waitlist. The kind of account is
 * decided first, then the feature flag, and only then the place in the queue. Button and text are
 * derived from the same conditions, so a change to one usually needs the matching change in the
 * other. While the screen is mounted, a shared store says so to the rest of the app.
 */
import { useEffect } from 'react';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions, useContainerSafeAreaInsets } from '@/core/layout/container';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useOneAtATime } from '@/core/util/hooks';
import { CardsLocalStorage } from '@/features/wallets/cardsLocalStorage';
import { useCardsFeatureFlags, useGetCardsFeatureFlags } from '@/store/customer/cardsFeatureFlags';
import { useAccountId, useAccountTradingType, useAccountType } from '@/store/customer/customer';
import { switchToSupportedAccount } from '@/store/session/switchToSupportedAccount';
import { CardsOnboardingPromoItem } from '../campaign/CardsOnboardingPromoItem';
import { CardPreview } from '../card-picture/CardPreview';
import { useIsOnCardsWaitlistEndpoint } from '../cardsEndpoints';
import { useCardsOnboardingScreensStore } from '../cardsOnboardingScreen';
import { useGetCardsCashbackTerms } from '../cardTransactionsEndpoints';
import { cardsNewCardScreen } from '../newCardScreens';
import { cardsWaitlistFlyout } from '../waitlist/cardsWaitlistFlyouts';

/** What a card is good for. Where there are none yet, a place in the queue. */
export function CardsOnboardingScreenContent({ sourceUI, navigation }: ScreenProps<{ sourceUI: string }>) {
  const t = useTranslate();
  const { width } = useContainerDimensions();
  const { top } = useContainerSafeAreaInsets();
  const flags = useGetCardsFeatureFlags({});
  // Neither "yes" nor "no".
  const isUnknown = flags.data === null;
  const { isCardFeatureEnabled } = useCardsFeatureFlags();
  // Only an account with the feature passes arguments; others pass null. Without terms the
  // cashback item uses its title without a percentage, so a failed request leaves no gap.
  const terms = useGetCardsCashbackTerms(isCardFeatureEnabled ? {} : null);
  const formatPercent = usePercentFormatter('max-precision', 2);
  const { setIsAnyCardsOnboardingScreenOpened } = useCardsOnboardingScreensStore.getState();
  // The cleanup takes the mark back however the screen goes away, by the close button, a gesture
  // or a switch of account.
  useEffect(() => {
    setIsAnyCardsOnboardingScreenOpened(true);
    return () => setIsAnyCardsOnboardingScreenOpened(false);
  }, [setIsAnyCardsOnboardingScreenOpened]);

  const getCard = cardsNewCardScreen.useOpen({ sourceUI }, { strategy: 'drill-or-modal' });
  const joinQueue = cardsWaitlistFlyout.useOpen();
  // A card spends the real money of an Invest account, and is offered in others, too.
  const isInvest = useAccountTradingType() === 'EQUITY';
  // Demo accounts count as elsewhere even when their trading type is the right one, because a card
  // needs real money.
  const isElsewhere = useAccountType() === 'DEMO' || !isInvest;
  // The queue matters only to a real Invest account whose flags have been read and say no. In the
  // other cases null is passed in place of arguments.
  const queue = useIsOnCardsWaitlistEndpoint(isElsewhere || isCardFeatureEnabled || isUnknown ? null : {});
  // Zero stands for no account, so the lookup in local storage below has a key in any case.
  const accountId = useAccountId() ?? 0;
  // The server's answer wins, even when it is "no", since only a missing one falls through to the
  // local note. That note is kept by account, so joining with one account doesn't show another as
  // waiting.
  const isWaiting =
    !isElsewhere && !isCardFeatureEnabled && (queue.data?.isInWaitlist ?? CardsLocalStorage.get('waitlistJoinedByAccountId')[accountId]);
  // The screen is closed before the switch begins, and the handler carries on after that, so
  // nothing behind the await may rely on the screen.
  const goToInvest = useOneAtATime(async () => {
    navigation?.close();
    await switchToSupportedAccount({ targetAccountTypes: ['EQUITY'], canAssociateNewAccount: true, sourceUI: 'plug' });
  });
  // Leaves 90 points beside the card and stops at 300: a container 375 wide gives 285, and from
  // 390 on it's 300. The stack's height follows from it by the card's proportions, 300 * 221 / 350
  // or about 189, plus 50 for the offsets and the tilt.
  const cardWidth = Math.min(300, width - 90);
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingTop: top + 10, paddingHorizontal: DefaultScrollViewPadding, gap: 10 }}
      bottomActionsProps={{
        primaryButton: isElsewhere
          ? { text: t('cards.onboarding.go-to-invest'), onPress: goToInvest, testID: 'go-to-invest' }
          : isCardFeatureEnabled
            ? { text: t('cards.onboarding.get-card'), onPress: getCard, testID: 'get-card' }
            : flags.error && isUnknown
              ? { text: t('UIControls.tryAgain'), onPress: () => flags.refresh(), loading: flags.isLoading, testID: 'retry-cards' }
              : isWaiting
                ? undefined
                : {
                    text: t('cards.onboarding.join-waitlist'),
                    onPress: joinQueue,
                    loading: isUnknown || queue.isLoadingWithNoData,
                    testID: 'join-cards-waitlist',
                  },
      }}
      testID="cards-onboarding-screen"
    >
      <CoreButton.Icon
        icon="ic_close"
        iconSize={32}
        alignSelf="flex-start"
        marginLeft={-10}
        aria-label={t('UIControls.close')}
        onPress={() => navigation?.close()}
        testID="close-cards-onboarding"
      />
      <CoreView alignItems="center" height={(cardWidth * 221) / 350 + 50} marginTop={5} aria-hidden>
        <CoreView position="absolute" top={34} transform={[{ rotate: '-9deg' }, { translateX: -14 }]}>
          <CardPreview size="medium" width={cardWidth} color="PINK" />
        </CoreView>
        <CoreView position="absolute" top={10} transform={[{ rotate: '4deg' }, { translateX: 10 }]}>
          <CardPreview size="medium" width={cardWidth} color="BLACK" />
        </CoreView>
      </CoreView>
      <CoreText.Heading role="heading" textAlign="center" lineHeight="compact" marginTop={15}>
        {t('cards.onboarding.title')}
      </CoreText.Heading>
      <CoreText.ContentLight textAlign="center" lineHeight="compact" marginBottom={10}>
        {t(
          isElsewhere
            ? 'cards.onboarding.elsewhere'
            : isCardFeatureEnabled || isUnknown
              ? 'cards.onboarding.text'
              : isWaiting
                ? 'cards.onboarding.waiting'
                : 'cards.onboarding.not-yet',
        )}
      </CoreText.ContentLight>
      <CardsOnboardingPromoItem
        icon="money-plus-off-fill-off"
        isLoading={terms.isLoadingWithNoData && isCardFeatureEnabled}
        title={
          terms.data
            ? t('cards.onboarding.cashback.title', { percentage: formatPercent(terms.data.coefficients.active) })
            : t('cards.onboarding.cashback.title-plain')
        }
        subtitle={t('cards.onboarding.cashback.text')}
      />
      <CardsOnboardingPromoItem
        icon="pies-fill-no"
        title={t('cards.onboarding.change.title')}
        subtitle={t('cards.onboarding.change.text')}
      />
      <CardsOnboardingPromoItem icon="freeze" title={t('cards.onboarding.control.title')} subtitle={t('cards.onboarding.control.text')} />
    </CoreScrollView>
  );
}
