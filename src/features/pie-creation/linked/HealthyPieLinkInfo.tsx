import { dispatch, useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { getMoreButtonLoader, getUnlinkPieLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { runAfterInteractions } from '@/core/layout/interactions';
import type { PublicProfile } from '@/core/schemas/socialProfiles';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { PressableCard } from '@/core/ui/PressableCard';
import { useOnce } from '@/core/util/hooks';
import { piesSlice } from '@/features/pies/piesSlice';
import { useIsPieActionInProgress } from '@/features/pies/pieStore';
import { useOwnSocialUsername } from '@/features/social/ownSocialProfile';
import { sharedPieScreen } from '@/features/social/sharedPieScreen';
import { socialPiesSlice } from '@/features/social/socialPiesSlice';
import { institutionalPieOverviewScreen } from '../ready-made/institutionalPieOverviewScreen';
import { LinkedPiePreview, LinkedPiePreviewSkeletons, type LinkedPieSlice, type LinkedPieType } from './LinkedPiePreview';
import { useIsPieUpdateAvailable, useOriginalPie, useOriginalPieLastUpdateTimestamp } from './linkedPies';

type Props = {
  /** The copy's, as a text. */
  pieId: string;
  pieType: LinkedPieType;
  originalPieId?: string;
  ownPieName?: string;
  ownPieSlices?: readonly LinkedPieSlice[];
  originalPieSlices?: readonly LinkedPieSlice[];
  originalPieName?: string;
  originalInstitutionalPieBrandName?: string;
  close: () => void;
};

/** A copy, the pie that it follows, and what has changed there. */
export function HealthyPieLinkInfo({ pieId, pieType, originalPieId, originalPieSlices, close, ...names }: Props) {
  const translate = useTranslate();
  const id = Number(pieId);
  const isBusy = useIsPieActionInProgress(id);
  /** A screen opens once this has gone: else it would lie beneath. */
  const leaveTo = (next: () => void) => () => {
    close();
    runAfterInteractions(next);
  };
  const openOriginal = leaveTo(() => {
    if (originalPieId === undefined) return;
    if (pieType === 'institutional') void institutionalPieOverviewScreen.open({ pieId: Number(originalPieId) });
    else void sharedPieScreen.open({ pieId: originalPieId, shouldGoToComments: false, source: 'pie-link-info' });
  });
  const review = leaveTo(() => {
    if (originalPieSlices?.length) dispatch(piesSlice.actions.updateCopiedPie({ pieId: id, originalPieSlices }));
  });
  return (
    <CoreView gap={20} paddingHorizontal={20} testID="pie-link-info-healthy">
      <CoreText.ContentLight color="text2">
        {translate('social.pie.link-info.description', { pieName: names.ownPieName ?? '' })}
      </CoreText.ContentLight>
      <LinkedPieCard
        pieId={id}
        originalPieId={originalPieId}
        pieType={pieType}
        pieName={names.originalPieName}
        pieSlices={originalPieSlices}
        institutionalPieBrandName={names.originalInstitutionalPieBrandName}
        pieCreator={useOriginalPie(id)?.creator}
        showForwardArrow
        onCardPress={openOriginal}
        isCardDisabled={originalPieId === undefined}
        latestUpdateTimestamp={useOriginalPieLastUpdateTimestamp(id)}
        onViewPieUpdate={review}
        shouldUpdateButtonLookDisabled={isBusy}
      />
      <HealthyPieLinkInfoMoreButton pieId={id} />
    </CoreView>
  );
}

export function HealthyPieLinkInfoMoreButton({ pieId, marginTop }: { pieId: number; marginTop?: number }) {
  const translate = useTranslate();
  const open = useReduxAction(() => socialPiesSlice.actions.entity.openLinkInfoMoreMenu(String(pieId)));
  const isPreparing = useReduxState(selectIsLoading(getMoreButtonLoader(String(pieId))));
  const isUnlinking = useReduxState(selectIsLoading(getUnlinkPieLoader(String(pieId))));
  return (
    <CoreView height={24} alignItems="center" justifyContent="center" marginTop={marginTop}>
      {isPreparing || isUnlinking ? (
        <Loader />
      ) : (
        <CoreView onPress={() => open()} hitSlop={12} testID="more-button">
          <CoreText.Caption underline>{translate('social.pie.link-info.options')}</CoreText.Caption>
        </CoreView>
      )}
    </CoreView>
  );
}

type CardProps = {
  pieId: number;
  originalPieId?: string;
  pieType: LinkedPieType;
  pieName?: string;
  pieSlices?: readonly LinkedPieSlice[];
  institutionalPieBrandName?: string;
  pieCreator?: PublicProfile;
  showForwardArrow?: boolean;
  onCardPress?: () => void;
  isCardDisabled?: boolean;
} & UpdateProps;

/** The original; beneath it what there is to take over. */
export function LinkedPieCard({ pieId, originalPieId, pieType, onCardPress, isCardDisabled, ...props }: CardProps) {
  const { latestUpdateTimestamp, onViewPieUpdate, shouldUpdateButtonLookDisabled, ...pie } = props;
  const ownUsername = useOwnSocialUsername();
  const isOwn = !!ownUsername && pie.pieCreator?.username === ownUsername;
  const isUpdateAvailable = useIsPieUpdateAvailable(pieId, true);
  const loggingProps = useOnce({ sourceUI: 'pie-link-info' });
  return (
    <CoreView borderWidth={1} borderColor="stroke" borderRadius={20} overflow="hidden">
      <PressableCard padding={15} onPress={isCardDisabled ? undefined : onCardPress} testID="linked-pie-card">
        {pie.pieName ? (
          <LinkedPiePreview
            {...pie}
            pieId={Number(originalPieId ?? pieId)}
            pieType={isOwn ? 'own' : pieType}
            loggingProps={loggingProps}
            onProfilePress={onCardPress}
          />
        ) : (
          <LinkedPiePreviewSkeletons isInstitutionalPie={pieType === 'institutional'} />
        )}
      </PressableCard>
      {isUpdateAvailable && onViewPieUpdate && (
        <UpdateAvailableSection {...{ latestUpdateTimestamp, onViewPieUpdate, shouldUpdateButtonLookDisabled }} />
      )}
    </CoreView>
  );
}

type UpdateProps = { latestUpdateTimestamp?: number; onViewPieUpdate?: () => void; shouldUpdateButtonLookDisabled?: boolean };

export function UpdateAvailableSection({ latestUpdateTimestamp, onViewPieUpdate, shouldUpdateButtonLookDisabled }: UpdateProps) {
  const translate = useTranslate();
  const formatDate = useDateFormatter('1 Jan 1970');
  return (
    <CoreView padding={15} gap={10} alignItems="center" backgroundColor="highlightBrand">
      {latestUpdateTimestamp !== undefined && (
        <CoreText.Caption>{translate('social.pie.link-info.latest-update', { date: formatDate(latestUpdateTimestamp) })}</CoreText.Caption>
      )}
      <CoreButton.Primary
        alignSelf="stretch"
        text={translate('social.pie.link-info.view-update')}
        onPress={onViewPieUpdate}
        faded={shouldUpdateButtonLookDisabled}
        testID="view-pie-update"
      />
    </CoreView>
  );
}
