import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { Shakeable, useShakeableRef } from '@/core/ui/animations/Shakeable';
import { CoreText } from '@/core/ui/CoreText';
import { ListItem } from '@/core/ui/ListItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';

export function IncomingPortfolioTransferSippConfirmationFlyoutContent({
  onContinue,
  close,
}: FlyoutContentProps<{ onContinue: () => void }>) {
  const translate = useTranslate();
  const [isTicked, setIsTicked] = useState(false);
  const shakeable = useShakeableRef();
  return (
    <>
      <Shakeable ref={shakeable}>
        <CoreText.ContentLight marginHorizontal={DefaultScrollViewPadding} marginBottom={10}>
          {translate('portfolio-transfer.incoming.sipp.confirmation')}
        </CoreText.ContentLight>
        <ListItem.Master
          checkbox
          title={translate('label.i-confirm-all')}
          selected={isTicked}
          onPress={() => setIsTicked(!isTicked)}
          testID="confirm-all"
        />
      </Shakeable>
      <FlyoutActions
        primaryButton={{
          text: translate('UIControls.continue'),
          faded: !isTicked,
          onPress() {
            if (!isTicked) return shakeable.current?.shake('consent');
            onContinue();
            close();
          },
        }}
        secondaryButton={{ text: translate('UIControls.cancel'), onPress: () => close() }}
      />
    </>
  );
}
