/*
 * Lets the details of a spouse be edited on one page, with the tax ID on a screen of its own. Both
 * write to the spouse store, so an ID entered there shows up here. Saving checks the form,
 * finishes the details and then closes the page.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useAskBeforeLosing } from '@/core/ui/components/useAskBeforeLosing';
import { ListItem } from '@/core/ui/ListItem';
import { FormPage } from '@/core/ui/pages/FormPage';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { readCalendarDate } from '@/core/util/calendarDate';
import { useBusy } from '@/core/util/hooks';
import { PersonalDetailsForm, usePersonalDetailsForm } from '@/features/customer-details/PersonalDetailsForm';
import { finishSpouseDetails, isSpouseChanged, useSpouseDetailsStore } from './spouseDetailsStore';
import { taxExemptionSpouseTaxIdScreen } from './taxExemptionSpouseScreens';

export function TaxExemptionSpousePersonalScreenContent({ navigation }: ScreenProps) {
  const translate = useTranslate();
  useAskBeforeLosing(isSpouseChanged);
  const { firstName, lastName, dateOfBirth, taxId } = useSpouseDetailsStore();
  const { form, isComplete, check } = usePersonalDetailsForm({
    fields: ['firstName', 'lastName', 'birthday'],
    value: { firstName, lastName, birthday: readCalendarDate(dateOfBirth) },
    // A change is taken to hold either names or a birthday: with a name in it, the birthday would
    // be dropped. A change without names sets the date, and a cleared birthday becomes ''.
    onChange: ({ birthday, ...names }) =>
      useSpouseDetailsStore.setState(Object.keys(names).length > 0 ? names : { dateOfBirth: birthday ?? '' }),
  });
  // An ID of nothing but spaces counts as none.
  const hasTaxId = taxId.trim() !== '';
  const openTaxId = () => void (check() && taxExemptionSpouseTaxIdScreen.open());
  const [isBusy, save] = useBusy(async () => {
    // Without an ID, the save button leads to the screen that asks for it.
    if (!hasTaxId) return openTaxId();
    // The page stays open when the check fails or the details can't be finished.
    if (check() && (await finishSpouseDetails())) navigation?.close();
  });
  return (
    <FormPage
      title={translate('label.spouse-personal-details')}
      button={{
        text: translate('UIControls.save'),
        faded: !isComplete || !hasTaxId,
        loading: isBusy,
        onPress: save,
        testID: 'save-spouse',
      }}
    >
      <PersonalDetailsForm {...form} />
      <ListItem.RightArrow
        title={translate('tax-exemption.label.identification-number')}
        rightText={taxId}
        onPress={openTaxId}
        style={{ marginHorizontal: -DefaultScrollViewPadding }}
        testID="spouse-tax-id"
      />
    </FormPage>
  );
}
