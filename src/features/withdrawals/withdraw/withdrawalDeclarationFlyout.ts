import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

export type WithdrawalDeclaration = {
  currency: string;
  /** What was withdrawn over the past day. */
  amount: number;
  date: string;
};

/** What a customer declares who withdraws much. Answers whether they did. */
export const withdrawalDeclarationFlyout = registerFlyout<WithdrawalDeclaration & { onAccept: (close: () => void) => void }, boolean>({
  id: 'withdrawalDeclaration',
  header: { getTitle: (translate) => translate('Withdraw.declaration.title') },
  content: lazy(() => import('./WithdrawalDeclarationFlyoutContent').then((module) => module.WithdrawalDeclarationFlyoutContent)),
});
