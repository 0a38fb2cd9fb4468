import { memo } from 'react';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';
import { FadeInDeprecated } from '../legacy/FadeInDeprecated';
import { LegacyImage, type LegacyImageProps } from '../legacy/LegacyImage';
import { useColors } from '../theme';
import { HeavyLoaderProgress } from './HeavyLoaderProgress';

type Props = { imageUrl?: LegacyImageProps['source']; title?: string; description?: string };

/** Shown while something is checked that takes minutes, like an identity document. */
export const IndefiniteLoaderPresentationView = memo(function IndefiniteLoaderPresentationView({ imageUrl, title, description }: Props) {
  const { positive, white } = useColors();
  const { bottom } = useContainerSafeAreaInsets();
  return (
    <CoreView flex={1} marginHorizontal={20} justifyContent="center">
      {imageUrl ? <LegacyImage source={imageUrl} style={{ width: 180, height: 180, alignSelf: 'center' }} /> : null}
      {title ? (
        <CoreText.Master fontSize={27} weight={350} lineHeight={40} textAlign="center" marginTop={20}>
          {title}
        </CoreText.Master>
      ) : null}
      {description ? (
        <CoreText.Master fontSize={17} weight={350} lineHeight={30} textAlign="center" marginTop={30} marginBottom={129}>
          {description}
        </CoreText.Master>
      ) : null}
      <CoreView position="absolute" left={0} right={0} bottom={bottom + 70} alignItems="center">
        <FadeInDeprecated duration={500}>
          <HeavyLoaderProgress loaderColor={positive} textColor={white} />
        </FadeInDeprecated>
      </CoreView>
    </CoreView>
  );
});
