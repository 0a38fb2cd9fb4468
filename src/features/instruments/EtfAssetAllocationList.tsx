/*
 * Turns the holdings of a fund into rows with an avatar, a name, a share and a thin line that
 * places the share in the whole. The hook maps holdings to neutral items, and the list draws any
 * such items without knowing where they came from. Starting points are summed over the list in its
 * given order, so each row depends on those before it. A press goes from the row, along with its
 * handle for shaking, to openEtfHolding.
 */
import { type ReactNode, useMemo, useRef } from 'react';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { Avatar } from '@/core/ui/Avatar';
import { getPieChartColor } from '@/core/ui/components/pieChartColors';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useThemeContentType } from '@/core/ui/theme';
import type { EtfHolding } from './etfFundamentals';
import { extractEtfHoldingCurrencyAvatarUrl, isExternalHolding } from './etfHoldings';
import { InstrumentAvatar } from './InstrumentAvatar';
import { InstrumentScreenPaddingHorizontal } from './instrumentSections';
import { useInstrument, useInstrumentsByTicker } from './instrumentsStore';
import { openEtfHolding } from './openEtfHolding';

/**
 * Everything a row needs, with no mention of a holding. The ticker wins over the image source, and
 * the letters serve when there is no picture. Without a press handler the row can't be pressed and
 * its line is grey rather than coloured.
 */
type Item = {
  leftAvatarSource?: string;
  leftAvatarTicker?: string;
  leftAvatarFallbackString?: string;
  /** In per cent. */
  allocationPercentage: number;
  content: ReactNode;
  onItemPress?: (shakeable: ShakeableHandle | null) => void;
};

type Options = { holdings: readonly EtfHolding[]; sourceUI: string; onInstrumentPress?: (ticker: string) => void };

export function useEtfAssetAllocationHoldings({ holdings, sourceUI, onInstrumentPress }: Options): Item[] {
  const instrumentsByTicker = useInstrumentsByTicker();
  return useMemo(
    () =>
      holdings.map((holding) => {
        // An external holding is never looked up among the instruments, even if one of them has
        // the same ticker. Its avatar uses a currency image or the ticker's letters.
        const isExternal = isExternalHolding(holding);
        const { ticker, percentage } = holding;
        return {
          leftAvatarSource: extractEtfHoldingCurrencyAvatarUrl(holding),
          leftAvatarTicker: isExternal ? undefined : ticker,
          leftAvatarFallbackString: (isExternal ? undefined : instrumentsByTicker[ticker]?.shortName) ?? ticker,
          allocationPercentage: percentage,
          content: <EtfAssetAllocationInstrumentHoldingsItemContent item={holding} isExternalHolding={isExternal} />,
          onItemPress: (shakeable) => openEtfHolding(holding, { sourceUI, onInstrumentPress, shakeable }),
        };
      }),
    [holdings, instrumentsByTicker, sourceUI, onInstrumentPress],
  );
}

function EtfAssetAllocationInstrumentHoldingsItemContent({ item, isExternalHolding }: { item: EtfHolding; isExternalHolding: boolean }) {
  const { ticker, externalName = '' } = item;
  // The hook has to be called either way, so an external holding passes undefined instead of
  // skipping it. The name then falls back to externalName.
  const instrument = useInstrument(isExternalHolding ? undefined : ticker);
  return (
    <>
      <CoreText.DescriptionRegular plain numberOfLines={1} lineHeight="compact">
        {instrument?.fullName ?? externalName}
      </CoreText.DescriptionRegular>
      {!!ticker && (
        <CoreText.Caption plain color="text2" lineHeight="compact">
          {instrument?.shortName ?? ticker}
        </CoreText.Caption>
      )}
    </>
  );
}

/** Each begins where the one before has ended. */
export function getEtfAssetAllocationStartingPercentages(items: readonly Pick<Item, 'allocationPercentage'>[]): number[] {
  // Adding first and subtracting the own share again yields the sum before the item: shares of 50,
  // 30 and 20 begin at 0, 50 and 80.
  let sum = 0;
  return items.map(({ allocationPercentage }) => (sum += allocationPercentage) - allocationPercentage);
}

/** The line under each shows where its share lies in the whole. */
export function EtfAssetAllocationList({ data }: { data: readonly Item[] }) {
  const startingPercentages = useMemo(() => getEtfAssetAllocationStartingPercentages(data), [data]);
  // Rows are keyed by position, as items carry no identifier of their own. The position also picks
  // the colour of the line, so reordering the items changes their colours.
  return data.map((item, index) => <Row key={index} {...item} index={index} startingPercentage={startingPercentages[index] ?? 0} />);
}

const AVATAR_SIZE = 36;
const LINE = 2;
/** A share that small is seen as well. */
const SHORTEST_LINE = 4;

function Row({
  leftAvatarSource,
  leftAvatarTicker,
  leftAvatarFallbackString,
  allocationPercentage,
  content,
  onItemPress,
  index,
  startingPercentage,
}: Item & { index: number; startingPercentage: number }) {
  // Read when the row is pressed, not while it renders, because the handle exists only after
  // mounting.
  const shakeable = useRef<ShakeableHandle>(null);
  const format = usePercentFormatter('const-precision', 2);
  const contentType = useThemeContentType();
  // Without ticker, image or letters, an empty view of the same width takes the avatar's place and
  // keeps the names aligned.
  const hasAvatar = !!leftAvatarTicker || !!leftAvatarSource || !!leftAvatarFallbackString;
  // The line is cut where the whole ends, since shares may add up to more than 100: a share of 20
  // that starts at 90 is drawn 10 wide. From a start of 105 the remaining width would be negative
  // and is held at 0, leaving just the minimum width.
  return (
    <CoreAnimations.Shakeable ref={shakeable}>
      <CoreRow
        gap={12}
        minHeight={56}
        paddingHorizontal={InstrumentScreenPaddingHorizontal}
        onPress={onItemPress && (() => onItemPress(shakeable.current))}
      >
        {leftAvatarTicker ? (
          <InstrumentAvatar ticker={leftAvatarTicker} size={AVATAR_SIZE} fallbackString={leftAvatarFallbackString} />
        ) : hasAvatar ? (
          <Avatar round size={AVATAR_SIZE} source={leftAvatarSource} fallbackString={leftAvatarFallbackString} />
        ) : (
          <CoreView width={AVATAR_SIZE} />
        )}
        <CoreView flex={1}>{content}</CoreView>
        <CoreText.DescriptionRegular monospacedDigits lineHeight="compact">
          {format(allocationPercentage / 100)}
        </CoreText.DescriptionRegular>
      </CoreRow>
      <CoreView height={LINE} marginHorizontal={InstrumentScreenPaddingHorizontal} justifyContent="center">
        <CoreView height={1} backgroundColor="stroke" />
        <CoreView
          position="absolute"
          left={`${Math.min(startingPercentage, 100)}%`}
          width={`${Math.max(0, Math.min(allocationPercentage, 100 - startingPercentage))}%`}
          minWidth={SHORTEST_LINE}
          height={LINE}
          borderRadius={LINE}
          backgroundColor={onItemPress ? getPieChartColor(contentType, index) : 'strongStroke'}
        />
      </CoreView>
    </CoreAnimations.Shakeable>
  );
}
