/*
 * Asks which documents a card order still requires and says whether the customer may go on. If
 * some are missing, an alert names them and offers the identity verification.
 */
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { openIdentityVerification } from '@/store/onboarding/readyToTrade';
import { useCheckCardRequiredDocuments } from '../cardsEndpoints';

/** Before anything is chosen that would only be refused with the order. The order itself tells who can't be asked about now. */
export async function checkDocuments(): Promise<{ continue: boolean }> {
  const result = await useCheckCardRequiredDocuments.execute({});
  // A failed request counts as nothing missing, so it doesn't hold anybody up.
  const missing = result.ok ? result.data.documents.filter(({ isRequired }) => isRequired) : [];
  if (missing.length === 0) return { continue: true };
  const names = {
    ID: translate('cards.new-card.documents.id'),
    PROOF_OF_ADDRESS: translate('cards.new-card.documents.address'),
    SELFIE: translate('cards.new-card.documents.selfie'),
  };
  // The alert isn't waited for: the answer is false whichever button is pressed, and the
  // verification doesn't lead back into the interrupted step by itself.
  showAlert({
    title: translate('cards.new-card.documents.title'),
    message: translate('cards.new-card.documents.message', { documents: missing.map(({ type }) => names[type]).join(', ') }),
    buttons: [
      { text: translate('UIControls.notNow'), style: 'cancel' },
      { text: translate('UIControls.continue'), onPress: () => openIdentityVerification('cards') },
    ],
  });
  return { continue: false };
}
