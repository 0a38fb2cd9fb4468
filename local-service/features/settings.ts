/*
 * Keeps what customers choose for themselves and moves a new address through its check. The
 * choices about currencies and the beneficial owner lie in maps made by answerSettings, so they
 * start empty with each call of it, while marketing consent is kept by the functions of
 * marketingConsent. Each reading answer falls back to a default or to undefined until the matching
 * setting answer has stored something. checkNewAddress stands apart and works on the customer's
 * documents through changeDocuments.
 */
import type { BeneficialOwnerStatus } from '@/core/schemas/identityVerification';
import { Time } from '@/core/util/time';
import { useAcceptSpanishCfdConsent } from '@/features/settings/consentScreens';
import type { MarketingConsentStatusType } from '@/features/settings/marketingConsent';
import { useGetMarketingConsent, useSubmitMarketingConsent } from '@/features/settings/marketingConsentScreen';
import { useGetBeneficialOwner, useSetBeneficialOwnerStatus } from '@/features/settings/settingsEndpoints';
import { useSetWalletsCurrencyOptions } from '@/features/settings/settingsEndpoints';
import type { WalletsCurrencyOptions } from '@/features/trading/walletsCurrencyOptions';
import { useGetWalletsCurrencyOptions } from '@/features/trading/walletsCurrencyOptions';
import { getWallets } from '../accountSummaries';
import type { Customer } from '../customers';
import { changeMarketingWays, getMarketingWays } from '../marketingConsent';
import type { Service } from '../service';
import { changeDocuments } from './identityChecks';

/**
 * One object may stand in several customers' documents at once, so replace it there and don't edit
 * its fields.
 */
const verified = { status: 'VERIFIED' as const, expiresSoon: false };
const provided = { status: 'PROVIDED' as const, expiresSoon: false };
const required = { status: 'REQUIRED' as const, expiresSoon: false };

/**
 * A new address has to be shown to be the customer's. Most are found in a register at once; one in another country takes a letter,
 * and on a "Quiet Road" nobody finds anything.
 */
export function checkNewAddress(
  service: Service,
  customer: Customer,
  { street = '', isAbroad }: { street?: string; isAbroad: boolean },
): void {
  // Somebody without an activation state counts as active with both documents verified, so that
  // only the proof of address changes below.
  customer.activationState ??= { status: 'ACTIVE', documents: { id: verified, poa: verified }, idProvider: null };
  changeDocuments(service, customer, { poa: provided });
  // Returning before the timer is set leaves the address at PROVIDED.
  if (street.includes('Quiet Road')) return;
  // Unref lets the process end without waiting for this timer.
  setTimeout(() => changeDocuments(service, customer, { poa: isAbroad ? required : verified }), Time.SECOND).unref();
}

/** What customers set for themselves, and agree to. */
export function answerSettings(service: Service): void {
  const currencyOptions = new Map<number, WalletsCurrencyOptions>();
  service.answer(useGetWalletsCurrencyOptions, ({ account }) => {
    // Counted anew on each request until the customer saves a choice; from then on the saved one
    // wins, however many wallets there are.
    const hasOthers = Object.keys(getWallets(service, account)).length > 1;
    return currencyOptions.get(account.id) ?? { buyInAssetCurrency: hasOthers, sellInAssetCurrency: hasOthers };
  });
  service.answer(useSetWalletsCurrencyOptions, ({ account, body }) => void currencyOptions.set(account.id, body));

  const ownerStatuses = new Map<number, BeneficialOwnerStatus>();
  service.answer(useGetBeneficialOwner, ({ customer }) => ({
    eligible: customer.dealer === 'KORAUK',
    status: ownerStatuses.get(customer.id),
  }));
  service.answer(useSetBeneficialOwnerStatus, ({ customer, body }) => void ownerStatuses.set(customer.id, body.status));

  // Thea hasn't been asked yet, nor has anybody who joined just now; all others said no.
  for (const customer of service.customers) if (customer.firstName !== 'Thea') changeMarketingWays(customer, {});
  const getStatus = (customer: Customer): MarketingConsentStatusType => {
    // No ways at all means never asked, which differs from both being off: that is a "negative".
    const ways = getMarketingWays(customer);
    return !ways ? 'undetermined' : ways.email || ways.push ? 'positive' : 'negative';
  };
  service.answer(useGetMarketingConsent, ({ customer }) => ({ status: getStatus(customer) }));
  service.answer(useSubmitMarketingConsent, ({ customer, body: { notificationSettings } }) => {
    // A browser says nothing about notifications.
    changeMarketingWays(customer, notificationSettings);
    // Read after the change, so the answer already tells the new status.
    return { status: getStatus(customer) };
  });
  service.answer(useAcceptSpanishCfdConsent, () => undefined);
}
