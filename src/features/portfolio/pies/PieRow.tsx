/*
 * Draws one pie as a holding row: its composition ring and icon, name, value, number of slices,
 * result and tags. The pie passed in is a starting point, replaced by the store's record where
 * there is one, and the figures are derived from that single record. Pressing the row opens the
 * pie's screen, and in a detached layout the row stays marked while that screen is open.
 */
import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIsDetached } from '@/core/layout/layoutContexts';
import type { Pie } from '@/core/schemas/pies';
import { ResultText } from '@/core/ui/components/ResultText';
import { CoreText } from '@/core/ui/CoreText';
import { EquityPortfolioInvestmentValueText } from '@/features/instruments/investmentTexts';
import { PieCompositionOverview } from '@/features/pies/PieCompositionOverview';
import { extractPieTotalValue, extractPriceAvgResultForPie, isSliceNotRemovedFromPie } from '@/features/pies/pieFacts';
import { PieIcon } from '@/features/pies/PieIcon';
import { pieScreen } from '@/features/pies/pieScreen';
import { PieSize } from '@/features/pies/pieSizes';
import { usePie } from '@/features/pies/pieStore';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { HoldingRow } from '../HoldingRow';
import { useDetachedRelatedOpenScreenBehaviour } from '../invest/equityPortfolioTab';
import { PieTags } from '../PieTags';
import { usePieItemTags } from './pieItemTags';

type Props = { pie: Pie; hideBottomSeparator?: boolean };

/** A pie among the investments, with what there is to say of it. */
export function PieRow({ pie: known, hideBottomSeparator }: Props) {
  // The store's record wins, so the row follows updates even if the list still holds an older pie.
  // The passed one serves while the store has none, which keeps the row from being blank.
  const pie = usePie(known.id) ?? known;
  const translate = useTranslate();
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2');
  const currency = useAccountCurrencyCode();
  const behaviour = useDetachedRelatedOpenScreenBehaviour();
  // Called on a line of its own because a hook behind && would be skipped in some renders, and
  // React needs the same hooks in the same order each time.
  const isOpen = pieScreen.useIsOpen({ pieId: pie.id });
  // Marked only where list and pie stand side by side. When the pie's screen is pushed on top,
  // there is nothing to tell apart.
  const isSelected = useIsDetached() && isOpen;
  const tags = usePieItemTags(pie.id);
  const { name, icon, iconType } = pie.settings;
  // The result text takes an old and a new value, not a difference, so the new one is the invested
  // value plus the result. With 200 invested and a result of -10 it gets 200 and 190. The new
  // value is thus built from average prices and need not equal the total shown as the row's value.
  const { priceAvgInvestedValue } = pie.result;
  // A pie without instruments counts as having no slices. The ring receives the complete list,
  // while the text counts only slices not removed: five slices, one of them removed, are announced
  // as 4.
  const slices = pie.instruments ?? [];
  return (
    <HoldingRow
      avatar={
        <PieCompositionOverview slices={slices} size={PieSize.Small} renderAllSlicesAsBalanced>
          <PieIcon icon={icon} iconType={iconType} size={30} noBackground />
        </PieCompositionOverview>
      }
      name={
        <CoreText.ContentTitle plain lineHeight="compact" numberOfLines={1}>
          {name}
        </CoreText.ContentTitle>
      }
      value={
        <EquityPortfolioInvestmentValueText marginLeft={0} adjustsFontSizeToFit testID="investment-value">
          {format(extractPieTotalValue(pie))}
        </EquityPortfolioInvestmentValueText>
      }
      amount={
        <CoreText.DescriptionLight lineHeight="compact" color="text2" numberOfLines={1} flexShrink={1}>
          {translate('portfolio.pie-of', { count: slices.filter(isSliceNotRemovedFromPie).length })}
        </CoreText.DescriptionLight>
      }
      result={
        <ResultText
          oldValue={priceAvgInvestedValue}
          newValue={priceAvgInvestedValue + extractPriceAvgResultForPie(pie)}
          currency={currency}
          allowOptionalPercent
          TextComponent={CoreText.DescriptionRegular}
          textProps={{ lineHeight: 'compact', numberOfLines: 1, adjustsFontSizeToFit: true, flexShrink: 0 }}
        />
      }
      hideBottomSeparator={hideBottomSeparator}
      isSelected={isSelected}
      onPress={() => void pieScreen.open({ pieId: pie.id, sourceUI: 'portfolio', shouldSelectInitialTab: true }, { behaviour })}
      testID="portfolio-pie"
    >
      <PieTags tags={tags} />
    </HoldingRow>
  );
}
