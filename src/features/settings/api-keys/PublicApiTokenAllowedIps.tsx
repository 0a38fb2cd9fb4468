import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { ListItem } from '@/core/ui/ListItem';
import { Retry } from '@/core/ui/Retry';
import { useColors } from '@/core/ui/theme';
import { useGetPublicApiTokenDetails } from '../publicApiEndpoints';
import { PublicApiBorderedView } from './PublicApiBorderedView';
import { PublicApiTokenTableSkeleton } from './publicApiSkeletons';

/** From where the key may be used; nothing for one that may be used from anywhere. */
export function PublicApiTokenAllowedIps({ tokenId }: { tokenId: string }) {
  const translate = useTranslate();
  const { positive } = useColors();
  const { data, error, isLoading, refresh } = useGetPublicApiTokenDetails({ path: { id: tokenId } });
  const addresses = data?.ipAllowlist ?? [];
  if (data && !error && addresses.length === 0) return null;
  return (
    <>
      <GroupHeader title={translate('public-api.token-details.restricted-ip-label')} />
      {error ? (
        <Retry flex="unset" height={140} onRetry={refresh} isLoading={isLoading && !data} />
      ) : (
        <CoreAnimations.FadeInOut condition={data !== null} FalseComponent={LoadingAddresses}>
          <PublicApiBorderedView>
            {addresses.map((address, index) => (
              <ListItem.Master
                key={address}
                small
                title={address}
                rightIcon="check-size-default"
                rightIconColor={positive}
                bottomSeparator={index < addresses.length - 1}
              />
            ))}
          </PublicApiBorderedView>
        </CoreAnimations.FadeInOut>
      )}
    </>
  );
}

const LoadingAddresses = () => <PublicApiTokenTableSkeleton rows={3} isCompact />;
