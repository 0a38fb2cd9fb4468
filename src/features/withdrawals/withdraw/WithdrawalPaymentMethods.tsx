import { useEffect, useRef, useState } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { PaymentItemDetails } from '@/features/payments/PaymentItemDetails';
import { PaymentMethodRow, PaymentMethodRowSkeleton } from '@/features/payments/PaymentMethodRow';
import { type WithdrawalMethod, useGetWithdrawalMethods } from '@/features/payments/withdrawalMethods';
import { withdrawalAddBankAccountScreen } from '../addBankAccountScreen';
import { paymentMethodDetailsScreen } from '../paymentMethodDetailsScreen';
import { useGetWithdrawalTotalCash } from '../withdrawalEndpoints';
import { canWithdrawAmountUsingPaymentMethod } from './canWithdrawAmount';

type MethodKey = Pick<WithdrawalMethod, 'id' | 'providerId'>;
const isSame = (one: MethodKey, other: MethodKey | undefined) => one.id === other?.id && one.providerId === other.providerId;
const getKey = ({ providerId, id }: MethodKey) => `${providerId}${id}`;

/** The one that is chosen, while it takes the amount; else the only one that does. */
export function chooseWithdrawalMethod(
  methods: readonly WithdrawalMethod[],
  amount: number,
  chosen: MethodKey | undefined,
): WithdrawalMethod | undefined {
  const eligible = methods.filter((method) => canWithdrawAmountUsingPaymentMethod(amount, method));
  return eligible.find((method) => isSame(method, chosen)) ?? (eligible.length === 1 ? eligible[0] : undefined);
}

type Props = {
  currency: string;
  amount: number;
  withdrawalMethod: MethodKey | undefined;
  onMethodChange: (method: WithdrawalMethod | undefined) => void;
};

/** Where the money can go. */
export function WithdrawalPaymentMethods({ currency, amount, withdrawalMethod, onMethodChange }: Props) {
  const t = useTranslate();
  const { data: methods, error, isLoading, refresh } = useGetWithdrawalMethods({ query: { currency } });
  const { data: total } = useGetWithdrawalTotalCash({ query: { currency } });
  const addAccount = withdrawalAddBankAccountScreen.useOpen({ currency });
  const [openingKey, setOpeningKey] = useState<string>();
  const placeholders = useRef(4);
  if (methods) placeholders.current = Math.max(1, methods.length);

  useEffect(() => {
    if (methods) onMethodChange(chooseWithdrawalMethod(methods, amount, withdrawalMethod));
    // oxlint-disable-next-line react/exhaustive-deps -- another amount alone changes no choice
  }, [methods]);

  const openDetails = async (method: WithdrawalMethod) => {
    if (openingKey) return;
    setOpeningKey(getKey(method));
    const { id, providerId, type } = method;
    await paymentMethodDetailsScreen.open({
      variant: 'withdrawal',
      paymentMethodProviderId: providerId,
      paymentMethodType: type,
      paymentMethodId: id,
      currency,
    });
    setOpeningKey(undefined);
  };

  const hasCash = !!total?.amount && amount <= total.amount;
  const canAddAccount =
    hasCash &&
    !!methods?.every(
      (method) => !['BANK', 'INSTANT_BANKING'].includes(method.type) && !canWithdrawAmountUsingPaymentMethod(amount, method),
    );
  return (
    <>
      <GroupHeader title={t('Payment.method')} testID="payment-methods-header" />
      {methods ? (
        <CoreView role="radiogroup" aria-label={t('Payment.method')}>
          {methods.map((method, index) => {
            const isEligible = canWithdrawAmountUsingPaymentMethod(amount, method);
            const isSelected = isEligible && isSame(method, withdrawalMethod);
            const next = methods[index + 1];
            const key = getKey(method);
            return (
              <PaymentMethodRow
                key={key}
                type={method.type}
                name={method.name}
                logoUrl={method.providerLogoUrl}
                highlight={isSelected}
                faded={!isEligible}
                disabled={!isEligible || openingKey === key}
                bottomSeparator={!!next && !isSelected && !isSame(next, withdrawalMethod)}
                onPress={() => onMethodChange(method)}
                details={<Details method={method} currency={currency} />}
                right={
                  <CoreButton.Icon
                    icon="info"
                    loading={openingKey === key}
                    onPress={() => openDetails(method)}
                    aria-label={`${t('withdrawal.method-details')}: ${method.name}`}
                  />
                }
                testID={`withdrawal-method-${method.id}`}
              />
            );
          })}
          {canAddAccount && (
            <CoreButton.Outlined
              text={t('NewBankAccount.subtitle')}
              onPress={addAccount}
              marginHorizontal={DefaultScrollViewPadding}
              marginTop={10}
              testID="add-bank-account-button"
            />
          )}
        </CoreView>
      ) : error ? (
        <Retry flex="unset" minHeight={150} onRetry={refresh} isLoading={isLoading} message={t('withdrawal.methods-failed')} />
      ) : (
        Array.from({ length: placeholders.current }, (_, index) => <PaymentMethodRowSkeleton key={index} />)
      )}
    </>
  );
}

function Details({ method, currency }: { method: WithdrawalMethod; currency: string }) {
  const t = useTranslate();
  const format = useCurrencyFormatter('precision-2', currency);
  const { isVerifiable, verificationStatus, withdrawalLimit } = method;
  return (
    <PaymentItemDetails
      verifiable={isVerifiable}
      verificationStatus={verificationStatus}
      withdrawalLimit={withdrawalLimit === null ? undefined : `${format(withdrawalLimit)} ${t('payments.withdraw.limit')}`}
    />
  );
}
