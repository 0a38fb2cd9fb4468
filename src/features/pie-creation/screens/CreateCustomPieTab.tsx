/*
 * Lets the customer pick instruments and their shares for a new pie, then goes on to the choice of
 * an investing plan. The slices live in the creation store, so the next screen is opened without
 * passing them.
 */
import { useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useOnce } from '@/core/util/hooks';
import { PiesAdjustAllocationScreenContent } from '../allocation/PiesAdjustAllocationScreenContent';
import { choosePieInvestingPlanTypeScreen } from '../createPieScreens';
import { getCreatePieStateManagerValue, useCreatePieStateManagerSelector } from '../createPieState';
import { CreatePieActions, useCreatePieSelector } from '../createPieStore';
import { useAskBeforeLosingSlices } from '../useAskBeforeLosingSlices';
import { useHandleScrollToTop } from '../useHandleScrollToTop';

/** The customer's own choice of instruments. */
export function CreateCustomPieTab() {
  const translate = useTranslate();
  const { open, isLoading } = choosePieInvestingPlanTypeScreen.useOpen();
  const slices = useCreatePieSelector('customPie').slices;
  // The slices of the first render, kept to tell later whether anything has been changed.
  const atFirst = useOnce(slices);
  // Compared by reference, so any newly set array counts as a change, even with equal contents.
  // Nothing is asked once every slice has been removed, or once a created pie's id is known.
  useAskBeforeLosingSlices(() => slices !== atFirst && slices.length > 0 && getCreatePieStateManagerValue('createdPieId') === undefined);
  const scrollView = useRef<ScrollViewInstance>(null);
  useHandleScrollToTop('choose-pie-type-list-custom', scrollView);
  return (
    <PiesAdjustAllocationScreenContent
      ref={scrollView}
      slices={slices}
      setSlices={CreatePieActions.setCustomPieSlices}
      canAddOrRemoveSlices
      onSubmit={() => void open()}
      isSubmitInProgress={isLoading}
      submitButtonText={translate('UIControls.next') ?? ''}
      sourceUI={useCreatePieStateManagerSelector('sourceUI')}
    />
  );
}
