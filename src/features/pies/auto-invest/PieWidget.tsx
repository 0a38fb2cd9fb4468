import { type ComponentType, useState } from 'react';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps, fillParent } from '@/core/ui/CoreView';
import { PressableCard, PressableCardTitle } from '@/core/ui/PressableCard';
import { Skeleton } from '@/core/ui/Skeleton';

type InfoProps = {
  infoText?: string;
  /** Stands at the end of the title's line, in place of `infoText`. */
  InfoComponent?: ComponentType<{ onPress?: () => void; text?: string; pieId: number }>;
  pieId: number;
};

type ContainerProps = InfoProps &
  Pick<CoreViewProps, 'marginTop' | 'marginHorizontal' | 'paddingVertical' | 'paddingHorizontal' | 'backgroundColor' | 'children'> & {
    header: string;
    testID: string;
    onPress: () => void;
  };

/** A card of a pie's page, under its title. */
export function PieWidgetContainer({
  header,
  testID,
  onPress,
  pieId,
  infoText,
  InfoComponent,
  marginTop,
  marginHorizontal = 20,
  children,
  ...card
}: ContainerProps) {
  return (
    <CoreView marginTop={marginTop} marginHorizontal={marginHorizontal} gap={10} testID={`${testID}-container`}>
      <PieWidgetHeader text={header} onInfoPress={onPress} {...{ pieId, infoText, InfoComponent }} />
      <PressableCard {...card} borderWidth={1} borderColor="stroke" borderRadius={20} overflow="hidden" onPress={onPress} testID={testID}>
        <PressableCardTitle {...fillParent} pointerEvents="none" aria-label={header} />
        {children}
      </PressableCard>
    </CoreView>
  );
}

export function PieWidgetHeader({
  text,
  onInfoPress,
  pieId,
  infoText,
  InfoComponent,
  ...margins
}: InfoProps & Pick<CoreViewProps, 'marginHorizontal'> & { text: string; onInfoPress?: () => void }) {
  return (
    <CoreRow {...margins} justifyContent="space-between" gap={5}>
      <CoreText.ContentTitle lineHeight="compact" numberOfLines={1} flexShrink={1} role="heading">
        {text}
      </CoreText.ContentTitle>
      {InfoComponent ? (
        <InfoComponent onPress={onInfoPress} text={infoText} pieId={pieId} />
      ) : infoText ? (
        <CoreText.DescriptionRegular
          lineHeight="compact"
          onPress={onInfoPress}
          underline={onInfoPress !== undefined}
          textDecorationColor="underlineNeutral"
        >
          {infoText}
        </CoreText.DescriptionRegular>
      ) : null}
    </CoreRow>
  );
}

const LINE_HEIGHT = 25;

/** What the card is for, while there is nothing in it. */
export function PieWidgetEmptyState({ description, loading = false }: { description: string; loading?: boolean }) {
  const [height, setHeight] = useState(LINE_HEIGHT);
  return (
    <CoreAnimations.FadeInOut
      condition={!loading}
      fadeOutDuration={0}
      FalseComponent={() => (
        <Skeleton.Container>
          {Array.from({ length: Math.ceil(height / LINE_HEIGHT) }, (_, line) => (
            <Skeleton.Bone key={line} width="100%" height={21} marginVertical={2} />
          ))}
        </Skeleton.Container>
      )}
    >
      <CoreView onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height || LINE_HEIGHT)}>
        <CoreText.Master fontSize={15} lineHeight={LINE_HEIGHT} weight={400} color="text2">
          {description}
        </CoreText.Master>
      </CoreView>
    </CoreAnimations.FadeInOut>
  );
}
