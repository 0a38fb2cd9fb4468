/*
 * Edits the slices of the custom pie in the creation store and leads on to the choice of an
 * investing plan. The same component serves as a tab and, wrapped with a hook, as the content of a
 * separate screen.
 */
import { useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { PiesAdjustAllocationScreenContent } from '../allocation/PiesAdjustAllocationScreenContent';
import { useAskBeforeLosingCustomPie } from '../allocation/useAskBeforeLosingSlices';
import { useCreatePieStateManagerSelector } from '../createPieState';
import { choosePieInvestingPlanTypeScreen } from '../new-pie/createPieScreens';
import { CreatePieActions, useCreatePieSelector } from '../new-pie/createPieStore';
import { useHandleScrollToTop } from './useHandleScrollToTop';

/** The customer's own choice of instruments. */
export function CreateCustomPieTab() {
  const translate = useTranslate();
  const { open, isLoading } = choosePieInvestingPlanTypeScreen.useOpen();
  const slices = useCreatePieSelector('customPie').slices;
  const scrollView = useRef<ScrollViewInstance>(null);
  // The list reacts only to events whose scrollableId equals this text exactly.
  useHandleScrollToTop('choose-pie-type-list-custom', scrollView);
  return (
    <PiesAdjustAllocationScreenContent
      ref={scrollView}
      slices={slices}
      setSlices={CreatePieActions.setCustomPieSlices}
      canAddOrRemoveSlices
      onSubmit={() => {
        // One that was pressed in another tab, and couldn't be opened.
        CreatePieActions.forgetCopiedPie();
        // Opened after the copied pie is forgotten, so that the steps that follow take the slices
        // from here.
        void open();
      }}
      isSubmitInProgress={isLoading}
      submitButtonText={translate('UIControls.next') ?? ''}
      sourceUI={useCreatePieStateManagerSelector('sourceUI')}
    />
  );
}

export function CreateCustomPieScreenContent() {
  // Called in the wrapper, so the tab used by itself doesn't ask.
  useAskBeforeLosingCustomPie();
  return <CreateCustomPieTab />;
}
