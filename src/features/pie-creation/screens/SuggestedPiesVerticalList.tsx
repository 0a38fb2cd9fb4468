/*
 * Offers suggested groups of ready-made pies as a vertical list, with buttons below for a pie of
 * one's own and for putting the matter off. Pressing a group stores it and then opens its
 * overview, which reads the choice from there. Loading and failure are told apart by the data
 * hook: a failure replaces the whole page, while a first load only puts a placeholder where the
 * tiles will be.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { Retry } from '@/core/ui/Retry';
import { useColors } from '@/core/ui/theme';
import { choosePieTypeToCreateScreen } from '../choosePieTypeToCreateScreen';
import { copyInstitutionalPieOverviewScreen } from '../copyInstitutionalPieOverviewScreen';
import { useCreatePieStateManagerSelector } from '../createPieState';
import { CreatePieActions } from '../createPieStore';
import { InstitutionalPieGroupsTileSkeleton, InstitutionalPieGroupTile } from '../InstitutionalPieGroupTile';
import { useGetSuggestedPiesData } from '../suggestedPies';

/** A few ready-made pies, then the way to a pie of one's own. */
export function SuggestedPiesVerticalList() {
  const translate = useTranslate();
  const { text2 } = useColors();
  const { institutionalPieGroups, isLoading, isLoadingWithNoData, shouldShowRetry, onRetry } = useGetSuggestedPiesData();
  // The list may stand outside a screen, in which case there is nothing to close and this is
  // undefined.
  const close = useOptionalScreenProps()?.navigation?.close;
  // Whoever came for something else has nothing to put off.
  const canPutOff = !useCreatePieStateManagerSelector('disableDepositingThroughTheFlow');
  // The tab has to be named, since that screen starts on the ready-made pies by default.
  const own = choosePieTypeToCreateScreen.useOpen({ initialTab: 'custom' });
  if (shouldShowRetry) return <Retry onRetry={onRetry} isLoading={isLoading} />;
  // Heading and buttons are there from the start, so a pie of one's own can be begun before the
  // suggestions have loaded. Without canPutOff the second button is left out altogether.
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingHorizontal: 20, paddingTop: 10, gap: 20 }}
      bottomActionsProps={{
        primaryButton: { text: translate('create-pie.how-to-invest.pie'), onPress: own, testID: 'create-custom-pie' },
        secondaryButton: canPutOff ? { text: translate('UIControls.notNow'), onPress: close } : undefined,
      }}
    >
      <CoreText.Heading role="heading" textAlign="center">
        {translate('start-investing-with-pies.title')}
      </CoreText.Heading>
      <CoreText.ContentLight color={text2} textAlign="center">
        {translate('start-investing-with-pies.description')}
      </CoreText.ContentLight>
      {isLoadingWithNoData && <InstitutionalPieGroupsTileSkeleton buttonMode="forward-arrow" isHighlighted={false} />}
      {institutionalPieGroups.map((group) => (
        <InstitutionalPieGroupTile
          key={group.groupName}
          group={group}
          buttonMode="forward-arrow"
          onPress={({ id, defaultPieId }) => {
            // This must come before opening: the overview gets no parameters, and would otherwise
            // find the group chosen earlier, or none.
            CreatePieActions.setInstitutionalPieGroup({ id, selectedPieId: defaultPieId });
            void copyInstitutionalPieOverviewScreen.open();
          }}
        />
      ))}
    </CoreScrollView>
  );
}
