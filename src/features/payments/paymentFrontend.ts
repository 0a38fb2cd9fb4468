import { z } from 'zod';
import { getAppDeepLinkScheme } from '@/core/api/apiConfiguration';
import { BackendFrontendSchema, getFrontendStringForBackend } from '@/core/api/backendFrontend';
import { buildRecord } from '@/core/util/buildRecord';
import { getReturnAddress } from '@/platform/appLinks';

export const getPaymentsFrontend = getFrontendStringForBackend;
/** Which client pays; this one, unless the request says otherwise. */
export const PaymentsFrontendSchema = BackendFrontendSchema.default(getPaymentsFrontend);

/** Where the card's acquirer sends the customer back. */
export const getAdyenPaymentsCallbackUrl = (): string => getReturnAddress(getAppDeepLinkScheme(buildRecord.variant), 'payments');
export const AdyenPaymentsCallbackUrlSchema = z.string().default(getAdyenPaymentsCallbackUrl);
/** @public */
export const isAdyenPaymentsCallbackUrl = ({ href }: { href: string }): boolean => href.includes('payments');
