import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type {
  PaymentMethodVerificationDocumentSummary,
  PaymentMethodVerificationType,
} from '@/features/payments/paymentMethodVerification';
import { VerifyBankAccountOwnershipManualScreenIds, VerifyCardOwnershipScreenIds } from './ownershipScreenIds';

export type BankAccountDocument = 'BANK_STATEMENT' | 'BANK_CERTIFICATE';
type BankAccountDocumentParams = { bankAccountId: string; documentType: BankAccountDocument };
type CardParams = { paymentMethodId: string };

/** With a bank statement or a certificate. */
export const verifyBankAccountOwnershipManualScreen = registerScreen<{ bankAccountId: string }>({
  id: 'verifyBankAccountOwnershipManual',
  header: { getTitle: (translate) => translate('label.select-document') },
  layouts: LayoutPresets.SingleColumn(VerifyBankAccountOwnershipManualScreenIds),
  content: lazy(() => import('./ownership/BankAccountDocumentScreens').then((module) => module.ChooseDocumentScreen)),
});

export const verifyBankAccountOwnershipManualInstructionsScreen = registerScreen<BankAccountDocumentParams>({
  id: 'verifyBankAccountOwnershipManualInstructions',
  header: { getTitle: (translate, { documentType }) => translate(`identity-verification.${documentType}`) },
  content: lazy(() => import('./ownership/BankAccountDocumentScreens').then((module) => module.InstructionsScreen)),
});

export const verifyBankAccountOwnershipManualUploadDocumentScreen = registerScreen<BankAccountDocumentParams>({
  id: 'verifyBankAccountOwnershipManualUploadDocument',
  header: { getTitle: (translate, { documentType }) => translate(`identity-verification.${documentType}`) },
  content: lazy(() => import('./ownership/BankAccountDocumentScreens').then((module) => module.UploadScreen)),
});

/** With a bank statement, or photos of the card. */
export const verifyCardOwnershipScreen = registerScreen<CardParams & { preferCardPhotos?: boolean }>({
  id: 'verifyCardOwnership',
  header: { getLabel: (translate) => translate('payments.verification.CARD.UNVERIFIED.title') },
  layouts: LayoutPresets.SingleColumn(VerifyCardOwnershipScreenIds),
  content: lazy(() => import('./ownership/VerifyCardOwnershipScreen').then((module) => module.VerifyCardOwnershipScreen)),
});

export const verifyCardOwnershipBankStatementScreen = registerScreen<CardParams>({
  id: 'verifyCardOwnershipBankStatement',
  header: { getTitle: (translate) => translate('identity-verification.TRANSACTION_STATEMENT') },
  content: lazy(() => import('./ownership/CardStatementScreens').then((module) => module.InstructionsScreen)),
});

export const verifyCardOwnershipBankStatementUploadScreen = registerScreen<CardParams>({
  id: 'verifyCardOwnershipBankStatementUpload',
  header: { getTitle: (translate) => translate('identity-verification.TRANSACTION_STATEMENT') },
  content: lazy(() => import('./ownership/CardStatementScreens').then((module) => module.UploadScreen)),
});

export const verifyCardOwnershipCardPhotosScreen = registerScreen<CardParams>({
  id: 'verifyCardOwnershipCardPhotos',
  header: { getTitle: (translate) => translate('label.card-photos') },
  content: lazy(() => import('./ownership/CardPhotosScreen').then((module) => module.CardPhotosScreen)),
});

export const verifyCardOwnershipCardPhotoSelectScreen = registerScreen<{ side: 'front' | 'back' }>({
  id: 'verifyCardOwnershipCardPhotoSelect',
  header: { getTitle: (translate, { side }) => translate(side === 'front' ? 'label.card-front' : 'label.card-back') },
  content: lazy(() => import('./ownership/CardPhotoSelectScreen').then((module) => module.CardPhotoSelectScreen)),
});

/** What became of the last document. */
export const verifyPaymentMethodOwnershipStatusScreen = registerScreen<{
  type: PaymentMethodVerificationType;
  paymentMethodId: string;
  summary: PaymentMethodVerificationDocumentSummary;
}>({
  id: 'verifyPaymentMethodOwnershipStatus',
  header: { getLabel: (translate, { type, summary }) => translate(`payments.verification.${type}.${summary.verificationStatus}.title`) },
  layouts: LayoutPresets.ShortModal([...VerifyCardOwnershipScreenIds, ...VerifyBankAccountOwnershipManualScreenIds]),
  content: lazy(() => import('./ownership/StatusScreen').then((module) => module.StatusScreen)),
});

/** The end of either road. */
export const verifyPaymentMethodOwnershipPendingScreen = registerScreen<{ type: PaymentMethodVerificationType }>({
  id: 'verifyPaymentMethodOwnershipPending',
  header: { getLabel: (translate, { type }) => translate(`payments.verification.${type}.VERIFYING.title`) },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./ownership/PendingScreen').then((module) => module.PendingScreen)),
});

export const verifyBankAccountOwnershipAutomaticSuccessScreen = registerScreen({
  id: 'verifyBankAccountOwnershipAutomaticSuccess',
  header: { getLabel: (translate) => translate('payments.withdraw.instant-banking.verification-success') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./ownership/AutomaticResultScreens').then((module) => module.AutomaticSuccessScreen)),
});

/** `error` names a text. */
export const verifyBankAccountOwnershipAutomaticFailScreen = registerScreen<{ bankAccountId: string; error: string }>({
  id: 'verifyBankAccountOwnershipAutomaticFail',
  header: { getLabel: (translate) => translate('payments.withdraw.instant-banking.verification-failed') },
  layouts: LayoutPresets.SingleColumn(VerifyBankAccountOwnershipManualScreenIds),
  content: lazy(() => import('./ownership/AutomaticResultScreens').then((module) => module.AutomaticFailScreen)),
});

/** Asks for the proof of whichever card the service wants it of. */
export const verifyCardOwnershipVerificationRequestedScreen = registerScreen({
  id: 'verifyCardOwnershipVerificationRequestedScreen',
  header: { getLabel: (translate) => translate('payments.verification.CARD.UNVERIFIED.title') },
  layouts: LayoutPresets.SingleColumn(VerifyCardOwnershipScreenIds),
  content: lazy(() => import('./ownership/VerificationRequestedScreen').then((module) => module.VerificationRequestedScreen)),
  async onWillOpen() {
    const { useGetPaymentMethods } = await import('@/features/payments/customerPaymentMethods');
    useGetPaymentMethods.reset({});
  },
});

export const identityVerificationAdditionalInformationRequiredScreen = registerScreen({
  id: 'identityVerificationAdditionalInformationRequired',
  header: { getLabel: (translate) => translate('identity-verification.additional-information-required.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./ownership/AdditionalInformationScreen').then((module) => module.AdditionalInformationScreen)),
});
