/*
 * Asks for proof of the cards that need one, and copes with there being none left. The payment
 * methods are first narrowed to cards, then to those still awaiting a proof. If some remain, each
 * becomes a row that opens the proof screen; otherwise a result page says that a proof is being
 * checked or that nothing is requested.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { PersonalIdImage } from '@/core/ui/images/identityImages';
import { ListItem } from '@/core/ui/ListItem';
import { Loader } from '@/core/ui/Loader';
import { ResultPage } from '@/core/ui/pages/ResultPage';
import { Retry } from '@/core/ui/Retry';
import { useGetPaymentMethods } from '@/features/payments/customerPaymentMethods';
import { getPaymentMethodTypeForVerification } from '@/features/payments/paymentMethodVerification';
import { verifyCardOwnershipScreen } from '../ownershipScreens';

export function VerificationRequestedScreenContent({ navigation }: ScreenProps) {
  const t = useTranslate();
  const { data, error, refresh } = useGetPaymentMethods({});
  if (!data) return error ? <Retry onRetry={refresh} /> : <Loader />;
  // Kept apart from the narrower list below, because the empty case has to know whether some other
  // card is being checked.
  const all = data.filter(({ type }) => getPaymentMethodTypeForVerification(type) === 'CARD');
  const cards = all.filter(({ isVerifiable, verificationStatus }) => isVerifiable && verificationStatus === 'UNVERIFIED');
  // With one card VERIFIED and another VERIFYING, no card is left to prove and the waiting page
  // appears. With only VERIFIED cards, or no cards at all, the page says that nothing is
  // requested.
  if (cards.length === 0) {
    // The message that led here outlives what it asked for.
    const isChecking = all.some(({ verificationStatus }) => verificationStatus === 'VERIFYING');
    return (
      <ResultPage
        state={isChecking ? 'waiting' : 'done'}
        title={t(isChecking ? 'payments.verification.CARD.VERIFYING.title' : 'payments.verification.nothing-requested.title')}
        description={t(
          isChecking ? 'payments.verification.CARD.VERIFYING.description' : 'payments.verification.nothing-requested.description',
        )}
        button={{ text: t('UIControls.OK'), onPress: () => navigation?.close() }}
      />
    );
  }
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
