import { CoreButton } from '@/core/ui/CoreButton';
import { interestOnCashWelcomeScreen } from '../interestOnCashScreens';

/** Leads to what interest on cash is. */
export const InterestOnCashInfoButton = ({ sourceUI }: { sourceUI: string }) => (
  <CoreButton.Icon
    icon="info"
    iconSize={24}
    onPress={interestOnCashWelcomeScreen.useOpen({ sourceUI, closeStrategy: 'close-modal' }, { strategy: 'modal' })}
  />
);
