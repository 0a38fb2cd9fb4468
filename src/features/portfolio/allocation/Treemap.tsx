/*
 * Divides a rectangle among items by their values and places a component in each part. layOutTiles
 * does the geometry with d3-hierarchy and knows nothing of React; Treemap memoises its result and
 * sets the tiles at absolute positions.
 */
import { type HierarchyRectangularNode, hierarchy, treemap, treemapBinary, treemapSquarify } from 'd3-hierarchy';
import { type ComponentType, useMemo } from 'react';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';

type Size = { width: number; height: number };
/**
 * The root has children and no item, the leaves have an item and no children. With no data the
 * root is itself a leaf, and the missing item is how it gets dropped from the result.
 */
type Node<Item> = { item?: Item; children?: Node<Item>[] };

const tilings = { binary: treemapBinary, squarify: treemapSquarify };
export type TilingMethod = keyof typeof tilings;

export type TreemapTile<Item> = { item: Item; right: number; bottom: number } & Size;

export function layOutTiles<Item>(
  data: readonly Item[],
  getValue: (item: Item) => number,
  { width, height }: Size,
  tilingMethod: TilingMethod,
  tileGap: number,
): TreemapTile<Item>[] {
  // What weighs nothing would lie outside the map.
  const root: Node<Item> = { children: data.filter((item) => getValue(item) > 0).map((item) => ({ item })) };
  // The root counts as 0 since sum adds a node's own value to those of its children.
  const sums = hierarchy(root).sum(({ item }) => (item === undefined ? 0 : getValue(item)));
  const tree: HierarchyRectangularNode<Node<Item>> = treemap<Node<Item>>()
    .size([width, height])
    .tile(tilings[tilingMethod])
    .paddingInner(tileGap)(sums);
  // Positions are turned into distances from the right and bottom edges: in a map 300 wide, a tile
  // that ends at x1 = 200 gets right = 100.
  return tree
    .leaves()
    .flatMap(({ data: { item }, x0, x1, y0, y1 }) =>
      item === undefined ? [] : [{ item, right: width - x1, bottom: height - y1, width: x1 - x0, height: y1 - y0 }],
    );
}

type Props<Item> = Omit<CoreViewProps, 'width' | 'height' | 'children' | 'onPress'> &
  Size & {
    data: readonly Item[];
    valueExtractor: (item: Item) => number;
    keyExtractor: (item: Item) => string;
    TileComponent: ComponentType<{ data: Item } & Size>;
    tilingMethod: TilingMethod;
    tileGap?: number;
    tileBorderRadius?: number;
  };

/** Each item gets as much of the area as its share in the whole. */
export function Treemap<Item>({
  data,
  valueExtractor,
  keyExtractor,
  TileComponent,
  width,
  height,
  tilingMethod,
  tileGap = 0,
  tileBorderRadius = 10,
  ...props
}: Props<Item>) {
  // Data and value extractor are compared by identity, so callers should keep them the same
  // between renders to avoid a new layout.
  const tiles = useMemo(
    () => layOutTiles(data, valueExtractor, { width, height }, tilingMethod, tileGap),
    [data, valueExtractor, width, height, tilingMethod, tileGap],
  );
  return (
    <CoreView {...props} width={width} height={height}>
      {tiles.map(({ item, ...tile }) => (
        <CoreView key={keyExtractor(item)} position="absolute" {...tile} borderRadius={tileBorderRadius} overflow="hidden">
          <TileComponent data={item} width={tile.width} height={tile.height} />
        </CoreView>
      ))}
    </CoreView>
  );
}
