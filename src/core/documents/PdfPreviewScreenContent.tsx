import { useState } from 'react';
import { logException } from '@/core/analytics/crashReporter';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { ScreenProps } from '@/core/layout/screenProps';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { PdfPreview } from './PdfPreview';
import type { PdfPreviewParams } from './pdfPreviewScreen';

export function PdfPreviewScreenContent({ source, renderFooter, navigation }: ScreenProps<PdfPreviewParams>) {
  const insets = useContainerSafeAreaInsets();
  const [isLoaded, setIsLoaded] = useState(false);
  return (
    <CoreView flex={1} paddingBottom={getFooterBottomOffset(insets)}>
      <CoreView flex={1} backgroundColor="altBackground">
        <PdfPreview
          source={source}
          onLoad={(result) => {
            if (result.ok) return setIsLoaded(true);
            if (!result.error.message.includes('cancel')) logException(result.error, { team: 'reporting' });
            showSomethingWentWrongAlert({ onWillClose: () => navigation?.goBack() });
          }}
        />
      </CoreView>
      {renderFooter?.(isLoaded)}
    </CoreView>
  );
}
