import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { HorizontalSeparator } from '@/core/ui/separators';
import { readCalendarDate } from '@/core/util/calendarDate';

type Props = { firstName: string; lastName: string; birthday: string; taxId: string };

/** A long name breaks, and not what it is called by. */
const Fact = (props: { keyText: string; valueText: string }) => <KeyValueItem.HorizontalV2 widthPriority="key" {...props} />;

export function TaxExemptionSpouseDetailsList({ firstName, lastName, birthday, taxId }: Props) {
  const translate = useTranslate();
  const { format } = useDateFormatter('custom', { day: 'numeric', month: 'numeric', year: 'numeric' });
  const date = readCalendarDate(birthday);
  return (
    <>
      <Fact keyText={translate('UIControls.fullName')} valueText={`${firstName} ${lastName}`} />
      <HorizontalSeparator />
      <Fact keyText={translate('DateOfBirth.title')} valueText={date ? format(date) : '–'} />
      <HorizontalSeparator />
      <Fact keyText={translate('tax-exemption.label.identification-number')} valueText={taxId} />
    </>
  );
}
