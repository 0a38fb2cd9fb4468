/*
 * Draws a found instrument as a pressable tile, with avatar and name above the description and an
 * action at the right. It does so in two passes: the texts come first, with placeholders for the
 * avatar and the action, which follow in a deferred render. The test id built here is shared with
 * the other presentations of the results.
 */
import { memo, useDeferredValue } from 'react';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useColors } from '@/core/ui/theme';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import type { SearchScreenParams } from '../searchParams';
import { getSearchMatchConverters } from './createSearchMatchConverters';
import type { SearchResultInstrument } from './foundInstruments';
import { SearchResultAction } from './resultActions';
import { useSelectInstrumentFromSearch } from './useSelectInstrumentFromSearch';

/**
 * Used for the avatar and for the circle that stands in for it, so the name doesn't move when the
 * avatar arrives.
 */
const AVATAR_SIZE = 32;
/**
 * Room kept until the action is drawn. It should agree with the width the action really takes, or
 * the texts will be laid out anew at that moment.
 */
const ACTION_SIZE = 30;

type Props = { instrument: SearchResultInstrument; hideBottomSeparator?: boolean; testID?: string };

/**
 * The ticker has to stay at the end: called with an empty one, this gives the bare prefix
 * `instrument-search-result-`, by which the arrow keys recognise the rows.
 */
export const getSearchResultTestId = (ticker: string): string => `instrument-search-result-${ticker}`;

/** A found instrument, with what the search is for at its right end. */
export const SearchInstrumentTile = memo(function SearchInstrumentTile({ instrument, hideBottomSeparator, testID }: Props) {
  const { ticker, fullName, description } = instrument;
  const colors = useColors();
  // The tile may stand where there are no screen props; `mode` is then undefined, and room for the
  // action is kept. In `select-instrument` mode none is kept.
  const { mode } = useOptionalScreenProps<Partial<SearchScreenParams>>() ?? {};
  const select = useSelectInstrumentFromSearch('search', instrument);
  const converters = getSearchMatchConverters(colors);
  // Names first: a slow phone draws the rest a moment later.
  const isSettled = useDeferredValue(true, false);
  // `isSettled` is false only in a tile's first render; React then renders it again at low
  // priority with true. It stays true from there on, so later changes to the same tile don't bring
  // the placeholders back.
  return (
    <CoreView
      paddingHorizontal={DefaultScrollViewPadding}
      backgroundColor="mainBackground"
      hoverPressBaseColor="hover"
      // A browser's button can't hold another.
      role="link"
      onPress={() => select(ticker)}
      testID={testID ?? getSearchResultTestId(ticker)}
    >
      <CoreRow paddingVertical={20}>
        <CoreView flex={1} marginRight={10} gap={10} testID="search-result-instrument">
          <CoreRow gap={20}>
            {isSettled ? (
              <InstrumentAvatar ticker={ticker} size={AVATAR_SIZE} />
            ) : (
              <CoreView width={AVATAR_SIZE} height={AVATAR_SIZE} borderRadius={AVATAR_SIZE / 2} backgroundColor="altBackground" />
            )}
            <CoreText.ContentLight
              flex={1}
              plain
              converters={converters}
              numberOfLines={2}
              lineHeight="compact"
              testID="search-result-instrument-full-name"
            >
              {fullName}
            </CoreText.ContentLight>
          </CoreRow>
          <CoreText.DescriptionLight plain converters={converters} color="text2" numberOfLines={1} lineHeight="compact">
            {description}
          </CoreText.DescriptionLight>
        </CoreView>
        {isSettled ? <SearchResultAction instrument={instrument} /> : mode !== 'select-instrument' && <CoreView width={ACTION_SIZE} />}
        {/* No part of the height: the list takes no notice of a point more, and the next row would cover the line. */}
        {!hideBottomSeparator && <HorizontalSeparator position="absolute" bottom={0} left={0} right={0} />}
      </CoreRow>
    </CoreView>
  );
});
