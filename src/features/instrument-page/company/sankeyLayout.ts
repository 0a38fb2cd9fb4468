import Color from 'color';
import { type SankeyGraph, type SankeyNode, sankey, sankeyLeft } from 'd3-sankey';
import { getPieChartColor } from '@/core/ui/components/pieChartColors';
import type { Palette } from '@/core/ui/palettes';
import type { CompanyDetailsSankeyChart } from '../companyDetails';

export const NodeWidth = 14;
export const LabelWidth = 81;
export const LabelHeight = 60;
const LABEL_GAP = 5;
/** The height of what a label says: its title's lines and the amount. */
const getTextHeight = (titleLines: number) => 14 * titleLines + 18;
/** Of a column's height. The rest is left to the bars. */
const MOST_FOR_GAPS = 0.85;

type ContentType = 'dark' | 'light';
type ChartNode = CompanyDetailsSankeyChart['nodes'][number] & { layer?: number };
type ChartLink = CompanyDetailsSankeyChart['links'][number];
type FlowType = ChartNode['type'];
/** The layout puts the nodes in place of their ids. */
type LinkEnd = number | string | { id: number };
export type LaidOutNode = SankeyNode<ChartNode, ChartLink>;

const colorIndex: Record<FlowType, number> = { positive: 0, negative: 1, neutral: 2 };

export const getNodeColor = (type: FlowType, _colors: Palette, contentType: ContentType): string =>
  getPieChartColor(contentType, colorIndex[type]);

export const getLinkColor = (type: FlowType, colors: Palette, contentType: ContentType): string =>
  Color(getNodeColor(type, colors, contentType))
    .fade(contentType === 'dark' ? 0.9 : 0.7)
    .string();

export const getNodeId = (end: LinkEnd): number => (typeof end === 'object' ? end.id : Number(end));

export function getHasMoreThanTwoLayers({ links }: { links: readonly { source: LinkEnd; target: LinkEnd }[] }): boolean {
  const targets = new Set(links.map(({ target }) => getNodeId(target)));
  return links.some(({ source }) => targets.has(getNodeId(source)));
}

type Extent = Pick<LaidOutNode, 'x0' | 'x1' | 'y0' | 'y1' | 'layer'>;

export function getLabelX({ x0, x1, layer }: Extent, nodeWidth: number, isStacked: boolean): number | undefined {
  if (x0 === undefined || x1 === undefined) return undefined;
  if (isStacked) return x0 - (LabelWidth - nodeWidth) / 2;
  return layer === 0 ? 0 : x1 + LABEL_GAP;
}

export function getLabelY({ y0, y1 }: Extent, isStacked: boolean, isAbove: boolean): number | undefined {
  if (y0 === undefined || y1 === undefined) return undefined;
  if (isStacked) return isAbove ? y0 - LabelHeight : y1;
  return y0 + (y1 - y0) / 2 - LabelHeight / 2;
}

/** Money that comes back to where it was can't be drawn in columns. */
function hasCycle(links: readonly ChartLink[]): boolean {
  let rest = links;
  for (;;) {
    const targets = new Set(rest.map(({ target }) => target));
    const next = rest.filter(({ source }) => targets.has(source));
    if (next.length === rest.length) return rest.length > 0;
    rest = next;
  }
}

type SankeyLayout = SankeyGraph<ChartNode, ChartLink> & { width: number; isStacked: boolean; titleLines: number };

/** Where all that can be drawn stands; nothing when that is nothing. It is wider than asked where the columns' labels need it. */
export function layOutSankey(chart: CompanyDetailsSankeyChart, leastWidth: number, height: number): SankeyLayout | undefined {
  const known = new Map(chart.nodes.map((node) => [node.id, node]));
  const links = chart.links.filter(({ source, target, value }) => value > 0 && known.has(source) && known.has(target));
  if (links.length === 0 || hasCycle(links)) return undefined;
  const used = new Set(links.flatMap(({ source, target }) => [source, target]));
  const isStacked = getHasMoreThanTwoLayers({ links });

  const layOut = (width: number, textHeight: number, rows: number) => {
    const [side, edge] = isStacked ? [(LabelWidth - NodeWidth) / 2, textHeight] : [LabelWidth + LABEL_GAP, textHeight / 2];
    return (
      sankey<ChartNode, ChartLink>()
        .nodeId(({ id }) => id)
        .nodeAlign(sankeyLeft)
        .nodeWidth(NodeWidth)
        .nodePadding(Math.min(textHeight, (MOST_FOR_GAPS * (height - 2 * edge)) / Math.max(1, rows - 1)))
        // What is left of the money runs along the top, and what is spent falls from it.
        .nodeSort((a, b) => Number(a.type === 'negative') - Number(b.type === 'negative'))
        .extent([
          [side, edge],
          [width - side, height - edge],
        ])({
        // It writes into what it gets.
        nodes: [...known.values()].filter(({ id }) => used.has(id)).map((node) => ({ ...node })),
        links: links.map((link) => ({ ...link })),
      })
    );
  };
  // Only a layout tells the columns.
  const rowsByColumn: number[] = [];
  for (const { layer = 0 } of layOut(leastWidth, 0, 1).nodes) rowsByColumn[layer] = (rowsByColumn[layer] ?? 0) + 1;
  const rows = Math.max(...rowsByColumn);
  const titleLines = rows > 3 ? 1 : 2;
  const width = Math.max(leastWidth, isStacked ? rowsByColumn.length * (LabelWidth + LABEL_GAP) : 0);
  return { ...layOut(width, getTextHeight(titleLines), rows), width, isStacked, titleLines };
}
