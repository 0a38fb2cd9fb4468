import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { Skeleton } from '@/core/ui/Skeleton';

type Props = {
  isLoading?: boolean;
  icon: string;
  title: string;
  subtitle: string;
  finePrint?: string;
  onLinkPress?: CoreTextProps['onLinkPress'];
};

const HEIGHT = 112;

/** One thing that the card is good for. */
export function CardsOnboardingPromoItem({ isLoading = false, ...item }: Props) {
  return (
    <CoreAnimations.FadeInOut
      condition={!isLoading}
      minHeight={isLoading ? HEIGHT : undefined}
      FalseComponent={() => (
        <Skeleton.Container>
          <Skeleton.Bone height={HEIGHT} borderRadius={20} />
        </Skeleton.Container>
      )}
    >
      <Item {...item} />
    </CoreAnimations.FadeInOut>
  );
}

function Item({ icon, title, subtitle, finePrint, onLinkPress }: Omit<Props, 'isLoading'>) {
  return (
    <CoreRow gap={15} padding={15} borderRadius={20} backgroundColor="altBackground">
      <Icon name={icon} size={24} color="brand" containerSize={50} borderRadius={15} backgroundColor="overlayBackground" />
      <CoreView flex={1}>
        <CoreText.ContentTitle lineHeight="compact" weight={600}>
          {title}
        </CoreText.ContentTitle>
        <CoreText.DescriptionLight lineHeight="compact" onLinkPress={onLinkPress}>
          {subtitle}
        </CoreText.DescriptionLight>
        {finePrint && (
          <CoreText.FinePrint lineHeight="compact" color="text2" marginTop={5} onLinkPress={onLinkPress}>
            {finePrint}
          </CoreText.FinePrint>
        )}
      </CoreView>
    </CoreRow>
  );
}
