import { useReducer } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import { CoreText } from '../CoreText';
import { CoreView, type CoreViewProps, type MarginKey } from '../CoreView';
import { getIsContainerDismissedInLocalStorage } from './dismissals';
import { Promo, type PromoProps } from './Promo';
import { PromosContainerMaxWidth, PromosContainerSpaceBetweenPromos, getPromosContainerLayout } from './promoLayout';

type Props = Pick<CoreViewProps, MarginKey> & {
  promos: readonly Omit<PromoProps, 'onDidDismiss'>[];
  title?: string;
  /** How much of the container's height is taken above it. */
  containerOffsetTop?: number;
};

/** Promotions in as many columns as there is room for. */
export function PromosContainer({ promos, title, containerOffsetTop = 0, ...margins }: Props) {
  const { width, height } = useContainerDimensions();
  const [, arrangeAnew] = useReducer((count: number) => count + 1, 0);
  // One that was sent away would keep its place in the grid.
  const shown = promos.filter(({ id, dismissible = true }) => !dismissible || !getIsContainerDismissedInLocalStorage(id));
  const { rows, promoConfig } = getPromosContainerLayout({
    availableWidth: width,
    availableHeight: height - containerOffsetTop,
    promosCount: shown.length,
  });
  const { XL, ...grid } = promoConfig;
  const space = PromosContainerSpaceBetweenPromos;
  return (
    <CoreView {...margins} width="100%" maxWidth={PromosContainerMaxWidth} alignSelf="center" paddingHorizontal={space} gap={space}>
      {title ? (
        <CoreText.Subheading role="heading" textAlign="center">
          {title}
        </CoreText.Subheading>
      ) : null}
      {rows.map((row) => (
        <CoreView key={row[0]} flexDirection={row.length > 1 || grid.width ? 'row' : 'column'} justifyContent="center" gap={space}>
          {row.map((index) => {
            const promo = shown[index]!;
            return <Promo key={promo.id} size={XL ? 'xl' : undefined} {...grid} {...promo} onDidDismiss={arrangeAnew} />;
          })}
        </CoreView>
      ))}
    </CoreView>
  );
}
