import { useColors } from '@/core/ui/theme';
import { CoreView } from '@/core/ui/CoreView';
import { LayoutContainer } from './LayoutContainer';
import type { Place } from './places';

/** Draws the layouts of a tab or modal; those beneath the top one are kept. */
export function PlaceView({ place }: { place: Place }) {
  const { mainBackground } = useColors();
  const { routes } = place.layouts();
  return routes.map((target, index) => {
    const isTop = index === routes.length - 1;
    return (
      <CoreView
        key={target.key}
        position="absolute"
        top={0}
        right={0}
        bottom={0}
        left={0}
        backgroundColor={mainBackground}
        display={isTop ? 'flex' : 'none'}
      >
        <LayoutContainer target={target} isTop={isTop} />
      </CoreView>
    );
  });
}
