import { useTranslate } from '@/core/l10n/useTranslate';
import { Missing } from '@/core/ui/components/Missing';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { ListItem } from '@/core/ui/ListItem';
import { useGetPublicApiTokenDetails } from '../publicApiEndpoints';
import { PublicApiBorderedView } from './PublicApiBorderedView';
import { PublicApiTokenTableSkeleton } from './publicApiSkeletons';

/** From where the key may be used; nothing for one that may be used from anywhere. */
export function PublicApiTokenAllowedIps({ tokenId }: { tokenId: string }) {
  const translate = useTranslate();
  const details = useGetPublicApiTokenDetails({ path: { id: tokenId } });
  const addresses = details.data?.ipAllowlist ?? [];
  if (details.data && addresses.length === 0) return null;
  return (
    <>
      <GroupHeader title={translate('public-api.token-details.restricted-ip-label')} />
      {details.data ? (
        <PublicApiBorderedView>
          {addresses.map((address, index) => (
            <ListItem.Master
              key={address}
              small
              title={address}
              rightIcon="check-size-default"
              rightIconColor="positive"
              bottomSeparator={index < addresses.length - 1}
            />
          ))}
        </PublicApiBorderedView>
      ) : (
        <Missing of={[details]} Placeholder={LoadingAddresses} flex="unset" height={140} />
      )}
    </>
  );
}

const LoadingAddresses = () => <PublicApiTokenTableSkeleton rows={3} isCompact />;
