/*
 * Lets the customer change the slices of a community pie before copying it. Edits go to the
 * store's socialPie, apart from the custom pie's slices, and submitting opens the choice of an
 * investing plan.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { PiesAdjustAllocationScreenContent } from '../allocation/PiesAdjustAllocationScreenContent';
import { useCreatePieStateManagerSelector } from '../createPieState';
import { choosePieInvestingPlanTypeScreen } from '../new-pie/createPieScreens';
import { CreatePieActions, useCreatePieSelector } from '../new-pie/createPieStore';

export function CopySocialPieAdjustAllocationScreenContent() {
  const translate = useTranslate();
  const { open, isLoading } = choosePieInvestingPlanTypeScreen.useOpen();
  const slices = useCreatePieSelector('socialPie')?.slices;
  const sourceUI = useCreatePieStateManagerSelector('sourceUI');
  // Only missing slices end here. An empty list still shows the editor, where instruments can be
  // added.
  if (!slices) return null;
  return (
    <PiesAdjustAllocationScreenContent
      slices={slices}
      setSlices={CreatePieActions.setSocialPieSlices}
      canAddOrRemoveSlices
      onSubmit={() => void open()}
      isSubmitInProgress={isLoading}
      submitButtonText={translate('UIControls.next') ?? ''}
      sourceUI={sourceUI}
    />
  );
}
