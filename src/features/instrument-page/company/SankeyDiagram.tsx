/*
 * Draws a Sankey chart as SVG shapes and lays the titles and values over it as ordinary text
 * views. `layOutSankey` works out the positions first; the component then adds colours, texts and
 * label places. Links are painted before nodes, so the nodes cover their ends. For screen readers
 * the drawing is a single image with a text made from its nodes, and the parts inside are hidden.
 */
import { sankeyLinkHorizontal } from 'd3-sankey';
import { useMemo } from 'react';
import Svg, { Path, Rect } from 'react-native-svg';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors, useThemeContentType } from '@/core/ui/theme';
import type { CompanyDetailsSankeyChart } from '../companyDetails';
import { getCompanyFieldValueText } from './getCompanyFieldValueText';
import { getCompanyTitle } from './getCompanyTitle';
import {
  LabelHeight,
  LabelWidth,
  type LaidOutNode,
  NodeWidth,
  getLabelX,
  getLabelY,
  getLinkColor,
  getNodeColor,
  layOutSankey,
} from './sankeyLayout';

export const SankeyDiagramSkeleton = ({ height }: { height: number }) => <Skeleton.Bone width="100%" height={height} />;

/**
 * Needs links that have been through the layout, as it reads their end nodes and vertical
 * positions. It returns only the centre line, so the thickness of a link comes from the stroke
 * width.
 */
const drawLink = sankeyLinkHorizontal();

/** Where a company's money comes from and goes to. */
export function SankeyDiagram({ chart, width, height }: { chart: CompanyDetailsSankeyChart; width: number; height: number }) {
  const translate = useTranslate();
  const languageCode = useTranslationLanguageCode();
  const colors = useColors();
  const contentType = useThemeContentType();
  // The chart is compared by identity, so a new object with equal content is laid out again, while
  // a change of theme or language is not a reason to.
  const layout = useMemo(() => layOutSankey(chart, width, height), [chart, width, height]);
  if (!layout) {
    return (
      <CoreView height={height}>
        <EmptyState />
      </CoreView>
    );
  }
  const { nodes, links, isStacked, titleLines } = layout;
  const getTitle = ({ title }: LaidOutNode) => getCompanyTitle(translate, title) ?? '';
  // `displayValue` wins whenever it is set, even at 0: with a `displayValue` of 0 and a `value` of
  // 12, the label says 0.
  const getValue = ({ displayValue, value = 0 }: LaidOutNode) =>
    getCompanyFieldValueText({ ...chart.dataValueFormat, value: displayValue ?? value }, languageCode);
  const describe = (node: LaidOutNode) => `${getTitle(node)} ${getValue(node)}`;
  // Makes one sentence for each node that has outgoing links; a node that only receives is named
  // as a target. A node A of 100 that flows into B with 60 and C with 40 reads "A 100: B 60, C
  // 40." After the layout `target` holds the node itself and not its id, hence the cast.
  const sentences = nodes
    .filter(({ sourceLinks }) => sourceLinks?.length)
    .map((node) => `${describe(node)}: ${node.sourceLinks!.map(({ target }) => describe(target as LaidOutNode)).join(', ')}.`);
  /** The first of a column has its label above, so that it stays clear of the next one's. */
  const tops = new Map<number | undefined, number>();
  // The nodes need not be in vertical order: tops of 30 and then 10 in the same layer leave 10.
  for (const { layer, y0 = 0 } of nodes) tops.set(layer, Math.min(y0, tops.get(layer) ?? Infinity));

  // Very thin shapes are still drawn at least 1 thick. A node from 50 to 50.4 gets a height of 1,
  // with a corner radius of 0.2, half its real height.
  const drawing = (
    <CoreView width={layout.width} height={height} accessible role="img" aria-label={sentences.join(' ')}>
      <Svg aria-hidden width={layout.width} height={height}>
        {links.map((link, index) => (
          <Path
            key={index}
            d={drawLink(link) ?? ''}
            fill="none"
            stroke={getLinkColor(link.type, colors, contentType)}
            strokeWidth={Math.max(1, link.width ?? 0)}
          />
        ))}
        {nodes.map(({ id, type, x0, y0 = 0, y1 = 0 }) => (
          <Rect
            key={id}
            x={x0}
            y={y0}
            width={NodeWidth}
            height={Math.max(1, y1 - y0)}
            rx={Math.min(4, (y1 - y0) / 2)}
            fill={getNodeColor(type, colors, contentType)}
          />
        ))}
      </Svg>
      {nodes.map((node) => {
        const isAbove = node.y0 === tops.get(node.layer);
        const textAlign = isStacked ? 'center' : 'left';
        // In a stacked layout the text is pushed to the edge of its box that faces the node: to
        // the bottom when the label is above, to the top when it is below. Otherwise it is centred
        // vertically and aligned left.
        return (
          <CoreView
            key={node.id}
            aria-hidden
            position="absolute"
            left={getLabelX(node, NodeWidth, isStacked)}
            top={getLabelY(node, isStacked, isAbove)}
            width={LabelWidth}
            height={LabelHeight}
            paddingVertical={2}
            justifyContent={!isStacked ? 'center' : isAbove ? 'flex-end' : 'flex-start'}
          >
            <CoreText.TinyCaption lineHeight={14} numberOfLines={titleLines} textAlign={textAlign}>
              {getTitle(node)}
            </CoreText.TinyCaption>
            <CoreText.FinePrintStrong
              plain
              lineHeight="compact"
              numberOfLines={1}
              adjustsFontSizeToFit
              monospacedDigits
              textAlign={textAlign}
            >
              {getValue(node)}
            </CoreText.FinePrintStrong>
          </CoreView>
        );
      })}
    </CoreView>
  );
  // The layout may come out wider than the space it was given. If 350 was asked for and 480 came
  // back, the drawing scrolls sideways; at 350 it stands without a scroll view.
  return layout.width > width ? <CoreScrollView horizontal>{drawing}</CoreScrollView> : drawing;
}
