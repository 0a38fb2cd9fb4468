/*
 * Shows the card documents and, on confirmation, records the acceptance before handing over to
 * whoever opened the screen. The button stays busy through both steps, since the handler awaits
 * the caller's work as well.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { refuseUnreadPress } from '@/core/ui/components/refuseUnreadPress';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useBusy, useIsMounted } from '@/core/util/hooks';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { CardsAmplitudeLogger } from '../card-picture/cardLook';
import type { CardType } from '../cardSchemas';
import { useAcceptCardsTermsAndConditions, useGetHasAcceptedCardsTerms } from '../cardsEndpoints';
import { NewCardDocumentsSection } from './NewCardDocumentsSection';

type Params = {
  cardType: CardType;
  sourceUI: string;
  /** Who has left the terms orders nothing by them. */
  onConfirm: (isHere: () => boolean) => Promise<unknown>;
};

export function CardsNewCardTermsScreenContent({ cardType, sourceUI, onConfirm }: ScreenProps<Params>) {
  const t = useTranslate();
  const isHere = useIsMounted();
  const [isLoading, accept] = useBusy(async () => {
    if (refuseUnreadPress()) return;
    // Taken before the request, because a log-out or a change of session may happen while it runs.
    // The answer then belongs to the earlier session and must not touch the cache or start an
    // order.
    const session = getSessionStamp();
    const result = await useAcceptCardsTermsAndConditions.execute({});
    if (!result.ok) return result.error.handle();
    if (!isCurrentSession(session)) return;
    CardsAmplitudeLogger.logEvent('cards-terms-and-conditions-completed', { cardType, sourceUI });
    // Written before the caller goes on, so that code reading the acceptance from the cache finds
    // it there without another request.
    useGetHasAcceptedCardsTerms.setData({}, { hasAccepted: true });
    await onConfirm(isHere);
  });
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, paddingTop: DefaultScrollViewPadding }}
      bottomActionsProps={{
        primaryButton: { text: t('UIControls.iConfirm'), onPress: accept, loading: isLoading, testID: 'card-terms-confirm-button' },
      }}
    >
      <NewCardDocumentsSection />
    </CoreScrollView>
  );
}
