/*
 * Draws the icon for pinning a list to the home, and a pressable button around it. The action
 * decides between a plain icon for adding and a house with a check badge for a list that is
 * already there. The style preset picks the colours of both from the two tables.
 */
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { ColorName } from '@/core/ui/palettes';

type StylePreset = 'white' | 'default';
type IconProps = { size?: number; stylePreset?: StylePreset; actionToShow: 'pin' | 'unpin' };

const addColors: Record<StylePreset, ColorName> = { white: 'white', default: 'icon' };
/**
 * The check lies on the circle, so the two must differ within a preset: brand on white, or white
 * on brand.
 */
const addedColors: Record<StylePreset, { house: ColorName; circle: ColorName; check: ColorName }> = {
  white: { house: 'white', circle: 'white', check: 'brand' },
  default: { house: 'icon', circle: 'brand', check: 'white' },
};

const DEFAULT_SIZE = 28;

/** What a press does with a list: puts it on the home, or takes it away again. */
export function ListActionIcon({ size = DEFAULT_SIZE, stylePreset = 'default', actionToShow }: IconProps) {
  return actionToShow === 'pin' ? (
    <Icon name="home-add-fill-outline" size={size} color={addColors[stylePreset]} />
  ) : (
    <AddedToHomeIcon size={size} {...addedColors[stylePreset]} />
  );
}

function AddedToHomeIcon({ size, house, circle, check }: { size: number; house: ColorName; circle: ColorName; check: ColorName }) {
  // The badge is half the icon and its check 6 smaller: a size of 28 gives a badge of 14 with a
  // check of 8. The negative offsets let it stick out a little at the top right corner.
  const badge = Math.round(size / 2);
  return (
    <CoreView width={size} height={size}>
      <Icon name="home-fill-no" size={size} color={house} />
      <Icon
        name="check-size-small"
        size={badge - 6}
        color={check}
        containerSize={badge}
        position="absolute"
        top={-1}
        right={-3}
        backgroundColor={circle}
      />
    </CoreView>
  );
}

/**
 * The size can't be set here, so the default of 28 and a padding of 5 on both sides make a button
 * 38 wide. The remaining props, such as the press handler and the label, go to the outer view.
 */
export const ListActionButton = ({
  backgroundColor,
  stylePreset,
  actionToShow,
  ...props
}: Omit<IconProps, 'size'> & Pick<CoreViewProps, 'onPress' | 'backgroundColor' | 'aria-label' | 'testID'>) => (
  <CoreView padding={5} borderRadius={50} backgroundColor={backgroundColor} {...props}>
    <ListActionIcon stylePreset={stylePreset} actionToShow={actionToShow} />
  </CoreView>
);
