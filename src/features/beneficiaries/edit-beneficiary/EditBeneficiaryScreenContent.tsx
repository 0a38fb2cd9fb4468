/*
 * Shows what is stored about one beneficiary, a row for each detail, and opens the matching editor
 * when a row is pressed. Names and charity numbers have forms that save by themselves, while
 * birthday, relationship and address use general screens that hand a value back to be saved here.
 * Either way the save ends in the same hook, which on success opens this screen anew in place of
 * everything above it. The rows therefore read from the endpoint data and keep no copy.
 */
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { readCalendarDate } from '@/core/util/calendarDate';
import { AccountInformationItem, type AccountInformationItemProps } from '@/features/customer-details/AccountInformationItem';
import { useOpenBeneficiaryAddressFlow } from '@/features/customer-details/BeneficiaryAddressInput';
import { useOpenBeneficiaryRelationshipSelectionScreen } from '../add-beneficiary/useOpenBeneficiaryRelationshipSelectionScreen';
import { useGetAccountBeneficiaries, useGetBeneficiaryById } from '../beneficiaryEndpoints';
import type { AccountBeneficiary } from '../beneficiarySchemas';
import { BeneficiariesFallback } from '../dashboard/BeneficiariesFallback';
import {
  beneficiaryBirthdayInputScreen,
  editBeneficiaryCharityNameScreen,
  editBeneficiaryPersonNameScreen,
  editCharityRegistrationNumberScreen,
} from '../dashboard/beneficiaryScreens';
import { getBeneficiaryFormattedAddress, getBeneficiaryKind, getBeneficiaryName } from '../dashboard/beneficiaryTexts';
import { useEditBeneficiaryData } from './useEditBeneficiaryData';

export function EditBeneficiaryScreenContent({ beneficiaryId }: { beneficiaryId: number }) {
  // Looked up first, so a known beneficiary is shown whatever state the list is in.
  const beneficiary = useGetBeneficiaryById(beneficiaryId);
  // Tells apart the two reasons for finding nobody: if the list has loaded, the beneficiary is
  // gone; if it hasn't, the fallback shows loading or a retry.
  const list = useGetAccountBeneficiaries({});
  if (beneficiary) return <Details beneficiary={beneficiary} />;
  // Removed on another device.
  return list.data ? <EmptyState textKey="social.post.gone" /> : <BeneficiariesFallback {...list} />;
}

/**
 * The props are spread last, so a row can override the separator, as the address row does at the
 * end of the list. The status is left out of the type and stays editable.
 */
const Row = (props: Omit<AccountInformationItemProps, 'status'>) => <AccountInformationItem bottomSeparator status="editable" {...props} />;

/**
 * Split off so that its hooks run only with a beneficiary at hand, which spares them the undefined
 * case.
 */
function Details({ beneficiary }: { beneficiary: AccountBeneficiary }) {
  const { id: beneficiaryId, address } = beneficiary;
  const translate = useTranslate();
  // Gets NaN for a birthday that can't be read, since reading it yields undefined in that case.
  const formatDate = useDateFormatter('1 Jan 1970');
  // The loading flag isn't needed here, as the hook holds the global loader while it saves.
  const { execute } = useEditBeneficiaryData(beneficiaryId);
  const openRelationships = useOpenBeneficiaryRelationshipSelectionScreen();
  const openAddress = useOpenBeneficiaryAddressFlow({
    address,
    // Sends the address as a whole in place of the stored one; the other details are added by the
    // hook from a fresh list.
    async onAddressChange(next) {
      // Awaited so that the address flow gets its answer only after the attempt to save. That
      // answer is false whatever the outcome, because execute doesn't report one.
      await execute({ address: next });
      // Once it is saved, the form has gone.
      return false;
    },
  });
  // For a charity this is the bare organization name, so it can also serve as the starting value
  // of the name form.
  const name = getBeneficiaryName(beneficiary);
  return (
    <CoreScrollView testID="edit-beneficiary">
      {beneficiary.type === 'person' ? (
        <>
          <Row
            keyText={translate('Name.fullName')}
            valueText={name}
            onPress={() => editBeneficiaryPersonNameScreen.open({ ...beneficiary, beneficiaryId })}
            testID="edit-name"
          />
          <Row
            keyText={translate('DateOfBirth.title')}
            valueText={formatDate(readCalendarDate(beneficiary.birthday) ?? NaN)}
            onPress={() =>
              beneficiaryBirthdayInputScreen.open({
                initialDateOfBirth: readCalendarDate(beneficiary.birthday),
                // Only the birthday is passed on. The same goes for the relationship below: each
                // change names a single field, and the hook merges it into the stored beneficiary.
                onComplete: (birthday) => execute({ birthday }),
              })
            }
            testID="edit-birthday"
          />
          <Row
            keyText={translate('label.relationship')}
            valueText={getBeneficiaryKind(translate, beneficiary)}
            onPress={() =>
              openRelationships({ relationship: beneficiary.relationship, onSubmit: (relationship) => execute({ relationship }) })
            }
            testID="edit-relationship"
          />
        </>
      ) : (
        <>
          <Row
            keyText={translate('label.charity-name')}
            valueText={name}
            onPress={() => editBeneficiaryCharityNameScreen.open({ beneficiaryId, name })}
            testID="edit-name"
          />
          <Row
            keyText={translate('beneficiaries.charity-registration-number')}
            valueText={beneficiary.registrationNumber}
            onPress={() => editCharityRegistrationNumberScreen.open({ beneficiaryId, registrationNumber: beneficiary.registrationNumber })}
            testID="edit-registration-number"
          />
        </>
      )}
      <Row
        keyText={translate('label.address')}
        valueText={getBeneficiaryFormattedAddress(translate, beneficiary)}
        onPress={openAddress}
        bottomSeparator={false}
        testID="edit-address"
      />
    </CoreScrollView>
  );
}
