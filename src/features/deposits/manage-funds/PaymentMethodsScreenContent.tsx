/*
 * Lists the customer's saved deposit methods, each opening its details. The saved methods request
 * decides what is drawn: placeholders while it loads, a retry when it fails with nothing to show,
 * an invitation to deposit when the list is empty, and otherwise the list.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { PaymentImage } from '@/core/ui/images/moneyImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { repeat } from '@/core/ui/repeat';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import { useGetSavedDepositMethods } from '@/features/payments/depositEndpoints';
import { paymentMethodDetailsScreen } from '@/features/withdrawals/paymentMethodDetailsScreen';
import { StoredMethodItem } from '../methods/StoredMethodItem';
import { useStartDepositFlow } from '../startDepositFlow';

/**
 * A component for each method, because the opener is a hook and holds its own loading state: only
 * the row that was pressed shows that it is opening.
 */
function Method({ method }: { method: SavedDepositMethod }) {
  const { providerId, id, type } = method;
  const details = paymentMethodDetailsScreen.useOpen({
    variant: 'payment-methods',
    paymentMethodProviderId: providerId,
    paymentMethodType: type,
    paymentMethodId: id,
  });
  return (
    <CoreView borderRadius={20} backgroundColor="altBackground" overflow="hidden">
      <StoredMethodItem
        method={method}
        noSeparator
        canPressExpired
        rightContent="remove-button"
        isOpening={details.isLoading}
        onPress={() => details.open()}
      />
    </CoreView>
  );
}

/** Those that the service keeps for the next deposit. */
export function PaymentMethodsScreenContent() {
  const t = useTranslate();
  const { data, error, isLoading, refresh } = useGetSavedDepositMethods({ path: { category: 'deposit' } });
  const deposit = useStartDepositFlow();
  // The error counts only while there is no data, so a failed refresh leaves a list that is still
  // held on screen.
  if (!data) {
    if (error) return <Retry onRetry={refresh} isLoading={isLoading} />;
    return (
      <CoreView padding={DefaultScrollViewPadding} gap={10}>
        {repeat(3, <Skeleton.Bone height={60} borderRadius={20} />)}
      </CoreView>
    );
  }
  if (data.length === 0) {
    return (
      <PresentationPage
        ImageComponent={PaymentImage}
        title={t('payments.payment-methods.empty')}
        subtitle={t('payments.payment-methods.empty.description')}
        primaryButton={{
          text: t('label.deposit'),
          loading: deposit.isLoading,
          // The deposit started here names this screen as its origin, unlike one started from the
          // manage funds tiles.
          onPress: () => deposit.start({ sourceUI: 'payment-methods' }),
        }}
      />
    );
  }
  // Keys join provider and id, so equal ids from two providers don't clash.
  return (
    <CoreScrollView contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, paddingTop: 10, gap: 10 }}>
      {data.map((method) => (
        <Method key={`${method.providerId}-${method.id}`} method={method} />
      ))}
    </CoreScrollView>
  );
}
