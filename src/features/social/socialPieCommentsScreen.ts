import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

/** What others say of a shared pie. */
export const socialPieCommentsScreen = notBuiltScreen<{ commentsDomain: { type: 'pie'; pieId: string }; shouldFocusInput: boolean }>(
  'socialPieComments',
);
