/*
 * Lets the customer pick a colour for a virtual card and creates the card in it. The colour lives
 * in this screen's state: the swatches set it, the preview shows it and the order takes it. While
 * an order runs the swatches ignore touches, so the preview keeps the colour that was ordered.
 */
import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import type { CardColor } from '../cardSchemas';
import { cardsNewVirtualCardSuccessScreen } from '../newCardScreens';
import { ColorSwatch } from './ColorSwatch';
import { NewCardPreview } from './NewCardPreview';
import { useOrderWithTerms } from './useOrderWithTerms';

/**
 * Swatches appear in this order. The type check rejects a name that isn't a card colour, yet keeps
 * the exact literals.
 */
const offered = ['WHITE', 'BLACK', 'BLUE', 'GREEN', 'ORANGE', 'YELLOW', 'PINK', 'PURPLE'] as const satisfies CardColor[];

export function CardsNewVirtualCardColorScreenContent({ sourceUI }: ScreenProps<{ sourceUI: string }>) {
  const t = useTranslate();
  // Has to be one of the offered colours, or the screen would open with no swatch selected.
  const [color, setColor] = useState<CardColor>('BLACK');
  const { order, isLoading } = useOrderWithTerms(sourceUI, cardsNewVirtualCardSuccessScreen);
  return (
    <CoreScrollView
      contentContainerStyle={{
        flexGrow: 1,
        paddingHorizontal: DefaultScrollViewPadding,
        paddingTop: DefaultScrollViewPadding,
        alignItems: 'center',
        justifyContent: 'space-around',
        gap: 20,
      }}
      bottomActionsProps={{
        primaryButton: {
          text: t('cards.new-card.create'),
          onPress: () => order({ type: 'VIRTUAL', color }),
          loading: isLoading,
          testID: 'create-card',
        },
        description: t('cards.new-card.free'),
      }}
      testID="card-color-screen"
    >
      <NewCardPreview color={color} type="VIRTUAL" />
      <CoreView
        role="radiogroup"
        aria-label={t('cards.new-card.color.title')}
        width={290}
        flexDirection="row"
        flexWrap="wrap"
        gap={30}
        rowGap={20}
        pointerEvents={isLoading ? 'none' : 'auto'}
      >
        {offered.map((each) => (
          <ColorSwatch key={each} color={each} selected={each === color} onSelect={setColor} />
        ))}
      </CoreView>
    </CoreScrollView>
  );
}
