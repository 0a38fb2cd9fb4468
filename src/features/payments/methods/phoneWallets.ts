import { logException } from '@/core/analytics/crashReporter';
import { isDevServer } from '@/core/api/apiConfiguration';
import type { WalletPaymentMethodType } from '@/core/schemas/depositMethods';
import { checkApplePay, checkGooglePay } from '@/platform/phoneWallets';

export const getIsApplePayAvailable = (): Promise<boolean> => checkApplePay();
export const getIsGooglePayAvailable = (): Promise<boolean> => checkGooglePay(isDevServer() ? 'TEST' : 'PRODUCTION');

/** For as long as the app runs: a phone has its wallet or hasn't. */
const isAvailable: Partial<Record<WalletPaymentMethodType, boolean>> = {};

async function settle(type: WalletPaymentMethodType, name: string, check: () => Promise<boolean>): Promise<void> {
  if (isAvailable[type] !== undefined) return;
  try {
    isAvailable[type] = await check();
  } catch (error) {
    // Asked again before the next request.
    console.warn(`Error checking ${name} pay availability`, error);
    logException(error, { team: 'payments' });
  }
}

/** Finds out which wallets this phone has, once. */
export async function settlePhoneWallets(): Promise<void> {
  await settle('APPLE_PAY', 'apple', getIsApplePayAvailable);
  await settle('GOOGLE_PAY', 'google', getIsGooglePayAvailable);
}

/** Whatever isn't a phone's wallet is offered. */
export const getIsPhoneWalletOffered = (type: string): boolean =>
  type === 'APPLE_PAY' || type === 'GOOGLE_PAY' ? isAvailable[type] === true : true;
