import { z } from 'zod';
import { TradingTypeSchema } from '@/core/schemas/accountKinds';
import { CfdTradeOpenMaxSuggestionDefaultConfig, CfdTradeSuggestionConfigSchema } from '@/core/schemas/cfdTradeSuggestionConfig';
import { PieSlicesSortingConfigurationSchema } from '@/core/schemas/pieSlicesSorting';

const pref = <Schema extends z.ZodType>(schema: Schema, defaultValue: z.output<Schema>) => ({ schema, defaultValue });

const flag = (defaultValue: boolean) => pref(z.boolean(), defaultValue);
const count = pref(z.number(), 0);
const names = pref(z.array(z.string()), []);
/** Milliseconds of server time; absent while it never happened. */
const moment = pref(z.union([z.number(), z.iso.datetime({ offset: true }).transform(Date.parse)]).optional(), undefined);
const valueOrQuantity = z.enum(['value', 'quantity']);

/** Every preference with its schema and the value that it has until another one is known. */
export const PrefConfig = {
  /** Kept by the service for the customer. */
  customer: {
    cardsTabBadgeShown: flag(true),
    nextEnjoyingTheAppDate: moment,
    enjoyAppDismissCount: count,
    enjoyingTheAppShowCount: count,
    volatilityConsentTimestamp: moment,
    spendingPotsMoveCashPromoLastSeenTimestamp: moment,
    spendingPotsMoveCashPromoDismissed: flag(false),
    /** By plug name. */
    seenPlugs: pref(z.record(z.string(), z.unknown()), {}),
    oneTimeFirebaseEvents: names,
    oneTimeAppsFlyerEvents: names,
    oneTimeConversionEvents: names,
    extendedMarketHoursTradingPromptTimestamp: moment,
    /** Absent while the customer never decided. */
    enabledExtendedMarketHoursTradingLive: pref(z.boolean().optional(), undefined),
    enabledExtendedMarketHoursTradingDemo: pref(z.boolean().optional(), undefined),
  },
  /** Kept by the service for the current account. */
  account: {
    /** How shares are bought. */
    investBy: pref(valueOrQuantity, 'value'),
    sellBy: pref(valueOrQuantity, 'value'),
    cfdTradeBy: pref(valueOrQuantity, 'quantity'),
    socialPieLastUpdateAcceptedDateByPieId: pref(z.record(z.string(), z.number()), {}),
    pieSlicesSortingConfiguration: pref(PieSlicesSortingConfigurationSchema, {}),
  },
  /** Values of the remote configuration. */
  firebase: {
    /** Not limited while it is 0. */
    max_equity_buy_percentage: pref(z.number(), 0),
    chat_max_allowed_opened_conversations: pref(z.number().optional(), undefined),
    videos_item_enabled_trading_types: pref(z.array(TradingTypeSchema), ['EQUITY', 'CFD', 'ISA', 'SIPP', 'CRYPTO']),
    show_move_cash_after_deposit: flag(true),
    /** Days. */
    referral_attribution_window: pref(z.number(), 30),
    extended_market_hours_trading_prompt_expiration_days: pref(z.number(), 30),
    cfd_trade_open_max_suggestion_config: pref(CfdTradeSuggestionConfigSchema, CfdTradeOpenMaxSuggestionDefaultConfig),
    allocation_polling_interval_in_seconds: pref(z.number(), 10),
    social_cfd_distribution_percent: pref(z.number().optional(), undefined),
  },
};

export type PrefType = keyof typeof PrefConfig;

export type Prefs = {
  [Type in PrefType]: {
    [Key in keyof (typeof PrefConfig)[Type]]: (typeof PrefConfig)[Type][Key] extends { schema: infer Schema } ? z.output<Schema> : never;
  };
};

/** The value as such, or as the JSON text that the service and the remote configuration may keep; the default for what is neither. */
export function parsePrefRawValue<Type extends PrefType, Key extends keyof Prefs[Type]>(
  type: Type,
  key: Key,
  raw: unknown,
): Prefs[Type][Key] {
  type Config = Record<Key, { schema: z.ZodType<Prefs[Type][Key]>; defaultValue: Prefs[Type][Key] }>;
  const { schema, defaultValue } = (PrefConfig[type] as unknown as Config)[key];
  const direct = schema.safeParse(raw);
  if (direct.success) return direct.data;
  try {
    return schema.parse(JSON.parse(String(raw)));
  } catch {
    return defaultValue;
  }
}
