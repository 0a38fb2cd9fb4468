import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { PageTitle } from '@/core/ui/pages/pageTitle';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { readMoment } from '@/core/util/calendarDate';
import { useGetPublicApiTokenDetails } from '../publicApiEndpoints';
import { PublicApiCopyField } from './PublicApiCopyField';
import { type PublicApiTokenDetailsParams, publicApiSecretKeyFlyout } from './publicApiScreens';
import { InputFieldSkeleton, PublicApiTokenTableSkeleton } from './publicApiSkeletons';
import { PublicApiTokenAllowedIps } from './PublicApiTokenAllowedIps';
import { PublicApiTokenPermissionsList } from './PublicApiTokenPermissionsList';

export function PublicApiTokenDetailsScreenContent({ tokenId, tokenName, tokenCreatedAt, tokenSecretKey }: PublicApiTokenDetailsParams) {
  const translate = useTranslate();
  const formatDate = useDateFormatter('1 Jan 1970');
  const { data, error } = useGetPublicApiTokenDetails({ path: { id: tokenId } });
  const createdAt = readMoment(tokenCreatedAt);
  const explainSecretKey = publicApiSecretKeyFlyout.useOpen();
  const description = tokenSecretKey
    ? translate('public-api.token-details.copy-now')
    : createdAt && translate('public-api.token-details.created', { date: formatDate(createdAt) });
  // Deleted on another device since the list came.
  if (!data && error?.statusCode === 404) return <EmptyState textKey="social.post.gone" />;
  return (
    <CoreScrollView contentContainerStyle={{ paddingBottom: 20 }} testID="public-api-token-details">
      <CoreView paddingHorizontal={DefaultScrollViewPadding} gap={20} marginBottom={10}>
        <PageTitle description={description || undefined}>{tokenName}</PageTitle>
        {data || tokenSecretKey ? (
          <CoreView gap={15}>
            <PublicApiCopyField
              titleKey="public-api.token-details.secret-key"
              value={tokenSecretKey}
              onTitlePress={explainSecretKey}
              isFresh={tokenSecretKey !== undefined}
            />
            <PublicApiCopyField titleKey="public-api.token-details.api-key-id" value={tokenId} />
          </CoreView>
        ) : (
          !error && (
            <CoreView gap={15}>
              <InputFieldSkeleton />
              <InputFieldSkeleton />
            </CoreView>
          )
        )}
      </CoreView>
      {(data || !error) && <GroupHeader title={translate('public-api.permissions')} />}
      {data ? <PublicApiTokenPermissionsList permissions={data.permissions} /> : !error && <PublicApiTokenTableSkeleton rows={3} />}
      <PublicApiTokenAllowedIps tokenId={tokenId} />
    </CoreScrollView>
  );
}
