import { useTranslate } from '@/core/l10n/useTranslate';
import { useCreatePieStateManagerSelector } from '../createPieState';

/** For who confirms again what an earlier try has made: there won't be a second one. */
export function useMadePieText(): string | undefined {
  const translate = useTranslate();
  return useCreatePieStateManagerSelector('createdPieId') === undefined ? undefined : translate('create-pie.made-before');
}
