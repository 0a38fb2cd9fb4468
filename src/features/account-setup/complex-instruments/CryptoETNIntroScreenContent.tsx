/*
 * Shows an introduction with three numbered steps and two ways on: continuing hands the test
 * metadata to the crypto ETN navigation, declining leaves the run under this screen's name. The
 * screen doesn't choose what comes next itself.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { CryptoEtnOnboardingHeroImage } from '@/core/ui/images/investingImages';
import { useBusy, useIsMounted } from '@/core/util/hooks';
import type { ComplexInstrumentsTestMetadata } from './complexInstrumentsTestMetadata';
import { goOnWithCryptoETN } from './cryptoEtnNavigation';
import { leaveRun } from './testRun';

/**
 * Takes its size from the parent that it fills. The black is the same as behind the hero image
 * below, so that the two join without an edge.
 */
export const CryptoETNIntroHeaderBackground = () => <CoreView {...fillParent} backgroundColor="black" />;

/**
 * The order here is the order on screen, and the number shown is the index plus one: 'test' has
 * index 1 and shows 2. Each name is also part of two translation keys, as in
 * crypto-etn.intro.test.title, so a new or renamed step needs its title and description.
 */
const steps = ['declare', 'test', 'think'] as const;

/** What stands between the customer and crypto ETNs, in its order. */
export function CryptoETNIntroScreenContent({ testMetadata }: ScreenProps<{ testMetadata: ComplexInstrumentsTestMetadata }>) {
  const translate = useTranslate();
  // Handed on with the metadata because the navigation is asynchronous and may finish after the
  // customer has left this screen.
  const isMounted = useIsMounted();
  // The busy flag drives the loading state of the continue button alone; the other button stays
  // usable meanwhile, so the customer can still leave.
  const [isBusy, goOn] = useBusy(() => goOnWithCryptoETN(testMetadata, isMounted));
  return (
    <CoreScrollView
      bottomActionsProps={{
        finePrint: translate('crypto-etn.intro.risk'),
        primaryButton: { text: translate('UIControls.continue'), loading: isBusy, onPress: goOn },
        secondaryButton: { text: translate('UIControls.notNow'), onPress: () => leaveRun('crypto-etn-intro', testMetadata) },
      }}
    >
      <CoreView backgroundColor="black" alignItems="center" overflow="hidden">
        <CryptoEtnOnboardingHeroImage forceDimensions={{ width: 430, height: 160 }} />
      </CoreView>
      <CoreView padding={20} gap={20}>
        <CoreView gap={5}>
          <CoreText.Heading role="heading" lineHeight="compact">
            {translate('crypto-etn.intro.title')}
          </CoreText.Heading>
          <CoreText.ContentLight>{translate('crypto-etn.intro.description')}</CoreText.ContentLight>
        </CoreView>
        {steps.map((step, index) => (
          <CoreView key={step} flexDirection="row" gap={12}>
            <CoreView width={32} height={32} borderRadius={16} alignItems="center" justifyContent="center" backgroundColor="altBackground">
              <CoreText.ContentStrong lineHeight="compact">{index + 1}</CoreText.ContentStrong>
            </CoreView>
            <CoreView flex={1} gap={2}>
              <CoreText.ContentStrong lineHeight="compact">{translate(`crypto-etn.intro.${step}.title`)}</CoreText.ContentStrong>
              <CoreText.DescriptionLight color="text2">{translate(`crypto-etn.intro.${step}.description`)}</CoreText.DescriptionLight>
            </CoreView>
          </CoreView>
        ))}
      </CoreView>
    </CoreScrollView>
  );
}
