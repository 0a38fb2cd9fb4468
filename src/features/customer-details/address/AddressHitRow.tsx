import { useTranslate } from '@/core/l10n/useTranslate';
import { ListItem } from '@/core/ui/ListItem';
import { type AddressHit, useLookupAddressEndpoint } from '../addressLookup';
import { highlighSearchHitText } from '../addressTexts';

type Props = { hit: AddressHit; onPress: (hit: AddressHit) => unknown };

export function AddressHitRow({ hit, onPress }: Props) {
  const translate = useTranslate();
  const isGroup = hit.type === 'address-group';
  const isLoading = useLookupAddressEndpoint.useIsLoading(({ query }) => isGroup && query.addressGroupId === hit.id);
  return (
    <ListItem.Master
      testID={`address-hit-${hit.id}`}
      markup
      title={highlighSearchHitText(hit.value, hit.highlight)}
      description={isGroup ? translate('account-setup.address-lookup.addressCount', { count: String(hit.groupSize) }) : undefined}
      rightIcon={isGroup ? 'direction-direction-forward-thickness-default' : 'location'}
      rightIconSize={isGroup ? 14 : 22}
      bottomSeparator
      loading={isLoading}
      onPress={() => onPress(hit)}
    />
  );
}
