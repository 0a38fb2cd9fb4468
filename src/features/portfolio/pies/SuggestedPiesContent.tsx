/*
 * Fills an empty portfolio with a carousel of ready-made pies, a disclaimer and, where offered, a
 * transfer promo. A failed load replaces only the carousel with a retry; what stands below it
 * remains. The carousel's three ways out share one open function but pass it different modes, and
 * each of them also logs its choice. Widths follow the container and not the window, so the
 * content also fits when it has just a part of the screen.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { PromosContainer } from '@/core/ui/components/PromosContainer';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { getInstitutionalPieBaseLoggingParams } from '@/features/pie-creation/institutionalPieLogging';
import { useOpenCreatePie } from '@/features/pie-creation/openCreatePieFlow';
import { SuggestedPiesCarousel } from '@/features/pie-creation/SuggestedPiesCarousel';
import { useGetSuggestedPiesData } from '@/features/pie-creation/useGetSuggestedPiesData';
import { useAccountTradingType } from '@/store/customer/customer';
import { usePortfolioTransferPromoProps } from '../invest/usePortfolioTransferPromoProps';

/**
 * Also the base of the other widths: three tiles, two gaps of 15 and two edges of 20 make at most
 * 1120, and the block under the carousel gets 350 + 40 = 390. The scroll gradient needs more than
 * two tiles, so it is off at a width of 700 and on at 701.
 */
const TILE_WIDTH = 350;
const EDGE = 20;
/** For two pies and the way to all others. */
const MOST_WIDTH = 3 * TILE_WIDTH + 2 * 15 + 2 * EDGE;
/**
 * Goes with the opening of the flow and with the choice of a pie type. The event for a selected
 * group carries a different source, so the two cannot be counted under one name.
 */
const sourceUI = 'invest-in-pies-empty-portfolio';

/** Ready-made pies to begin with. */
export function SuggestedPiesContent() {
  const translate = useTranslate();
  const { width } = useContainerDimensions();
  const { institutionalPieGroups, isLoading, shouldShowRetry, onRetry } = useGetSuggestedPiesData();
  // No options are set here, because each way out passes its own mode with the call.
  const { open } = useOpenCreatePie();
  // A SIPP account does not get the disclaimer.
  const isSipp = useAccountTradingType() === 'SIPP';
  // Undefined when no transfer is offered, in which case the promo container is left out
  // altogether.
  const transfer = usePortfolioTransferPromoProps();
  // Returns a handler instead of acting, so it can be called while rendering. The tab to open and
  // the logged type are separate arguments since their names differ: the "institutional" tab is
  // logged as "ready-made".
  const choose = (initialTab: 'institutional' | 'custom', pieType: string) => () => {
    void open({ mode: 'choose-pie-type', initialTab, sourceUI });
    AmplitudeLogger.logEvent('choose-create-pie-type', { pieType, sourceUI });
  };
  return (
    <CoreView width={Math.min(width, MOST_WIDTH)} alignSelf="center" alignItems="center">
      {shouldShowRetry ? (
        <Retry flex="unset" marginBottom={40} isLoading={isLoading} onRetry={onRetry} />
      ) : (
        <SuggestedPiesCarousel
          tileWidth={TILE_WIDTH}
          width={Math.min(width, MOST_WIDTH)}
          institutionalPieGroups={institutionalPieGroups}
          // Over a single tile it would hide its end.
          webScrollArrowsGradient={width > 2 * TILE_WIDTH}
          institutionalPieButtonMode="forward-arrow"
          customChoiceTileMode="compact"
          onPieGroupPress={(group) => {
            // A group holds several pies, and its default one is preselected. The same id goes
            // into the log below, so the event names the pie the flow opens with.
            const institutionalPieGroup = { id: group.id, selectedPieId: group.defaultPieId };
            void open({ mode: 'copy-institutional-pie', institutionalPieGroup, sourceUI });
            AmplitudeLogger.logEvent('suggested-institutional-pie-selected', {
              ...getInstitutionalPieBaseLoggingParams(group, group.defaultPieId),
              sourceUI: 'portfolio-empty-state',
            });
          }}
          onBrowseAllPies={choose('institutional', 'ready-made')}
          onCreateCustomPie={choose('custom', 'custom')}
        />
      )}
      <CoreView width={TILE_WIDTH + 2 * EDGE} maxWidth="100%" gap={20} marginTop={20}>
        {!isSipp && (
          <CoreText.FinePrint color="text2" textAlign="center" marginHorizontal={EDGE}>
            {translate('start-investing-with-pies.disclaimer')}
          </CoreText.FinePrint>
        )}
        {transfer && (
          <PromosContainer promos={[{ ...transfer, marginHorizontal: 0, marginBottom: 0 }]} containerOffsetTop={Number.MAX_SAFE_INTEGER} />
        )}
      </CoreView>
    </CoreView>
  );
}
