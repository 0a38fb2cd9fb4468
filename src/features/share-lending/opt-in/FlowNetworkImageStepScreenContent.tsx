/*
 * Shows one flow step as a picture with a title and a text beneath. The step input names the
 * picture, and the container's width and the asset's proportions give its size. Other languages
 * load their own picture from the image host, with the bundled English one as the fallback. The
 * next button completes the step at once, as there is nothing here to fill in or wait for.
 */
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { useContainerDimensions } from '@/core/layout/container';
import { CoreImage } from '@/core/ui/CoreImage';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import type { ImageAssetComponent } from '@/core/ui/createImageAssetComponent';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useThemeName } from '@/core/ui/theme';
import { settings } from '@/core/util/buildSettings';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { FlowStepContent } from '@/features/flows/FlowStepContent';
import { completeFlowStep } from '@/features/flows/flowSteps';

export type FlowNetworkImageStepInput = {
  /** On the image host, where {lang} and {theme} are filled in. */
  picture: string;
  EnglishImage: ImageAssetComponent;
  /** Goes on from the header, from edge to edge. */
  isSurface?: boolean;
  title: string;
  description: string;
};

const MAX_WIDTH = 480;

/** Explains something with a picture, which other languages have of their own. */
export function FlowNetworkImageStepScreenContent({ route }: FlowStepScreenProps<FlowNetworkImageStepInput>) {
  const { picture, EnglishImage, isSurface = false, title, description } = route.params;
  const language = useTranslationLanguageCode();
  // A theme other than light takes the dark picture, whatever its name.
  const theme = useThemeName() === 'light' ? 'light' : 'dark';
  const container = useContainerDimensions().width;
  // A surface fills the container. Other pictures keep the page's padding on both sides and stop
  // growing at 480, however wide the container is.
  const width = isSurface ? container : Math.min(MAX_WIDTH, container - 2 * DefaultScrollViewPadding);
  const { asset } = EnglishImage;
  // Height follows the asset's proportions: one of 960 by 640 shown 480 wide becomes 320 high.
  // Both pictures share this size, so falling back to English doesn't move the text below.
  const size = { width, height: Math.round((width / asset.width) * asset.height) };
  const English = () => <EnglishImage forceDimensions={size} />;
  const hasOwn = language !== 'en' && settings.imageHostUrl !== '';
  // A placeholder that the path lacks changes nothing, so a picture without {theme} serves both
  // themes.
  const source = `${settings.imageHostUrl}${picture.replace('{lang}', language).replace('{theme}', theme)}`;
  return (
    <FlowStepContent
      route={route}
      onNextPress={() => completeFlowStep(route.name)}
      contentContainerStyle={{ padding: 0, paddingTop: isSurface ? 0 : DefaultScrollViewPadding }}
    >
      <CoreView
        alignSelf="center"
        borderRadius={isSurface ? 0 : 20}
        borderWidth={isSurface ? 0 : 1}
        borderColor="overlayStroke"
        overflow="hidden"
        aria-hidden
      >
        {hasOwn ? <CoreImage {...size} source={source} Fallback={English} /> : <English />}
      </CoreView>
      {/* Pulled down, the page goes on in the header's colour. */}
      {isSurface && <CoreView position="absolute" left={0} right={0} top={-500} height={500} backgroundColor="brandBackground" />}
      <CoreView padding={DefaultScrollViewPadding} paddingTop={30} gap={10}>
        <CoreText.Heading lineHeight="compact" role="heading">
          {title}
        </CoreText.Heading>
        <CoreText.ContentLight>{description}</CoreText.ContentLight>
      </CoreView>
    </FlowStepContent>
  );
}
