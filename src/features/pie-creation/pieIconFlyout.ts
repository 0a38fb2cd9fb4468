/*
 * Registers the flyout in which a pie's icon is picked, and lists the names to pick from. The list
 * is `as const`, so its entries are literal types. The choice travels back through the opener's
 * `onSelected`, which must also accept undefined, meaning no icon.
 */
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** Pictures that a pie may have, by their names on the image host. */
export const PieIcons = [
  'Home', 'Tree', 'Boat', 'Plane', 'Car', 'Bike', 'Mountain', 'Sun', 'Umbrella', 'Globe', 'Baby', 'Ring', 'Heart', 'Dog', 'Cat', 'Gift',
  'Book', 'Camera', 'Music', 'Coffee', 'Rocket', 'Star', 'Crown', 'Diamond', 'Key', 'Leaf', 'Bulb', 'Shield', 'Anchor', 'Lightning',
] as const; // prettier-ignore

export type PieIconFlyoutParams = { currentIcon?: string; onSelected: (icon: string | undefined) => void };

export const pieIconFlyout = registerFlyout<PieIconFlyoutParams>({
  id: 'pieIcon',
  getLabel: (translate) => translate('create-pie.icon'),
  header: { headerVisibility: 'never' },
  content: lazy(() => import('./personalise/PieIconsFlyoutContent').then((module) => module.PieIconsFlyoutContent)),
  shouldAvoidKeyboard: false,
});
