import { useTranslate } from '@/core/l10n/useTranslate';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { PaymentImage } from '@/core/ui/images/moneyImages';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { useGetSavedDepositMethods } from '@/features/payments/depositEndpoints';
import { PaymentMethodDetails } from '@/features/payments/PaymentMethodDetails';
import { paymentMethodDetailsScreen } from '@/features/withdrawals/paymentMethodDetailsScreen';
import { useStartDepositFlow } from '../startDepositFlow';

/** Those that the service keeps for the next deposit. */
export function PaymentMethodsScreenContent() {
  const t = useTranslate();
  const { altBackground, hover } = useColors();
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
      {data.map(({ providerId, id, type, name, expired, providerLogoUrl }) => (
        <CoreView
          key={`${providerId}-${id}`}
          paddingHorizontal={15}
          borderRadius={20}
          backgroundColor={altBackground}
          hoverPressBaseColor={hover}
          onPress={() =>
            paymentMethodDetailsScreen.open({
              variant: 'payment-methods',
              paymentMethodProviderId: providerId,
              paymentMethodType: type,
              paymentMethodId: id,
            })
          }
          testID={`payment-method-${id}`}
        >
          <PaymentMethodDetails
            paymentMethodType={type}
            paymentMethodName={name}
            paymentMethodProviderLogoUrl={providerLogoUrl}
            paymentMethodExpired={expired}
          />
        </CoreView>
      ))}
    </CoreScrollView>
  );
}
