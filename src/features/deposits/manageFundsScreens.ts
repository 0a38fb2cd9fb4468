/*
 * Registers the manage funds and payment methods screens, each with a translated title and content
 * that is imported lazily. Both take the short modal layout with a list of screen ids.
 */
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { PaymentMethodsScreenIds } from './manage-funds/paymentMethodsScreenIds';

/** All that a customer can do with their money. */
export const manageFundsScreen = registerScreen({
  id: 'manageFunds',
  header: { getTitle: (translate) => translate('MoreViewController.manageFunds') },
  layouts: LayoutPresets.ShortModal(['recurringPayments', 'withdrawalRequests', ...PaymentMethodsScreenIds]),
  content: lazy(() => import('./manage-funds/ManageFundsScreenContent').then((module) => module.ManageFundsScreenContent)),
});

/**
 * Its id also stands in PaymentMethodsScreenIds as a plain string, so the two must be changed
 * together.
 */
export const paymentMethodsScreen = registerScreen({
  id: 'paymentMethods',
  header: { getTitle: (translate) => translate('payments.payment-methods') },
  layouts: LayoutPresets.ShortModal(PaymentMethodsScreenIds),
  content: lazy(() => import('./manage-funds/PaymentMethodsScreenContent').then((module) => module.PaymentMethodsScreenContent)),
});
