/*
 * Renders portfolio rows, section headers, a loading skeleton, the no-results message and the
 * margin health widgets with sample data. A local wrapper turns plain numbers into the formatted
 * texts that a holding row takes as slots. Most values arrive as props, but cash figures are
 * written to the shared cash store once the section has mounted. The amounts in the headers are
 * fixed strings and are not summed from the rows.
 */
import { type ReactNode, useEffect } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { CircularRedWarningIcon, CircularYellowWarningIcon } from '@/core/ui/components/CircularYellowWarningIcon';
import { ResultText } from '@/core/ui/components/ResultText';
import { SectionHeaderRow } from '@/core/ui/components/SectionHeaderRow';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { CfdMarginHealth } from '@/features/cfd-trading/CfdMarginHealth';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { EquityPortfolioInvestmentValueText } from '@/features/instruments/investmentTexts';
import { PieCompositionOverview } from '@/features/pies/PieCompositionOverview';
import { PieSize } from '@/features/pies/pieSizes';
import { SkeletonEquityPortfolioTabInvestmentItem } from '@/features/portfolio/EquityPortfolioInvestmentItem';
import { EquityPortfolioNoSearchResults } from '@/features/portfolio/EquityPortfolioNoResults';
import { HoldingRow } from '@/features/portfolio/HoldingRow';
import { PieTags } from '@/features/portfolio/PieTags';
import { useCashStore } from '@/store/account/cash';

/**
 * Here value is the present worth and result is the gain or loss already contained in it, both in
 * pounds. The amount is finished text and is shown as given.
 */
type Props = { name: string; amount: string; value: number; result: number; avatar?: ReactNode; isLast?: boolean; children?: ReactNode };

/**
 * Fills the slots of a row and derives the earlier value from the two numbers. For "First home",
 * 3120.48 minus -44.88 gives an old value of 3165.36, so the result text sees a loss. A result of
 * 0 makes old and new equal. Without an avatar, the name serves as the ticker and its first two
 * letters, such as "BR" for Brackley Motors, as the fallback.
 */
function Holding({ name, amount, value, result, avatar, isLast, children }: Props) {
  const format = useCurrencyFormatter('precision-2', 'GBP');
  return (
    <HoldingRow
      avatar={avatar ?? <InstrumentAvatar ticker={name} fallbackString={name.slice(0, 2).toUpperCase()} size={50} />}
      name={
        <CoreText.ContentTitle lineHeight="compact" numberOfLines={1}>
          {name}
        </CoreText.ContentTitle>
      }
      value={<EquityPortfolioInvestmentValueText marginLeft={0}>{format(value)}</EquityPortfolioInvestmentValueText>}
      amount={
        <CoreText.DescriptionLight color="text2" lineHeight="compact" numberOfLines={1} adjustsFontSizeToFit flexShrink={1}>
          {amount}
        </CoreText.DescriptionLight>
      }
      result={
        <ResultText
          oldValue={value - result}
          newValue={value}
          currency="GBP"
          TextComponent={CoreText.DescriptionRegular}
          textProps={{ lineHeight: 'compact', numberOfLines: 1, flexShrink: 0 }}
        />
      }
      hideBottomSeparator={isLast}
      onPress={() => {}}
    >
      {children}
    </HoldingRow>
  );
}

/**
 * Expected and current share are the same number, so these slices have no drift to show. The
 * fractions add up to 1.
 */
const slices = [0.5, 0.3, 0.2].map((share, index) => ({ ticker: `T${index}`, expectedShare: share, currentShare: share }));
/**
 * A single element built once at module level; it takes no state from the section, so it can be
 * reused on every render.
 */
const ring = <PieCompositionOverview slices={slices} size={PieSize.Small} renderAllSlicesAsBalanced />;
/**
 * Wraps the icon to fix its size, because a tag carries a component in Icon and not a rendered
 * element.
 */
const SmallRed = () => <CircularRedWarningIcon size={16} />;
const SmallYellow = () => <CircularYellowWarningIcon size={16} />;
const tags = [
  { text: 'Last deposit failed', Icon: SmallRed },
  { text: 'Off balance', Icon: SmallYellow },
];
const ignore = () => {};

/** The rows of the portfolios, also with what only few accounts have. */
export function PortfoliosSection() {
  // The empty dependency list makes this run once after mounting, so the first render still sees
  // whatever the store held before. It replaces the cash object in a store used beyond this
  // section, and nothing here puts the former value back on unmount.
  useEffect(() => useCashStore.setState({ cash: { ppl: 0, result: 0, total: 100, indicator: 38 } }), []);
  // The rows cover the extremes: a very long name with an eight-digit value, a loss with warning
  // tags and a pie for an avatar, and a holding of three pence with no result. The last one sets
  // isLast, which hides its bottom separator. Headers appear expanded, collapsed, and with neither
  // isCollapsed nor onPress.
  return (
    <CoreScrollView contentContainerStyle={{ paddingVertical: 10 }}>
      <SectionHeaderRow title="Investments" hasTopSeparator={false} isCollapsed={false} rightText="£12,480,320.66" onPress={ignore} />
      <Holding
        name="Sommerfeld Grundbesitz- und Beteiligungsgesellschaft"
        amount="27,752.664 shares"
        value={10_911_029.7}
        result={719_533.85}
      />
      <Holding name="First home" amount="Pie of 3" value={3120.48} result={-44.88} avatar={ring}>
        <PieTags tags={tags} />
      </Holding>
      <Holding name="Brackley Motors" amount="0.0004 shares" value={0.03} result={0} isLast />
      <SectionHeaderRow title="Orders" hasTopSeparator isCollapsed rightText="£360.00" onPress={ignore} />
      <SectionHeaderRow title="Cash" hasTopSeparator rightText="£1,251.55" />
      <CoreView paddingHorizontal={20}>
        <SkeletonEquityPortfolioTabInvestmentItem />
      </CoreView>
      <EquityPortfolioNoSearchResults hasSelectedFilters />
      <CfdMarginHealth.Bar sourceUI="gallery" marginHorizontal={20} />
      <CfdMarginHealth.Circle sourceUI="gallery" size={48} />
    </CoreScrollView>
  );
}
