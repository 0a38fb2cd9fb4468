/*
 * Shows a translated notice in small, muted type.
 */
import { memo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import type { CoreViewProps } from '@/core/ui/CoreView';
import { MessageMarginHorizontal } from '../messages/messageLayout';

/** Stands above whatever customers write. */
export const SocialMessageWarningInfo = memo(function SocialMessageWarningInfo(props: Pick<CoreViewProps, 'marginTop' | 'marginBottom'>) {
  const translate = useTranslate();
  // Callers set the vertical margins only. The horizontal one comes after the spread and keeps the
  // notice in line with the messages.
  return (
    <CoreText.Caption {...props} marginHorizontal={MessageMarginHorizontal} color="text2" testID="social-warning">
      {translate('social.message.warning.info')}
    </CoreText.Caption>
  );
});
