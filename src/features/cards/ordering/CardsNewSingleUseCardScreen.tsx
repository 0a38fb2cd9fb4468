/*
 * Offers a single-use card: a picture of it, a short explanation and one button that orders it.
 * The press hands type and colour to the order hook, which was given the source and the success
 * screen when the component was drawn. While the hook reports loading, the button shows it.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { CardPreview } from '../drawing/CardPreview';
import { cardsNewVirtualCardSuccessScreen } from '../newCardScreens';
import { useOrderWithTerms } from './useOrderWithTerms';

/**
 * One constant for both the picture and the order, so that the customer gets the colour they were
 * shown.
 */
const COLOR = 'WHITE';

/** A card whose number is worth nothing after one payment. */
export function CardsNewSingleUseCardScreen({ sourceUI }: ScreenProps<{ sourceUI: string }>) {
  const t = useTranslate();
  // Measured for the picture: its width is the container's less the padding on both sides, and
  // never more than 350.
  const { width } = useContainerDimensions();
  const { order, isLoading } = useOrderWithTerms(sourceUI, cardsNewVirtualCardSuccessScreen);
  return (
    <CoreScrollView
      contentContainerStyle={{
        flexGrow: 1,
        justifyContent: 'center',
        alignItems: 'center',
        paddingHorizontal: DefaultScrollViewPadding,
        paddingTop: DefaultScrollViewPadding,
        gap: 10,
      }}
      bottomActionsProps={{
        primaryButton: {
          text: t('cards.new-card.create'),
          onPress: () => order({ type: 'SINGLE_USE', color: COLOR }),
          loading: isLoading,
          testID: 'create-card',
        },
        description: t('cards.new-card.free'),
      }}
    >
      <CardPreview size="big" width={Math.min(350, width - 2 * DefaultScrollViewPadding)} color={COLOR} type="SINGLE_USE" />
      <PresentationView title={t('cards.new-card.single-use.headline')} subtitle={t('cards.new-card.single-use.text')} />
    </CoreScrollView>
  );
}
