import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { Captcha } from '../Captcha';
import type { CaptchaInteractiveFlyoutProps } from './captchaInteractiveFlyout';

export function CaptchaInteractiveFlyoutContent({ close, onTokenReceived }: FlyoutContentProps<CaptchaInteractiveFlyoutProps>) {
  return (
    <CoreView paddingHorizontal={20} paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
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
