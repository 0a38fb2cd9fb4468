import { useSharedValue } from 'react-native-reanimated';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions, useContainerSafeAreaInsets } from '@/core/layout/container';
import type { ScreenProps } from '@/core/layout/screenProps';
import { SinkingPicture } from '@/core/ui/components/SinkingPicture';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { IsaTaxInfoImage } from '@/core/ui/images/moneyImages';
import { faqScreen } from '@/features/support/faqScreen';
import { getAccountTradingType } from '@/store/customer/customer';
import type { IsaAllowanceLearnMoreParams } from './isaTaxYearAllowanceLearnMoreScreen';

export function IsaTaxYearAllowanceLearnMoreScreenContent({ sourceUI }: ScreenProps<IsaAllowanceLearnMoreParams>) {
  const translate = useTranslate();
  const { width } = useContainerDimensions();
  const { bottom } = useContainerSafeAreaInsets();
  const side = Math.min(width - 10, 390);
  const scrollY = useSharedValue(0);
  const openFaq = async () => {
    const result = await faqScreen.open({ id: 'isa-allowance' });
    if (result.ok) AmplitudeLogger.logEvent('isa-allowance-faq-opened', { accountTradingType: getAccountTradingType(), sourceUI });
  };
  return (
    <CoreView flex={1}>
      <SinkingPicture scrollY={scrollY} height={side}>
        <IsaTaxInfoImage forceDimensions={{ width: side, height: side, resizeMode: 'contain' }} />
      </SinkingPicture>
      <CoreScrollView
        showsVerticalScrollIndicator={false}
        onScroll={({ nativeEvent }) => (scrollY.value = nativeEvent.contentOffset.y)}
        contentContainerStyle={{ flexGrow: 1, paddingTop: side, paddingBottom: 0 }}
      >
        <CoreView
          flexGrow={1}
          alignItems="center"
          gap={12}
          paddingTop={24}
          paddingHorizontal={20}
          paddingBottom={bottom + 24}
          borderTopLeftRadius={24}
          borderTopRightRadius={24}
          backgroundColor="mainBackground"
        >
          <CoreText.Heading role="heading" textAlign="center" lineHeight="compact">
            {translate('isa.allowance.heading')}
          </CoreText.Heading>
          <CoreText.ContentLight textAlign="center">{translate('isa.allowance.description')}</CoreText.ContentLight>
          <CoreButton.SecondarySmall icon="help" iconSize={24} text={translate('UIControls.faq')} onPress={openFaq} marginTop={8} />
        </CoreView>
      </CoreScrollView>
    </CoreView>
  );
}
