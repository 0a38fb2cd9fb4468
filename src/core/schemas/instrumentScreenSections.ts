import { z } from 'zod';
import { InstrumentCategorySchema } from './instrumentCategory';

export const InstrumentScreenSectionSchema = z.enum([
  'investment',
  'community',
  'stats',
  'positions',
  'pendingOrders',
  'aiSummary',
  'priceAlerts',
  'suggestedPies',
  'upcomingEvents',
  'averageReturn',
  'exploreFurther',
  'spendAndInvest',
  'about',
  'assetAllocation',
]);
export type InstrumentScreenSection = z.infer<typeof InstrumentScreenSectionSchema>;

/** A category that the customer hasn't ordered may be missing. */
export const InstrumentScreenSectionsOrderStorageSchema = z.partialRecord(InstrumentCategorySchema, z.array(InstrumentScreenSectionSchema));

export const DefaultEquityInstrumentScreenSectionsOrder: InstrumentScreenSection[] = [
  'investment',
  'pendingOrders',
  'priceAlerts',
  'aiSummary',
  'upcomingEvents',
  'spendAndInvest',
  'stats',
  'averageReturn',
  'assetAllocation',
  'about',
  'suggestedPies',
  'community',
  'exploreFurther',
];

export const DefaultCfdInstrumentScreenSectionsOrder: InstrumentScreenSection[] = [
  'positions',
  'pendingOrders',
  'priceAlerts',
  'aiSummary',
  'upcomingEvents',
  'stats',
  'about',
  'community',
  'exploreFurther',
];

export const DefaultCryptoInstrumentScreenSectionsOrder: InstrumentScreenSection[] = [
  'investment',
  'pendingOrders',
  'priceAlerts',
  'stats',
  'about',
  'community',
  'exploreFurther',
];
