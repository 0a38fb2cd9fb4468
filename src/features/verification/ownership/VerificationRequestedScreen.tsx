/*
 * Lists the customer's cards that still need a proof of ownership and opens the proof screen for
 * the one tapped. The cards come from the general list of payment methods, narrowed here to those
 * that can be verified and aren't yet. Cards for which documents were requested open with card
 * photos as the first choice.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { PersonalIdImage } from '@/core/ui/images/identityImages';
import { ListItem } from '@/core/ui/ListItem';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { useGetPaymentMethods } from '@/features/payments/customerPaymentMethods';
import { getPaymentMethodTypeForVerification } from '@/features/payments/paymentMethodVerification';
import { verifyCardOwnershipScreen } from '../ownershipScreens';

export function VerificationRequestedScreen() {
  const t = useTranslate();
  const { data, error, refresh } = useGetPaymentMethods({});
  // Data wins over an error: a failed refresh with a list at hand keeps showing that list, and
  // Retry appears only when there is nothing to show.
  if (!data) return error ? <Retry onRetry={refresh} /> : <Loader />;
  const cards = data.filter(
    ({ type, isVerifiable, verificationStatus }) =>
      isVerifiable && verificationStatus === 'UNVERIFIED' && getPaymentMethodTypeForVerification(type) === 'CARD',
  );
  return (
    <CoreScrollView>
      <PresentationView
        ImageComponent={PersonalIdImage}
        title={t('payments.verification.CARD.UNVERIFIED.title')}
        subtitle={t('payments.verification.CARD.UNVERIFIED.description')}
      />
      {cards.map(({ id, name, documentsRequested }) => (
        <ListItem.RightArrow
          key={id}
          title={`•••• ${name}`}
          topSeparator
          onPress={() => verifyCardOwnershipScreen.open({ paymentMethodId: id, preferCardPhotos: documentsRequested })}
        />
      ))}
    </CoreScrollView>
  );
}
