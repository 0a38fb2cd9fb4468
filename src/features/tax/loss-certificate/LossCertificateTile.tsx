import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton, CoreButtonPresetConfigs } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { useGetTaxOverview } from '../taxOverviewEndpoints';
import { taxOverviewCancelLossCertificateScreen, taxOverviewRequestLossCertificateScreen } from '../taxOverviewScreens';
import { useLossCertificateEnd } from './useLossCertificateEnd';

export const TaxOverviewLossCertificateTileHeight = 210;

const asModal = { strategy: 'modal' } as const;

function ChangeStatusButton() {
  const translate = useTranslate();
  const colors = useColors();
  const status = useGetTaxOverview({}).data?.lossCertificate?.status ?? 'UNKNOWN';
  const request = taxOverviewRequestLossCertificateScreen.useOpen({}, asModal);
  const cancel = taxOverviewCancelLossCertificateScreen.useOpen({}, asModal);
  if (status === 'UNKNOWN') return null;
  return status === 'NOT_REQUESTED' ? (
    <CoreButton.PrimarySmall
      width="100%"
      text={translate('label.request')}
      textAdjustsFontSizeToFit
      onPress={request}
      testID="request-loss-certificate"
    />
  ) : (
    <CoreButton.Master
      {...CoreButtonPresetConfigs.OutlinedSmall(colors)}
      width="100%"
      text={translate('UIControls.cancel')}
      textAdjustsFontSizeToFit
      onPress={cancel}
      testID="cancel-loss-certificate"
    />
  );
}

const Skeletons = () => (
  <CoreView flex={1} justifyContent="space-between">
    <CoreRow gap={12}>
      <Skeleton.Skull diameter={50} borderRadius={15} />
      <CoreView flex={1} gap={8}>
        <Skeleton.Bone width="40%" height={13} />
        <Skeleton.Bone width="30%" height={13} />
      </CoreView>
    </CoreRow>
    <Skeleton.Bone width="100%" height={13} />
    <Skeleton.Bone width="80%" height={13} />
    <Skeleton.Bone width="100%" height={40} />
  </CoreView>
);

/** Losses that another bank can take into account. */
export function TaxOverviewLossCertificateTile() {
  const translate = useTranslate();
  const { data: overview } = useGetTaxOverview({});
  const { date, isOver } = useLossCertificateEnd();
  const isRequested = overview?.lossCertificate?.status === 'REQUESTED';
  return (
    <CoreView
      minHeight={TaxOverviewLossCertificateTileHeight}
      padding={20}
      marginTop={10}
      borderRadius={20}
      backgroundColor="altBackground"
      testID="loss-certificate"
    >
      <CoreAnimations.FadeInOut flex={1} condition={overview !== null} FalseComponent={Skeletons}>
        <CoreView flex={1} gap={14} justifyContent="space-between">
          <CoreRow gap={12}>
            <Icon name="doc" size={24} color="text1" containerSize={50} borderRadius={15} backgroundColor="mainBackground" />
            <CoreView flex={1}>
              <CoreText.ContentStrong lineHeight="compact">
                {translate('tax-exemption.loss-certificate.title', { year: overview?.taxYear ?? '' })}
              </CoreText.ContentStrong>
              {date && !isOver && (
                <CoreText.DescriptionLight lineHeight="compact" color="text2">
                  {translate('tax-exemption.loss-certificate.until', { date })}
                </CoreText.DescriptionLight>
              )}
            </CoreView>
          </CoreRow>
          <CoreText.DescriptionLight lineHeight="compact">
            {translate(isRequested ? 'tax-exemption.loss-certificate.requested' : 'tax-exemption.loss-certificate.description')}
          </CoreText.DescriptionLight>
          <ChangeStatusButton />
        </CoreView>
      </CoreAnimations.FadeInOut>
    </CoreView>
  );
}
