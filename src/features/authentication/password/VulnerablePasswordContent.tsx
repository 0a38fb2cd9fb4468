/*
 * Draws the warning about a leaked password in two parts, a centred message and the button that
 * answers it, so that a flyout and a full screen can each put the button in a footer of their own.
 * Neither part keeps state or opens anything: the caller names the layout and decides what a press
 * does.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { SecuritySecurityCompromisedImage } from '@/core/ui/images/securityImages';

type Layout = 'flyout' | 'screen';

export function VulnerablePasswordContent({ layout }: { layout: Layout }) {
  const translate = useTranslate();
  return (
    <CoreView alignItems="center" paddingHorizontal={20} paddingTop={layout === 'flyout' ? 0 : 20} paddingBottom={10}>
      <SecuritySecurityCompromisedImage />
      <CoreText.Heading role="heading" lineHeight="compact" textAlign="center" marginTop={20} marginBottom={16}>
        {translate('vulnerable-password.title')}
      </CoreText.Heading>
      <CoreText.ContentLight lineHeight="compact" textAlign="center" marginBottom={4}>
        {translate('vulnerable-password.subtitle')}
      </CoreText.ContentLight>
      <CoreText.ContentLight lineHeight="compact" textAlign="center" color="text2">
        {translate('vulnerable-password.description')}
      </CoreText.ContentLight>
    </CoreView>
  );
}

export function VulnerablePasswordFooterContent({ layout, onActionClick }: { layout: Layout; onActionClick: () => void }) {
  const translate = useTranslate();
  // The flyout's press goes back to a form where another password can be typed, the screen's leads
  // on to changing the present one, hence two texts.
  const text =
    layout === 'flyout'
      ? translate('vulnerable-password.choose-another-password-button.text')
      : translate('SettingsViewController.changePassword');
  return <CoreButton.Primary text={text} onPress={onActionClick} />;
}
