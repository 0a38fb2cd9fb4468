import type { StyleProp, ViewStyle } from 'react-native';
import { range } from '@/core/util/collections';
import { CoreView } from '../CoreView';

type Props = { pages: number; currentPage: number; size: number; spaceBetween: number; style?: StyleProp<ViewStyle> };

/** A dot for each page. */
export function PageControl({ pages, currentPage, size, spaceBetween, style }: Props) {
  if (pages <= 1) return null;
  return (
    <CoreView flexDirection="row" justifyContent="center" style={style} testID="page-control">
      {range(0, pages).map((page) => (
        <CoreView
          key={page}
          width={size}
          height={size}
          borderRadius={size / 2}
          marginHorizontal={spaceBetween / 2}
          backgroundColor={page === currentPage ? 'icon' : 'stroke'}
        />
      ))}
    </CoreView>
  );
}
