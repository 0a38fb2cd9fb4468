import { useTranslate } from '@/core/l10n/useTranslate';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { PaymentImage } from '@/core/ui/images/moneyImages';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { useGetSavedDepositMethods } from '@/features/payments/depositEndpoints';
import { paymentMethodDetailsScreen } from '@/features/withdrawals/paymentMethodDetailsScreen';
import { StoredMethodItem } from '../selection/StoredMethodItem';
import { useStartDepositFlow } from '../startDepositFlow';

const openDetails = ({ providerId, id, type }: SavedDepositMethod) =>
  paymentMethodDetailsScreen.open({
    variant: 'payment-methods',
    paymentMethodProviderId: providerId,
    paymentMethodType: type,
    paymentMethodId: id,
  });

/** Those that the service keeps for the next deposit. */
export function PaymentMethodsScreenContent() {
  const t = useTranslate();
  const { altBackground } = useColors();
  const { data, error, isLoading, refresh } = useGetSavedDepositMethods({ path: { category: 'deposit' } });
  const deposit = useStartDepositFlow();
  if (!data) {
    if (error) return <Retry onRetry={refresh} isLoading={isLoading} />;
    return (
      <CoreView padding={DefaultScrollViewPadding} gap={10}>
        {[0, 1, 2].map((index) => (
          <Skeleton.Bone key={index} height={60} borderRadius={20} />
        ))}
      </CoreView>
    );
  }
  if (data.length === 0) {
    return (
      <CoreScrollView
        contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
        bottomActionsProps={{
          primaryButton: {
            text: t('label.deposit'),
            loading: deposit.isLoading,
            onPress: () => deposit.start({ sourceUI: 'payment-methods' }),
          },
        }}
      >
        <PresentationView
          ImageComponent={PaymentImage}
          title={t('payments.payment-methods.empty')}
          subtitle={t('payments.payment-methods.empty.description')}
        />
      </CoreScrollView>
    );
  }
  return (
    <CoreScrollView contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, paddingTop: 10, gap: 10 }}>
      {data.map((method) => (
        <CoreView key={`${method.providerId}-${method.id}`} borderRadius={20} backgroundColor={altBackground} overflow="hidden">
          <StoredMethodItem method={method} noSeparator canPressExpired rightContent="remove-button" onPress={openDetails} />
        </CoreView>
      ))}
    </CoreScrollView>
  );
}
