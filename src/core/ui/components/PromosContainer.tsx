import { useContainerDimensions } from '@/core/layout/container';
import { CoreText } from '../CoreText';
import { CoreView, type CoreViewProps, type MarginKey } from '../CoreView';
import { Promo, type PromoProps } from './Promo';
import { PromosContainerMaxWidth, PromosContainerSpaceBetweenPromos, getPromosContainerLayout } from './promoLayout';

type Props = Pick<CoreViewProps, MarginKey> & {
  promos: readonly PromoProps[];
  title?: string;
  /** How much of the container's height is taken above it. */
  containerOffsetTop?: number;
};

/** Promotions in as many columns as there is room for. */
export function PromosContainer({ promos, title, containerOffsetTop = 0, ...margins }: Props) {
  const { width, height } = useContainerDimensions();
  const { rows, promoConfig } = getPromosContainerLayout({
    availableWidth: width,
    availableHeight: height - containerOffsetTop,
    promosCount: promos.length,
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
            const promo = promos[index]!;
            return <Promo key={promo.id} size={XL ? 'xl' : undefined} {...grid} {...promo} />;
          })}
        </CoreView>
      ))}
    </CoreView>
  );
}
