import { delayUntilInteractionsFinished } from '@/core/layout/interactions';
import { useIsDetached } from '@/core/layout/layoutContexts';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { CoreView, type CoreViewProps, type MarginKey } from '@/core/ui/CoreView';
import { dismissKeyboard } from '@/platform/keyboard';
import { socialProfileScreen } from './socialProfileScreen';
import { ensureCustomerHasAcceptedSocialDisclaimer } from './socialTerms';

type Layout =
  | MarginKey
  | 'flex'
  | 'flexShrink'
  | 'flexDirection'
  | 'alignItems'
  | 'alignSelf'
  | 'backgroundColor'
  | 'children'
  | 'aria-label'
  | 'aria-hidden'
  | 'tabIndex';
type Props = Pick<CoreViewProps, Layout> & {
  profileIdForNavigation: string;
  loggingProps: Record<string, unknown>;
  /** In place of the profile. */
  onPress?: () => void;
  disabled?: boolean;
};

/** Leads to who is shown inside, once the customer has agreed to the community's terms. */
export function ProfileOpener({ profileIdForNavigation: id, loggingProps, onPress, disabled, ...layout }: Props) {
  const isDetached = useIsDetached();
  const screen = useOptionalScreenProps<{ id?: string }>();
  const isOwnPage = screen?.navigation?.screenId === socialProfileScreen.id && screen.id === id;
  const open = async () => {
    if (!(await ensureCustomerHasAcceptedSocialDisclaimer({ sourceUI: 'public-profile' }))) return;
    if (onPress) return onPress();
    dismissKeyboard();
    await delayUntilInteractionsFinished();
    await socialProfileScreen.open({ id, loggingProps }, isDetached ? { behaviour: 'navigate' } : {});
  };
  return <CoreView {...layout} onPress={disabled || isOwnPage ? undefined : open} />;
}
