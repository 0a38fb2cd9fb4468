import { useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { PiesAdjustAllocationScreenContent } from '../allocation/PiesAdjustAllocationScreenContent';
import { choosePieInvestingPlanTypeScreen } from '../createPieScreens';
import { useCreatePieStateManagerSelector } from '../createPieState';
import { CreatePieActions, useCreatePieSelector } from '../createPieStore';
import { useHandleScrollToTop } from '../useHandleScrollToTop';

/** The customer's own choice of instruments. */
export function CreateCustomPieTab() {
  const translate = useTranslate();
  const { open, isLoading } = choosePieInvestingPlanTypeScreen.useOpen();
  const scrollView = useRef<ScrollViewInstance>(null);
  useHandleScrollToTop('choose-pie-type-list-custom', scrollView);
  return (
    <PiesAdjustAllocationScreenContent
      ref={scrollView}
      slices={useCreatePieSelector('customPie').slices}
      setSlices={CreatePieActions.setCustomPieSlices}
      canAddOrRemoveSlices
      onSubmit={() => void open()}
      isSubmitInProgress={isLoading}
      submitButtonText={translate('UIControls.next') ?? ''}
      sourceUI={useCreatePieStateManagerSelector('sourceUI')}
    />
  );
}
