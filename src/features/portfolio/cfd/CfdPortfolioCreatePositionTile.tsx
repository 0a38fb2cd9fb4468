/*
 * Shows a short text and a round plus button that opens the CFD trade with its search, on the
 * order tab. The button shows no words, so its label for screen readers is passed on its own.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useOpenCfdTradeWithSearch } from '@/features/cfd-trading/openCfdTradeWithSearch';
import { NewMarketOrderButton } from '@/features/trading/NewMarketOrderButton';

/**
 * Used as a minimum below, so the tile can grow with its content. Code that reserves room by this
 * number gets the least height, not the exact one.
 */
export const CfdPortfolioCreatePositionTileHeight = 172;

/** For an account without positions. */
export function CfdPortfolioCreatePositionTile() {
  const translate = useTranslate();
  const open = useOpenCfdTradeWithSearch();
  return (
    <CoreView minHeight={CfdPortfolioCreatePositionTileHeight} paddingHorizontal={20} gap={14} alignItems="center" justifyContent="center">
      <CoreText.ContentLight numberOfLines={1} adjustsFontSizeToFit>
        {translate('PositionsViewController.emptyPositionsSingleLine')}
      </CoreText.ContentLight>
      <NewMarketOrderButton
        size={28}
        containerSize={50}
        borderRadius={25}
        backgroundColorName="highlightBrand"
        mainColor="icon"
        circleColor="brand"
        plusColor="white"
        aria-label={translate('cfd.new-position')}
        onPress={() => open({ tab: 'ORDER', sourceUI: 'cfd-portfolio-call-to-action' })}
      />
    </CoreView>
  );
}
