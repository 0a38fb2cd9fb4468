/*
 * Lays out one welcome scene: a picture hidden from screen readers and, in a container of its own,
 * the title, description and fine print. The layout config decides the picture's size, the placing
 * and the title's type; the country decides the wording. Text keys and picture are found by the
 * scene's name, so a scene needs no code of its own here.
 */
import { memo } from 'react';
import { useCurrencyFormatter, useNumberFormatter } from '@/core/l10n/formatterHooks';
import type { TextValues } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { SceneImageByName, type SceneName } from './scenes';
import { useWelcomeIntroConfig } from './useWelcomeIntroConfig';

type Props = { sceneName: SceneName; fxFee: string; currency: string; geoIpCountryCode: string | undefined };

/** Prefers the text for the visitor's country. */
function useCountrySpecificTranslate(countryCode: string | undefined) {
  const t = useTranslate();
  // For GB, the key "welcome.x.title" is offered as "welcome.x.title.gb" first and plain second;
  // without a country the plain key stands alone.
  return (key: string, values: TextValues) => t([...(countryCode ? [`${key}.${countryCode.toLowerCase()}`] : []), key], values);
}

/**
 * The props are strings or undefined, so memo spares a scene the render when just the index
 * changes in the parent.
 */
export const WelcomeIntroScene = memo(function WelcomeIntroScene({ sceneName, fxFee, currency, geoIpCountryCode }: Props) {
  const translate = useCountrySpecificTranslate(geoIpCountryCode);
  const format = useNumberFormatter('integer');
  const formatCurrency = useCurrencyFormatter('integer', currency);
  const { sceneImageSize, sceneImageForceDimensions, sceneImageContainerStyle, sceneTextContainerStyle } = useWelcomeIntroConfig();
  const Image = SceneImageByName[sceneName][sceneImageSize];
  // One set of placeholders serves the title, description and fine print. The covered amount stays
  // in EUR whatever the visitor's currency.
  const values = {
    coveredAmount: format(20000),
    coveredAmountCurrency: 'EUR',
    minInvestAmount: 1,
    minInvestment: formatCurrency(1),
    currency,
    fxFee,
  };
  return (
    <CoreView flex={1}>
      <CoreView style={sceneImageContainerStyle} aria-hidden pointerEvents="none">
        <Image forceDimensions={sceneImageForceDimensions} />
      </CoreView>
      <CoreView style={sceneTextContainerStyle}>
        <WelcomeIntroHeaderText
          title={translate(`welcome.scene-${sceneName}.title.v2`, values) ?? ''}
          description={translate(`welcome.scene-${sceneName}.description.v2`, values)}
          finePrint={translate(`welcome.scene-${sceneName}.fine-print.v2`, values)}
        />
      </CoreView>
    </CoreView>
  );
});

function WelcomeIntroHeaderText({ title, description, finePrint }: { title: string; description?: string; finePrint?: string }) {
  const config = useWelcomeIntroConfig();
  // The capital letter matters: JSX would take a lowercase name for a built-in element.
  const FinePrint = config.headerUseFinePrint ? CoreText.FinePrint : CoreText.ContentLight;
  // A description or fine print that is missing or empty is left out with its margin. The double
  // negation keeps an empty string from being rendered outside a text, which React Native doesn't
  // allow.
  return (
    <CoreView alignSelf="stretch" marginHorizontal={20}>
      <CoreText.Master
        role="heading"
        weight={500}
        textAlign="center"
        fontSize={config.headerTitleFontSize}
        lineHeight={config.headerTitleLineHeight}
        numberOfLines={config.headerTitleNumberOfLines}
        adjustsFontSizeToFit={config.headerTitleAdjustFontSizeToFit}
        maxFontSizeMultiplier={config.mostFontScale}
      >
        {title}
      </CoreText.Master>
      {!!description && (
        <CoreText.ContentLight
          lineHeight={24}
          marginTop={6}
          marginHorizontal={20}
          textAlign="center"
          numberOfLines={3}
          adjustsFontSizeToFit
          maxFontSizeMultiplier={config.mostFontScale}
        >
          {description}
        </CoreText.ContentLight>
      )}
      {!!finePrint && (
        <FinePrint textAlign="center" marginTop={10} marginHorizontal={20} maxFontSizeMultiplier={config.mostFontScale}>
          {finePrint}
        </FinePrint>
      )}
    </CoreView>
  );
}
