import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

/** An ISA takes money only from who has declared this year that they may pay in. */
export const isaDeclarationRenewalScreen = notBuiltScreen<{ sourceUI: 'deposit' | 'pie-deposit' | 'move-funds' | 'login' }>(
  'isaDeclarationRenewal',
);
