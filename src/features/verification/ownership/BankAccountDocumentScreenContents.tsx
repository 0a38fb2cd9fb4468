/*
 * Holds the three steps of proving a bank account with a document: choosing its type, reading the
 * instructions and uploading. The account id and the chosen type travel from step to step as
 * screen parameters, so these components share no state. Instructions and upload are left to pages
 * that take the type as a subtype.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { Icon } from '@/core/ui/Icon';
import { ListItem } from '@/core/ui/ListItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useCustomerDealer } from '@/store/customer/customer';
import { getInstructionsForDocument } from '../documents/documentInstructions';
import {
  type BankAccountDocument,
  verifyBankAccountOwnershipManualInstructionsScreen,
  verifyBankAccountOwnershipManualUploadDocumentScreen,
} from '../ownershipScreens';
import { InstructionsPage } from './InstructionsPage';
import { UploadPage } from './UploadPage';

/**
 * The order here is the order on screen. The last entry also gets the bottom separator, so a type
 * added at the end moves that line along.
 */
const documentTypes: readonly BankAccountDocument[] = ['BANK_STATEMENT', 'BANK_CERTIFICATE'];
/**
 * Defined outside the component so that it stays the same component type between renders;
 * otherwise React would mount the icon anew each time.
 */
const Picture = () => <Icon name="doc" size={24} color="icon" />;

export function ChooseDocumentScreenContent({ bankAccountId }: ScreenProps<{ bankAccountId: string }>) {
  const t = useTranslate();
  return (
    <CoreScrollView contentContainerStyle={{ paddingVertical: DefaultScrollViewPadding }}>
      <CoreText.ContentLight textAlign="center" padding={DefaultScrollViewPadding}>
        {t('identity-verification.document-type-select')}
      </CoreText.ContentLight>
      {documentTypes.map((documentType) => (
        <ListItem.RightArrow
          key={documentType}
          title={t(`identity-verification.${documentType}`)}
          LeftColumnContentComponent={Picture}
          topSeparator
          bottomSeparator={documentType === documentTypes.at(-1)}
          testID={documentType.toLowerCase()}
          onPress={() => verifyBankAccountOwnershipManualInstructionsScreen.open({ bankAccountId, documentType })}
        />
      ))}
    </CoreScrollView>
  );
}

type Props = ScreenProps<{ bankAccountId: string; documentType: BankAccountDocument }>;

/**
 * The general type is fixed to PAYMENT_METHOD_VERIFICATION and the customer's choice goes in as
 * the subtype, along with the dealer. The whole `upload` handle is passed on, not just its open
 * function.
 */
export function InstructionsScreenContent({ bankAccountId, documentType }: Props) {
  const t = useTranslate();
  const upload = verifyBankAccountOwnershipManualUploadDocumentScreen.useOpen(
    { bankAccountId, documentType },
    { strategy: 'drill-no-duplicate' },
  );
  const dealer = useCustomerDealer();
  const text = getInstructionsForDocument(t, {
    documentType: 'PAYMENT_METHOD_VERIFICATION',
    documentSubType: documentType,
    dealer,
  });
  return <InstructionsPage text={text} onNext={upload} />;
}

/**
 * The bank account id is handed over as the payment method id, with BANK telling the upload page
 * which kind it is.
 */
export const UploadScreenContent = ({ bankAccountId, documentType, navigation }: Props) => (
  <UploadPage type="BANK" paymentMethodId={bankAccountId} subtype={documentType} navigation={navigation} />
);
