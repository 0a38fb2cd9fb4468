import { z } from 'zod';
import { isTablet } from '@/platform/device';

/** The kinds of client that the service knows. */
export const BackendFrontendSchema = z.enum(['IOS', 'IOSTABLET', 'ANDROID', 'ANDROIDTABLET', 'WC4', 'WEBMOBILE', 'WEBSITE']);
export type BackendFrontend = z.infer<typeof BackendFrontendSchema>;

export const getFrontendStringForBackend = (): BackendFrontend => (isTablet() ? 'ANDROIDTABLET' : 'ANDROID');
