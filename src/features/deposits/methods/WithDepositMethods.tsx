import type { ReactNode } from 'react';
import type { z } from 'zod';
import { useTranslate } from '@/core/l10n/useTranslate';
import { Missing } from '@/core/ui/components/Missing';
import { CoreView } from '@/core/ui/CoreView';
import { repeat } from '@/core/ui/repeat';
import { Skeleton } from '@/core/ui/Skeleton';
import {
  type DepositCategorySchema,
  useGetAvailableDepositMethods,
  useGetDepositFees,
  useGetSavedDepositMethods,
} from '@/features/payments/depositEndpoints';
import type { DepositMethodsProps } from '@/features/payments/DepositMethods';

export type LoadedDepositMethods = Pick<DepositMethodsProps, 'depositMethods' | 'savedMethods' | 'depositFees'>;
type Props = { category: z.infer<typeof DepositCategorySchema>; children: (loaded: LoadedDepositMethods) => ReactNode };

/** Draws what needs them once they have come, and a way to ask again where they have not. Without the fees a free method can still be chosen. */
export function WithDepositMethods({ category, children }: Props) {
  const translate = useTranslate();
  const available = useGetAvailableDepositMethods({ path: { category } });
  const saved = useGetSavedDepositMethods({ path: { category } });
  const fees = useGetDepositFees({});
  if (available.data && saved.data) {
    return children({ depositMethods: available.data, savedMethods: saved.data, depositFees: fees.data ?? undefined });
  }
  return <Missing of={[available, saved]} Placeholder={MethodsPlaceholder} message={translate('Deposit.methods.failed')} />;
}

const MethodsPlaceholder = () => (
  <CoreView padding={20} gap={10}>
    {repeat(3, <Skeleton.Bone height={74} borderRadius={20} />)}
  </CoreView>
);
