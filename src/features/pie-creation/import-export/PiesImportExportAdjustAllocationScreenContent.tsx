import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { usePieImportExportSetFocusedScreen } from '@/core/layout/focusedFlowScreen';
import type { ScreenProps } from '@/core/layout/screenProps';
import { EmptyArray } from '@/core/util/empty';
import { useBusy, useIsMounted, useOnce } from '@/core/util/hooks';
import { getHasPie, useIsInstitutionalPie } from '@/features/pies/pieStore';
import { PiesAdjustAllocationScreenContent } from '../allocation/PiesAdjustAllocationScreenContent';
import { useAskBeforeLosingSlices } from '../allocation/useAskBeforeLosingSlices';
import type { EditedSlice } from '../new-pie/createPieStore';
import type { ImportExportAdjustAllocationParams } from '../pieImportExportScreens';
import { shareOut } from '../targetShares';
import { usePiesImportExportSelector } from './importExportStore';

export function PiesImportExportAdjustAllocationScreenContent({
  initialSlices = EmptyArray,
  onSubmit,
  sourceUI,
}: ScreenProps<ImportExportAdjustAllocationParams>) {
  usePieImportExportSetFocusedScreen();
  const translate = useTranslate();
  // Those who come or go have changed the sum: here is a proposal that adds up.
  const [slices, setSlices] = useState<readonly EditedSlice[]>(() => shareOut(initialSlices));
  const mode = usePiesImportExportSelector('mode');
  const pieId = usePiesImportExportSelector('pieId');
  const isHere = useIsMounted();
  const [isSending, submit] = useBusy((final: readonly EditedSlice[]) => onSubmit(final, isHere));
  const atFirst = useOnce(slices);
  useAskBeforeLosingSlices(() => !isSending && JSON.stringify(slices) !== JSON.stringify(atFirst) && getHasPie(pieId));
  return (
    <PiesAdjustAllocationScreenContent
      slices={slices}
      setSlices={setSlices}
      canAddOrRemoveSlices={false}
      onSubmit={submit}
      isSubmitInProgress={isSending}
      submitButtonText={translate('UIControls.confirm') ?? ''}
      descriptionText={translate(`AutoInvest.${mode}.adjustTargets`)}
      sourceUI={sourceUI}
      pieId={pieId}
      isPieInstitutional={useIsInstitutionalPie(pieId)}
    />
  );
}
