/*
 * Draws two pictures of the pots on the brand colour, both built around the same shrunken cash
 * section. They are for looking at only: they take no presses and are hidden from screen readers.
 */
import { CoreView } from '@/core/ui/CoreView';
import { CardColorTranslucentImage } from '@/core/ui/images/moneyImages';
import { ThemeOverride, useColors } from '@/core/ui/theme';
import { EquityPortfolioStaticCashSection } from '@/features/portfolio/EquityPortfolioCashSection';
import { CardPreview } from '../../card-picture/CardPreview';

/**
 * Squeezed a little more in height than in width.
 */
const scale = [{ scaleX: 0.85 }, { scaleY: 0.82 }];

/**
 * The light theme holds for the section alone. The pictures below read the brand colour outside
 * this override, so their background still follows the theme around them.
 */
const CashSection = () => (
  <ThemeOverride themeName="light">
    <EquityPortfolioStaticCashSection transform={scale} />
  </ThemeOverride>
);

/** A picture of both pots. */
export const SpendingPotsCashSection = () => (
  <CoreView paddingTop={55} borderRadius={25} overflow="hidden" backgroundColor={useColors().brand} pointerEvents="none" aria-hidden>
    <CashSection />
    <CoreView position="absolute" top={0} left={0} right={0} alignItems="center">
      <CardColorTranslucentImage forceDimensions={{ width: 159, height: 159 }} />
    </CoreView>
  </CoreView>
);

/** The same with a card over its corner. @public */
export const SpendingPotsCashSectionWithCard = () => (
  <CoreView
    paddingTop={20}
    paddingBottom={30}
    borderRadius={25}
    overflow="hidden"
    backgroundColor={useColors().brand}
    pointerEvents="none"
    aria-hidden
  >
    <CashSection />
    <CoreView position="absolute" right={20} bottom={0}>
      <CardPreview size="medium" width={215} color="BLACK" type="VIRTUAL" lastFour="4821" />
    </CoreView>
  </CoreView>
);
