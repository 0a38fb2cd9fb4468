import { z } from 'zod';
import { EndpointDevOptionsSchema } from '@/core/api/endpointDevOptions';
import { DealerSchema, SubSystemSchema, TradingTypeSchema } from '@/core/schemas/accountKinds';
import { CustomerActivationStateSchema } from '@/core/schemas/activationState';
import { AppsFlyerDataSchema, AppsflyerAttributionDataSchema, SearchAdsAttributionDataSchema } from '@/core/schemas/attribution';
import { CashIsaCollapsibleSectionsSchema } from '@/core/schemas/cashIsa';
import { CalendarEventPrioritySchema } from '@/core/schemas/economicCalendar';
import { ExchangesResponseSchema } from '@/core/schemas/exchanges';
import { HintsSchema } from '@/core/schemas/hints';
import { HomeAdvancedModeTableTabSchema } from '@/core/schemas/homeAdvancedMode';
import { InstrumentCategorySchema } from '@/core/schemas/instrumentCategory';
import {
  DefaultCfdInstrumentScreenSectionsOrder,
  DefaultCryptoInstrumentScreenSectionsOrder,
  DefaultEquityInstrumentScreenSectionsOrder,
  InstrumentScreenSectionsOrderStorageSchema,
} from '@/core/schemas/instrumentScreenSections';
import { LinkPreviewSchema } from '@/core/schemas/linkPreview';
import { CachedLoginResponseSchema } from '@/core/schemas/login';
import { ElasticErrorLogSchema, ElasticMobileLogSchema } from '@/core/schemas/mobileLogs';
import { PerformanceChartIntervalSchema, PerformanceChartSettingsByChartIdByAccountIdSchema } from '@/core/schemas/performanceChart';
import { ContactsPermissionLoggingStatusSchema, PermissionStatusSchema } from '@/core/schemas/permissions';
import {
  PortfolioCollapsibleSectionsByTypeSchema,
  PortfolioInvestmentsSortingSchema,
  PortfolioSectionSchema,
} from '@/core/schemas/portfolioSettings';
import { RecentlyViewedInstrumentSchema } from '@/core/schemas/recentlyViewedInstrument';
import { SearchFoldersResponseSchema } from '@/core/schemas/searchFolders';
import { TradingTypeConfigsBySubSystemSchema } from '@/core/schemas/tradingTypesBySubSystem';
import { BackendEnvSchema } from '@/core/util/backendEnvs';
import { LocalStorageClient, type LocalStorageEntry, createLocalStorageEntry } from './localStorageClient';

type Location = LocalStorageEntry<unknown>['location'];

const entry = <Value>(schema: z.ZodType<Value>, defaultValue: NoInfer<Value>, location: Location = 'document-dir') =>
  createLocalStorageEntry<Value>({ location, schema, defaultValue });

/** Holds no value until one is written. */
const optional = <Value>(schema: z.ZodType<Value>, location?: Location) => entry(schema.optional(), undefined, location);

/** By an id, written as text. */
const mapOf = <Value>(schema: z.ZodType<Value>, location?: Location) => entry(z.record(z.string(), schema), {}, location);

const text = z.string();
const number = z.number();
const flag = z.boolean();

const DevOptionsSchema = z.object({
  backendEnv: BackendEnvSchema.optional(),
  appVersion: text.optional(),
  buildNumber: text.optional(),
  osVersion: text.optional(),
  requests: z.array(EndpointDevOptionsSchema.extend({ name: text })).optional(),
});

const EncodedImageSchema = z.object({ image: text, width: number, height: number });

const PostDraftSchema = z.object({
  title: text,
  text,
  images: z.array(z.object({ original: EncodedImageSchema, preview: EncodedImageSchema })).optional(),
  linkPreview: LinkPreviewSchema.optional(),
  linkPreviewUrlInText: text.optional(),
  linkPreviewUrlBlacklist: z.array(text),
});

type SearchFoldersKey = `searchFoldersResponse${z.infer<typeof InstrumentCategorySchema>}-${z.infer<typeof DealerSchema>}`;

const searchFolders = Object.fromEntries(
  InstrumentCategorySchema.options.flatMap((category) =>
    DealerSchema.options.map((dealer) => [
      `searchFoldersResponse${category}-${dealer}`,
      optional(SearchFoldersResponseSchema, 'cache-dir'),
    ]),
  ),
) as Record<SearchFoldersKey, LocalStorageEntry<z.infer<typeof SearchFoldersResponseSchema> | undefined>>;

export const InstrumentScreenSectionsOrderStorageKey = 'instrumentScreenSectionsOrder-v-2025-07-24';

/** What the whole app shares. A feature's own entries lie with the feature, in clients of their own. */
export const appLocalStorage = new LocalStorageClient({
  // Log-in
  loginToken: optional(text, 'secure'),
  cachedLoginResponse: entry(CachedLoginResponseSchema, null, 'secure'),
  lastLogInEmail: optional(text),
  lastLogInSubSystem: optional(SubSystemSchema),
  lastLogInAccountId: optional(number),
  lastLogInDateByCustomerId: mapOf(number),

  // Accounts, verification, consents
  /** Accounts that were there before they were ready to trade. */
  previewAccountsById: mapOf(flag),
  customerRegistrationStatesByCustomerId: mapOf(CustomerActivationStateSchema),
  pendingIdentityVerificationSourceUI: optional(text),
  expiringPoaForCustomerIds: optional(z.array(text)),
  eligibleTradingTypesByCustomerId: mapOf(z.object({ time: number, data: TradingTypeConfigsBySubSystemSchema }), 'cache-dir'),
  /** The country of residence for which it was accepted. */
  didAcceptCfdSelfInitiatedByAccountId: mapOf(text),
  didAcceptSocialTermsByCustomerId: mapOf(flag),
  googleConsentStatus: optional(z.object({ consentProvided: flag, consentTimestamp: number })),
  pushNotificationsPermissionStatus: optional(PermissionStatusSchema),
  contactsPermissionStatus: optional(ContactsPermissionLoggingStatusSchema),

  // Attribution and analytics
  appsFlyerData: entry(AppsFlyerDataSchema, {}),
  appsflyerAttributionData: optional(AppsflyerAttributionDataSchema),
  searchAdsAttributionData: optional(SearchAdsAttributionDataSchema),
  takenConversionCookies: entry(z.array(text), []),
  appFirstLaunchTimestamp: optional(number),
  isFirstORMACompletionLogTracked: optional(flag),
  isFirebaseAnalyticsOnDeviceConversionMeasuredByCustomerUuId: mapOf(flag),
  nextDayLoginEventStateByCustomerId: mapOf(flag),
  countOfLoginsThatAreSignificantlyApartByCustomerId: mapOf(number),
  oneTimeAmplitudeEvents: entry(z.array(text), []),
  latestAmplitudeSessionId: optional(number),
  mobileLogs: entry(z.array(ElasticMobileLogSchema), []),
  errorLogs: entry(z.array(ElasticErrorLogSchema), []),
  featureAppDevOptions: entry(DevOptionsSchema, {}),

  // Home and portfolio
  hints: entry(HintsSchema, {}),
  homeAdvancedModeSelectedByTradingType: entry(z.partialRecord(TradingTypeSchema, flag), {}),
  homeAdvancedModeSelectedTableTab: entry(HomeAdvancedModeTableTabSchema, 'open-positions'),
  /** Tickers. */
  homeStandardModeLastOpenedInstrumentByTradingType: entry(z.partialRecord(TradingTypeSchema, text), {}),
  hasManualInvestmentsByAccountId: mapOf(flag),
  portfolioSectionsOrderByAccountId: mapOf(z.array(PortfolioSectionSchema)),
  portfolioCollapsibleSectionsByAccountId: mapOf(PortfolioCollapsibleSectionsByTypeSchema),
  portfolioChartIntervalByAccountId: mapOf(PerformanceChartIntervalSchema),
  equityInvestmentsFilterByAccountId_v2: mapOf(z.object({ manual: flag, pies: flag })),
  equityInvestmentsSortingOptionByAccountId: mapOf(PortfolioInvestmentsSortingSchema),
  equityAllocationSortingOptionByAccountId: mapOf(PortfolioInvestmentsSortingSchema),
  performanceChartSettingsByChartIdByAccountId: entry(PerformanceChartSettingsByChartIdByAccountIdSchema, {}),
  cashIsaCollapsibleSections: mapOf(CashIsaCollapsibleSectionsSchema),
  isBgnDisplayConversionEnabledByAccountId: mapOf(flag),
  isEurDisplayConversionEnabledByAccountId: mapOf(flag),

  // Instruments
  shouldShowPositionsOnChart: entry(flag, true),
  shouldShowPriceAlertsOnAdvancedViewCharts: entry(flag, true),
  'instrumentScreenSectionsOrder-v-2025-05-22': optional(InstrumentScreenSectionsOrderStorageSchema),
  'instrumentScreenSectionsOrder-v-2025-06-05': optional(InstrumentScreenSectionsOrderStorageSchema),
  [InstrumentScreenSectionsOrderStorageKey]: entry(InstrumentScreenSectionsOrderStorageSchema, {
    EQUITY: DefaultEquityInstrumentScreenSectionsOrder,
    CFD: DefaultCfdInstrumentScreenSectionsOrder,
    CRYPTO: DefaultCryptoInstrumentScreenSectionsOrder,
  }),
  recentlyViewedInstrumentsEquity: entry(z.array(RecentlyViewedInstrumentSchema), []),
  recentlyViewedInstrumentsCfd: entry(z.array(RecentlyViewedInstrumentSchema), []),
  recentlyViewedInstrumentsCrypto: entry(z.array(RecentlyViewedInstrumentSchema), []),
  /** The id of the list chosen for each account. */
  selectedInstrumentList: entry(z.record(SubSystemSchema, z.record(text, number)), { LIVE: {}, DEMO: {} }),
  ...searchFolders,
  exchangesResponse: optional(ExchangesResponseSchema, 'cache-dir'),
  economicCalendarImpactFilters: optional(z.array(CalendarEventPrioritySchema)),
  economicCalendarCurrencyFilters: entry(z.array(text), []),

  // Pies
  hasSeenReadyMadePiesDisclaimer_v2: optional(flag),
  pieAutoInvestHiddenDepositErrorsByPieId: mapOf(number),
  pieUpdateAvailableNotificationDismissibleDataByPieId: mapOf(
    z.object({ institutionalPieVersion: number.optional(), socialPieLastUpdateTimestamp: number.optional() }),
  ),

  // Community and support
  /** By the uuid of who writes it. */
  postDraft: mapOf(PostDraftSchema, 'own-file'),
  lastSocialTabOpenedTimestamp: optional(number),
  lastContactsUploadTimestampByCustomerId: mapOf(number),
  lastContactsUploadedCountByCustomerId: mapOf(number),
  supportChatJwtByCustomerId: mapOf(text, 'secure'),
});
