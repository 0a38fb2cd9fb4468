import { useAccountCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import type { Pie } from '@/core/schemas/pies';
import { equityPortfolioWsClient, getEquityPortfolioWsPieId } from '@/core/socket/portfolioRooms';
import { PromosContainer } from '@/core/ui/components/PromosContainer';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { CoreTableDefaultColumnContentComponent, type CoreTableRowWrapperProps } from '@/core/ui/table/tableCells';
import type { CoreTableCellProps, CoreTableItemRow } from '@/core/ui/table/tableColumns';
import { getThemeColorNameForNumber } from '@/core/ui/theme';
import { PieCompositionOverview } from '../PieCompositionOverview';
import { pieContextMenu } from '../pieContextMenu';
import { calculatePieTotalValue } from '../pieFacts';
import { PieIcon } from '../PieIcon';
import { PieSize } from '../pieSizes';
import { useInvestInPiesPromoProps } from '../useInvestInPiesPromoProps';

type Props = CoreTableCellProps<CoreTableItemRow<Pie>>;

export const PieLogo = ({ row: { item } }: Props) => (
  <CoreView alignItems="center">
    <PieCompositionOverview
      slices={item.instruments}
      size={PieSize.ExtraExtraSmall}
      renderAllSlicesAsBalanced={false}
      renderBalanceLine={false}
    >
      {item.settings.icon && <PieIcon icon={item.settings.icon} iconType={item.settings.iconType ?? undefined} size={24} noBackground />}
    </PieCompositionOverview>
  </CoreView>
);

export const Name = ({ row: { item }, alignment, paddingHorizontal }: Props) => (
  <CoreView alignItems={alignment} paddingHorizontal={paddingHorizontal}>
    <CoreText.DescriptionLight plain weight={500} numberOfLines={1} lineHeight="compact">
      {item.settings.name}
    </CoreText.DescriptionLight>
  </CoreView>
);

export function Value({ row: { item }, ...place }: Props) {
  const format = useAccountCurrencyFormatter('precision-2');
  return <CoreTableDefaultColumnContentComponent {...place} text={format(calculatePieTotalValue(item))} />;
}

export function Goal({ row: { item }, ...place }: Props) {
  const format = useAccountCurrencyFormatter('precision-2');
  const { goal } = item.settings;
  return <CoreTableDefaultColumnContentComponent {...place} text={typeof goal === 'number' ? format(goal) : '-'} />;
}

export function Result({ row: { item }, ...place }: Props) {
  const format = useAccountCurrencyFormatter('precision-2', 'exceptZero');
  const { priceAvgResult } = item.result;
  return (
    <CoreTableDefaultColumnContentComponent
      {...place}
      text={format(priceAvgResult)}
      textColor={getThemeColorNameForNumber(priceAvgResult, 2, 'text1')}
    />
  );
}

export function ResultPercent({ row: { item }, ...place }: Props) {
  const format = usePercentFormatter('const-precision', 2, 'exceptZero');
  const { priceAvgResultCoef } = item.result;
  return (
    <CoreTableDefaultColumnContentComponent
      {...place}
      text={format(priceAvgResultCoef)}
      textColor={getThemeColorNameForNumber(priceAvgResultCoef, 4, 'text1')}
    />
  );
}

export function TableRowWrapper({ row, height, backgroundColor, onPress, children }: CoreTableRowWrapperProps<CoreTableItemRow<Pie>>) {
  const pieId = row.item.id;
  equityPortfolioWsClient.useJoinRoom([getEquityPortfolioWsPieId(pieId)]);
  const openMenu = pieContextMenu.useOpen(() => ({ pieId }));
  return (
    <CoreView
      height={height}
      backgroundColor={backgroundColor}
      hoverPressBaseColor={onPress && 'hover'}
      onPress={onPress}
      onLongPress={openMenu}
      onContextMenu={openMenu}
      testID={`pies-table-row-${pieId}`}
    >
      {children}
    </CoreView>
  );
}

const HEADER_HEIGHT = 50;

/** Can't be sent away: it is all that an empty table says. */
export const HomeAdvancedModePiesTableEmptyState = () => (
  <PromosContainer
    promos={[{ ...useInvestInPiesPromoProps('invest-in-pies-home-advanced-mode-empty-pies-table'), dismissible: false }]}
    containerOffsetTop={HEADER_HEIGHT}
    marginVertical="auto"
  />
);
