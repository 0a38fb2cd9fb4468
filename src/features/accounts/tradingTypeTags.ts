import { z } from 'zod';
import { BaseUrlPresets } from '@/core/api/baseUrlPresets';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { localisationStore } from '@/core/l10n/localisationStore';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { type Dealer, DealerSchema, type TradingType } from '@/core/schemas/accountKinds';
import {
  getAccountCurrencyCode,
  getCustomerCountryOfResidence,
  getCustomerDealer,
  useAccountCurrencyCode,
  useCustomerCountryOfResidence,
  useCustomerDealer,
} from '@/store/customer/customer';

const look = { textColor: z.string().optional(), backgroundColor: z.string().optional(), borderColor: z.string().optional() };

export const TradingTypeTagSchema = z.object({
  textKey: z.string(),
  ...look,
  badge: z.object({ textKey: z.string(), ...look }).optional(),
  /** Explains the tag. */
  pageUrl: z.string().optional(),
  localizationContext: z.record(z.string(), z.union([z.string(), z.number()])),
});
export type TradingTypeTag = z.infer<typeof TradingTypeTagSchema>;

/** What the service says in praise of each kind of account. */
export const useGetTradingTypesTagsEndpoint = createUseEndpoint({
  endpoint: {
    route: {
      name: 'useGetTradingTypesTags',
      method: 'GET',
      path: '/rest/v1/account-trading-types/tags',
      payload: {
        query: {
          dealer: DealerSchema,
          residencyCode: z.string(),
          languageCode: z.string().optional(),
          currencyCode: z.string().optional(),
        },
      },
      response: z.record(z.string(), z.array(TradingTypeTagSchema).optional()),
    },
    options: { retryAttempts: 2, baseUrl: BaseUrlPresets.getLiveBaseUrl, isForEverybody: true },
  },
  globalCacheResetLevel: 'never',
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

/** For the customer; nothing is asked while it isn't known whose customer they are. */
export async function prefetchTradingTypesTags(): Promise<void> {
  const [dealer, residencyCode] = [getCustomerDealer(), getCustomerCountryOfResidence()];
  if (!dealer || !residencyCode) return;
  const query = {
    dealer,
    residencyCode,
    languageCode: localisationStore.getState().currentTranslationLanguageCode,
    currencyCode: getAccountCurrencyCode(),
  };
  await useGetTradingTypesTagsEndpoint.execute({ query });
}

/** Whoever isn't logged in says with whom and where they would be a customer. */
export function useTagsByTradingType({
  tradingType,
  ...visitor
}: {
  tradingType: TradingType;
  dealer?: Dealer;
  residencyCode?: string;
}): readonly TradingTypeTag[] | undefined {
  const customerDealer = useCustomerDealer();
  const customerCountry = useCustomerCountryOfResidence();
  const currencyCode = useAccountCurrencyCode();
  const languageCode = useTranslationLanguageCode();
  const dealer = visitor.dealer ?? customerDealer;
  const residencyCode = visitor.residencyCode ?? customerCountry;
  const query = dealer && residencyCode ? { dealer, residencyCode, languageCode, currencyCode } : undefined;
  return useGetTradingTypesTagsEndpoint(query ? { query } : null).data?.[tradingType];
}
