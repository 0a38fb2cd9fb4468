/*
 * Shows one hit of the address search as a list row, either a single address or a group of them. A
 * group gets an arrow and the count of its addresses, a single address a pin on the side the
 * caller asks for.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { ListItem } from '@/core/ui/ListItem';
import { type AddressHit, useLookupAddressEndpoint } from '../addressLookup';
import { highlighSearchHitText } from '../addressTexts';

type Props = {
  hit: AddressHit;
  /** Where the sign of an address stands. */
  pinSide: 'left' | 'right';
  onPress: (hit: AddressHit) => unknown;
};

const arrow = { rightIcon: 'direction-direction-forward-thickness-default', rightIconSize: 14 };
const pins = { left: { leftIcon: 'location', leftIconSize: 22 }, right: { rightIcon: 'location', rightIconSize: 22 } };

export function AddressHitRow({ hit, pinSide, onPress }: Props) {
  const translate = useTranslate();
  const isGroup = hit.type === 'address-group';
  // Looks at the lookup requests under way for one that asks for this very group, so only the
  // pressed group's row shows loading. A single address never does here.
  const isLoading = useLookupAddressEndpoint.useIsLoading(({ query }) => isGroup && query.addressGroupId === hit.id);
  return (
    <ListItem.Master
      testID={`address-hit-${hit.id}`}
      markup
      title={highlighSearchHitText(hit.value, hit.highlight)}
      description={isGroup ? translate('account-setup.address-lookup.addressCount', { count: String(hit.groupSize) }) : undefined}
      {...(isGroup ? arrow : pins[pinSide])}
      bottomSeparator
      loading={isLoading}
      onPress={() => onPress(hit)}
    />
  );
}
