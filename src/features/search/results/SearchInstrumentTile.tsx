import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useColors } from '@/core/ui/theme';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import type { SearchResultInstrument } from '../searchResults';
import { useSelectInstrumentFromSearch } from '../useSelectInstrumentFromSearch';
import { getSearchMatchConverters } from './createSearchMatchConverters';
import { SearchResultAction } from './resultActions';

const AVATAR_SIZE = 32;

/** Of the keyboard: the next row would cover it. */
export const RingInside = { outlineOffset: -2 } as const;

type Props = { instrument: SearchResultInstrument; hideBottomSeparator?: boolean; testID?: string };

export const getSearchResultTestId = (ticker: string): string => `instrument-search-result-${ticker}`;

/** A found instrument, with what the search is for at its right end. */
export const SearchInstrumentTile = memo(function SearchInstrumentTile({ instrument, hideBottomSeparator, testID }: Props) {
  const { ticker, fullName, description } = instrument;
  const colors = useColors();
  const select = useSelectInstrumentFromSearch('search', instrument);
  const converters = getSearchMatchConverters(colors);
  return (
    <CoreView
      paddingHorizontal={DefaultScrollViewPadding}
      backgroundColor={colors.mainBackground}
      hoverPressBaseColor={colors.hover}
      // A browser's button can't hold another.
      role="link"
      onPress={() => select(ticker)}
      testID={testID ?? getSearchResultTestId(ticker)}
      style={RingInside}
    >
      <CoreView
        flexDirection="row"
        alignItems="center"
        paddingVertical={20}
        borderBottomWidth={hideBottomSeparator ? 0 : StyleSheet.hairlineWidth}
        borderColor={colors.stroke}
      >
        <CoreView flex={1} marginRight={10} gap={10} testID="search-result-instrument">
          <CoreView flexDirection="row" alignItems="center" gap={20}>
            <InstrumentAvatar ticker={ticker} size={AVATAR_SIZE} />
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
          </CoreView>
          <CoreText.DescriptionLight plain converters={converters} color={colors.text2} numberOfLines={1} lineHeight="compact">
            {description}
          </CoreText.DescriptionLight>
        </CoreView>
        <SearchResultAction instrument={instrument} />
      </CoreView>
    </CoreView>
  );
});
