import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import type { RecurringPayment } from '@/core/schemas/recurringPayments';
import { CircularYellowWarningIcon } from '@/core/ui/components/CircularYellowWarningIcon';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { ListItem } from '@/core/ui/ListItem';
import { Skeleton } from '@/core/ui/Skeleton';
import { useGetSavedDepositMethods } from '@/features/payments/depositEndpoints';
import { formatDepositMethodNameMasked } from '@/features/payments/depositMethodChoice';
import { getLocalizedRecurringInterval } from '@/features/payments/recurringIntervals';
import { getRecurringPaymentDescription } from '@/features/payments/recurringPaymentErrors';
import { usePieOfRecurringPayment } from '@/features/payments/recurringPaymentPies';
import { AccountCashPaymentMethodId } from '@/features/payments/updateRecurringPayment';
import { editRecurringPaymentScreen } from './recurringPaymentsScreen';

const Warning = () => <CircularYellowWarningIcon size={24} />;
const Calendar = () => <Icon name="calendar-size-default" size={24} color="icon" />;

export function Item({ recurringPayment }: { recurringPayment: RecurringPayment }) {
  const { id, amount, currency, paymentMethodId, lastPaymentError } = recurringPayment;
  const translate = useTranslate();
  const languageCode = useTranslationLanguageCode();
  const format = useCurrencyFormatter('monetary-precision', currency);
  const saved = useGetSavedDepositMethods({ path: { category: 'deposit' } }).data?.find((method) => method.id === paymentMethodId);
  const methodName =
    paymentMethodId === AccountCashPaymentMethodId
      ? translate('payments.method.ACCOUNT_CASH.name')
      : saved && formatDepositMethodNameMasked({ type: 'saved', method: saved, supportsRecurring: true }, translate);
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
        description={getRecurringPaymentDescription(recurringPayment, languageCode, translate) ?? methodName}
        descriptionColor={lastPaymentError ? 'warning' : undefined}
        LeftColumnContentComponent={lastPaymentError ? Warning : Calendar}
        loading={isLoading}
        onPress={() => open()}
        testID="recurring-payment-item"
      />
    </CoreView>
  );
}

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
