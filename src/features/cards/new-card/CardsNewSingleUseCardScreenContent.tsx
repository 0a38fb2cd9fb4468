/*
 * Presents the single-use card and orders it with one press, as there is nothing to configure. The
 * shared order hook gets the success screen and supplies the loading state for the button.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { cardsNewVirtualCardSuccessScreen } from '../newCardScreens';
import { NewCardPage } from './NewCardPreview';
import { useOrderWithTerms } from './useOrderWithTerms';

/**
 * Used for both the picture and the order, so the two can't differ.
 */
const COLOR = 'WHITE';

/** A card whose number is worth nothing after one payment. */
export function CardsNewSingleUseCardScreenContent({ sourceUI }: ScreenProps<{ sourceUI: string }>) {
  const t = useTranslate();
  const { order, isLoading } = useOrderWithTerms(sourceUI, cardsNewVirtualCardSuccessScreen);
  return (
    <NewCardPage
      card={{ type: 'SINGLE_USE', color: COLOR }}
      title={t('cards.new-card.single-use.headline')}
      subtitle={t('cards.new-card.single-use.text')}
      bottomActionsProps={{
        primaryButton: {
          text: t('cards.new-card.create'),
          onPress: () => order({ type: 'SINGLE_USE', color: COLOR }),
          loading: isLoading,
          testID: 'create-card',
        },
        description: t('cards.new-card.free'),
      }}
    />
  );
}
