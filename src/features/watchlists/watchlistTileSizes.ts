import { useHeightWithText } from '@/core/ui/fontScale';

/** In points. Lists and placeholders count their rows by the height. */
export const WatchlistInstrumentTilePresets = { Padding: 15, Height: 70, AvatarSize: 40 } as const;

/** The texts of a tile, before they are there. */
export const WatchlistInstrumentTileSkeletonPresets = {
  UpperTextHeight: 18,
  LeftUpperTextWidth: 111,
  RightUpperTextWidth: 60,
  LowerTextHeight: 14,
  LowerTextWidth: 45,
  TextsGap: 4,
} as const;

/** Both lines of text may grow. */
export const useWatchlistInstrumentTileHeight = (): number => useHeightWithText(WatchlistInstrumentTilePresets.Height, 36);
