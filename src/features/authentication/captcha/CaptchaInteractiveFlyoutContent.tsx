import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreView } from '@/core/ui/CoreView';
import { Captcha } from '../Captcha';
import type { CaptchaInteractiveFlyoutProps } from '../captchaInteractiveFlyout';

export function CaptchaInteractiveFlyoutContent({ close, onTokenReceived }: FlyoutContentProps<CaptchaInteractiveFlyoutProps>) {
  const { bottom } = useContainerSafeAreaInsets();
  return (
    <CoreView paddingHorizontal={20} paddingBottom={bottom}>
      <Captcha
        appearance="always"
        onTokenReceived={(token) => {
          close();
          onTokenReceived(token);
        }}
      />
    </CoreView>
  );
}
