/*
 * Shows what the selected variant holds and starts copying it. The variant's id comes from the
 * creation store and the pie from its endpoint. Pressing the button opens the flyout, and only
 * agreement there opens the choice of an investing plan.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { ReviewOrderContainer, ReviewOrderFooterContainer } from '@/core/ui/components/ReviewOrder';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { InstitutionalPieBrandAvatar } from '@/features/pies/InstitutionalPieBrandAvatar';
import { useGetInstitutionalPie } from '@/features/pies/institutionalPieEndpoints';
import { choosePieInvestingPlanTypeScreen } from '../new-pie/createPieScreens';
import { useCreatePieSelector } from '../new-pie/createPieStore';
import { InstitutionalPieCompositionList } from '../ready-made/InstitutionalPieHoldingsList';
import { getReadyMadePieTitle } from '../ready-made/readyMadePieTitle';
import { copyInstitutionalPieFlyout } from './copyInstitutionalPieFlyout';

export function CopyInstitutionalPieHoldingsOverviewScreenContent() {
  const translate = useTranslate();
  // The group may be absent from the store, which leaves the id undefined.
  const pieId = useCreatePieSelector('institutionalPieGroup')?.selectedPieId;
  // Without an id the hook gets null in place of a request. A zero id would count as absent too.
  const { data: pie, error, isLoading, refresh } = useGetInstitutionalPie(pieId ? { path: { pieId }, query: {} } : null);
  // Held here and not in the flyout, so that this screen's button shows the loading after the
  // flyout has closed.
  const plan = choosePieInvestingPlanTypeScreen.useOpen();
  // Does nothing until the pie is there, since the flyout needs its brand and group names.
  const copy = () =>
    pie && copyInstitutionalPieFlyout.open({ brandName: pie.brandName, groupName: pie.groupName, onButtonPress: () => void plan.open() });
  // Retry replaces the content only when there is an error and no pie, so an error beside a pie
  // that is already there doesn't hide it. With neither, the list gets undefined slices and the
  // button shows loading.
  return (
    <ReviewOrderContainer title={translate('ready-made-pie.review-holdings.title')}>
      {error && !pie ? (
        <Retry flex="unset" marginVertical={40} onRetry={refresh} isLoading={isLoading} />
      ) : (
        <>
          <CoreScrollView bounces={false} flex="unset" flexShrink={1} contentContainerStyle={{ paddingBottom: 20 }}>
            {pie && (
              <CoreView alignItems="center" gap={10} padding={20}>
                <InstitutionalPieBrandAvatar name={pie.brandName} size={50} round />
                <CoreText.ContentTitle textAlign="center" lineHeight="compact">
                  {getReadyMadePieTitle(translate, pie)}
                </CoreText.ContentTitle>
                <CoreText.DescriptionLight color="text2" lineHeight="compact">
                  {translate(`institutional-pie.v2.variant.${pie.name}`) ?? pie.name}
                </CoreText.DescriptionLight>
              </CoreView>
            )}
            <InstitutionalPieCompositionList slices={pie?.holdings} sourceUI="copy-institutional-pie-holdings" />
          </CoreScrollView>
          <ReviewOrderFooterContainer>
            <CoreButton.Primary
              text={translate('ready-made-pie.review-holdings.button')}
              onPress={copy}
              loading={!pie || plan.isLoading}
              testID="copy-pie-button"
            />
          </ReviewOrderFooterContainer>
        </>
      )}
    </ReviewOrderContainer>
  );
}
