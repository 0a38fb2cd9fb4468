/*
 * Draws one row of the list of recurring payments, and the placeholder that stands in for it while
 * nothing has loaded. The row joins the payment's terms with the method that pays it, which is
 * looked up among the saved deposit methods first and at its provider only once that list has
 * arrived without it. From both it derives at most one problem, which takes the place of the
 * method's name, changes the description's colour and swaps the calendar for a warning. A press
 * opens the payment's editor as a modal.
 */
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import type { RecurringPayment } from '@/core/schemas/recurringPayments';
import { CircularYellowWarningIcon } from '@/core/ui/components/CircularYellowWarningIcon';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { ListItem } from '@/core/ui/ListItem';
import { Skeleton } from '@/core/ui/Skeleton';
import { useGetSavedDepositMethod, useGetSavedDepositMethods } from '@/features/payments/depositEndpoints';
import { formatDepositMethodNameMasked } from '@/features/payments/depositMethodChoice';
import { getLocalizedRecurringInterval } from '@/features/payments/recurringIntervals';
import { getRecurringPaymentDescription } from '@/features/payments/recurringPaymentErrors';
import { usePieOfRecurringPayment } from '@/features/payments/recurringPaymentPies';
import { AccountCashPaymentMethodId } from '@/features/payments/updateRecurringPayment';
import { editRecurringPaymentScreen } from './recurringPaymentsScreen';

/**
 * Both icons are components of their own outside Item, as one created within it would be a new
 * type on each render and be mounted again each time.
 */
const Warning = () => <CircularYellowWarningIcon size={24} />;
const Calendar = () => <Icon name="calendar-size-default" size={24} color="icon" />;

export function Item({ recurringPayment }: { recurringPayment: RecurringPayment }) {
  const { id, amount, currency, paymentMethodId, paymentProviderId: providerId } = recurringPayment;
  const translate = useTranslate();
  const languageCode = useTranslationLanguageCode();
  const format = useCurrencyFormatter('monetary-precision', currency);
  const isPaidFromAccount = paymentMethodId === AccountCashPaymentMethodId;
  const { data: methods } = useGetSavedDepositMethods({ path: { category: 'deposit' } });
  // Undefined while the list is loading as well as when the method isn't in it, so the check below
  // asks for `methods` too.
  const saved = methods?.find((method) => method.id === paymentMethodId);
  // Its provider alone knows whether one that isn't listed is gone.
  const isUnlisted = methods && !saved && !isPaidFromAccount && paymentMethodId && providerId != null;
  const unlisted = useGetSavedDepositMethod(isUnlisted ? { path: { providerId, id: paymentMethodId } } : null);
  const method = saved ?? unlisted.data ?? undefined;
  const methodName = isPaidFromAccount
    ? translate('payments.method.ACCOUNT_CASH.name')
    : method && formatDepositMethodNameMasked({ type: 'saved', method, supportsRecurring: true }, translate);
  // The order decides: a failure of the payment itself comes before an expired card, and that
  // before a method its provider doesn't know. Another error of the lookup, such as a 500, is no
  // problem here; the row then merely has no description.
  const problem =
    getRecurringPaymentDescription(recurringPayment, languageCode, translate) ??
    (method?.expired ? translate('RecurringPayment.choose-method') : undefined) ??
    (unlisted.error?.statusCode === 404 ? translate('RecurringPayment.choose-method.gone') : undefined);
  const pieName = usePieOfRecurringPayment(id)?.name;
  const terms = translate('RecurringPayment.format', {
    currencyAmount: format(amount),
    interval: getLocalizedRecurringInterval(recurringPayment, languageCode, translate),
  });
  const { open, isLoading } = editRecurringPaymentScreen.useOpen({ id }, { strategy: 'modal' });
  return (
    <CoreView marginHorizontal={20} marginBottom={20} borderRadius={20} overflow="hidden" backgroundColor="altBackground">
      <ListItem.RightArrow
        title={pieName ? `${terms}\n${translate('RecurringPayment.pie', { name: pieName })}` : terms}
        titleWeight={400}
        description={problem ?? methodName}
        descriptionColor={problem ? 'warning' : undefined}
        LeftColumnContentComponent={problem ? Warning : Calendar}
        loading={isLoading}
        onPress={() => open()}
        testID="recurring-payment-item"
      />
    </CoreView>
  );
}

/**
 * The bone of 22 with a radius of 11 is a circle, centred in a column 70 wide. The lower bar's
 * margin of 70 starts it where that column ends.
 */
export const ItemSkeleton = () => (
  <CoreView marginHorizontal={20} marginBottom={20} paddingVertical={15}>
    <Skeleton.Row>
      <CoreView width={70} alignItems="center">
        <Skeleton.Bone width={22} height={22} borderRadius={11} />
      </CoreView>
      <Skeleton.Bone width="50%" height={16} />
    </Skeleton.Row>
    <Skeleton.Bone width="70%" height={12} marginLeft={70} marginTop={10} />
  </CoreView>
);
