import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton, type CoreButtonProps } from '@/core/ui/CoreButton';
import { usePressThroughGuard } from '@/core/ui/pressThroughGuard';

type Props = Pick<CoreButtonProps, 'position' | 'right' | 'bottom' | 'marginTop' | 'marginLeft' | 'shadow'> & { onPress: () => void };

/** Stands before the posts, which nobody has to go through for it, and lies over them. */
export const CreatePostButton = (props: Props) => (
  <CoreButton.Primary
    {...props}
    zIndex={1}
    ref={usePressThroughGuard(props.onPress)}
    icon="create-post"
    iconSize={24}
    aria-label={useTranslate()('social.communities.create-post')}
    testID="create-post-button"
  />
);
