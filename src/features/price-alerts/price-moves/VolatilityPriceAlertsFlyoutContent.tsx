import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useGetPriceAlertPreferences } from '../priceAlertPreferences';
import { VolatilityPriceAlertsSettings } from '../VolatilityPriceAlertsSettings';
import type { VolatilityPriceAlertsFlyoutProps } from './volatilityPriceAlertsFlyout';

export function VolatilityPriceAlertsFlyoutContent({ showDescription, descriptionTranslationKey }: VolatilityPriceAlertsFlyoutProps) {
  const translate = useTranslate();
  const { bottom } = useContainerSafeAreaInsets();
  const { data } = useGetPriceAlertPreferences({});
  return (
    data && (
      <CoreView paddingBottom={Math.max(20, bottom + 10)}>
        {showDescription && (
          <CoreText.ContentLight textAlign="center" marginHorizontal={20} marginBottom={10}>
            {translate(descriptionTranslationKey)}
          </CoreText.ContentLight>
        )}
        <VolatilityPriceAlertsSettings preferences={data} />
      </CoreView>
    )
  );
}
