/*
 * Registers the flyout that lists a set of address hits, with its content loaded lazily.
 */
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { AddressHit } from '../addressLookup';

export type AddressGroupParams = {
  title: string;
  hits: readonly AddressHit[];
  /**
   * Gets single addresses and groups alike, so the caller has to tell them apart by their type.
   */
  onHitPress: (hit: AddressHit) => unknown;
  onEnterManually: () => void;
};

/** The addresses in one place. */
export const addressGroupFlyout = registerFlyout<AddressGroupParams>({
  id: 'addressGroup',
  header: { getTitle: (_translate, { title }) => title },
  shouldAvoidKeyboard: true,
  scrollable: false,
  content: lazy(() => import('./AddressSearchFlyoutContent').then((module) => module.AddressSearchFlyoutContent)),
});
