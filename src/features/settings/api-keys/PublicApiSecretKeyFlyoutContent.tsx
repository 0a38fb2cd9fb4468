import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { NewWarningBlueMsImage } from '@/core/ui/images/outcomeImages';

const Picture = () => <NewWarningBlueMsImage forceDimensions={{ width: 160, height: 160 }} />;

export const PublicApiSecretKeyFlyoutContent = () => (
  <CoreView paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
    <PresentationView ImageComponent={Picture} subtitle={useTranslate()('public-api.token-details.secret-key-explained')} />
  </CoreView>
);
