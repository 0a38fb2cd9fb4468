import { useTranslate } from '@/core/l10n/useTranslate';
import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import { refuseUnreadPress } from '@/core/ui/components/refuseUnreadPress';
import { showToast } from '@/core/ui/components/showToast';
import { useBusy, useIsMounted } from '@/core/util/hooks';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { useGetHasAcceptedCardsTerms } from '../cardsEndpoints';
import { type cardsNewVirtualCardSuccessScreen, cardsNewCardTermsScreen } from '../newCardScreens';
import { orderCard } from './orderCard';

/** Orders a card once the customer has accepted its terms, be it right now. */
export function useOrderWithTerms(sourceUI: string, successScreen: typeof cardsNewVirtualCardSuccessScreen) {
  const t = useTranslate();
  const openSuccess = useBoundScreenOpener(successScreen.open);
  const isMounted = useIsMounted();
  const [isLoading, order] = useBusy(async (wanted: Parameters<typeof orderCard>[0]) => {
    // Not only when it is sent: by then another touch may have come.
    if (refuseUnreadPress()) return;
    const session = getSessionStamp();
    const terms = await useGetHasAcceptedCardsTerms.execute({});
    if (!terms.ok) return terms.error.handle();
    if (!isCurrentSession(session) || !isMounted()) return;
    const send = async (isHere: () => boolean) => {
      const card = await orderCard(wanted, isHere);
      if (!card) return;
      const opened = await openSuccess({ card }, { strategy: 'drill-or-abort', behaviour: 'replace-all' });
      // They have left the order while it was sent.
      if (!opened.ok) showToast(t(card.type === 'PHYSICAL' ? 'cards.new-card.ordered.title' : 'cards.new-card.ready.title'));
    };
    if (terms.data?.hasAccepted) await send(isMounted);
    else await cardsNewCardTermsScreen.open({ cardType: wanted.type, sourceUI, onConfirm: send });
  });
  return { order, isLoading };
}
