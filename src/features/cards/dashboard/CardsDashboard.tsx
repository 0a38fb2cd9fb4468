import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { useBoundScreenOpener, useIsDetached } from '@/core/layout/layoutContexts';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount } from '@/core/ui/CurrencyAmount';
import { useFontScale } from '@/core/ui/fontScale';
import { ListItem } from '@/core/ui/ListItem';
import { repeat } from '@/core/ui/repeat';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import { sortByDescending } from '@/core/util/collections';
import { Plug } from '@/features/promotions/Plug';
import { useEquitySpendingPotFreeFunds } from '@/store/account/cash';
import { useGetCardsFeatureFlags } from '@/store/customer/cardsFeatureFlags';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { formatLastFourDigits, getCardWidth } from '../card-picture/cardLook';
import { CardPreview } from '../card-picture/CardPreview';
import type { Card } from '../cardSchemas';
import { useGetCardPinIsSet, useGetCards } from '../cardsEndpoints';
import { cardDetailsScreen } from '../details/cardDetailsScreen';
import { getRouteCardId } from '../details/routeCards';
import { FreezeButton } from '../freeze-card/FreezeButton';
import { useCardLimitsPress } from '../limits/CardLimitsButton';
import { SmallLimitsList } from '../limits/SmallLimitsList';
import { askWhyClosed, explainClosing } from '../new-card/closedByUs';
import { getIsWaitingForDelivery, getShownStatus } from '../new-card/getIsWaitingForDelivery';
import { startCreateNewCardFlow } from '../newCardScreens';
import { cardSetPinScreen } from '../pin/pinScreens';
import { SpendingSections } from '../spending/SpendingSections';
import { spendingPotsMoveCashScreen } from '../spendingPotsMoveCashScreen';
import { LatestPayments } from './LatestPayments';
import { Warning } from './Warning';

const sourceUI = 'cards-dashboard';

/** The card, then what it can spend, then what it spent. */
export function CardsDashboard() {
  const { data, error, isLoading, refresh } = useGetCards({});
  if (error && !data) return <Retry onRetry={refresh} isLoading={isLoading} />;
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, paddingTop: 15, paddingBottom: 30 }}
      testID="cards-dashboard"
    >
      {data && <ClosedByUs cards={data.filter(({ type }) => type === 'PHYSICAL')} />}
      {data && <ClosedByUs cards={data.filter(({ type }) => type === 'VIRTUAL')} />}
      {data ? <Content cards={data.filter(({ status }) => status !== 'TERMINATED')} /> : <Loading />}
    </CoreScrollView>
  );
}

/** Whoever has ordered it may still wait for it, or pay with it. Another one ends that. */
function ClosedByUs({ cards }: { cards: readonly Card[] }) {
  const t = useTranslate();
  const [card] = sortByDescending(cards, ({ id }) => id);
  const text = card && explainClosing(t, card);
  if (!text) return null;
  return (
    <CoreView marginBottom={20}>
      <Warning text={text} onPress={() => askWhyClosed(card)} testID="closed-by-us" />
    </CoreView>
  );
}

const useCardWidth = (): number => getCardWidth(useContainerDimensions().width);
/** Beside the details, the payments need the room. */
const useSmallCardWidth = (): number => Math.min(180, 0.45 * useCardWidth());

/** The oldest stands in front: it keeps its place when it is frozen. */
function Content({ cards: [card, ...others] }: { cards: readonly Card[] }) {
  const t = useTranslate();
  const isBesideDetails = useIsDetached();
  const newCard = () => startCreateNewCardFlow({ sourceUI });
  const isOrderingOff = useGetCardsFeatureFlags({}).data?.isCardFeatureEnabled === false;
  const limits = useCardLimitsPress(sourceUI);
  return (
    <>
      {card ? (
        <>
          {isBesideDetails ? <SmallMainCard card={card} /> : <MainCard card={card} />}
          {getIsWaitingForDelivery(card) && (
            <CoreText.DescriptionLight lineHeight="compact" color="text2" textAlign="center" marginTop={12}>
              {t('cards.on-its-way')}
            </CoreText.DescriptionLight>
          )}
          <OtherCards cards={others} justifyContent={isBesideDetails ? 'flex-start' : 'center'} />
          {[card, ...others].map((each) => each.type === 'PHYSICAL' && <MissingPin key={each.id} card={each} />)}
        </>
      ) : (
        <CoreButton.Primary text={t('cards.onboarding.get-card')} onPress={newCard} testID="get-card" />
      )}
      {card && isBesideDetails ? (
        <CoreView height={15} />
      ) : (
        <CoreRow marginTop={20} marginBottom={15}>
          <Balance />
          <MoveCash size={50} />
        </CoreRow>
      )}
      <SmallLimitsList leftLimit="DAILY" rightLimit="MONTHLY" showWithdrawalLimit onLimitPress={limits.onPress} />
      <Plug id="cards-dashboard" marginTop={20} />
      <LatestPayments mainCard={card} />
      <SpendingSections />
      {!isOrderingOff && (
        <CoreView marginHorizontal={-DefaultScrollViewPadding} marginTop={20}>
          <ListItem.RightArrow title={t('cards.new-card.another')} leftIcon="card" onPress={newCard} testID="new-card" />
        </CoreView>
      )}
    </>
  );
}

function useOpenDetails(card: Card) {
  const isDetached = useIsDetached();
  const openDetails = useBoundScreenOpener(cardDetailsScreen.open);
  return () => openDetails({ cardId: getRouteCardId(card), sourceUI }, { behaviour: isDetached ? 'reset' : 'push' });
}

const OtherCards = ({ cards, justifyContent }: { cards: readonly Card[]; justifyContent: 'center' | 'flex-start' }) =>
  cards.length > 0 && (
    <CoreView flexDirection="row" flexWrap="wrap" justifyContent={justifyContent} gap={10} marginTop={12}>
      {cards.map((card) => (
        <OtherCard key={card.id} card={card} />
      ))}
    </CoreView>
  );

function OtherCard({ card }: { card: Card }) {
  return (
    <CoreRow
      gap={8}
      height={40}
      paddingHorizontal={12}
      borderRadius={20}
      backgroundColor="altBackground"
      onPress={useOpenDetails(card)}
      testID="other-card"
    >
      <CardPreview size="tiny" width={32} color={card.color} type={card.type} status={getShownStatus(card)} />
      <CoreText.DescriptionLight lineHeight="compact" monospacedDigits>
        {formatLastFourDigits(card.lastFour, 'short')}
      </CoreText.DescriptionLight>
    </CoreRow>
  );
}

/** Else its owner hears of it at the till. */
function MissingPin({ card }: { card: Card }) {
  const t = useTranslate();
  const { data } = useGetCardPinIsSet(getIsWaitingForDelivery(card) ? null : { path: { cardId: card.id } });
  const setPin = cardSetPinScreen.useOpen({ cardId: card.id }, { strategy: 'modal' });
  if (data?.isSet !== false) return null;
  return (
    <CoreView marginTop={15}>
      <Warning text={t('cards.no-pin', { card: formatLastFourDigits(card.lastFour, 'short') })} onPress={setPin} testID="missing-pin" />
    </CoreView>
  );
}

const CardButtonLook = { flex: 1, paddingHorizontal: 8, iconSize: 18, spaceBetweenTextAndIcon: 6 };

function MainCard({ card }: { card: Card }) {
  const t = useTranslate();
  const width = useCardWidth();
  const showDetails = useOpenDetails(card);
  const limits = useCardLimitsPress(sourceUI);
  // Three buttons stand beneath the card: where there is little room, their words have it all.
  const hasIcon = width / useFontScale() >= 350;
  return (
    <CoreView alignItems="center">
      <CoreView onPress={showDetails} testID="dashboard-card">
        <CardPreview size="big" width={width} color={card.color} status={getShownStatus(card)} type={card.type} lastFour={card.lastFour} />
      </CoreView>
      <CoreView flexDirection="row" gap={10} marginTop={15} width={width}>
        <CoreButton.SecondarySmall
          {...CardButtonLook}
          icon={hasIcon ? 'views' : undefined}
          text={t('cards.details')}
          onPress={showDetails}
          testID="card-details"
        />
        <FreezeButton {...CardButtonLook} card={card} hasIcon={hasIcon} />
        <CoreButton.SecondarySmall
          {...CardButtonLook}
          icon={hasIcon ? 'limits' : undefined}
          text={t('cards.limits')}
          {...limits}
          testID="card-limits-button"
        />
      </CoreView>
    </CoreView>
  );
}

function SmallMainCard({ card }: { card: Card }) {
  const width = useSmallCardWidth();
  return (
    <CoreRow gap={20}>
      <CoreView onPress={useOpenDetails(card)} testID="card-details">
        <CardPreview
          size="medium"
          width={width}
          color={card.color}
          status={getShownStatus(card)}
          type={card.type}
          lastFour={card.lastFour}
        />
      </CoreView>
      <CoreView flex={1} minWidth={0} gap={8}>
        <Balance />
        <CoreRow gap={10}>
          <MoveCash size={40} />
          <FreezeButton {...CardButtonLook} card={card} hasIcon={false} />
        </CoreRow>
      </CoreView>
    </CoreRow>
  );
}

/** Of all currencies: the card pays with any of them. */
function Balance() {
  const t = useTranslate();
  const currency = useAccountCurrencyCode();
  const balance = useEquitySpendingPotFreeFunds();
  return (
    <CoreView flexGrow={1} flexShrink={1} minWidth={0}>
      <CoreText.DescriptionLight lineHeight="compact" color="text2">
        {t('cards.to-spend')}
      </CoreText.DescriptionLight>
      {balance !== undefined ? (
        <CurrencyAmount.Large value={balance} currency={currency} precision={2} testID="spending-balance" />
      ) : (
        <Skeleton.Container>
          <Skeleton.Bone width={190} height={38} marginVertical={4} />
        </Skeleton.Container>
      )}
    </CoreView>
  );
}

function MoveCash({ size }: { size: number }) {
  const t = useTranslate();
  return (
    <CoreButton.Primary
      icon="plus-size-small-outline-yes-platform-mobile"
      width={size}
      height={size}
      hug
      aria-label={t('label.move-cash')}
      onPress={spendingPotsMoveCashScreen.useOpen({ fromPot: 'invest', sourceUI }, { strategy: 'modal' })}
      testID="move-cash"
    />
  );
}

function Loading() {
  const width = useCardWidth();
  const smallWidth = useSmallCardWidth();
  return (
    <Skeleton.Container alignItems="center">
      {useIsDetached() ? (
        <Skeleton.Row width="100%" gap={20} marginBottom={15}>
          <Skeleton.Bone width={smallWidth} height={(smallWidth * 221) / 350} borderRadius={10} />
          <Skeleton.Bone flex={1} height={38} />
        </Skeleton.Row>
      ) : (
        <>
          <Skeleton.Bone width={width} height={(width * 221) / 350} borderRadius={15} />
          <Skeleton.Row width={width} gap={10} marginTop={15}>
            {repeat(3, <Skeleton.Wurst flex={1} height={40} />)}
          </Skeleton.Row>
          <Skeleton.Bone alignSelf="flex-start" width={190} height={38} marginTop={45} marginBottom={20} />
        </>
      )}
      <Skeleton.Row width="100%" gap={10}>
        <Skeleton.Bone flex={1} height={84} borderRadius={20} />
        <Skeleton.Bone flex={1} height={84} borderRadius={20} />
      </Skeleton.Row>
    </Skeleton.Container>
  );
}
