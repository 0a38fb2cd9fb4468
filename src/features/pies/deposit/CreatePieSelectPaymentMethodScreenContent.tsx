/*
 * Shows the choice of a method for a new pie's first deposit and closes the flow once that has
 * gone through.
 */
import type { ScreenProps } from '@/core/layout/screenProps';
import type { PieId } from '@/core/schemas/pies';
import { SelectPiePaymentMethodContent } from './SelectPiePaymentMethodContent';

export const CreatePieSelectPaymentMethodScreenContent = ({ pieId, navigation }: ScreenProps<{ pieId: PieId }>) => (
  <SelectPiePaymentMethodContent pieId={pieId} onSuccess={() => navigation?.close()} />
);
