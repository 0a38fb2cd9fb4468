import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

type PaymentMethodDetailsParams = {
  variant: 'withdrawal' | 'payment-methods';
  paymentMethodProviderId: number;
  paymentMethodType: string;
  paymentMethodId: string;
  currency?: string;
};

/** What is known of one payment method, and what can be done with it. */
export const paymentMethodDetailsScreen = notBuiltScreen<PaymentMethodDetailsParams>('paymentMethodDetails');
