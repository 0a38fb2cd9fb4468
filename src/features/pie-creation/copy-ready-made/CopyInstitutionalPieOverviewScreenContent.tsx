/*
 * Shows the group held in the creation store and writes the chosen variant back to it. The
 * holdings screen that the button opens reads the same selectedPieId, so nothing is passed between
 * the two.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CreatePieActions, useCreatePieSelector } from '../new-pie/createPieStore';
import { InstitutionalPieOverview } from '../ready-made/InstitutionalPieOverview';
import { copyInstitutionalPieHoldingsOverviewScreen } from './copyInstitutionalPieHoldingsOverviewScreen';

export function CopyInstitutionalPieOverviewScreenContent() {
  const translate = useTranslate();
  const group = useCreatePieSelector('institutionalPieGroup');
  const { open, isLoading } = copyInstitutionalPieHoldingsOverviewScreen.useOpen();
  // The hooks above have to run on every render, so the way out comes after them.
  if (!group) return null;
  return (
    <InstitutionalPieOverview
      pieGroupId={group.id}
      pieId={group.selectedPieId}
      sourceUI="create-pie"
      onVariantSelected={({ id }) => CreatePieActions.setSelectedInstitutionalPieId(Number(id))}
      bottomActionsProps={{
        primaryButton: { testID: 'select-pie-button', text: translate('label.select-pie'), onPress: () => open(), loading: isLoading },
      }}
    />
  );
}
