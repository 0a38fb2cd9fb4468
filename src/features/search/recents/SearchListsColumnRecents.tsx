/*
 * Offers a tag that leads to the instruments looked at last, with a line under it.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { HorizontalSeparator } from '@/core/ui/separators';
import type { TagProps } from '@/core/ui/Tag';
import { InstrumentListTag } from '@/features/watchlists/InstrumentListTag';
import { useRecentlyViewedInstruments } from '../recentlyViewedInstruments';

/**
 * The header of the recents screen uses it too, so that tag and screen show the same sign.
 */
export const RecentlyViewedEmoji = '\u{1F5D3}\uFE0F';

type Props = Pick<TagProps, 'selected' | 'marginVertical' | 'marginHorizontal'> & { onRecentsPress: () => void };

/** Stands first among the lists of a wide window. */
export function SearchListsColumnRecents({ onRecentsPress, ...props }: Props) {
  const translate = useTranslate();
  // The hook runs before the return, and with nothing viewed the separator is left out as well.
  if (useRecentlyViewedInstruments().length === 0) return null;
  return (
    <>
      <InstrumentListTag text={translate('search.recents')} emoji={RecentlyViewedEmoji} onPress={onRecentsPress} {...props} />
      <HorizontalSeparator />
    </>
  );
}
