import { z } from 'zod';
import { getAppDeepLinkScheme } from '@/core/api/apiConfiguration';
import { claimAppLink } from '@/core/util/appLinking';
import { buildRecord } from '@/core/util/buildRecord';
import { getReturnAddress } from '@/platform/appLinks';

// Where a bank sends the customer back, and how such a link is known again.

const AUTH = 'truelayer/auth';
const PAYMENT = 'truelayer/payment';

const getAddress = (path: string): string => getReturnAddress(getAppDeepLinkScheme(buildRecord.variant), path);
export const getTrueLayerAuthCallbackUrl = (): string => getAddress(AUTH);
export const getTrueLayerPaymentCallbackUrl = (): string => getAddress(PAYMENT);

export const TrueLayerAuthCallbackUrlSchema = z.string().default(getTrueLayerAuthCallbackUrl);
export const TrueLayerPaymentCallbackUrlSchema = z.string().default(getTrueLayerPaymentCallbackUrl);

/** In a browser, too, a link reaches the app in the form of its own scheme. */
const getLink = (path: string): string => `${getAppDeepLinkScheme(buildRecord.variant)}://${path}`;
const leadsTo =
  (path: string) =>
  ({ href }: { href: string }): boolean =>
    href.includes(getLink(path)) || href.includes('truelayer/fallback');
export const isTrueLayerAuthCallbackUrl = leadsTo(AUTH);
export const isTrueLayerPaymentCallbackUrl = leadsTo(PAYMENT);

/** For who finds the way back alone: as by a link that says nothing, after which the service is asked what the bank lets be seen. */
export const returnFromTrueLayerAuth = (): boolean => claimAppLink(getLink(AUTH));
