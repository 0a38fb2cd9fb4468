import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { LoadingImage } from '@/core/ui/images/outcomeImages';
import { LinearBounceLoader } from '@/core/ui/LinearBounceLoader';
import { useColors } from '@/core/ui/theme';
import type { Result } from '@/core/util/result';
import type { AuthorizationReason } from '../useVerifyAuthorization';
import { useOnVerificationCompleted } from './useOnVerificationCompleted';

type Props = ScreenProps<{
  reason: AuthorizationReason;
  onCompleted: (result: Result<{ token: string }, 'FailedReverification'>) => Promise<{ isOver: boolean } | void>;
}>;

const WIDTH = 180;

export function PendingVerificationContent({ reason, onCompleted, navigation }: Props) {
  const translate = useTranslate();
  const { brand } = useColors();
  useOnVerificationCompleted(reason, async (result) => {
    const next = await onCompleted(result);
    if (next?.isOver) navigation?.leave();
  });
  return (
    <CoreScrollView contentContainerStyle={{ flexGrow: 1, justifyContent: 'center', paddingBottom: 40 }}>
      <PresentationView
        ImageComponent={LoadingImage}
        title={translate('identity-verification.pending.title')}
        subtitle={translate('authorize-action.reverification-pending.description')}
      />
      <CoreView aria-hidden alignSelf="center" width={WIDTH} height={6} borderRadius={3} backgroundColor="altBackground">
        <LinearBounceLoader containerWidth={WIDTH} width={60} color={brand} />
      </CoreView>
    </CoreScrollView>
  );
}
