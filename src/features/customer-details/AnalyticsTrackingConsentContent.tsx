import { useTranslate } from '@/core/l10n/useTranslate';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { TrackingImage } from '@/core/ui/images/securityImages';

/** What the customer is asked about advertising, wherever they are asked. */
export function AnalyticsTrackingConsentContent() {
  const translate = useTranslate();
  return (
    <PresentationView
      ImageComponent={TrackingImage}
      title={translate('tracking-transparency.title')}
      subtitle={translate('tracking-transparency.description')}
    />
  );
}
