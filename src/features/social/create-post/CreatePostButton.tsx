import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton, type CoreButtonProps } from '@/core/ui/CoreButton';
import { usePressThroughGuard } from '@/core/ui/pressThroughGuard';

type Props = Pick<CoreButtonProps, 'position' | 'right' | 'bottom' | 'marginTop' | 'marginLeft' | 'shadow'> & { onPress: () => void };

export const CreatePostButton = (props: Props) => (
  <CoreButton.Primary
    {...props}
    ref={usePressThroughGuard(props.onPress)}
    icon="create-post"
    iconSize={24}
    aria-label={useTranslate()('social.communities.create-post')}
    testID="create-post-button"
  />
);
