/*
 * Lets the customer pick a single A4 document and sends it at once as proof of a card or bank
 * account. The type decides which owner the files are stored under, and that owner's files are
 * deleted both when the page appears and when it goes away. Sending, and blocking the way back
 * meanwhile, is left to useSendOwnershipDocuments.
 */
import { useEffect } from 'react';
import type { ScreenNavigation } from '@/core/layout/screenProps';
import type { CustomerDocumentSubtype } from '@/core/schemas/activationState';
import { PrivateFiles } from '@/core/storage/privateFiles';
import { reportError } from '@/core/util/reportError';
import type { PaymentMethodVerificationType } from '@/features/payments/paymentMethodVerification';
import { DocumentSelector } from '../documents/DocumentSelector';
import { documentOwners } from '../ownershipDocuments';
import { useSendOwnershipDocuments } from './useSendOwnershipDocuments';

type Props = {
  type: PaymentMethodVerificationType;
  paymentMethodId: string;
  subtype: CustomerDocumentSubtype;
  navigation: ScreenNavigation | undefined;
};

/** One page, sent as soon as the customer is content with it. */
export function UploadPage({ type, paymentMethodId, subtype, navigation }: Props) {
  const { isSending, send } = useSendOwnershipDocuments(navigation);
  const owner = documentOwners[type];
  useEffect(() => {
    // A failed deletion is only reported, so it can't disturb the page. The void makes the
    // function return nothing, as an effect's cleanup should.
    const clean = () => void PrivateFiles.deleteAll(owner).catch((error) => reportError(error, 'Deleting a statement'));
    // The last run may have ended with the app.
    clean();
    return clean;
  }, [owner]);
  return (
    <DocumentSelector
      owner={owner}
      format="a4"
      isLoading={isSending}
      onDone={(file) => send({ type, paymentMethodId, subtype, files: [file] })}
    />
  );
}
