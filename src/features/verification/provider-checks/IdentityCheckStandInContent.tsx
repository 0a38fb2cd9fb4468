/*
 * Shows one button for each listed identity check outcome, so that the result is picked by hand. A
 * press passes the outcome to `onResult` and closes the screen.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { ProfileSelfieImage } from '@/core/ui/images/identityImages';
import type { IdentityCheckOutcome } from '@/platform/identityCheck';

const outcomes: IdentityCheckOutcome[] = ['done', 'left', 'camera-refused', 'failed'];

export function IdentityCheckStandInContent({ onResult, navigation }: ScreenProps<{ onResult: (outcome: IdentityCheckOutcome) => void }>) {
  const translate = useTranslate();
  return (
    <CoreScrollView contentContainerStyle={{ flexGrow: 1, justifyContent: 'center', padding: 20 }}>
      <PresentationView
        ImageComponent={ProfileSelfieImage}
        title={translate('identity-check.stand-in.question')}
        subtitle={translate('identity-check.stand-in.description')}
      />
      <CoreView gap={10}>
        {outcomes.map((outcome) => (
          <CoreButton.Secondary
            key={outcome}
            text={translate(`identity-check.stand-in.${outcome}`)}
            onPress={() => {
              // Reported before closing, so the caller has the outcome first, and gets it even
              // where there is no `navigation`.
              onResult(outcome);
              navigation?.close();
            }}
          />
        ))}
      </CoreView>
    </CoreScrollView>
  );
}
