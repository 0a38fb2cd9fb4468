import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';

/** For whoever doesn't find their address, or can't search for it. */
export const EnterManuallyButton = ({ onPress }: { onPress: () => void }) => (
  <CoreButton.LinkSmall
    text={useTranslate()('account-setup.address-lookup.footer.enter-manually')}
    onPress={onPress}
    alignSelf="center"
    marginTop={20}
    testID="address-form-enter-manually-button"
  />
);
