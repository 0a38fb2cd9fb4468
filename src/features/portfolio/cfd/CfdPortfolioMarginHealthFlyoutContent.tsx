/*
 * Explains margin health in a flyout: the current bar, a strip of coloured zones under it, a
 * description and a button to deposit. The zones are laid out from the same kind of percent scale
 * as the bar, with their borders taken from CfdMarginLevels. A demo account gets everything but
 * the button.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { useColors } from '@/core/ui/theme';
import { CfdMarginHealthBar } from '@/features/cfd-trading/CfdMarginHealth';
import { CfdMarginLevels } from '@/features/cfd-trading/useCfdMarginHealth';
import { useStartDepositFlow } from '@/features/deposits/startDepositFlow';
import { useAccountType } from '@/store/customer/customer';

export function CfdPortfolioMarginHealthFlyoutContent() {
  const translate = useTranslate();
  // A demo account has no real money to pay in, so the deposit action is left out for it.
  const isDemo = useAccountType() === 'DEMO';
  const { start, isLoading } = useStartDepositFlow();
  return (
    <CoreView paddingHorizontal={20} paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets(), { min: 10 })} gap={20}>
      <CoreText.Heading textAlign="center" numberOfLines={1} adjustsFontSizeToFit>
        {translate('label.margin-health')}
      </CoreText.Heading>
      <CoreView gap={8}>
        <CfdMarginHealthBar title={translate('margin-health.now')} />
        <Zones />
      </CoreView>
      <CoreText.ContentLight lineHeight="compact">{translate('portfolio.margin-health.description')}</CoreText.ContentLight>
      {!isDemo && (
        <FlyoutActions
          primaryButton={{
            text: translate('UIControls.refund'),
            loading: isLoading,
            // The flow runs on its own and its result is dropped here; isLoading is what shows its
            // progress on the button.
            onPress: () => void start({ sourceUI: 'cfd-portfolio-margin-flyout' }),
          }}
        />
      )}
    </CoreView>
  );
}

/** Where the levels lie on the bar above. */
function Zones() {
  const colors = useColors();
  const translate = useTranslate();
  const { marginCall, closePositions } = CfdMarginLevels;
  // Each flex is the width of a zone in percent, and the three add up to 100. Were the levels 25
  // and 45, the zones would take 25, 20 and 55. This needs closePositions to be no greater than
  // marginCall, and marginCall no greater than 100. The state is also the end of the translation
  // key, so renaming one means renaming the text.
  const zones = [
    { state: 'closePositions', flex: closePositions, color: colors.negative },
    { state: 'marginCall', flex: marginCall - closePositions, color: colors.warning },
    { state: 'sufficient', flex: 100 - marginCall, color: colors.positive },
  ];
  // The two gaps are taken off the width before flex shares out the rest, so the borders lie a
  // little off the exact percentages.
  return (
    <CoreView flexDirection="row" gap={3}>
      {zones.map(({ state, flex, color }) => (
        <CoreView key={state} flex={flex} gap={5}>
          <CoreView height={3} borderRadius={1.5} backgroundColor={color} />
          <CoreText.Caption lineHeight="compact" color="text2" numberOfLines={2}>
            {translate(`margin-health.${state}`)}
          </CoreText.Caption>
        </CoreView>
      ))}
    </CoreView>
  );
}
