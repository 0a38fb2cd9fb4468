import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { readCalendarDate } from '@/core/util/calendarDate';

type Props = { firstName: string; lastName: string; birthday: string; taxId: string };

export function TaxExemptionSpouseDetailsList({ firstName, lastName, birthday, taxId }: Props) {
  const translate = useTranslate();
  const { format } = useDateFormatter('custom', { day: 'numeric', month: 'numeric', year: 'numeric' });
  const date = readCalendarDate(birthday);
  return (
    <>
      <KeyValueItem.Horizontal
        keyVariant="light"
        keyText={translate('UIControls.fullName')}
        valueText={`${firstName} ${lastName}`}
        bottomSeparator
      />
      <KeyValueItem.Horizontal
        keyVariant="light"
        keyText={translate('DateOfBirth.title')}
        valueText={date ? format(date) : '–'}
        bottomSeparator
      />
      <KeyValueItem.Horizontal keyVariant="light" keyText={translate('tax-exemption.label.identification-number')} valueText={taxId} />
    </>
  );
}
