/*
 * Draws the rows of a fund's allocation: one general tile, and a thin wrapper each for holdings,
 * regions and sectors. The wrappers work out the name and the avatar and pass the percentage on
 * unchanged; the general tile does the formatting. The colour comes from outside, so that a tile
 * can match its piece of the allocation bar. Only holdings can be pressed.
 */
import { useRef } from 'react';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { Avatar } from '@/core/ui/Avatar';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import type { ColorCode } from '@/core/ui/palettes';
import type { PressAction } from '@/core/ui/pressAction';
import { useColors } from '@/core/ui/theme';
import type { EtfHolding, EtfRegion, EtfSector } from '@/features/instruments/etfFundamentals';
import {
  extractEtfHoldingCurrencyAvatarUrl,
  getEtfAssetAllocationRegionAvatarUrl,
  getHoldingName,
} from '@/features/instruments/etfHoldings';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { openEtfHolding } from '@/features/instruments/openEtfHolding';

/**
 * The holdings tab multiplies this by the number of holdings to judge whether they fit, so it has
 * to follow changes to the tile's height.
 */
export const EtfAllocationTileMaxHeight = 64;
const AVATAR_SIZE = 26;
/** In per cent. Less than this would be written as nothing. */
const SMALLEST = 0.01;

type Props = {
  text?: string;
  /**
   * In per cent, not as a fraction: 12.5 means 12.5%.
   */
  percentage: number;
  color?: ColorCode;
  /**
   * Takes precedence over `avatarUrl` when both are given.
   */
  avatarTicker?: string;
  avatarUrl?: string;
  avatarFallbackString?: string;
  onPress?: PressAction;
};

export function EtfAllocationTile({ text, percentage, color, avatarTicker, avatarUrl, avatarFallbackString, onPress }: Props) {
  const format = usePercentFormatter('const-precision', 2);
  // Must match the avatar choice below: the space on the right is kept only if a colour mark or an
  // avatar stands there.
  const hasAvatar = !!avatarTicker || !!avatarUrl;
  return (
    <KeyValueItem.HorizontalV2
      keyText={text}
      valueText={Math.abs(percentage) < SMALLEST ? `<${format(SMALLEST / 100)}` : format(percentage / 100)}
      keyNumberOfLines={2}
      paddingVertical={0}
      paddingHorizontal={10}
      borderRadius={15}
      backgroundColor={useColors().mainBackground}
      onPress={onPress}
      KeyLeftComponent={() => (
        <CoreRow gap={10} height={44} paddingRight={color || hasAvatar ? 10 : 0}>
          {color && <CoreView width={7} height={20} borderWidth={2} borderRadius={10} borderColor={color} />}
          {avatarTicker ? (
            <InstrumentAvatar ticker={avatarTicker} size={AVATAR_SIZE} fallbackString={avatarFallbackString} />
          ) : (
            !!avatarUrl && <Avatar round size={AVATAR_SIZE} source={avatarUrl} fallbackString={avatarFallbackString} />
          )}
        </CoreRow>
      )}
    />
  );
}

/**
 * `onInstrumentPress` and `sourceUI` are not used by the tile itself but handed to
 * `openEtfHolding`.
 */
type HoldingProps = { holding: EtfHolding; color?: ColorCode; sourceUI?: string; onInstrumentPress?: (ticker: string) => void };

/**
 * The tile is wrapped so that `openEtfHolding` can shake it through the ref.
 */
export function EtfHoldingTile({ holding, color, sourceUI = 'instrument-etf-fundamentals', onInstrumentPress }: HoldingProps) {
  const shakeable = useRef<ShakeableHandle>(null);
  const { ticker, percentage } = holding;
  // The holding may not be in the store. The avatar's fallback then uses the ticker.
  const shortName = useInstrument(ticker)?.shortName;
  // A currency holding has a picture of its own. The ticker is then held back from the tile, which
  // would otherwise prefer it to the URL.
  const currencyAvatarUrl = extractEtfHoldingCurrencyAvatarUrl(holding);
  // Reads the ref at the time of the press. During the first render it is still null.
  const open = () => openEtfHolding(holding, { sourceUI, onInstrumentPress, shakeable: shakeable.current });
  return (
    <CoreAnimations.Shakeable ref={shakeable}>
      <EtfAllocationTile
        text={getHoldingName(holding) || ticker}
        percentage={percentage}
        color={color}
        avatarTicker={currencyAvatarUrl ? undefined : ticker}
        avatarUrl={currencyAvatarUrl}
        avatarFallbackString={shortName ?? ticker}
        onPress={open}
      />
    </CoreAnimations.Shakeable>
  );
}

/**
 * The translated country name comes first, then the name in the data, which also serves regions
 * without a country code.
 */
export function EtfRegionTile({ region, color }: { region: EtfRegion; color: ColorCode }) {
  const translate = useTranslate();
  const { countryCode, name, percentage } = region;
  return (
    <EtfAllocationTile
      text={(countryCode && translate(`Country.${countryCode}`)) || name}
      percentage={percentage}
      color={color}
      avatarUrl={getEtfAssetAllocationRegionAvatarUrl(region)}
      avatarFallbackString={countryCode ?? undefined}
    />
  );
}

/**
 * A sector without a translation keeps the name it has in the data.
 */
export const EtfSectorTile = ({ sector: { name, percentage }, color }: { sector: EtfSector; color: ColorCode }) => (
  <EtfAllocationTile text={useTranslate()([`etf-fundamentals.sector.${name}`]) ?? name} percentage={percentage} color={color} />
);
