import { useReduxState } from '@/core/centralStore/centralStore';
import { getPostMessageLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreButton } from '@/core/ui/CoreButton';
import type { CreatePostParams } from './createPostScreen';

export function SubmitPostButton({ onSubmit, isSubmitDisabled, domain }: ScreenProps<CreatePostParams>) {
  const translate = useTranslate();
  const isSending = useReduxState(selectIsLoading(getPostMessageLoader(domain)));
  return (
    <CoreButton.PrimarySmall
      icon="send"
      iconSize={20}
      aria-label={translate('social.posts.send')}
      disabled={isSubmitDisabled || !onSubmit}
      loading={isSending}
      onPress={() => void onSubmit?.()}
      testID="submit-post-button"
    />
  );
}
