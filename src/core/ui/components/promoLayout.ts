import { range } from '@/core/util/collections';

export const PromoXLMinHeight = 360;
/** Holds a title of three lines. */
export const PromoMinHeight3LineText = 155;
export const PromosContainerMinPromoWidth = 320;
export const PromosContainerMaxWidth = 1400;
export const PromosContainerSpaceBetweenPromos = 20;
const GREATEST_WIDTH = 450;

type Room = { availableWidth: number; availableHeight: number; promosCount: number };

/** What each promotion of a grid is told. One that has a row to itself is as wide as there is room. */
export type PromoGridConfig = { width?: number; minWidth?: number; height?: number; textNumberOfLines?: number; XL: boolean };

/** Spreads promotions over rows that are about as many as they are wide. */
export function getPromosContainerLayout({ availableWidth, availableHeight, promosCount }: Room): {
  rows: number[][];
  promoConfig: PromoGridConfig;
} {
  const space = PromosContainerSpaceBetweenPromos;
  const width = Math.min(availableWidth, PromosContainerMaxWidth);
  const most = Math.max(1, Math.floor((width - space) / (PromosContainerMinPromoWidth + space)));
  const rowsAtFirst = promosCount === most ? 1 : Math.floor(Math.sqrt(promosCount));
  const perRow = Math.min(most, Math.ceil(promosCount / rowsAtFirst));
  const rows = range(0, promosCount / perRow).map((row) => range(row * perRow, Math.min(promosCount, (row + 1) * perRow)));

  const XL = availableHeight >= rows.length * (PromoXLMinHeight + space);
  const columns = rows[0]?.length ?? 0;
  if (columns < 2) return { rows, promoConfig: { XL } };
  return {
    rows,
    promoConfig: {
      width: Math.min(GREATEST_WIDTH, (width - (columns + 1) * space) / columns),
      minWidth: PromosContainerMinPromoWidth,
      height: XL ? PromoXLMinHeight : PromoMinHeight3LineText,
      textNumberOfLines: 3,
      XL,
    },
  };
}
