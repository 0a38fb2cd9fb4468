import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { DeclarationConfig, DepositDeclaration, DepositDeclarationDetails } from '../depositDeclaration';

/** Asks a customer who pays in much where the money comes from. */
export const koraDepositDeclarationScreen = registerScreen<{
  config: DeclarationConfig;
  details: DepositDeclarationDetails;
  onSubmit: (declaration: DepositDeclaration) => void;
}>({
  id: 'koraDepositDeclaration',
  header: { getTitle: (translate) => translate('Deposit.declaration.navTitle') },
  layouts: LayoutPresets.SingleColumn(['koraDepositDeclaration', 'koraDepositDeclarationSuccess']),
  content: lazy(() => import('./DepositDeclarationScreenContent').then((module) => module.DepositDeclarationScreenContent)),
});

export const koraDepositDeclarationSuccessScreen = registerScreen<{ isBeforePayment: boolean }>({
  id: 'koraDepositDeclarationSuccess',
  header: { getLabel: (translate) => translate('Deposit.declaration.navTitle') },
  content: lazy(() => import('./DepositDeclarationSuccessScreenContent').then((module) => module.DepositDeclarationSuccessScreenContent)),
});
