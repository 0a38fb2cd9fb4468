import { useTranslate } from '@/core/l10n/useTranslate';
import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import { CentredPresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { SecuritySecurityLockImage } from '@/core/ui/images/securityImages';
import { PageTitle } from '@/core/ui/pages/pageTitle';
import { repeat } from '@/core/ui/repeat';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import { MaxPublicApiTokensCount, useGetPublicApiTokens } from '../publicApiEndpoints';
import { publicApiTokenDetails, settingsPublicApiGenerateTokenScreen } from './publicApiScreens';
import { PublicApiTokenItem } from './PublicApiTokenItem';

export function SettingsPublicApiScreenContent() {
  const translate = useTranslate();
  const { data, error, isLoading, refresh } = useGetPublicApiTokens({});
  const tokens = data?.tokens ?? [];
  const openDetails = useBoundScreenOpener(publicApiTokenDetails.open);
  const newKey = settingsPublicApiGenerateTokenScreen.useOpen({ openDetails });
  if (!data && error) return <Retry onRetry={refresh} isLoading={isLoading} />;
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, paddingHorizontal: DefaultScrollViewPadding, gap: 20 }}
      bottomActionsProps={{
        description: data ? translate('public-api.count', { count: tokens.length, maximum: MaxPublicApiTokensCount }) : undefined,
        primaryButton: { text: translate('public-api.generate-token.title'), onPress: newKey, disabled: !data, testID: 'new-key' },
      }}
    >
      {data && tokens.length === 0 ? (
        <CentredPresentationView
          ImageComponent={SecuritySecurityLockImage}
          title={translate('public-api.title')}
          subtitle={translate('public-api.description')}
        />
      ) : (
        <>
          <PageTitle description={translate('public-api.description')}>{translate('public-api.title')}</PageTitle>
          <CoreView gap={10}>
            {data
              ? tokens.map((token) => <PublicApiTokenItem key={token.id} token={token} />)
              : repeat(2, <Skeleton.Bone height={126} borderRadius={20} />)}
          </CoreView>
        </>
      )}
    </CoreScrollView>
  );
}
