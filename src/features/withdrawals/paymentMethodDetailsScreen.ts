import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { AnyPaymentMethodType } from '@/core/schemas/paymentMethods';
import { continuePress } from '@/core/util/unansweredPresses';

export type PaymentMethodDetailsParams = {
  /** A payout method has a limit of its own in each currency. */
  variant: 'withdrawal' | 'payment-methods';
  paymentMethodProviderId: number;
  paymentMethodType: AnyPaymentMethodType;
  paymentMethodId: string;
  currency?: string;
};

/** What is known of one payment method, and what can be done with it. */
export const paymentMethodDetailsScreen = registerScreen<PaymentMethodDetailsParams>({
  id: 'paymentMethodDetails',
  header: { getLabel: (translate) => translate('withdrawal.method-details') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() =>
    import('./payment-method/PaymentMethodDetailsScreenContent').then((module) => module.PaymentMethodDetailsScreenContent),
  ),
  async onWillOpen() {
    const { checkTwoFactorAuthenticationStatus } = await continuePress(import('@/features/authentication/twoFactorStatus'));
    const check = await checkTwoFactorAuthenticationStatus('payments-payment-method-details');
    if (!check.ok) check.error.handle();
    return { continue: check.ok };
  },
});
