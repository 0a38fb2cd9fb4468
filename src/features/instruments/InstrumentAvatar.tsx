/*
 * Draws instrument logos in three layers that build on one another: the plain avatar, the avatar
 * with a coloured dot, and the one whose dot follows the market status. The last chooses between
 * the other two and a bare fallback, depending on whether the instrument is known and can be
 * traded. All take the same props, so one can replace another; only the dotted one needs a colour
 * as well.
 */
import { Avatar, AvatarBorder, AvatarBorderRadius, AvatarFallback, type AvatarProps } from '@/core/ui/Avatar';
import { CoreView } from '@/core/ui/CoreView';
import type { ColorCode } from '@/core/ui/palettes';
import { useColors } from '@/core/ui/theme';
import { getInstrumentIsTradable } from './instrumentFacts';
import { getInstrumentAvatarUrl, useInstrument } from './instrumentsStore';
import { getMarketStatusColorName, useMarketStatusForInstrument } from './marketStatus';

export type InstrumentAvatarProps = Pick<
  AvatarProps,
  'size' | 'round' | 'style' | 'testID' | 'fallbackString' | 'backgroundColor' | 'borderColor' | 'onLoad' | 'onError'
> & { ticker: string; disableFallbackString?: boolean };

/** Its logo, or the letters of its short name; of its ticker, where it is listed no more. */
export function InstrumentAvatar({
  ticker,
  size,
  round = true,
  style,
  testID,
  fallbackString,
  disableFallbackString,
  backgroundColor,
  borderColor,
  onLoad,
  onError,
}: InstrumentAvatarProps) {
  // The short name comes from the store by ticker, so the letters change when the instrument
  // becomes known. Letters given by the caller go before it, and disableFallbackString drops them
  // all.
  const { altBackground, lightBackground } = useColors();
  const shortName = useInstrument(ticker)?.shortName;
  return (
    <CoreView width={size} height={size} style={style} testID={testID}>
      <Avatar
        size={size}
        round={round}
        source={ticker && getInstrumentAvatarUrl(ticker)}
        fallbackString={disableFallbackString ? undefined : (fallbackString ?? shortName ?? ticker)}
        backgroundColor={backgroundColor ?? altBackground}
        underlayColor={lightBackground}
        onLoad={onLoad}
        onError={onError}
      />
      <AvatarBorder size={size} round={round} borderColor={borderColor} />
    </CoreView>
  );
}

/** With a dot, such as that of its slice in a pie. */
export function ColoredInstrumentAvatar({ dotColor, style, testID, ...props }: InstrumentAvatarProps & { dotColor: ColorCode }) {
  // Grows with the avatar but not below 10: a size of 50 gives 14, a size of 24 would give 6.72
  // and gets 10. The padding leaves a rim in the background colour around the dot. Style and
  // testID go to the outer view alone, so a margin isn't applied twice.
  const diameter = Math.max(10, 0.28 * props.size);
  return (
    <CoreView width={props.size} height={props.size} style={style} testID={testID}>
      <InstrumentAvatar {...props} />
      <CoreView
        position="absolute"
        right={0}
        bottom={0}
        width={diameter}
        height={diameter}
        borderRadius={diameter / 2}
        padding={0.15 * diameter}
        backgroundColor="mainBackground"
      >
        <CoreView flex={1} borderRadius={diameter / 2} backgroundColor={dotColor} />
      </CoreView>
    </CoreView>
  );
}

/** With a dot in the colour of its market's status, if it is traded. */
export function InstrumentAvatarWithMarketStatus(props: InstrumentAvatarProps) {
  const { ticker, size, round = true, style } = props;
  const colors = useColors();
  const instrument = useInstrument(ticker);
  // An unknown status is coloured as closed.
  const status = useMarketStatusForInstrument(instrument) ?? 'CLOSED';
  // No logo is requested for an unknown instrument: the letters of the ticker fill a box of the
  // same size and rounding.
  if (!instrument) {
    return (
      <CoreView
        width={size}
        height={size}
        borderRadius={AvatarBorderRadius(round, size)}
        overflow="hidden"
        backgroundColor="altBackground"
        style={style}
      >
        <AvatarFallback fallbackString={ticker} size={size} />
      </CoreView>
    );
  }
  // In the web bundle the dot is left out altogether. The testID set here and below replaces one
  // from the caller, as it comes after the spread props.
  if (__WEB_BUNDLE__ || !getInstrumentIsTradable(instrument)) return <InstrumentAvatar {...props} testID="instrument-avatar-container" />;
  return <ColoredInstrumentAvatar {...props} dotColor={colors[getMarketStatusColorName(status)]} testID="instrument-avatar-container" />;
}
