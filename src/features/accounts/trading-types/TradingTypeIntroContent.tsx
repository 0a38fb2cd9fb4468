import { useTranslate } from '@/core/l10n/useTranslate';
import type { SubSystem, TradingType, TradingTypeConfig } from '@/core/schemas/accountKinds';
import { TradingTypeLogo } from '@/core/ui/components/TradingTypeLogo';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useAccountType } from '@/store/customer/customer';
import { useGetEligibleTradingTypesEndpoint } from '@/store/customer/eligibleTradingTypes';
import { useTagsByTradingType } from '../tradingTypeTags';
import { TradingTypeTagsContent } from './TradingTypeTagsContent';
import { getLocalizedTradingTypeDescription } from './tradingTypeTexts';

/** The figures that come with the offer, such as an interest rate. */
function useTradingTypeLocalizationContext(tradingType: TradingType, subSystem?: SubSystem): TradingTypeConfig['data'] {
  const current = useAccountType();
  const { data } = useGetEligibleTradingTypesEndpoint({});
  const offers = data?.[subSystem ?? current ?? 'LIVE'];
  return offers?.find((offer) => offer.tradingType === tradingType)?.data;
}

/** What such an account is for. */
export function TradingTypeIntroContent({ tradingType, accountType }: { tradingType: TradingType; accountType?: SubSystem }) {
  const translate = useTranslate();
  const context = useTradingTypeLocalizationContext(tradingType, accountType);
  const hasTags = (useTagsByTradingType({ tradingType })?.length ?? 0) > 0;
  return (
    <CoreView flex={1} alignItems="center" justifyContent="center" padding={20}>
      <TradingTypeLogo tradingType={tradingType} type="horizontal-big" />
      <CoreText.Heading role="heading" textAlign="center" lineHeight="compact" marginTop={40}>
        {getLocalizedTradingTypeDescription(tradingType, context, translate, { hasTags })}
      </CoreText.Heading>
      <TradingTypeTagsContent tradingType={tradingType} multiline justifyContent="center" marginTop={50} />
    </CoreView>
  );
}
