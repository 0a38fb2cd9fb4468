import { z } from 'zod';
import { safeStringUnion } from './tolerant';

export const SubSystemSchema = z.enum(['DEMO', 'LIVE']);
export type SubSystem = z.infer<typeof SubSystemSchema>;

/** The same two values, where the service calls them a mode. @public */
export const TradingModeSchema = SubSystemSchema;

/** The legal entity that serves the customer. */
export const DealerSchema = z.enum(['KORA', 'KORAUK', 'ZELVCY', 'ZELVAU', 'ZELVDE']);
export type Dealer = z.infer<typeof DealerSchema>;

const onboardingDealers = DealerSchema.exclude(['KORA']);
export type OnboardingDealer = z.infer<typeof onboardingDealers>;

/** The dealer that a sign-up country assigns. */
export const OnboardingDealerSchema = onboardingDealers.catch('ZELVCY');

export const isSupportedOnboardingDealer = (value: unknown): value is OnboardingDealer => onboardingDealers.safeParse(value).success;

export const TradingTypeSchema = safeStringUnion(['EQUITY', 'CFD', 'ISA', 'CASH_ISA', 'SIPP', 'CRYPTO']);
export type TradingType = z.infer<typeof TradingTypeSchema>;

/** What a read fails with when only a newer app could go on. */
export const UnsupportedAppVersionMessage = 'Unsupported app version';

export const isUnsupportedAppVersionSchemaError = (error: unknown): boolean =>
  error instanceof z.ZodError && error.issues[0]?.message === UnsupportedAppVersionMessage;

export const RequiredTradingTypeSchema = TradingTypeSchema.refine((type) => type !== 'UNKNOWN', UnsupportedAppVersionMessage);

export const TradingTypeConfigSchema = z.object({
  tradingType: TradingTypeSchema,
  data: z.looseObject({ interestRate: z.number().optional() }).optional(),
});
export type TradingTypeConfig = z.infer<typeof TradingTypeConfigSchema>;

/** The trading types open to a country, without those that this app doesn't know. */
export const EligibleTradingTypesSchema = z
  .array(TradingTypeConfigSchema)
  .transform((configs) => configs.filter(({ tradingType }) => tradingType !== 'UNKNOWN'));
export type EligibleTradingTypes = z.infer<typeof EligibleTradingTypesSchema>;

const keptInPounds: Record<TradingType, boolean> = {
  ISA: true,
  CASH_ISA: true,
  SIPP: true,
  EQUITY: false,
  CFD: false,
  CRYPTO: false,
  UNKNOWN: false,
};

/** Accounts with a tax advantage are. */
export const isKeptInPounds = (tradingType: TradingType): boolean => keptInPounds[tradingType];
