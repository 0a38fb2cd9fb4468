import { useTranslate } from '@/core/l10n/useTranslate';
import { UnseenStatus } from '../UnseenStatus';

/** What a search has found, for who hears the page. */
export function FoundCount({ count, hasMore }: { count: number | undefined; hasMore?: boolean }) {
  const translate = useTranslate();
  const key = count === 0 ? 'search.found.none' : hasMore ? 'search.found.more' : 'search.found';
  return <UnseenStatus text={count === undefined ? '' : translate(key, { count })} />;
}
