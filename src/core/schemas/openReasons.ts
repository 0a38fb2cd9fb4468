import { z } from 'zod';

// What the openers that many features share are told about where they were called from.

export const ProUpgradeSourceUIsSchema = z.enum(['more-menu', 'notification', 'status-update', 'customer-due-diligence']);
export type ProUpgradeSourceUIs = z.infer<typeof ProUpgradeSourceUIsSchema>;

export const SwitchAccountSourceUISchema = z.enum([
  'account-status',
  'more',
  'switch-to-practice',
  'switch-to-real-money',
  'cfd-stocks-error',
  'update-pie',
  'push-notification',
  'deep-link',
  'instrument-universal-link',
  'cfd-reject',
  'setup-account-close',
  'account-progress',
  'primary-action-footer',
  'trading-type-intro',
  'isa-intro',
  'instrument-view-only',
  'plug',
  'promo-code-reward',
]);
export type SwitchAccountSourceUI = z.infer<typeof SwitchAccountSourceUISchema>;

export const OpenIdentityVerificationReasonSchema = z.enum([
  'trade',
  'deposit',
  'withdraw',
  'button',
  'pies',
  'push-notification',
  'switch-account',
  'account-progress',
  'personal-details-update-address',
  'verification-recheck',
  'share-lending',
  'cards',
  'two-factor-authentication',
  'deposit-break',
  'limited-trading-functionality',
]);
export type OpenIdentityVerificationReason = z.infer<typeof OpenIdentityVerificationReasonSchema>;

export const OpenAccountProgressReasonSchema = z.enum([
  'add-to-watchlist',
  'remove-from-watchlist',
  'create-watchlist',
  'edit-watchlist',
  'pin-list',
  'delete-watchlist',
  'edit-home',
  'pies',
  'trade',
  'price-alert',
  'settings',
  'account-progress-button',
  'login',
  'deposit',
  'withdraw',
  'after-background',
  'history',
  'closed-positions',
  'how-we-hold-your-cash',
  'manage-funds',
  'pro-upgrade-button',
  'share-lending',
  'currency-options',
  'interest-on-cash-dashboard',
  'portfolio-transfers',
  'portfolio-transfers-empty-portfolio',
  'portfolio-transfers-dashboard',
  'cash-isa-home',
  'personal-details-update-address-button',
  'cfd-portfolio-empty-state-promo',
  'cfd-stop-out-strategy',
  'sipp-beneficiaries',
  'authorize-action',
  'promo-code-claim-reward',
  /** No reason in particular. */
  '-',
]);
export type OpenAccountProgressReason = z.infer<typeof OpenAccountProgressReasonSchema>;
