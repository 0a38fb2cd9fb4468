import { useTranslate } from '@/core/l10n/useTranslate';
import { UnseenStatus } from '../UnseenStatus';

/** What a search has found, for who hears the page. */
export function FoundCount({ count }: { count: number | undefined }) {
  const translate = useTranslate();
  return <UnseenStatus text={count === undefined ? '' : translate(count === 0 ? 'search.found.none' : 'search.found', { count })} />;
}
