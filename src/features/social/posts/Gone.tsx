import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';

/** In the place of what can't be tried again: a post that was deleted, or somebody who has left. */
export const Gone = () => (
  <CoreView flex={1} justifyContent="center" padding={20} testID="post-gone">
    <CoreText.ContentLight textAlign="center">{useTranslate()('social.post.gone')}</CoreText.ContentLight>
  </CoreView>
);
