/*
 * Shows a backup code that was just issued, on a full page or in a flyout. Both are frames around
 * BackupCodeNews and give it a picture size of their own, while the mode chooses the texts. The
 * kept copy of the code is cleared when BackupCodeNews unmounts, not when Done is pressed, so
 * closing in another way counts as read too.
 */
import { useEffect, useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { useSecureScreen } from '@/core/ui/components/secureScreen';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { NewPositiveImage } from '@/core/ui/images/outcomeImages';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { HighlightedCopyableText } from './HighlightedCopyableText';
import { type BackupCodeNews as Props, keepNewBackupCode } from './unreadBackupCode';

/**
 * The middle of the translation keys. With 'login' the heading is
 * TFA.result.authenticationSuccessful, and the box adds .title and .description to the same key.
 */
const results = { enable: 'activationSuccessful', login: 'authenticationSuccessful' };

function BackupCodeDisplay({ code, mode }: Props) {
  const translate = useTranslate();
  // ConfirmationCode passes no options here. A backup code has to be kept for later, so this one
  // may be captured.
  useSecureScreen({ canBeCaptured: true });
  // The text belongs to activationSuccessful, so the button that opens it shows in 'enable' mode
  // alone.
  const explanation = infoFlyout.useOpen(() => ({
    title: translate('UIControls.information'),
    text: translate('TFA.result.activationSuccessful.info'),
  }));
  return (
    <CoreView width="100%" padding={20} borderWidth={1} borderColor="stroke" borderRadius={20}>
      <CoreRow justifyContent="space-between">
        <CoreText.ContentTitle lineHeight="compact">{translate(`TFA.result.${results[mode]}.title`)}</CoreText.ContentTitle>
        {mode === 'enable' && <CoreButton.Icon icon="info" height={24} paddingHorizontal={0} onPress={explanation} />}
      </CoreRow>
      <CoreText.DescriptionLight lineHeight="compact" color="text2" marginTop={5} marginBottom={15}>
        {translate(`TFA.result.${results[mode]}.description`)}
      </CoreText.DescriptionLight>
      <HighlightedCopyableText text={code} onCopy={() => AmplitudeLogger.logEvent('2fa-backup-code-copied', { sourceUI: mode })} />
    </CoreView>
  );
}

/** The one time that the customer sees this backup code. */
function BackupCodeNews({ code, mode, imageSize }: Props & { imageSize: number }) {
  const translate = useTranslate();
  // Marks the session of the first render, for the clean-up to compare with. A log-out also
  // unmounts this, and without the stamp it would clear a code that may not have been read. As the
  // stamp doesn't change, the clean-up waits for the unmount and doesn't run between renders.
  const [stamp] = useState(getSessionStamp);
  // Its reader has closed it. A log-out takes it away unread, and so does a phone that ends the app.
  useEffect(() => () => void (isCurrentSession(stamp) && keepNewBackupCode()), [stamp]);
  return (
    <>
      <NewPositiveImage forceDimensions={{ width: imageSize, height: imageSize }} />
      <CoreText.Heading role="heading" lineHeight="compact" textAlign="center">
        {translate(`TFA.result.${results[mode]}`)}
      </CoreText.Heading>
      <BackupCodeDisplay code={code} mode={mode} />
    </>
  );
}

/**
 * Done does no more than call onDonePressed. The owner has to take the page away, and that is what
 * clears the kept code.
 */
export function NewBackupCode({ onDonePressed, ...news }: Props & { onDonePressed?: () => void }) {
  const translate = useTranslate();
  return (
    <CoreScrollView
      contentContainerStyle={{
        flexGrow: 1,
        justifyContent: 'center',
        alignItems: 'center',
        gap: 20,
        paddingTop: 20,
        paddingHorizontal: 20,
      }}
      bottomActionsProps={{ primaryButton: { text: translate('UIControls.done'), onPress: onDonePressed } }}
    >
      <BackupCodeNews {...news} imageSize={180} />
    </CoreScrollView>
  );
}

/**
 * Brings its own bottom padding and button, which CoreScrollView takes care of on the full page.
 */
export function TwoFactorAuthenticationNewBackupCodeFlyoutContent({ close, ...news }: FlyoutContentProps<Props>) {
  const translate = useTranslate();
  const insets = useContainerSafeAreaInsets();
  // The arrow function calls close without arguments, so the press event doesn't reach it.
  return (
    <CoreView alignItems="center" gap={20} paddingHorizontal={20} paddingTop={10} paddingBottom={getFooterBottomOffset(insets)}>
      <BackupCodeNews {...news} imageSize={120} />
      <CoreButton.Primary alignSelf="stretch" text={translate('UIControls.done')} onPress={() => close()} />
    </CoreView>
  );
}
