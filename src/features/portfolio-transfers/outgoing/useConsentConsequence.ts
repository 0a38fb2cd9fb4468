import { useTranslate } from '@/core/l10n/useTranslate';
import { useIsShareLendingAccepted } from '@/features/share-lending/shareLendingStatus';

/** What a signature leads to. */
export function useConsentConsequence(): string {
  const translate = useTranslate();
  return translate(useIsShareLendingAccepted() ? 'portfolio-transfer.out.consequence.share-lending' : 'portfolio-transfer.out.consequence');
}
