import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreButton } from '../CoreButton';
import { CoreScrollView } from '../CoreScrollView';
import { LegacyPresentationView } from '../legacy/LegacyPresentationView';
import { Footer } from './Footer';
import type { PresentationScreenProps } from './presentationScreen';

export function PresentationScreenContent({ contentData, footerButtonText, navigation }: ScreenProps<PresentationScreenProps>) {
  const translate = useTranslate();
  return (
    <>
      <CoreScrollView>
        <LegacyPresentationView {...contentData} />
      </CoreScrollView>
      <Footer marginTop={20}>
        <CoreButton.Primary
          text={footerButtonText ?? translate('UIControls.next')}
          testID="next-button"
          onPress={() => navigation?.close()}
        />
      </Footer>
    </>
  );
}
