/*
 * Registers the screens on which customers prove that a card or bank account is theirs, each with
 * its id, header, parameters and content. Contents are loaded lazily, which also matters for
 * import order: several of them import this module to open the next screen. The screens that begin
 * a flow pass lists of related ids to their layout, so those ids must match the ones registered
 * here. The status and pending screens serve cards and accounts alike and take the type as a
 * parameter.
 */
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type {
  PaymentMethodVerificationDocumentSummary,
  PaymentMethodVerificationType,
} from '@/features/payments/paymentMethodVerification';
import { VerifyBankAccountOwnershipManualScreenIds, VerifyCardOwnershipScreenIds } from './ownershipScreenIds';

/**
 * Each value is also the tail of a title's translation key, identity-verification.BANK_STATEMENT
 * for example, so a new one needs a text.
 */
export type BankAccountDocument = 'BANK_STATEMENT' | 'BANK_CERTIFICATE';
/**
 * Account screens call the id bankAccountId and card screens call it paymentMethodId; whoever
 * opens a screen for either type has to map it, as the status page does.
 */
type BankAccountDocumentParams = { bankAccountId: string; documentType: BankAccountDocument };
type CardParams = { paymentMethodId: string };

/** With a bank statement or a certificate. */
export const verifyBankAccountOwnershipManualScreen = registerScreen<{ bankAccountId: string }>({
  id: 'verifyBankAccountOwnershipManual',
  header: { getTitle: (translate) => translate('label.select-document') },
  layouts: LayoutPresets.SingleColumn(VerifyBankAccountOwnershipManualScreenIds),
  content: lazy(() => import('./ownership/BankAccountDocumentScreenContents').then((module) => module.ChooseDocumentScreenContent)),
});

/**
 * Shares its parameters with the upload screen below, so both headers name the same document.
 */
export const verifyBankAccountOwnershipManualInstructionsScreen = registerScreen<BankAccountDocumentParams>({
  id: 'verifyBankAccountOwnershipManualInstructions',
  header: { getTitle: (translate, { documentType }) => translate(`identity-verification.${documentType}`) },
  content: lazy(() => import('./ownership/BankAccountDocumentScreenContents').then((module) => module.InstructionsScreenContent)),
});

export const verifyBankAccountOwnershipManualUploadDocumentScreen = registerScreen<BankAccountDocumentParams>({
  id: 'verifyBankAccountOwnershipManualUploadDocument',
  header: { getTitle: (translate, { documentType }) => translate(`identity-verification.${documentType}`) },
  content: lazy(() => import('./ownership/BankAccountDocumentScreenContents').then((module) => module.UploadScreenContent)),
});

/** With a bank statement, or photos of the card. */
export const verifyCardOwnershipScreen = registerScreen<CardParams & { preferCardPhotos?: boolean }>({
  id: 'verifyCardOwnership',
  header: { getLabel: (translate) => translate('payments.verification.CARD.UNVERIFIED.title') },
  layouts: LayoutPresets.SingleColumn(VerifyCardOwnershipScreenIds),
  content: lazy(() => import('./ownership/VerifyCardOwnershipScreenContent').then((module) => module.VerifyCardOwnershipScreenContent)),
});

/**
 * The instructions, whose button opens the upload screen registered next with the same
 * paymentMethodId. Both carry the same title, so the two steps read as one.
 */
export const verifyCardOwnershipBankStatementScreen = registerScreen<CardParams>({
  id: 'verifyCardOwnershipBankStatement',
  header: { getTitle: (translate) => translate('identity-verification.TRANSACTION_STATEMENT') },
  content: lazy(() => import('./ownership/CardStatementScreenContents').then((module) => module.InstructionsScreenContent)),
});

/**
 * Its content sends the document under the subtype that the title names, TRANSACTION_STATEMENT.
 */
export const verifyCardOwnershipBankStatementUploadScreen = registerScreen<CardParams>({
  id: 'verifyCardOwnershipBankStatementUpload',
  header: { getTitle: (translate) => translate('identity-verification.TRANSACTION_STATEMENT') },
  content: lazy(() => import('./ownership/CardStatementScreenContents').then((module) => module.UploadScreenContent)),
});

/**
 * Opened from the choice in VerifyCardOwnershipScreenContent, where it comes first if card photos
 * are preferred.
 */
export const verifyCardOwnershipCardPhotosScreen = registerScreen<CardParams>({
  id: 'verifyCardOwnershipCardPhotos',
  header: { getTitle: (translate) => translate('label.card-photos') },
  content: lazy(() => import('./ownership/CardPhotosScreenContent').then((module) => module.CardPhotosScreenContent)),
});

/**
 * Takes only the side and no card id, as the store for card photos holds those of one card at a
 * time. The sides have the same names as the fields of that store.
 */
export const verifyCardOwnershipCardPhotoSelectScreen = registerScreen<{ side: 'front' | 'back' }>({
  id: 'verifyCardOwnershipCardPhotoSelect',
  header: { getTitle: (translate, { side }) => translate(side === 'front' ? 'label.card-front' : 'label.card-back') },
  content: lazy(() => import('./ownership/CardPhotoSelectScreenContent').then((module) => module.CardPhotoSelectScreenContent)),
});

/** What became of the last document. */
export const verifyPaymentMethodOwnershipStatusScreen = registerScreen<{
  type: PaymentMethodVerificationType;
  paymentMethodId: string;
  /**
   * Handed over complete, so the page and its header show the same answer without another request.
   * The header's key is built from it: a refused card gives
   * payments.verification.CARD.UNVERIFIED.title. The layout gets both lists joined, 6 + 4 ids,
   * with the pending screen named twice.
   */
  summary: PaymentMethodVerificationDocumentSummary;
}>({
  id: 'verifyPaymentMethodOwnershipStatus',
  header: { getLabel: (translate, { type, summary }) => translate(`payments.verification.${type}.${summary.verificationStatus}.title`) },
  layouts: LayoutPresets.ShortModal([...VerifyCardOwnershipScreenIds, ...VerifyBankAccountOwnershipManualScreenIds]),
  content: lazy(() => import('./ownership/StatusScreenContent').then((module) => module.StatusScreenContent)),
});

/** The end of either road. */
export const verifyPaymentMethodOwnershipPendingScreen = registerScreen<{ type: PaymentMethodVerificationType }>({
  id: 'verifyPaymentMethodOwnershipPending',
  header: { getLabel: (translate, { type }) => translate(`payments.verification.${type}.VERIFYING.title`) },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./ownership/PendingScreenContent').then((module) => module.PendingScreenContent)),
});

/**
 * Takes no parameters, unlike the failure screen, which needs the account's id and the error.
 */
export const verifyBankAccountOwnershipAutomaticSuccessScreen = registerScreen({
  id: 'verifyBankAccountOwnershipAutomaticSuccess',
  header: { getLabel: (translate) => translate('payments.withdraw.instant-banking.verification-success') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./ownership/AutomaticResultScreenContents').then((module) => module.AutomaticSuccessScreenContent)),
});

/** `error` names a text. */
export const verifyBankAccountOwnershipAutomaticFailScreen = registerScreen<{ bankAccountId: string; error: string }>({
  id: 'verifyBankAccountOwnershipAutomaticFail',
  header: { getLabel: (translate) => translate('payments.withdraw.instant-banking.verification-failed') },
  layouts: LayoutPresets.SingleColumn(VerifyBankAccountOwnershipManualScreenIds),
  content: lazy(() => import('./ownership/AutomaticResultScreenContents').then((module) => module.AutomaticFailScreenContent)),
});

/** Asks for the proof of whichever card the service wants it of. */
export const verifyCardOwnershipVerificationRequestedScreen = registerScreen({
  id: 'verifyCardOwnershipVerificationRequestedScreen',
  header: { getLabel: (translate) => translate('payments.verification.CARD.UNVERIFIED.title') },
  layouts: LayoutPresets.SingleColumn(VerifyCardOwnershipScreenIds),
  content: lazy(() => import('./ownership/VerificationRequestedScreenContent').then((module) => module.VerificationRequestedScreenContent)),
  // Runs before the content, which reads the payment methods with the same {} argument. Resetting
  // them first matters because this screen lists the cards still to be proven, and an old list
  // could name one whose proof has been sent since.
  async onWillOpen() {
    // Imported on demand, so that registering the screens doesn't load the payment methods along
    // with them.
    const { useGetPaymentMethods } = await import('@/features/payments/customerPaymentMethods');
    useGetPaymentMethods.reset({});
  },
});

/**
 * Belongs to neither the card nor the account lists, and takes no parameters.
 */
export const identityVerificationAdditionalInformationRequiredScreen = registerScreen({
  id: 'identityVerificationAdditionalInformationRequired',
  header: { getLabel: (translate) => translate('identity-verification.additional-information-required.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./ownership/AdditionalInformationScreenContent').then((module) => module.AdditionalInformationScreenContent)),
});
