import type { ScreenProps } from '@/core/layout/screenProps';
import { useCreatePieStateManagerSelector } from '@/features/pie-creation/createPieState';
import { SelectPiePaymentMethodContent } from './SelectPiePaymentMethodContent';

export function CreatePieSelectPaymentMethodScreenContent({ navigation }: ScreenProps) {
  const pieId = useCreatePieStateManagerSelector('createdPieId');
  return pieId === undefined ? null : <SelectPiePaymentMethodContent pieId={pieId} onSuccess={() => navigation?.close()} />;
}
