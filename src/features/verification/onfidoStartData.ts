import { z } from 'zod';
import { OnfidoInitDataSchema } from '@/core/schemas/identityVerification';
import { settings } from '@/core/util/buildSettings';
import { getApplicationId } from '@/platform/appVersions';

/** What the provider's check starts from, as the service gives it. */
export const OnfidoStartDataSchema = OnfidoInitDataSchema.omit({ autofillEnabled: true }).extend({
  isoCountryCode: z.string().nullish(),
  /** No document is asked for. */
  onlySelfie: z.boolean().optional(),
});
export type OnfidoStartData = z.output<typeof OnfidoStartDataSchema>;

/** For which app the service prepares a check. */
export const getIdentityCheckApplicationId = (): string => getApplicationId() ?? settings.pageApplicationId;
